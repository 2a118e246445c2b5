#pragma once
#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "persistence/records/GameBoosters.h"
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

class IAnim;
enum class AnimTypeEnum : int32_t;

AnimTypeEnum EntryOf(BoosterName);  // in the registry of what runs

// What the booster buttons do: queues the booster's effect, or says why not.
class BoosterEvent final : public Component {
 public:
  static Type Describe();

  // `overrideAnimation`: also while the board is busy.
  void Use(BoosterName, bool overrideAnimation);
  void UseElectricBooster(bool overrideAnimation);
  void UseCleanColors(bool overrideAnimation);
  void UseSmashBlocks(bool overrideAnimation);

  void UseCleanTheBoard();  // costs nothing; does nothing while the board is busy

  static bool BoardIncludesNormalBrick();

  void BtnBuyGem_Clicked();
  void BoosterButtonClickVibration();

  // Moments of the Collector's run
  void PlayJumpSound();
  void PlayBlockEatSound();

 private:
  bool MayUse(BoosterName, bool overrideAnimation);
  void Queue(BoosterName, std::shared_ptr<IAnim> effect);
  int UnderWay(BoosterName) const;

  int64_t lastBoosterRun = -1;  // a frame's number: one booster a frame
  std::vector<std::pair<BoosterName, std::weak_ptr<IAnim>>> queued_;
};

}  // namespace tumbro
