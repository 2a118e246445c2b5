/*
 * Taps, slides and types at buttons, toggles, sliders and text fields, and reads back their state,
 * their listeners' calls and what is drawn. Each test builds its nodes with Box, adds the widget
 * and then lets fingers or keys act on it. Boxes and touches share one pixel scale, so a slider
 * that begins at x 100 and is 400 wide is a quarter full when touched at x 200.
 */
#include "platform/input/Fingers.h"
#include "platform/input/Keyboard.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/sound/Sounds.h"
#include "platform/widgets/Button.h"
#include "platform/widgets/Slider.h"
#include "platform/widgets/TextInput.h"
#include "platform/widgets/Toggle.h"

namespace tumbro {
namespace {

using WidgetsTest = Fingers;

TEST_F(WidgetsTest, AButtonClicksWhenReleasedOnIt) {
  auto& button = Box("btnPlay", {100, 100}, {200, 100}).Add<Button>();
  std::string heard;
  The<Sounds>().onStart = [&](std::string_view clip) { heard += clip; };
  int clicks = 0;
  button.onClick = {[&] { ++clicks; }, [&] { ++clicks; }};
  Tap({150, 150});
  EXPECT_EQ(clicks, 2);
  EXPECT_EQ(heard, "UIClickTapSubtle");
  for (bool bySlide : {false, true}) {
    button.bySlide = bySlide;
    clicks = 0;
    Press({150, 150});
    Move({600, 600});
    Release({600, 600});
    EXPECT_EQ(clicks, bySlide ? 2 : 0);
  }
  // Interactability counts at the release as well, so this press comes to nothing; clicks keeps
  // the 2 from the bySlide round.
  Press({150, 150});
  button.interactable = false;
  Release({150, 150});
  Tap({150, 150});
  EXPECT_EQ(clicks, 2);
  button.Click();
  EXPECT_EQ(clicks, 4) << "code may fire it all the same";
}

TEST_F(WidgetsTest, AListenerMayReplaceTheListenersAndDestroyTheButton) {
  auto& button = Box("btnClose", {0, 0}, {100, 100}).Add<Button>();
  int clicks = 0;
  // After clear() the listener still reads its captures, so the button must run it from storage
  // that clearing onClick and destroying the node leave alone.
  button.onClick.push_back([&] {
    button.onClick.clear();
    world.DestroyNow(*button.node);
    ++clicks;
  });
  Tap({50, 50});
  Tap({50, 50});
  EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetsTest, APressedButtonYieldsAndComesBackWithoutTouchingItsPlace) {
  auto& button = Box("btn", {0, 0}, {200, 100}).Add<Button>();
  // The label sits at the button's upper edge, where a shrinking of the button lowers it. It is
  // measured in the tree walk, as place does not change.
  Node& label = Box("label", {0, 90}, {10, 10}, button.node);
  auto height = [&] {
    float y = 0;
    TreeWalk::From(scene, {}, [&](Node& node, const Look& look) {
      if (&node == &label) y = look.placement.toWorld.y;
    });
    return y;
  };
  float before = height();
  Press({50, 50});
  Frame(4);
  EXPECT_LT(height(), before - .03f);
  EXPECT_EQ(button.node->place.scale, (Vec2{1, 1}));
  pointers.Up(0, {50, 50});
  float highest = 0;
  for (int i = 0; i < 12; ++i) Frame(), highest = std::max(highest, height());
  EXPECT_GT(highest, before) << "it bounces";
  EXPECT_FLOAT_EQ(height(), before);
}

TEST_F(WidgetsTest, AToggleShowsAndTellsItsState) {
  Node& node = Box("music", {0, 0}, {200, 112});
  auto& image = node.Add<Image>();
  auto& toggle = node.Add<Toggle>();
  EXPECT_EQ(image.sprite, "ui/toggle-off");
  std::string told;
  toggle.onChange.push_back([&](bool on) { told += on ? '1' : '0'; });
  Tap({50, 50});
  EXPECT_EQ(image.sprite, "ui/toggle-on");
  // Already on, so nothing is told: the tap before gave 1, the next gives 0 and the slide 1.
  toggle.Set(true);
  Tap({50, 50});
  Press({50, 50});
  Move({150, 50});
  Release({150, 50});
  EXPECT_EQ(told, "101") << "sliding it does as well";
}

TEST_F(WidgetsTest, ASliderKeepsToItsRange) {
  Node& node = Box("progress", {100, 0}, {400, 50});
  auto& slider = node.Add<Slider>();
  slider.maximum = 10;
  Node& fill = Box("fill", {0, 0}, {0, 50}, &node);
  slider.fill = fill;
  std::vector<float> told;
  slider.onChange.push_back([&](float value) { told.push_back(value); });
  slider.Set(25);
  EXPECT_EQ(slider.Value(), 10);
  // Also limited to 10, which it has already, so only the 25, the press and the move are told.
  slider.Set(11);
  Press({200, 20});
  EXPECT_NEAR(slider.Value(), 2.5f, .001f);
  // Left of the slider and above it: the drag goes on and the value stops at the minimum.
  Move({20, 300});
  EXPECT_EQ(slider.Normalised(), 0);
  Release({20, 300});
  EXPECT_EQ(told.size(), 3u) << "only changes";
  slider.SetNormalised(.5f);
  EXPECT_EQ(fill.Extent().x, 200);
  // An empty range gives 0, with no division by its width.
  slider.minimum = slider.maximum = 3;
  EXPECT_EQ(slider.Normalised(), 0);
}

TEST_F(WidgetsTest, AProgressBarLeavesTapsToTheButtonThatItLiesOn) {
  auto& button = Box("season", {0, 0}, {400, 160}).Add<Button>();
  int clicks = 0;
  button.onClick.push_back([&] { ++clicks; });
  auto& slider = Box("stars", {0, 0}, {400, 50}, button.node).Add<Slider>();
  Tap({50, 25});
  EXPECT_EQ(clicks, 0);
  // Once the slider takes no input, a tap at the same spot passes to the button beneath.
  slider.interactable = false;
  Tap({50, 25});
  EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetsTest, TypingEditsWholeLetters) {
  Node& node = Box("name", {0, 0}, {400, 80});
  auto& label = Box("text", {0, 0}, {400, 80}, &node).Add<Label>();
  auto& input = node.Add<TextInput>();
  input.limit = 4;
  std::string sent;
  input.onSubmit.push_back([&](const std::string& text) { sent = text; });
  Keyboard& keyboard = The<Keyboard>();
  EXPECT_FALSE(keyboard.Type("x"));
  Tap({50, 50});
  EXPECT_TRUE(keyboard.Type("aß日\n"));
  // The line break was dropped and the caret stands after three letters; one step to the left,
  // Backspace removes the ß with both its bytes.
  keyboard.Press(EditKey::Left);
  keyboard.Press(EditKey::Backspace);
  EXPECT_EQ(input.text, "a日");
  // Two letters are left of the limit of 4, so the closing bracket is dropped. The limit counts
  // letters, as the result has six bytes.
  keyboard.Type("<b>");
  EXPECT_EQ(input.text, "a<b日");
  EXPECT_EQ(label.Layout().plain, input.text) << "typed markup is text";
  keyboard.Press(EditKey::Enter);
  EXPECT_EQ(sent, "a<b日");
  EXPECT_FALSE(keyboard.Type("x"));
  std::string shortcuts;
  keyboard.letterReleased.Add([&](char letter) { shortcuts += letter; });
  keyboard.Release('x');
  Tap({50, 50});
  keyboard.Release('y');
  EXPECT_EQ(shortcuts, "x") << "the other one was typed";
  Tap({900, 900});
  Frame();
  EXPECT_FALSE(input.IsTyping()) << "a tap elsewhere ends it";
}

TEST_F(WidgetsTest, ALongTextSlidesWithTheCaret) {
  Node& node = Box("name", {100, 0}, {400, 80});
  Node& text = Box("text", {0, 0}, {400, 80}, &node);
  text.Add<Label>().align = Align::Left;
  auto& input = node.Add<TextInput>();
  input.caret = Box("caret", {0, 0}, {4, 50}, &text);
  auto caret = [&] { return input.caret->WorldPosition().x * 100 + 540; };
  Tap({150, 50});
  Keyboard& keyboard = The<Keyboard>();
  keyboard.Type("A name that is much longer than its field");
  // The field spans 100 to 500: the text moves left until the caret stands at the right edge.
  EXPECT_NEAR(caret(), 500, 1);
  keyboard.Press(EditKey::Home);
  EXPECT_NEAR(caret(), 100, 1);
  keyboard.Press(EditKey::End);
  input.Leave();
  EXPECT_NEAR(text.WorldPosition().x * 100 + 540, 300, 1) << "at rest its beginning shows";
}

}  // namespace
}  // namespace tumbro
