// Hints that pop up beside a button and vanish by themselves. A new one lifts those that still stand.
#pragma once
#include <string_view>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// On a dialog, for its own hints.
class UIDialogGameMessage : public Component {
 public:
  static Type Describe();
  float height = 100;

  // At a world position; fades after so many seconds.
  void DisplayMessage(std::string_view textKey, Vec2 position, float duration);

 private:
  Routine Live(Ref<Node> message, float duration);
  Routine Lift(Ref<Node> message, Vec2 to, float seconds);

  std::vector<Ref<Node>> msgList;  // oldest first
};

// The scene's own, over all its dialogs.
class UIGameMessage final : public UIDialogGameMessage {
 public:
  static Type Describe();
  UIGameMessage() { height = 40; }
  static void DisplayMessage(std::string_view textKey, Vec2 position, float duration);
};

}  // namespace tumbro
