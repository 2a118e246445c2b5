/*
 * Runs the television that offers a film for gems. GemFilm::Pause decides its state: without a
 * pause the offer is shown and a press opens the proposal, during one the remaining time is shown
 * and a press only shakes the set. The panel asks again once a second. Apart from that,
 * OfferRewardedAd lets the bubble guess at amounts of gems for a few seconds.
 */
#include "monetisation/shop/WatchAdPanel.h"

#include "analytics/DORevora.h"
#include "engine/state/GameData.h"
#include "monetisation/shop/GemFilm.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {
namespace {

std::string SomeGems() {
  constexpr std::string_view hundred = "100";
  std::string text = Texts::Get("txt_Financial_100Gems");
  // The translated text is expected to hold "100", which gives way to a number from 6 up; a text
  // without it is shown as it is.
  size_t number = text.find(hundred);
  return number == text.npos ? text : text.replace(number, hundred.size(), std::to_string(6 + The<Whim>().Below(8)));
}

}  // namespace

Type WatchAdPanel::Describe() {
  using P = WatchAdPanel;
  return Described<P>(
      "WatchAdPanel",
      {Field("pnlAdAvailable", &P::pnlAdAvailable), Field("pnlAdNotAvailable", &P::pnlAdNotAvailable),
       Field("pnlImgTvHolder", &P::pnlImgTvHolder), Field("amount", &P::amount),
       Field("txtRemainingTime", &P::txtRemainingTime), Field("messageBox", &P::messageBox)},
      {Operation("ShowWatchAdProposal", &P::ShowWatchAdProposal), Operation("OfferRewardedAd", &P::OfferRewardedAd)});
}

void WatchAdPanel::Created() {
  amount->SetText("x" + ShownNumber(GemFilm::gems));
  node->SetActive(!The<GameData>().tutorialMode);
  // The first call fills the panel before the timer's first tick.
  updatePanel();
  Every(1, [this] { updatePanel(); });
}

void WatchAdPanel::updatePanel() {
  auto pause = GemFilm::Pause();
  pnlAdAvailable->SetActive(!pause);
  pnlAdNotAvailable->SetActive(pause.has_value());
  if (pause) txtRemainingTime->SetText(UtilityTumbro::ConvertTimeSpanToMinuteSecondsWithoutText(*pause));
}

void WatchAdPanel::ShowWatchAdProposal() {
  using Name = DORevora::ButtonName;
  if (GemFilm::Pause()) {
    bool inGame = The<BoardLock>().GameStands();
    The<Tweens>().ShakeRotation(*pnlImgTvHolder, 15, 1).Eased(ease::InOutCubic);
    The<DORevora>().PressButton(inGame ? Name::ELIXIR_IN_GAME : Name::ELIXIR_HOME, DORevora::ButtonResult::BUSY);
  } else if (!node->world.FindComponent<GemFilm>()) {
    UILoader::Instance().PushDialog(UIPrefabs::panelWatchAdPanelProposal);
  }
}

bool WatchAdPanel::CheckRewardedSuggestConditions() {
  // True from the fourth finished game on with at most 79 gems.
  return Player().count_TotalGameEnd > 3 && Player().gems < 80;
}

void WatchAdPanel::OfferRewardedAd() {
  constexpr float aside = 30, comes = 2, stays = 3;
  constexpr std::string_view teaser = "teaser";
  if (!messageBox || GemFilm::Pause()) return;
  // Calls left from an earlier teaser would hide the new bubble too early.
  CancelCalls(teaser);
  // Texts follow at 0, 1, 2 and 3 seconds, each with a newly drawn number, and the bubble goes at
  // 5.
  for (int second = 0; second < 4; second++) {
    After(
        second, [this] { messageBox->ShowMessage(SomeGems() + " ?"); }, teaser);
  }
  After(
      comes + stays, [this] { messageBox->HideMessage(); }, teaser);
  Node& bubble = *messageBox->node;
  float home = bubble.place.position.x;
  // A bubble in flight isn't at home: starting from there would shift its resting place with
  // another call.
  if (The<Tweens>().IsMoving(bubble)) return;
  bubble.place.position.x += aside;
  The<Tweens>().MoveTo(bubble, {home, bubble.place.position.y}, comes).Eased(ease::OutBack);
}

}  // namespace tumbro
