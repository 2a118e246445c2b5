// Panels that open by themselves take turns: one asks for the slot, tries again a little later when it is refused, and
// hands it back when it closes, in whatever way, or when it doesn't open after all.
//
// Gifts go first, one after the other: a player has only arrived when he has them. Until then the place lies in the
// dark and doesn't answer. What only tells something comes where there is room for news, and only to a
// player who has just arrived: with a gift or anything else before it, it waits for the next visit.
//
//   RewardCoordinator::OpenInTurn(*this, RewardCoordinator::State::OfflineReward, [this] { OpenPanel(); });
#pragma once
#include <array>
#include <functional>
#include <utility>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

class RewardCoordinator final : public Component {
 public:
  enum class State {
    Void,  // the slot is free
    TrelmGMMail,
    DailyReward,
    OfflineReward,
    seasonAdvertiser,
    seasonPurchase,
    seasonEnd,
    ShamanTreasureEvent,
    ThemedOfferEvent,
    ShareWithFriends,
    SpecialOffer,
  };

  static Type Describe();

  // A scene without a coordinator refuses.
  static bool AskForShowPanel(State);
  static void OnClosePanel(State);
  // What tells of a timed event comes once a day, and not to a player who has hardly played. Never without the time.
  static bool IsDueToday(const DateTime& lastShown);
  // Asks for the slot until it is free, no dialog is open and nobody makes a move. `open` is called once, while the one
  // who asks lives, and not in the first `pause` seconds. Who waits already keeps his place: `open` itself finds out
  // what there is to show by then.
  static void OpenInTurn(Component& who, State, std::function<void()> open, double pause = 0);
  static bool Waits(const Component& who, State);
  static void KeepNewsAway();  // from this scene: the player comes with something else in mind

  bool news = false;        // this scene has room for them: home
  bool gameIsOver = false;  // and its results are shown: whoever played is greeted now

  void Created() override;
  void Update() override;

 private:
  // `pause`: seconds in which it doesn't open yet; `waited`: those since then.
  static void Ask(Component& who, State, std::function<void()> open, double pause, double waited);
  bool IsGift(State) const;
  bool HasRoomFor(State, double waited) const;
  bool Interrupts() const;
  bool PanelMayOpen();
  bool GiftComesNext() const;
  void KeepPlayer(bool);

  static inline Ref<RewardCoordinator> instance_;
  State myState = State::Void;
  double arrival_ = 0;
  double giftAsked_ = -1;      // one that waits asks again and again
  bool playerIsBusy_ = false;  // something has been open already
  bool keepsPlayer_ = false;   // for his gifts
  double patience_ = 0;        // seconds that he can still be kept
  Ref<Node> dusk_;
};
inline auto Names(RewardCoordinator::State*) {
  return std::array{"Void",           "TrelmGMMail", "DailyReward",         "OfflineReward",    "seasonAdvertiser",
                    "seasonPurchase", "seasonEnd",   "ShamanTreasureEvent", "ThemedOfferEvent", "ShareWithFriends",
                    "SpecialOffer"};
}

}  // namespace tumbro
