/*
 * Turns the village's news of rewards into something to see. A claimed reward is split by kind:
 * gems get a creator of their own that flies them to the shared counter, boosters float up side by
 * side and fade. The welcome booster opens a chest dialog instead.
 */
#include "village/screen/RewardRepresentor.h"

#include "hud/results/DialogChestBox.h"
#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/RewardPicture.h"
#include "toolkit/sound/SoundTrigger.h"
#include "village/VillageNews.h"
#include "village/buildings/TribeElements.h"
#include "village/screen/VillageLand.h"

namespace tumbro {

Type RewardRepresentor::Describe() {
  return Described<RewardRepresentor>("RewardRepresentor", {Field("gemCounterUI", &RewardRepresentor::gemCounterUI)});
}

void RewardRepresentor::Created() {
  VillageNews& news = The<VillageNews>();
  news.rewardClaimed.Add(*this, [this](TribeElements& element, const std::vector<Reward>& rewards, bool fromMiddle) {
    ShowRewardInGame(element, rewards, fromMiddle);
  });
  news.welcomed.Add(*this, [this](const Reward& booster) { ShowRewardPopup(booster); });
}

void RewardRepresentor::ShowRewardInGame(TribeElements& element, const std::vector<Reward>& rewards, bool fromMiddle) {
  constexpr Vec2 above{0, 2};
  // The start is either this component's own place or a point 2 world units above the building.
  Vec2 from = fromMiddle ? node->WorldPosition() : element.node->WorldPosition() + above;
  int boosters = 0;
  for (const Reward& reward : rewards) {
    // Whatever is no booster is shown as gems. `boosters` counts only boosters, so gems in between
    // leave no gap in the row.
    BoosterOf(reward.kind) ? ShowBooster(from, reward, boosters++) : ShowGems(from, reward.amount);
  }
}

void RewardRepresentor::ShowGems(Vec2 from, int32_t gems) {
  gemCounterUI->SetTotalGemCount(gems);
  Node& flight = node->Add("gems");
  flight.SetWorldPosition(from);
  auto& creator = flight.Add<GemCreator>();
  // The counter has to be set and the node placed before `ShowAnimation`: the gems are made around
  // that node and later fly to that counter.
  creator.counter = gemCounterUI;
  creator.ShowAnimation(gems);
}

void RewardRepresentor::ShowBooster(Vec2 from, const Reward& booster, int before) {
  constexpr float seconds = 1.8f, rise = 150, apart = 210;
  Node& shown = The<Templates>().Make("village/BoosterReward"_template, *node, [&](Node& made) {
    made.Child("icon")->Get<Image>()->sprite = PictureOf(booster.kind);
    made.Child("amount")->Get<Label>()->text = "+" + ShownNumber(booster.amount);
  });
  shown.SetWorldPosition(from);
  float& x = shown.place.position.x;
  // At x = -300 the second booster stands at -90 and the third at 120; at x = 300 the second
  // stands at 90.
  x += (x < 0 ? apart : -apart) * float(before);  // towards the middle, where there is room
  The<Tweens>().MoveBy(shown, {0, rise}, seconds).Eased(ease::OutCubic);
  // Fading starts at 1.4 seconds and ends together with the rise at 1.8; only then may the node
  // go.
  The<Tweens>().FadeTo(shown, 0, .4f).Delayed(seconds - .4f).OnComplete([&shown] { shown.world.Destroy(shown); });
  The<SoundTrigger>().PlayTribeGem_Received();
}

void RewardRepresentor::ShowRewardPopup(const Reward& booster) {
  auto* chest = UILoader::Instance().PushDialog<DialogChestBox>(UIPrefabs::panelChestBox);
  // Without a dialog the popup is just left out.
  if (chest) chest->init({Gift{booster}}, Texts::Get("txt_NewVillageReward_2"));
}

}  // namespace tumbro
