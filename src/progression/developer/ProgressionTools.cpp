/*
 * Fills a group of the developer tools with shortcuts through seasons, cards and daily gifts. The
 * season tools grant rewards and raise the event of a reached stage, the card tools borrow the
 * test methods of a button in the scene, and the gift tool resets the player's record and loads
 * the scene again.
 */
#include "progression/developer/ProgressionTools.h"

#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"
#include "progression/cards/CardCollectionSystemHomeButton.h"
#include "progression/season/BattlePassManager.h"
#include "shell/developer/DeveloperTools.h"

namespace tumbro {
namespace {

constexpr auto source = GemEarnedSources::SeasonReward;

void TellStage() {
  const BattlePassManager& season = The<BattlePassManager>();
  ShowDeveloperRemark("Stage:" + std::to_string(season.GetLevel()) +
                      " star:" + std::to_string(season.GetCurrentStarForSlider()) + "/" +
                      std::to_string(season.GetMaxStarForSlider()));
}

// With its prizes, and the road that shows them.
void CompleteStage() {
  BattlePassManager& season = The<BattlePassManager>();
  // Kept from before the grant, since the stars may change the level, while the listeners are to
  // hear which stage was completed.
  int32_t stage = season.GetLevel();
  if (stage < 0) return TellStage();
  // Grants just what is missing: at 3 of 10 stars that is 7.
  Grant({{RewardKind::SeasonStar, season.GetMaxStarForSlider() - season.GetCurrentStarForSlider(), source}});
  season.stageReached.Raise(stage);
}

void GiveScepter() {
  Grant({{RewardKind::Scepter, 1, source}});
}

// Takes the method as a parameter, so both card tools share the search for the button. In a scene
// without it they leave a remark instead.
void OnCardsButton(void (CardCollectionSystemHomeButton::*use)()) {
  auto* button = The<World>().FindComponent<CardCollectionSystemHomeButton>();
  button ? (button->*use)() : ShowDeveloperRemark("The cards are at home");
}

// As if the calendar had never been opened.
void ForgetDailyGifts() {
  UserPref& player = Player();
  // One before the first day. The emptied list of types matters more: by it DailyCalendar
  // recognises a player without a week.
  player.currentRewardDay = -1;
  player.lastTimeGameOpened = player.lastTimeGameOpenedandRewardsClaimed = {};
  player.rewardTypesMemorised.clear();
  player.rewardAmounMemorised.clear();
  // Saved before the scene loads, so whatever reads the record at its start finds the new state.
  SavePlayer();
  The<Scenes>().Load(The<Scenes>().Active());
}

}  // namespace

void PrepareProgressionTools() {
  constexpr const char* group = "Progress";
  AddDeveloperTool("Which stage?", TellStage, group);
  AddDeveloperTool("Next stage", CompleteStage, group);
  AddDeveloperTool("Golden scepter", GiveScepter, group);
  AddDeveloperTool(
      "Five cards", [] { OnCardsButton(&CardCollectionSystemHomeButton::OnTestButtonSpawnCardsClick); }, group);
  AddDeveloperTool(
      "No cards", [] { OnCardsButton(&CardCollectionSystemHomeButton::OnTestResetCardsButtonClick); }, group);
  AddDeveloperTool("New week of gifts", ForgetDailyGifts, group);
}

}  // namespace tumbro
