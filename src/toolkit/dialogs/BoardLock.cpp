/*
 * Keeps a list of holders for each kind of hold, so that one who lets go doesn't free what another
 * still holds. Holders that no longer exist don't count, and are erased at the next release of
 * their kind.
 */
#include "toolkit/dialogs/BoardLock.h"

#include <algorithm>

#include "platform/input/Pointers.h"
#include "platform/scene/Services.h"

namespace tumbro {

void BoardLock::Hold(Object& who, What what) {
  Release(who, what);  // once is enough
  holders_[what].push_back(who);
}

void BoardLock::Release(const Object& who, What what) {
  std::erase_if(holders_[what], [&](auto& holder) { return !holder || holder.Get() == &who; });
}

void BoardLock::Release(const Object& who) {
  Release(who, Touches);
  Release(who, Play);
  Release(who, Panels);
}

int BoardLock::Holders(What what) const {
  const auto& all = holders_[what];
  return int(std::count_if(all.begin(), all.end(), [](auto& holder) { return bool(holder); }));
}

bool BoardLock::PanelMayOpen() const {
  // With a game standing, free touches aren't enough: the board must rest too.
  bool idle = GameStands() ? MayMove() : Holders(Touches) == 0;
  return idle && Holders(Panels) == 0 && !The<Pointers>().First();
}

}  // namespace tumbro
