/*
 * Shows the state of the piggy bank on whichever parts a template has. Started draws it once, then
 * again whenever OnChange is raised and every ten seconds, so the countdown moves and an offer can
 * run out while the view is open. The numbers come fresh from the player's record each time;
 * shown_ only serves the counting of the gem label. A charged bank also shakes and throws diamonds
 * every five seconds.
 */
#include "monetisation/presents/PiggyBankView.h"

#include "engine/outside/CanvasManager.h"
#include "engine/rules/Constants.h"
#include "hud/display/Counting.h"
#include "monetisation/presents/PiggyBank.h"
#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Templates.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {
namespace {

std::string Description(int32_t gems) {
  // The larger limit is asked first, since a full bank passes the smaller one as well.
  if (gems >= Constants::PiggyBankThresholdMax) return Texts::Get("txt_PiggyBankDesc_State3");
  if (gems >= Constants::PiggyBankThresholdMin) return Texts::Get("txt_PiggyBankDesc_State2");
  return Texts::Format("txt_PiggyBankDesc_State1", Constants::PiggyBankThresholdMin);
}

std::string PictureWith(int32_t gems) {
  if (gems >= Constants::PiggyBankThresholdMax) return "presents/piggy-full"_picture;
  return gems >= Constants::PiggyBankThresholdMin ? "presents/piggy-charged"_picture : "presents/piggy-filling"_picture;
}

// Parts are optional, so a missing one is passed over.
void Show(const Ref<Node>& part, bool shown) {
  if (part) part->SetActive(shown);
}

}  // namespace

Type PiggyBankView::Describe() {
  using V = PiggyBankView;
  // The described name is PiggyBankPanel, not the name of the class.
  return Described<V>(
      "PiggyBankPanel",
      {Field("txtGemAmount", &V::txtGemAmount), Field("pnlCountdown", &V::pnlCountdown),
       Field("txtCountdown", &V::txtCountdown), Field("pnlDiscount", &V::pnlDiscount),
       Field("txtDiscount", &V::txtDiscount), Field("txtPopupDescription", &V::txtPopupDescription),
       Field("effGlow", &V::effGlow), Field("diamondOnFloor", &V::diamondOnFloor), Field("progress", &V::progress),
       Field("picture", &V::picture), Field("piggyBankIcon", &V::piggyBankIcon)},
      {Operation("btn_ShowPanelClicked", &V::btn_ShowPanelClicked)});
}

void PiggyBankView::Started() {
  auto show = [this] {
    UpdateInfo();
    PlayDiamondEffect();
  };
  show();
  // OnChange comes when gems are seen to arrive, which can be seconds after they were stored. The
  // ten-second update may therefore show them earlier.
  The<PiggyBank>().OnChange.Add(*this, show);
  Every(10, [this] { UpdateInfo(); });
  Every(5, [this] { ShakePiggyBank(); });
}

void PiggyBankView::btn_ShowPanelClicked() {
  The<CanvasManager>().ShowPiggyBankModal();
}

void PiggyBankView::UpdateInfo() {
  // This may empty the bank or begin the offer, so it has to come before the two updates that read
  // the result.
  The<PiggyBank>().ManagePiggyBankOffer();
  UpdateActivePanel();
  UpdateGemAmount();
}

void PiggyBankView::UpdateActivePanel() {
  const PiggyBank& bank = The<PiggyBank>();
  bool active = bank.IsPiggyOfferActive();
  Show(pnlCountdown, active);
  Show(pnlDiscount, active);
  // The text is set even while its panel is hidden, so it is right when the panel appears.
  if (txtDiscount) txtDiscount->SetText("+" + Texts::Format("txt_Percent", bank.CalculateExtraRatio()));
  if (txtPopupDescription) txtPopupDescription->SetText(Description(Player().piggyBankAmount));
  // Without an active offer the end may be past or unset, and there is no time left to show.
  if (!txtCountdown || !active) return;
  Ticks left = Player().piggyBankOfferEndDate - The<TimeManager_>().GetUtcTime();
  txtCountdown->SetText(UtilityTumbro::ConvertTimeSpanToDayHourMinute(left));
}

void PiggyBankView::UpdateGemAmount() {
  int32_t gems = Player().piggyBankAmount;
  bool charged = The<PiggyBank>().IsCharged();
  // The label counts up or down from shown_, which begins at 0. An empty bank at the start
  // therefore leaves the template's own text.
  if (txtGemAmount && shown_ != gems) Count(*txtGemAmount, shown_, gems, 1);
  if (progress) progress->Set(float(gems));
  if (picture) picture->sprite = PictureWith(gems);
  Show(effGlow, charged);
  Show(diamondOnFloor, charged);
}

void PiggyBankView::ShakePiggyBank() {
  if (!piggyBankIcon || !The<PiggyBank>().IsCharged()) return;
  The<Tweens>().ShakeRotation(*piggyBankIcon, 15, 1).Eased(ease::InOutCubic);
  PlayDiamondEffect();
}

void PiggyBankView::PlayDiamondEffect() {
  // Asked here again because the first drawing and OnChange come this way without ShakePiggyBank.
  if (!piggyBankIcon || !The<PiggyBank>().IsCharged()) return;
  float frame = piggyBankIcon->Extent().y;
  // An icon without a height of its own falls back on its picture's natural size, so its node
  // needs an Image. A height of 90 puts the burst at 30.
  float height = frame > 0 ? frame : piggyBankIcon->Get<Image>()->NaturalSize().y;
  The<Templates>().Make("monetisation/DiamondBurst"_template, *piggyBankIcon,
                        [height](Node& burst) { burst.place.position.y = height / 3; });  // out of its slot
}

}  // namespace tumbro
