// Who may ask for the player's attention now? Only this knows, as only `BoardLock` knows whether the player may move.
//
// What celebrates, teaches or lands holds it as long as it lasts: meanwhile no panel opens by itself. Of the signs that
// lead a beginner somewhere (`Guide`) only the most important one shows, and what merely beckons is still beside it.
//
//   The<Attention>().Hold(banner);
#pragma once
#include <array>
#include <vector>

#include "toolkit/dialogs/HeldBy.h"

namespace tumbro {

class Guide;
class Node;

class Attention {
 public:
  void Init();

  enum What {
    Moments,   // over by themselves
    Landings,  // so is what flies to its counter
    Lessons    // as long as the player takes for them
  };

  void Hold(Object& who, What what = Moments) { holders_[what].Add(who); }
  void Release(const Object& who) {
    for (HeldBy& each : holders_) each.Remove(who);
  }
  int Holders(What what) const { return holders_[what].Count(); }
  int Holders() const { return Holders(Moments) + Holders(Landings) + Holders(Lessons); }

  // A panel that nobody has asked for: nothing else is open or holds it, no finger is down and no move under way.
  bool PanelMayOpen() const { return WarningMayOpen() && Holders(Lessons) == 0; }
  bool WarningMayOpen() const;  // what a beginner must know, too
  bool BetweenMoves() const;    // and a game stands
  // He has done something since he came. What greets him doesn't follow him into a game.
  bool PlayerHasBegun() const { return hasBegun_; }
  void PlayerPauses() { hasBegun_ = false; }  // for a gift: the others may follow it

  void Enter(Guide&);
  const Guide* GuideInTurn() const;
  bool IsElsewhere(const Node&) const;  // a guide points, and this isn't part of it
  double LastTouch() const { return lastTouch_; }

 private:
  void Watch();

  std::array<HeldBy, 3> holders_;
  std::vector<Ref<Guide>> guides_;
  double lastTouch_ = 0;
  bool hasBegun_ = false;
};

}  // namespace tumbro
