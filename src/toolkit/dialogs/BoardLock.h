// May the player move? Only this knows.
//
// Whatever lies over the board holds it, each for itself. Dialogs do so by themselves.
#pragma once
#include <array>

#include "toolkit/dialogs/HeldBy.h"

namespace tumbro {

class BoardLock {
 public:
  enum What {
    Touches,  // fingers don't reach the bricks, and the timed game's clock waits
    Play      // nothing falls, clears or rises either
  };

  void Hold(Object& who, What what = Touches) { holders_[what].Add(who); }
  void Release(const Object& who, What what) { holders_[what].Remove(who); }
  void Release(const Object& who) {  // all that it holds
    for (HeldBy& each : holders_) each.Remove(who);
  }
  int Holders(What what) const { return holders_[what].Count(); }

  // The game scene tells when a game begins and ends, and in every frame whether its board rests.
  void Begin(Object& board) { board_ = board; }
  void End() { board_ = nullptr; }
  bool boardRests = false;

  bool GameStands() const { return bool(board_); }  // neither left nor over
  bool GameCanRun() const { return GameStands() && Holders(Play) == 0; }
  bool FingersReach() const { return GameCanRun() && Holders(Touches) == 0; }
  bool MayMove() const { return FingersReach() && boardRests; }

 private:
  std::array<HeldBy, 2> holders_;
  Ref<Object> board_;
};

}  // namespace tumbro
