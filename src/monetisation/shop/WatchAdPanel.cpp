#include "monetisation/shop/WatchAdPanel.h"

#include "analytics/DORevora.h"
#include "engine/play/GameData.h"
#include "monetisation/shop/GemFilm.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Services.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {

Type WatchAdPanel::Describe() {
  using P = WatchAdPanel;
  return Described<P>("WatchAdPanel",
                      {Field("pnlAdAvailable", &P::pnlAdAvailable), Field("pnlAdNotAvailable", &P::pnlAdNotAvailable),
                       Field("pnlImgTvHolder", &P::pnlImgTvHolder), Field("amount", &P::amount),
                       Field("txtRemainingTime", &P::txtRemainingTime)},
                      {Operation("ShowWatchAdProposal", &P::ShowWatchAdProposal)});
}

void WatchAdPanel::Created() {
  amount->SetText("x" + std::to_string(GemFilm::gems));
  node->SetActive(!The<GameData>().tutorialMode);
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

}  // namespace tumbro
