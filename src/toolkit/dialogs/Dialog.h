// A modal window: shows itself with its scene's dialogs, leaves by its own hide animation. While it is open, no finger
// reaches the board.
//
//   if (auto* info = UILoader::Instance().PushDialog<DialogInfo>(UIPrefabs::panelInfo)) info->SetText(text);
#pragma once
#include <array>
#include <functional>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

class Dialog : public Component {
 public:
  enum class AnimationType { None, Scale, Move };

  static Type Describe();

  Ref<Node> animationPart;
  AnimationType animationType = AnimationType::None;
  Vec2 scaleFrom{.6f, .6f};
  Vec2 scaleTo{1, 1};

  // The first keeps what is there, the others replace it, also what the dialog installed for itself. Empty: nothing.
  Dialog& AddOnHideCompleteAction(std::function<void()>);
  Dialog& SetOnHideCompleteAction(std::function<void()>);
  Dialog& SetOnStartEndAction(std::function<void()>);

  virtual void Show();
  virtual void Hide();  // once
  virtual void HideAndCleanUp();
  bool IsHiding() const { return isHiding; }
  virtual void Back() { Hide(); }  // the back key, while it lies on top

  void BecameEnabled() override;
  void BecameDisabled() override;
  void Destroyed() override;

 protected:
  virtual void OnDialogEnabled() {}
  virtual void OnDialogDisabled() {}
  virtual void ScaleAnimationIn();
  virtual void ScaleAnimationOut();
  virtual void MoveAnimationIn();
  virtual void MoveAnimationOut();

  void StartEndActionRun();
  void Slide(float from, float to, float seconds, float (*ease)(float), std::function<void()> then);
  void Fade(float to, float seconds);

  bool isHiding = false;
  bool isClickedHide = false;

 private:
  void LeaveStack();

  std::vector<std::function<void()>> OnHideEndActionList;
  std::vector<std::function<void()>> OnStartEndActionList;
};
inline auto Names(Dialog::AnimationType*) {
  return std::array{"None", "Scale", "Move"};
}

}  // namespace tumbro
