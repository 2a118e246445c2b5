/*
 * Opens the pause menu, the shop, the piggy bank and the loading panel over a game, and leaves the
 * work to the loader, the shop or the announcement. Gem shop and piggy bank first set a stopped
 * clock going, so that they can move.
 */
#include "hud/flow/GameCanvas.h"

#include "analytics/GameLog.h"
#include "engine/outside/TutorialGameScene.h"
#include "engine/state/GameData.h"
#include "hud/flow/Announcement.h"
#include "hud/flow/PauseMenu.h"
#include "hud/flow/Shop.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/GUIEventListener.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"

namespace tumbro {
namespace {

// Or nothing that opens would ever move.
void LetTimePass() {
  // Just a stopped clock is changed; a faster one, at 5 for example, keeps its pace.
  float& scale = The<World>().clock.scale;
  if (scale == 0) scale = 1;
}

}  // namespace

void GameCanvas::ShowPauseMenu() {
  const GameData& game = The<GameData>();
  if (!The<BoardLock>().GameStands() || game.board.levelOver || game.tutorialMode || game.gameOverActive) return;
  if (The<TutorialGameScene>().IsShown() || The<World>().FindComponent<PauseMenu>()) return;
  // While these tips are open the call closes them instead of opening the menu.
  if (The<World>().Find("CanvasTutorialSecondStep")) return The<GUIEventListener>().TutorialEndThirdStep();
  UILoader::Instance().PushDialog(UIPrefabs::panelPauseGame);
}

void GameCanvas::ShowBuyGemModal(std::string_view source, int32_t price) {
  The<GameLog>().LogGemShopOpened(std::string(source));
  LetTimePass();
  The<Shop>().Show(price);
}

void GameCanvas::ShowBuyBoosterModal(BoosterName name) {
  The<Shop>().ShowBooster(name);
}

void GameCanvas::ShowPiggyBankModal() {
  LetTimePass();
  UILoader::Instance().PushDialog(UIPrefabs::panelPiggyBank);
}

void GameCanvas::ToggleGlobalLoadingPanel(bool show) {
  // The panel is loaded at the first show; hiding before that loads nothing.
  if (show && !canvasGlobalLoadingPanel_) {
    canvasGlobalLoadingPanel_ = UILoader::LoadUIStatic(UIPrefabs::canvasLoadingPanel);
  }
  if (canvasGlobalLoadingPanel_) canvasGlobalLoadingPanel_->SetActive(show);
}

void GameCanvas::HideRevivalMessage() {
  // Takes away whatever the shared Announcement says at the moment, revival or not.
  The<Announcement>().Leave();
}

}  // namespace tumbro
