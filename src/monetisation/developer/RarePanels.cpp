/*
 * Registers tools that bring up panels, offers, challenges and reports which otherwise depend on
 * chance, date or the player's state. PrepareRarePanels ties each function to a name and a group
 * in the drawer. Some tools keep a static counter, so repeated taps walk through panels or levels;
 * others write to the player's record or the game's data, and those changes stay after the tap.
 */
#include "monetisation/developer/RarePanels.h"

#include <array>

#include "engine/outside/CanvasManager.h"
#include "engine/state/GameData.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/LevelManager.h"
#include "hud/display/FlyIns.h"
#include "hud/flow/LeaveGame.h"
#include "hud/flow/UpSellDecisionMaker.h"
#include "monetisation/events/ShamanTreasureManager.h"
#include "monetisation/presents/PresentPrizes.h"
#include "monetisation/shop/WatchAdPanel.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "platform/base/Named.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/paint/Stage.h"
#include "shell/developer/DeveloperTools.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/UtilityTumbro.h"
#include "videos/AdsRequestHelper.h"

namespace tumbro {
namespace {

void NextPanel() {
  constexpr std::array panels = {UIPrefabs::panelBundleShop, UIPrefabs::panelBuyGems, "hud/CanvasLevelStart"_template,
                                 "hud/CanvasContinueMoreTime"_template};
  // Counts on through all taps; the remainder brings the fifth tap back to the first of the four
  // panels.
  static size_t next = 0;
  UILoader::Instance().PushDialog(panels[next++ % panels.size()]);
}

// On the board a present, elsewhere the television.
void Offer() {
  auto& pending = The<GameData>().now.currentPresentObject;
  // A present is made only while none is pending, so that one already waiting isn't replaced. In
  // that case the television is tried instead, and where the scene has none, nothing happens.
  if (The<BoardLock>().GameStands() && !pending) {
    const BrickFeature& brick = *The<GameData>().board.brickFeatures.begin();
    The<FlyIns>().PopPresentGemAnimationFromBlockToPopup(GetPresentObject(The<Random>()), brick.brickId);
  } else if (auto* television = The<World>().FindComponent<WatchAdPanel>()) {
    television->OfferRewardedAd();
  }
}

void PlayChallenge() {
  The<IOManager>().ResetGameInProgress();
  LeaveGame(SceneCommandEnum::LoadGameChallenge);
  // Starts at 1 and rises with each use until the program ends; it isn't stored.
  static int level = 1;
  ChLevelItem challenge = The<LevelManager>().GetChLevelItemToLoad(level++);
  The<GameData>().next.currentChallengeData = ChallengeData{
      .scoreToBeat = challenge.chTargetItem.Of("Score"), .opponentId = "5fd2a7c1", .opponentName = "Mira Moss"};
}

void ResetTreasure() {
  // A reference, so the lines below change the player's own record, which is then saved.
  UserPref& player = Player();
  player.shamansTreasurePopupLastOpenDate = {};
  player.shamansTreasureEventCurrentGiftIndex = 0;
  player.shamansTreasureEventId = -1;
  SavePlayer();
}

// Off the weekend, the next one begins; a second tap brings the treasure back to today.
void TurnTreasure() {
  // A reference to the manager's own text: filling it sets the test date, and emptying it returns
  // to the real one.
  std::string& date = The<ShamanTreasureManager>().testDate;
  DateTime next = The<ShamanTreasureSchedule>().GetUpcomingEvent(ShamanTreasureManager::GetNow()).startDate;
  date = date.empty() ? next.ToText().substr(0, 19) : "";
}

void ShowBoosters() {
  using namespace UtilityTumbro;
  std::string text;
  for (const Booster& each : The<PlayerRecords>().gameBoosters.boosterList) {
    text += TypeOf<BoosterName>()->Print(&each.boosterName) + ": " + std::to_string(each.count) + ", waits " +
            SecondsToRefillForUI(each) + " of " + SecondsRefreshCostToUI(each) + '\n';
  }
  Tell(text);
}

// Without the drawer, which comes back after a moment.
void TakeScreenshot() {
  Node* drawer = The<World>().Find("CanvasQA");
  if (!drawer) return;
  // The drawer must be off for a moment before the picture is taken, and comes back only after
  // that, at .5 against .2 seconds. Both timers hang on the UILoader, because the drawer itself is
  // switched off.
  drawer->SetActive(false);
  UILoader::Instance().After(.2, [] {
    std::string name = DateTime::Now().ToText();
    // Only digits are left, and at most 14 of them go into the name, so it holds no colons or
    // other separators.
    std::erase_if(name, [](char letter) { return letter < '0' || letter > '9'; });
    The<Stage>().SavePicture(Folders().data / (name.substr(0, 14) + ".png"));
  });
  // The scene may have changed during the wait, so the drawer is tested before it is shown again.
  UILoader::Instance().After(.5, [drawer = Ref(*drawer)] {
    if (drawer) drawer->SetActive(true);
  });
}

void CreateNewRow() {
  if (The<BoardLock>().MayMove()) The<GameEngine>().CreateRowWithNextRow();
}

void ToggleLoadingPanel() {
  // Whether the panel shows is read from the scene and not remembered here, so the tool still
  // toggles correctly when the game itself has opened or closed it.
  The<CanvasManager>().ToggleGlobalLoadingPanel(!The<World>().Find("CanvasLoading"));
}

void ShowEarlierGift() {
  Tell(UpSellDecisionMaker::checkIfAllBoostersGiven("None") + ": " + UpSellDecisionMaker::DailyRewardAvailable());
}

void ShowVideoSlots() {
  std::string text;
  // Each letter is a slot code of its own and is asked for separately, giving one line per slot.
  for (char code : std::string("AHJKMN")) {
    text += std::string(1, code) + (The<AdsRequestHelper>().checkSlotAvailability(code) ? ": ready\n" : ": none\n");
  }
  Tell(text + (WatchAdPanel::CheckRewardedSuggestConditions() ? "The player could use gems" : "The player has gems"));
}

}  // namespace

void PrepareRarePanels() {
  AddDeveloperTool("Next panel", NextPanel, "Shop");
  AddDeveloperTool("Offer", Offer, "Shop");
  AddDeveloperTool("Challenge", PlayChallenge, "Game");
  AddDeveloperTool("Video slots", ShowVideoSlots, "Shop");
  AddDeveloperTool("Reset treasure", ResetTreasure, "Shop");
  AddDeveloperTool("Treasure's next week", TurnTreasure, "Shop");
  AddDeveloperTool("Boosters", ShowBoosters, "Shop");
  AddDeveloperTool("Screenshot", TakeScreenshot, "Game");
  AddDeveloperTool("New row", CreateNewRow, "Game");
  AddDeveloperTool("Loading panel", ToggleLoadingPanel, "Game");
  AddDeveloperTool("Earlier gift", ShowEarlierGift, "Shop");
}

}  // namespace tumbro
