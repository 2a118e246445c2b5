/*
 * Builds a button with an icon and a label by hand and checks that the pair stays centred for a
 * short and a long text, and that empty pixels in the icon's picture don't count.
 */
#include "toolkit/screens/IconAndWords.h"

#include "platform/input/Fingers.h"
#include "platform/paint/Image.h"
#include "platform/paint/Pictures.h"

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
    // The breadth of the laid-out text counts, not the 400 of its box; the words' position starts
    // from the button's middle at 300.
    float right = 300 + words.place.position.x + breadth / 2;
    EXPECT_NEAR(left, 600 - right, .1f) << text;
    EXPECT_NEAR(right - left, 80 + both.gap + breadth, .1f) << text;
  }
  auto* drawing = const_cast<Sprite*>(The<Pictures>().Add("drawing", 4, 4, std::vector<uint32_t>(16)));
  // A quarter of 80 is 20 free units on the left, so centring the rest moves the pair left by 10.
  drawing->trim.left = 1;  // its first quarter is free
  icon.Add<Image>().sprite = "drawing";
  float before = words.place.position.x;
  Frame();
  EXPECT_NEAR(words.place.position.x, before - 10, .1f) << "what is seen stands in the middle";
}

}  // namespace
}  // namespace tumbro
