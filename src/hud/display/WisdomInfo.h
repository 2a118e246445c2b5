// Explains the village's currencies where they are shown.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "platform/paint/Label.h"
#include "platform/scene/Node.h"

namespace tumbro {

// A button with a mark on it until it has been read.
class WisdomInfo final : public Component {
 public:
  static Type Describe();

  int32_t infoType = 0;  // 0 shamo, 1 wisdom
  Ref<Node> icon;        // the mark

  void WisdomInfoClick();
  void ShamoInfoClick();

  void Started() override;

 private:
  void NoteRead();
};

// Pops up on a tap and fades by itself.
class ShamoAmplifierExplanationBubble final : public Component {
 public:
  static Type Describe();

  Ref<Label> text;
  float durationBeforeDisappear = 3;
  float disapearingTime = .5f;

  void Show();
  void Started() override;

 private:
  void Disappear();
  bool bug = false;  // its text can't be read
};

// Puts the shamo's picture in the place of the text's "[…]". Nothing, and a line in the log, when it has none.
std::optional<std::string> WithShamoPicture(std::string_view key);

}  // namespace tumbro
