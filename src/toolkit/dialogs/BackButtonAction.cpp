#include "toolkit/dialogs/BackButtonAction.h"

#include "platform/input/Pointers.h"
#include "platform/scene/Services.h"
#include "platform/scene/World.h"

namespace tumbro {

BackButtonAction& BackButtonAction::SingleInstance() {
  static Ref<BackButtonAction> instance;
  if (!instance) instance = The<World>().Scene().Add("BackButtonAction").Add<BackButtonAction>();
  return *instance;
}

void BackButtonAction::Update() {
  if (!The<Pointers>().BackPressed()) return;
  auto action = ActionToPerform ? ActionToPerform : SceneDefaultAction;  // a copy: it may set another one
  if (!action) return;
  The<Pointers>().UseBack();
  action();
}

}  // namespace tumbro
