#include "hud/flow/GameCanvas.h"

#include "analytics/DORevora.h"
#include "analytics/GameLog.h"
#include "engine/GameNews.h"
#include "engine/outside/QuestManager.h"
#include "engine/outside/TutorialGameScene.h"
#include "engine/state/GameData.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "engine/turn/LevelManager.h"
#include "hud/flow/Announcement.h"
#include "hud/flow/GameOverTitle.h"
#include "hud/flow/Haste.h"
#include "hud/flow/PauseMenu.h"
#include "hud/flow/RevivalManager.h"
#include "hud/flow/StartBanner.h"
#include "hud/results/PanelGameOver.h"
#include "persistence/AllOrNothing.h"
#include "persistence/IOManager.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/DialogMessageWithImage.h"
#include "toolkit/dialogs/GUIEventListener.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

// Or nothing that opens would ever move.
void LetTimePass() {
  float& scale = The<World>().clock.scale;
  if (scale == 0) scale = 1;
}

}  // namespace

void GameCanvas::ShowPauseMenu() {
  const GameData& game = The<GameData>();
  if (!The<BoardLock>().GameStands() || game.board.levelOver || game.tutorialMode || game.gameOverActive) return;
  if (The<TutorialGameScene>().IsShown() || The<World>().FindComponent<PauseMenu>()) return;
  if (The<World>().Find("CanvasTutorialSecondStep")) return The<GUIEventListener>().TutorialEndThirdStep();
  UILoader::Instance().PushDialog(UIPrefabs::panelPauseGame);
}

void GameCanvas::ShowGameMessage(std::string_view text) {
  Tell(std::string(text));
}

void GameCanvas::ShowGameMessageWithImage(std::string_view messageType) {
  std::string type(messageType);
  if (auto* dialog = UILoader::Instance().PushDialog<DialogMessageWithImage>(UIPrefabs::panelGameMessageWithImage)) {
    dialog->init(type);
  }
  The<DORevora>().LogDangerShow(type);
}

void GameCanvas::ShowBuyGemModal(std::string_view source, int32_t price) {
  The<GameLog>().LogGemShopOpened(std::string(source));
  LetTimePass();
  The<Shop>().Show(price);
}

// Whatever is being shown, an offer waits until it is over.
void GameCanvas::ShowWelcomeOfferModal(std::string_view source, float delay) {
  The<GameLog>().LogWelcomePackOpened(std::string(source));
  UILoader::Instance().WhenFree(delay, [] { UILoader::Instance().PushDialog(UIPrefabs::panelSpecialOffer); });
}

void GameCanvas::ShowPiggyBankModal(std::string_view) {
  LetTimePass();
  UILoader::Instance().PushDialog(UIPrefabs::panelPiggyBank);
}

void GameCanvas::ToggleGlobalLoadingPanel(bool show) {
  if (show && !canvasGlobalLoadingPanel_) {
    canvasGlobalLoadingPanel_ = UILoader::LoadUIStatic(UIPrefabs::canvasLoadingPanel);
  }
  if (canvasGlobalLoadingPanel_) canvasGlobalLoadingPanel_->SetActive(show);
}

void GameCanvas::ShowLevelStartLite(const std::string& startLineSecond, const std::string& startLineFirst) {
  StartBanner::Show(startLineFirst, startLineSecond);
}

void GameCanvas::OnLevelStartClicked_StartGamePlay() {
  if (!The<BoardLock>().GameStands()) return;
  const GameData& game = The<GameData>();
  auto* clock = SingletonManager::Get<GameEngineTimeBased>();
  if (clock && game.board.gameMode == GameModeEnum::TimeBased) clock->StartTimer();
  The<GameNews>().gameBegun.Raise(game.board.gameMode, game.next.currentChallengeData.has_value());
  if (game.tutorialMode) {
    The<LevelManager>().StartTutorialAnimation();
    if (clock) clock->PauseTimer();
  }
}

void GameCanvas::ShowGameOverFullWithText(int32_t score, int32_t highscore, const std::string& message,
                                          const std::string& title) {
  constexpr float aside = -1008, stays = 1.2f, leaves = .2f;
  The<GameData>().gameOverActive = true;
  The<SoundTrigger>().PlayGameOverText();
  Node& announcement = Say(title, "hud/GameOver"_template);
  The<Attention>().Hold(announcement);  // no game runs any more, but its results aren't there yet
  auto showResults = [this, score, highscore, text = WithLargeTitle(title, message), shown = Ref<Node>(announcement)] {
    if (shown) shown->world.Destroy(*shown);
    ShowGameOverFull(score, highscore, text);
  };
  The<Tweens>()
      .MoveTo(*announcement.Child("text"), {aside, 0}, leaves)
      .Delayed(stays)
      .Eased(ease::InBack)
      .OnComplete(showResults);
}

void GameCanvas::ShowGameOverFull(int32_t score, int32_t highscore, const std::string& message) {
  Haste::End();
  AllOrNothing whole;  // the game's file goes in the frame in which the results pay
  UILoader::Instance().RemoveAllDialogs();
  Node* results = UILoader::LoadUIStatic(UIPrefabs::canvasGameOver);
  canvasGameOverLoadedUI_ = results;
  The<GameNews>().gameEnded.Raise({GameEnd::Reason::GameOver, The<GameData>().board.gameMode, score});
  The<IOManager>().ResetGameInProgress();
  if (!results) return;
  results->GetBelow<PanelGameOver>()->init(score, highscore, message);
  if (Node* topMenu = The<World>().Find("CanvasTopMenu")) topMenu->SetActive(false);
}

void GameCanvas::ShowRevivalOfferPopup() {
  std::string quests = The<QuestManager>().HasUnsatisfiedQuestPack();
  const char* path = quests.empty() ? UIPrefabs::panelRevivalOffer : UIPrefabs::panelRevivalOffer_ActiveQuest;
  auto* offer = UILoader::Instance().PushDialog<RevivalManager>(path);
  if (!offer) throw std::runtime_error("its dialog can't be shown");
  canvasRevivalOffer_ = offer;
  if (!quests.empty()) offer->SetQuestPack(quests);
  offer->SetupRevivalPopup();
}

void GameCanvas::HideRevivalOfferPopup() {
  RevivalManager* offer = canvasRevivalOffer_.Get();
  canvasRevivalOffer_ = nullptr;
  if (offer && !offer->IsHiding()) offer->HideAndCleanUp();
}

void GameCanvas::ShowRevivalMessage() {
  constexpr float stays = 1.5f;
  Node& text = *Say(Texts::Get("txt_RevivalPopupButtonWatchAd")).Child("text");
  text.place.position.y = 330;  // combos shout below it
  The<Tweens>().Wait(text, stays).OnComplete([this] { HideRevivalMessage(); });
}

void GameCanvas::HideRevivalMessage() {
  constexpr float leaves = .2f;
  if (!announcement_) return;
  Node& message = *announcement_;
  announcement_ = nullptr;
  The<Tweens>().ScaleTo(*message.Child("text"), {0, 0}, leaves).Eased(ease::InBack).OnComplete([&message] {
    message.world.Destroy(message);
  });
}

// One thing at a time.
Node& GameCanvas::Say(const std::string& text, std::string_view look) {
  if (announcement_) announcement_->world.Destroy(*announcement_);
  Node& said = Announce(text, look);
  announcement_ = said;
  return said;
}

}  // namespace tumbro
