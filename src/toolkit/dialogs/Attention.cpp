/*
 * Answers whether something may claim the player's attention now, from the holders kept here, the
 * board lock and the pointers. A watcher in the tween phase records touches, and guides that have
 * entered are ranked so that one at a time has its turn.
 */
#include "toolkit/dialogs/Attention.h"

#include <utility>

#include "persistence/time/TimeManager.h"
#include "platform/base/Services.h"
#include "platform/input/Pointers.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/Guide.h"

namespace tumbro {

void Attention::Init() {
  The<World>().During(Phase::Tweens, [this] { Watch(); });
  The<TimeManager_>().newVisit.Add([this] { hasBegun_ = false; });
}

void Attention::Watch() {
  bool waits = The<Scenes>().Active() == "LevelLoader";  // and taps because it takes so long
  if (!The<Pointers>().First() || waits) return;
  lastTouch_ = The<World>().clock.time;
  hasBegun_ |= The<BoardLock>().Holders(BoardLock::Touches) == 0;  // no dialog that greets him
}

bool Attention::WarningMayOpen() const {
  const BoardLock& board = The<BoardLock>();
  // In a game the board must also rest; elsewhere it's enough that nobody holds the touches.
  bool idle = board.GameStands() ? board.MayMove() : board.Holders(BoardLock::Touches) == 0;
  return idle && Holders(Moments) + Holders(Landings) == 0 && !The<Pointers>().First();
}

bool Attention::BetweenMoves() const {
  return The<BoardLock>().GameStands() && PanelMayOpen();
}

void Attention::Enter(Guide& guide) {
  // Guides that are gone leave null references, which are dropped before a new one joins.
  std::erase_if(guides_, [](auto& known) { return !known; });
  guides_.push_back(guide);
}

const Guide* Attention::GuideInTurn() const {
  const Guide* first = nullptr;
  // False sorts before true, so a guide in sight beats one that isn't: (false, 5) comes before
  // (true, 1). Among equals the lower order wins, and on a tie the one that entered first.
  auto rank = [](const Guide& guide) { return std::pair(!guide.IsSeen(), guide.order); };
  for (auto& guide : guides_) {
    if (guide && guide->IsDue() && (!first || rank(*guide) < rank(*first))) first = guide.Get();
  }
  return first;
}

bool Attention::IsElsewhere(const Node& node) const {
  const Guide* guide = GuideInTurn();
  if (!guide || !guide->sign->ActiveInTree() || !guide->IsSeen()) return false;
  // Climbs from the node to the root; running out of parents means it lies outside the sign.
  const Node* at = &node;
  while (at && at != guide->sign.Get()) at = at->Parent();
  return !at;
}

}  // namespace tumbro
