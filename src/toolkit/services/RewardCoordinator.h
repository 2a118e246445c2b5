// Panels that open by themselves take turns: one asks for the slot, tries again a little later when it is refused, and
// hands it back when it closes, in whatever way, or when it doesn't open after all.
//
//   RewardCoordinator::OpenInTurn(*this, RewardCoordinator::State::OfflineReward, [this] { OpenPanel(); });
#pragma once
#include <array>
#include <functional>
#include <utility>

#include "platform/scene/Component.h"
#include "platform/scene/Describe.h"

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
  };

  static Type Describe();

  // A scene without a coordinator refuses.
  static bool AskForShowPanel(State);
  static void OnClosePanel(State);
  // Asks for the slot until it is free and no dialog is open. `open` is called once, while the one who asks lives.
  static void OpenInTurn(Component& who, State, std::function<void()> open);

  void Created() override;

 private:
  static inline Ref<RewardCoordinator> instance_;
  State myState = State::Void;
};
inline auto Names(RewardCoordinator::State*) {
  return std::array{"Void",           "TrelmGMMail", "DailyReward",         "OfflineReward",    "seasonAdvertiser",
                    "seasonPurchase", "seasonEnd",   "ShamanTreasureEvent", "ThemedOfferEvent", "ShareWithFriends"};
}

}  // namespace tumbro
