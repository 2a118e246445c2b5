// The device's back key. What lies on top takes it; else the scene does what it always does.
#pragma once
#include <functional>
#include <vector>

#include "platform/scene/Component.h"

namespace tumbro {

// Each action belongs to somebody and goes with them: they may come and go in any order.
class BackButtonAction final : public Component {
 public:
  static BackButtonAction& SingleInstance();  // made on first use

  void SetDefaultAction(Object& scene, std::function<void()> action) {
    SceneDefaultAction = {scene, std::move(action)};
  }
  void SetOverrideAction(Object& owner, std::function<void()> action);  // before all others, until it is deleted
  void DeleteOverrideAction(const Object& owner);

  void Update() override;

 private:
  struct Action {
    Ref<Object> owner;
    std::function<void()> perform;
  };

  Action SceneDefaultAction;
  std::vector<Action> ActionToPerform;  // instead of it: the last one whose owner lives
};

}  // namespace tumbro
