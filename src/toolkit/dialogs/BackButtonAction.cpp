/*
 * Gives each press of the back key to one action: the newest override whose owner lives, or else
 * the scene's default. Actions are stored with a reference to their owner, so one left behind by a
 * destroyed owner is never run.
 */
#include "toolkit/dialogs/BackButtonAction.h"

#include "platform/base/Services.h"
#include "platform/input/Pointers.h"
#include "platform/scene/World.h"

namespace tumbro {

BackButtonAction& BackButtonAction::SingleInstance() {
  static Ref<BackButtonAction> instance;
  if (!instance) instance = The<World>().Kept().Add("BackButtonAction").Add<BackButtonAction>();
  return *instance;
}

void BackButtonAction::SetOverrideAction(Object& owner, std::function<void()> action) {
  // Removing the old entry first moves the owner to the end, where it's the next to be asked.
  DeleteOverrideAction(owner);
  ActionToPerform.push_back({owner, std::move(action)});
}

void BackButtonAction::DeleteOverrideAction(const Object& owner) {
  std::erase_if(ActionToPerform, [&](auto& each) { return !each.owner || each.owner.Get() == &owner; });
}

void BackButtonAction::Update() {
  if (!The<Pointers>().BackPressed()) return;
  std::erase_if(ActionToPerform, [](auto& each) { return !each.owner; });
  Action action = ActionToPerform.empty() ? SceneDefaultAction : ActionToPerform.back();  // a copy: it may set another
  // Without a living owner the press stays unused.
  if (!action.owner) return;
  The<Pointers>().UseBack();
  action.perform();
}

}  // namespace tumbro
