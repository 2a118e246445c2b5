#include "toolkit/screens/IconAndWords.h"

#include "platform/input/Fingers.h"

namespace tumbro {
namespace {

using IconAndWordsTest = Fingers;

TEST_F(IconAndWordsTest, BothStandInTheMiddleHoweverLongTheWordsAre) {
  Node& button = Box("button", {0, 0}, {600, 100});
  Node& icon = button.Add("icon");
  icon.place.anchorMin = icon.place.anchorMax = {0, .5f};
  icon.place.size = {80, 80};
  Node& words = button.Add("words");
  words.place.size = {400, 60};
  auto& label = words.Add<Label>();
  auto& both = button.Add<IconAndWords>();
  both.icon = icon;
  both.words = {label};
  for (const char* text : {"Go", "Go on with it"}) {
    label.SetText(text);
    Frame();
    float left = icon.place.position.x - 40;  // from the button's left edge
    float breadth = label.Layout().size.x;
    float right = 300 + words.place.position.x + breadth / 2;
    EXPECT_NEAR(left, 600 - right, .1f) << text;
    EXPECT_NEAR(right - left, 80 + both.gap + breadth, .1f) << text;
  }
}

}  // namespace
}  // namespace tumbro
