/*
 * Offers the pending present in a dialog and decides on closing where it goes. A rewarded film
 * gives it to the player and sets taken_; any other way of closing ends in SendToPresentPanel,
 * which flies it to the panel. Both ways ask Pending again, since the present may have gone while
 * the dialog was open.
 */
#include "monetisation/presents/PresentPopupPanel.h"

#include "engine/state/GameData.h"
#include "engine/turn/ScoreManager.h"
#include "hud/display/FlyIns.h"
#include "monetisation/presents/PresentPrizes.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "toolkit/services/RewardPicture.h"

namespace tumbro {
namespace {

using Step = DORevora::VideoBlockAction;

// A present without worth counts as none. The result is a copy, so it stays valid if the game
// state changes afterwards.
std::optional<Reward> Pending() {
  const auto& present = The<GameData>().now.currentPresentObject;
  return present && getPresentObjectGemValue(*present) > 0 ? present : std::nullopt;
}

}  // namespace

Type PresentPopupPanel::Describe() {
  using P = PresentPopupPanel;
  return Described<P>("PresentPopupPanel", {Field("picture", &P::picture), Field("amount", &P::amount)},
                      {Operation("Btn_ShowRewarded", &P::Btn_ShowRewarded)}, TypeOf<Dialog>());
}

void PresentPopupPanel::Created() {
  using Outcome = RewardedVideo::Outcome;
  film_ = node->Get<FilmOffer>();
  film_->Offer(DORevora::VideoAdsPlacement::VIDEO_IN_GAME_4, DORevora::ButtonName::PRESENT_BLOCK);
  // A failed film closes the popup, which sends the present on to the panel. Other outcomes
  // without a reward leave it open for another try.
  film_->ended = [this](Outcome outcome) {
    if (outcome == Outcome::Rewarded) AddPresentToPlayerBalance();
    if (outcome == Outcome::Failed) Hide();
  };
}

void PresentPopupPanel::OnDialogEnabled() {
  AddOnHideCompleteAction([this] { SendToPresentPanel(); });
  InitiatePresentPopup();
}

void PresentPopupPanel::InitiatePresentPopup() {
  auto present = Pending();
  // Closing waits for the next turn of the scheduler instead of happening while the dialog is
  // still being enabled.
  if (!present) return After(0, [this] { HideAndCleanUp(); });  // it has gone meanwhile
  picture->sprite = PictureOf(present->kind);
  amount->SetText("x" + ShownNumber(present->amount));
  Player().lastDisplayDay_PresentPopup = DateTime::Now();
  SavePlayer();
  The<DORevora>().LogVideoBlock(Step::POPUP_SHOW);
}

void PresentPopupPanel::Btn_ShowRewarded() {
  if (taken_ || isHiding || film_->Shows()) return;
  The<DORevora>().LogVideoBlock(Step::POPUP_CLICK);
  // Without a film there is nothing to wait for, so the present moves on to its panel.
  if (film_->Watch() == DORevora::ButtonResult::UNAVAILABLE) Hide();
}

void PresentPopupPanel::AddPresentToPlayerBalance() {
  auto present = Pending();
  if (taken_ || !present) return;
  // Must be set before Hide, or the action on hiding would send the same present to the panel as
  // well.
  taken_ = true;
  The<ScoreManager>().SetEarnedPresentBlockFrom_PanelOrPopup(*present, "popup");
  Hide();
}

void PresentPopupPanel::SendToPresentPanel() {
  auto present = Pending();
  if (taken_ || !present) return;
  The<DORevora>().LogVideoBlock(Step::POPUP_CLOSE);
  The<FlyIns>().PopPresentGemAnimationFromPopupToPresentPanel(*present);
}

}  // namespace tumbro
