#include "hud/results/DialogCongratulations.h"

#include "analytics/GameLog.h"
#include "engine/outside/GUIManager.h"
#include "hud/display/shaman/Shaman.h"
#include "persistence/Rewards.h"
#include "persistence/records/GameBoosters.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "toolkit/services/RewardPicture.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {
namespace {

const Skin& PresentSkin() {
  return The<SkinManager>().GetCurrentSkin();
}

std::string PictureOf(BoosterName name) {
  return PresentSkin().GetBoosterIcon(name, SkinBoosterIconType::NORMAL);
}

std::string AboutBooster(BoosterName name) {
  return Texts::Get(PresentSkin().GetBoosterDesc(name));
}

}  // namespace

Type DialogCongratulations::Describe() {
  using D = DialogCongratulations;
  return Described<D>(
      "DialogCongratulations",
      {Field("panel", &D::panel), Field("picture", &D::picture), Field("txtCongratTitle", &D::txtCongratTitle),
       Field("txtCongratText1", &D::txtCongratText1), Field("txtCongratText2", &D::txtCongratText2)},
      {Operation("HidePanel", &D::HidePanel)}, TypeOf<Dialog>());
}

DialogCongratulations::Content DialogCongratulations::Of(const Gift& gift) {
  auto booster = [](BoosterName name) -> Content {
    return {PictureOf(name), Texts::Get(PresentSkin().GetBoosterName(name)), AboutBooster(name)};
  };
  auto thing = [](std::string picture, const char* name, const char* description) -> Content {
    return {std::move(picture), Texts::Get(name), Texts::Get(description)};
  };
  switch (gift.congratulationType) {
    case Congratulation::Charger:
      return booster(BoosterName::BlowingBrick);
    case Congratulation::Collector:
      return booster(BoosterName::CleanColor);
    case Congratulation::Smasher:
      return booster(BoosterName::CleanBoard);
    case Congratulation::Shaman:
      return thing("people/shaman"_picture, "txt_ShamanUnlocked", "txt_ShamanUnlockedInfo");
    case Congratulation::Mask:
      return thing(The<ShamanRanking>().MaskPicture(), "txt_MaskUnlocked", "txt_MaskUnlockedInfo");
    case Congratulation::GemGift:
      return {"icons/gem"_picture, Texts::Format("txt_Financial_Gems", gift.amount), Texts::Get("txt_GemGiftInfo")};
    case Congratulation::Winter:
      return thing("icons/winter"_picture, "txt_WinterUnlocked", "txt_WinterUnlockedInfo");
    case Congratulation::Reward:
      return OfReward(gift);
  }
  return {};
}

DialogCongratulations::Content DialogCongratulations::OfReward(const Gift& gift) {
  std::string amount = "x" + std::to_string(gift.amount);
  if (auto booster = BoosterOf(gift.rewardType)) return {PictureOf(*booster), amount, AboutBooster(*booster)};
  return {tumbro::PictureOf(gift.rewardType), amount, {}};
}

void DialogCongratulations::init(const Gift& gift) {
  constexpr Vec2 low{0, -200}, small{.5f, .5f};
  constexpr float seconds = .3f;
  Content content = Of(gift);
  picture->sprite = content.picture;
  txtCongratText1->SetText(content.name);
  txtCongratText2->SetText(content.description);
  txtCongratText2->node->SetActive(!content.description.empty());
  if (gift.congratulationType == Congratulation::Winter) {
    txtCongratTitle->SetText(Texts::Get("txt_Btn_GoToWinterHome"));
    The<GameLog>().LogUnlockWinter();
  } else if (gift.congratulationType == Congratulation::Reward) {
    txtCongratTitle->SetText(Texts::Get("txt_TribeRewardPnlCongratTitle"));
  } else {
    txtCongratTitle->SetText(Texts::Format("txt_NewRank", gift.unlockRank));
  }
  panel->place.scale = small;
  panel->place.position = low;
  The<Tweens>().ScaleTo(*panel, {1, 1}, seconds).Eased(ease::OutExpo);
  The<Tweens>().MoveTo(*panel, {0, 0}, seconds).Eased(ease::OutBack);
}

void DialogCongratulations::HidePanel() {
  if (isHiding) return;
  The<GUIManager>().WriteBoostersGemsToGUI();
  HideAndCleanUp();
}

}  // namespace tumbro
