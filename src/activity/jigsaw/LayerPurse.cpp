/*
 * Opens when a reward sets out, showing the amount from before it, and counts up when the reward
 * arrives. Each Open needs its Receive, as the purse closes only after the last one.
 */
#include "activity/jigsaw/LayerPurse.h"

#include "hud/display/Counting.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "toolkit/services/RewardPicture.h"

namespace tumbro {
namespace {

// A kind that is no booster is taken as gems.
int32_t OwnedOf(RewardKind kind) {
  auto name = BoosterOf(kind);
  if (!name) return Player().gems;
  const Booster* booster = The<PlayerRecords>().gameBoosters.Find(*name);
  return booster ? booster->count : 0;
}

}  // namespace

Type LayerPurse::Describe() {
  return Described<LayerPurse>("LayerPurse", {Field("icon", &LayerPurse::icon), Field("number", &LayerPurse::number)});
}

void LayerPurse::Open(RewardKind kind, int32_t amount) {
  // Stops a closing left over from the last reward, which would hide the purse again.
  CancelAllCalls();
  The<Tweens>().Cancel(*node);
  ++coming_;
  owned_ = OwnedOf(kind);
  // With 120 owned and 20 just paid, it shows 100 first.
  shown_ = owned_ - amount;
  icon->sprite = PictureOf(kind);
  number->SetText(ShownNumber(shown_));
  node->place.scale = {1, 1};
  node->SetActive(true);
}

void LayerPurse::Receive() {
  constexpr float counts = .4f, stays = 1.2f, closes = .15f;
  // While another reward is on its way, this arrival changes nothing.
  if (--coming_ > 0) return;
  Count(*number, shown_, owned_, counts);
  The<Tweens>().PunchScale(*node, {.16f, .16f}, .35f);
  After(stays, [this] {
    The<Tweens>().ScaleTo(*node, {}, closes).Eased(ease::InBack).OnComplete([this] { node->SetActive(false); });
  });
}

}  // namespace tumbro
