#include "village/screen/RewardRepresentor.h"

#include "hud/results/DialogChestBox.h"
#include "persistence/Rewards.h"
#include "persistence/records/GameBoosters.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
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
  news.rewardClaimed.Add(*this, [this](TribeElements& element, const RewardPack& pack, bool fromMiddle) {
    ShowRewardInGame(element, pack, fromMiddle);
  });
  news.welcomed.Add(*this, [this](BoosterName booster) { ShowRewardPopup(booster); });
}

void RewardRepresentor::ShowRewardInGame(TribeElements& element, const RewardPack& pack, bool fromMiddle) {
  constexpr Vec2 above{0, 2};
  Vec2 from = fromMiddle ? node->WorldPosition() : element.node->WorldPosition() + above;
  ShowGems(from, pack.Of(VillageRewardType::Gem));
  ShowBooster(from, BoosterName::CleanBoard, pack.Of(VillageRewardType::smasher));
  ShowBooster(from, BoosterName::CleanColor, pack.Of(VillageRewardType::ghost));
  ShowBooster(from, BoosterName::BlowingBrick, pack.Of(VillageRewardType::electric));
}

void RewardRepresentor::ShowGems(Vec2 from, int32_t gems) {
  if (gems <= 0) return;
  gemCounterUI->SetTotalGemCount(gems);
  Node& flight = node->Add("gems");
  flight.SetWorldPosition(from);
  auto& creator = flight.Add<GemCreator>();
  creator.counter = gemCounterUI;
  creator.ShowAnimation(gems);
}

void RewardRepresentor::ShowBooster(Vec2 from, BoosterName booster, int32_t amount) {
  if (amount <= 0) return;
  constexpr float seconds = 1.8f, rise = 150;
  Node& shown = The<Templates>().Make("village/BoosterReward"_template, *node, [&](Node& made) {
    made.Child("icon")->Get<Image>()->sprite = PictureOf(KindOf(booster));
    made.Child("amount")->Get<Label>()->text = "+" + std::to_string(amount);
  });
  shown.SetWorldPosition(from);
  The<Tweens>().MoveBy(shown, {0, rise}, seconds).Eased(ease::OutCubic);
  The<Tweens>().FadeTo(shown, 0, .4f).Delayed(seconds - .4f).OnComplete([&shown] { shown.world.Destroy(shown); });
  The<SoundTrigger>().PlayTribeGem_Received();
}

void RewardRepresentor::ShowRewardPopup(BoosterName booster) {
  auto* chest = UILoader::Instance().PushDialog<DialogChestBox>(UIPrefabs::panelChestBox);
  if (chest) chest->init({Gift{.rewardType = KindOf(booster), .amount = 1}}, "txt_NewVillageReward_2");
}

}  // namespace tumbro
