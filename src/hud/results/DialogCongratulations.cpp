/*
 * Fills a dialog with one gift and lets it spring into view. init gets the picture and texts from
 * Of, which chooses by the type of congratulation and, for a plain reward, by whether a new rank
 * has brought it. OfNewRank names what has been opened, while OfReward shows how much was given;
 * both take a booster's picture and description from the present skin. init also picks the title,
 * puts on a new mask and starts the movement.
 */
#include "hud/results/DialogCongratulations.h"

#include "analytics/GameLog.h"
#include "hud/display/shaman/Shaman.h"
#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/GameBoosters.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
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

// The skin supplies only the key; the text itself is looked up here.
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
  switch (gift.congratulationType) {
    case Congratulation::Shaman:
      return {"people/shaman"_picture, Texts::Get("txt_ShamanUnlocked"), Texts::Get("txt_ShamanUnlockedInfo")};
    case Congratulation::Winter:
      return {"icons/winter"_picture, Texts::Get("txt_WinterUnlocked"), Texts::Get("txt_WinterUnlockedInfo")};
    case Congratulation::Reward:
      return gift.unlockRank > 0 ? OfNewRank(gift.reward) : OfReward(gift.reward);
  }
  // Reached only by a value outside the enum; the dialog then has neither picture nor text.
  return {};
}

// What it opens is called by its name.
DialogCongratulations::Content DialogCongratulations::OfNewRank(const Reward& reward) {
  if (auto booster = BoosterOf(reward.kind)) {
    return {PictureOf(*booster), Texts::Get(PresentSkin().GetBoosterName(*booster)), AboutBooster(*booster)};
  }
  if (reward.kind == RewardKind::Mask) {
    return {The<ShamanRanking>().MaskPicture(), Texts::Get("txt_MaskUnlocked"), Texts::Get("txt_MaskUnlockedInfo")};
  }
  // Whatever is neither a booster nor a mask is shown as gems here, so another kind of gift for a
  // rank needs a branch of its own above.
  return {"icons/gem"_picture, Texts::Format("txt_Financial_Gems", reward.amount), Texts::Get("txt_GemGiftInfo")};
}

DialogCongratulations::Content DialogCongratulations::OfReward(const Reward& reward) {
  // An amount of 5 is shown as "x5". It takes the place of the name, so the picture has to tell
  // what was given.
  std::string amount = "x" + ShownNumber(reward.amount);
  if (auto booster = BoosterOf(reward.kind)) return {PictureOf(*booster), amount, AboutBooster(*booster)};
  return {tumbro::PictureOf(reward.kind), amount, {}};
}

void DialogCongratulations::init(const Gift& gift) {
  constexpr Vec2 low{0, -200}, small{.5f, .5f};
  constexpr float seconds = .3f;
  Content content = Of(gift);
  // Depends on the kind of reward alone, so a mask is put on whether or not a rank has brought it.
  if (gift.reward.kind == RewardKind::Mask) The<ShamanRanking>().WearMask();
  picture->sprite = content.picture;
  txtCongratText1->SetText(content.name);
  txtCongratText2->SetText(content.description);
  txtCongratText2->node->SetActive(!content.description.empty());
  // Winter comes first because its gift may carry a rank too: with unlockRank 4 it keeps its own
  // title, while a shaman with unlockRank 4 gets the title of the new rank.
  if (gift.congratulationType == Congratulation::Winter) {
    txtCongratTitle->SetText(Texts::Get("txt_Btn_GoToWinterHome"));
    The<GameLog>().LogUnlockWinter();
  } else if (gift.unlockRank > 0) {
    txtCongratTitle->SetText(Texts::Format("txt_NewRank", gift.unlockRank));
  } else {
    txtCongratTitle->SetText(Texts::Get("txt_TribeRewardPnlCongratTitle"));
  }
  // Size and place are set before the tweens start, so that the panel grows from half its size and
  // rises 200 units within the same .3 s.
  panel->place.scale = small;
  panel->place.position = low;
  The<Tweens>().ScaleTo(*panel, {1, 1}, seconds).Eased(ease::OutExpo);
  The<Tweens>().MoveTo(*panel, {0, 0}, seconds).Eased(ease::OutBack);
}

void DialogCongratulations::HidePanel() {
  if (!isHiding) HideAndCleanUp();
}

}  // namespace tumbro
