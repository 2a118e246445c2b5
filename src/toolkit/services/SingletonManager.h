// Finds what stands in the loaded scene only once: its driver, its canvas manager, its booster bar.
#pragma once
#include "platform/base/Services.h"
#include "platform/scene/World.h"

namespace tumbro {

class SingletonManager {
 public:
  // Null while the scene has none. After a change of scene it is the new one's: ask each time, keep nothing.
  //   if (auto* main = SingletonManager::Get<Main>()) …
  template <class C>
  static C* Get() {
    static Ref<C> found;
    if (!found) found = The<World>().FindComponent<C>();
    return found.Get();
  }
};

}  // namespace tumbro
