// The device's back key. What lies on top takes it; else the scene does what it always does.
#pragma once
#include <functional>

#include "platform/scene/Component.h"

namespace tumbro {

class BackButtonAction final : public Component {
 public:
  static BackButtonAction& SingleInstance();  // the present scene's, made on first use

  std::function<void()> SceneDefaultAction;
  std::function<void()> ActionToPerform;  // instead of it, as long as there is one

  void SetDefaultAction(std::function<void()> action) { SceneDefaultAction = std::move(action); }
  void SetOverrideAction(std::function<void()> action) { ActionToPerform = std::move(action); }
  void DeleteOverrideAction() { ActionToPerform = nullptr; }

  void Update() override;
};

}  // namespace tumbro
