// May the player move? Only this knows.
//
// Whatever lies over the board holds it, each for itself: they may open and close in any order, and whoever dies is
// forgotten. Dialogs do so by themselves.
#pragma once
#include <array>
#include <vector>

#include "platform/scene/Ref.h"

namespace tumbro {

class BoardLock {
 public:
  enum What {
    Touches,  // fingers don't reach the bricks, and the timed game's clock waits
    Play,     // nothing falls, clears or rises either
    Panels    // none opens by itself
  };

  void Hold(Object& who, What = Touches);
  void Release(const Object& who, What);
  void Release(const Object& who);  // all that it holds
  int Holders(What) const;

  // The game scene tells when a game begins and ends, and in every frame whether its board rests.
  void Begin(Object& board) { board_ = board; }
  void End() { board_ = nullptr; }
  bool boardRests = false;

  bool GameStands() const { return bool(board_); }  // neither left nor over
  bool GameCanRun() const { return GameStands() && Holders(Play) == 0; }
  bool FingersReach() const { return GameCanRun() && Holders(Touches) == 0; }
  bool MayMove() const { return FingersReach() && boardRests; }

  // One that nobody has asked for: nothing else is open, no finger is down and no move under way.
  bool PanelMayOpen() const;
  bool BetweenMoves() const { return GameStands() && PanelMayOpen(); }

 private:
  std::array<std::vector<Ref<Object>>, 3> holders_;
  Ref<Object> board_;
};

}  // namespace tumbro
