// Panels that open by themselves take turns: one asks for the slot, tries again a little later when it is refused, and
// hands it back when it closes, in whatever way, or when it doesn't open after all.
#pragma once
#include <array>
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
