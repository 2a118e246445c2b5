/*
 * Decides which season runs and keeps the player's stage and stars in it. Nothing is chosen until
 * the time is known; from then on Host checks every five seconds, and so does each loaded scene,
 * but not during a game. Select compares the schedule with the player's stored season, and Begin
 * swaps the progress of the old season for that of the new. Stars enter through
 * IncreaseCurrentStar, and listeners learn of it all through changed, seasonOver and starEarned.
 */
#include "progression/season/BattlePassManager.h"

#include <algorithm>

#include "engine/state/GameData.h"
#include "persistence/AllOrNothing.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/Rewards.h"
#include "persistence/records/LeftEvents.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"

namespace tumbro {

// Its place in the tree.
class BattlePassManager::Host : public TimeRequester {
 public:
  explicit Host(BattlePassManager& manager) : manager_(manager) {}
  void Started() override {
    manager_.HasCurrentTime();
    Every(5, [this] { manager_.CheckOften(); });
  }
  void SetInternetTime(DateTime) override {
    if (!manager_.haveAccessToTime_) manager_.AfterTimeIsRead();  // later ones find out by themselves
  }

 private:
  BattlePassManager& manager_;
};

Type BattlePassManager::Describe() {
  using Manager = BattlePassManager;
  return Described<Manager>("BattlePassManager", {Field("haveAccessToTime", &Manager::haveAccessToTime_)},
                            {Operation("IncreaseCurrentStar", &Manager::IncreaseCurrentStar),
                             Operation("SetCurrentBattlePass", &Manager::SetCurrentBattlePass)});
}

void BattlePassManager::Init() {
  The<Scenes>().onLoaded.Add([this] { CheckOften(); });  // also between two games
  host_ = The<World>().Kept().Add("BattlePassManager").Add<Host>(*this);
  The<PlayerNews>().recordsReadFromServer.Add([this] {
    // The records may name another season, so season_ is looked up again. Without the time this
    // can wait, as the first known time does the same.
    if (haveAccessToTime_) AfterTimeIsRead();
  });
}

bool BattlePassManager::HasCurrentTime() {
  bool known = !The<TimeManager_>().GetCurrentTime(host_.Get()).IsMinimum();
  // Asking has an effect: the first known time chooses the season and raises `changed` before this
  // returns.
  if (known && !haveAccessToTime_) AfterTimeIsRead();
  return known;
}

void BattlePassManager::AfterTimeIsRead() {
  haveAccessToTime_ = true;
  // The stored season is found first, even if it is over, so that Begin can still announce its
  // end.
  season_ = The<BattlePassSchedule_>().Find(Player().battlePassId);
  Select();
  // Raised even if Select has changed nothing, since listeners also wait for the time to be known.
  changed.Raise();
}

void BattlePassManager::SetCurrentBattlePass() {
  if (haveAccessToTime_ && Select()) changed.Raise();
}

bool BattlePassManager::Select() {
  const BattlePassSchedule_& schedule = The<BattlePassSchedule_>();
  DateTime now = The<TimeManager_>().GetCurrentTime();
  if (schedule.IsBeforeAll(now)) return false;  // whoever told the time was wrong: what has been earned stays
  const BattlePassScheduleItem* current = schedule.At(now);
  // -1 stands for no season, on both sides, so a player without one is left alone while none runs.
  if ((current ? current->id : -1) == Player().battlePassId) return false;
  Begin(current);
  return true;
}

void BattlePassManager::Begin(const BattlePassScheduleItem* next) {
  constexpr auto kind = LeftEvent::Kind::Season;
  // Must come before season_ is replaced. A season that is left before its end is not announced as
  // over.
  if (season_ && The<TimeManager_>().GetCurrentTime() >= season_->endTimeDT) seasonOver.Raise(*season_);
  season_ = next;
  UserPref& player = Player();
  AllOrNothing whole;
  if (player.battlePassId >= 0) {
    // Kept under the old id, before the fields below are overwritten, so that a return to that
    // season finds its stage and stars again.
    The<LeftEvents>().Keep({kind, player.battlePassId, player.currentLevel, player.currentStar, player.questFTUEData,
                            player.lastQuestPack});
  }
  player.battlePassId = GetId();
  LeftEvent reached = The<LeftEvents>().Find(kind, player.battlePassId);
  player.currentStar = reached.stars;
  player.currentLevel = reached.step;
  player.lastQuestPack = reached.quests;
  player.questFTUEData = reached.questTutorial;
  // The quests of a stored game belonged to the season that is being left.
  The<GameData>().now.questDataSource.reset();
  SavePlayer();
}

// A game ends in the season in which it was begun.
void BattlePassManager::CheckOften() {
  bool plays = The<Scenes>().Active().starts_with("LevelCommon") || The<IOManager>().SavedGame();
  if (!plays) SetCurrentBattlePass();
}

std::optional<double> BattlePassManager::GetRemainingTime() {
  if (!season_) return {};
  return std::max(0., Seconds(season_->endTimeDT - The<TimeManager_>().GetUtcTime()));
}

std::optional<bool> BattlePassManager::IsSeasonFinished(int32_t seasonId) {
  const BattlePassScheduleItem* season = The<BattlePassSchedule_>().Find(seasonId);
  // Empty means that it can't be told, because the time or the season is unknown; callers must not
  // take that for "not finished".
  if (!HasCurrentTime() || !season) return {};
  DateTime now = The<TimeManager_>().GetCurrentTime();
  LogInfo("###IsSeasonFinished: seasonId:" + std::to_string(seasonId) + " now:" + now.ToText());
  return now > season->endTimeDT;
}

int32_t BattlePassManager::GetLevel() const {
  int32_t stage = season_ ? Player().currentLevel : -1;
  // A stored stage 12 on a road of 10 stages becomes -1, the same as a completed road or no
  // season.
  return stage < GetNumberOfWholeStages() ? stage : -1;  // its road may have become shorter
}

int32_t BattlePassManager::GetMaxStarForSlider() const {
  if (!season_) return 0;
  int32_t stage = GetLevel();
  // With no stage left the last one's need is used, and GetCurrentStarForSlider returns the same
  // number, so the slider stays full.
  return stage < 0 ? season_->info->info.back().starInNeed : season_->info->info[size_t(stage)].starInNeed;
}

int32_t BattlePassManager::GetCurrentStarForSlider() const {
  int32_t stage = GetLevel(), most = GetMaxStarForSlider();
  if (stage < 0) return most;
  // currentStar counts through the whole season, so the stage's threshold is taken off: 9 stars at
  // a threshold of 7 show as 2.
  return std::clamp(Player().currentStar - season_->info->StarThreshold(stage), 0, most);
}

std::vector<Reward> BattlePassManager::RewardsOf(int32_t stage) const {
  if (stage < 0 || stage >= GetNumberOfWholeStages()) return {};
  return season_->RewardsOf(size_t(stage));
}

std::optional<int32_t> BattlePassManager::GetDifficulty(int32_t packsInThisGame) const {
  int32_t stage = GetLevel();
  if (stage < 0) return {};
  const BattlePassInfo_::Info& info = season_->info->info[size_t(stage)];
  // The first pack of a game and every pack before a stage's first star use the range for first
  // quests.
  bool first = packsInThisGame == 0 || GetCurrentStarForSlider() == 0;
  int32_t least = first ? info.firstQuestDifficultyMin : info.difficultyMin;
  int32_t most = first ? info.firstQuestDifficultyMax : info.difficultyMax;
  // The upper end of Range is left out, hence the 1 added to reach `most`.
  return The<Random>().Range(least, most + 1);
}

void BattlePassManager::IncreaseCurrentStar() {
  int32_t stage = GetLevel();
  if (stage < 0) return;
  AllOrNothing whole;
  UserPref& player = Player();
  player.currentStar++;
  StarEarned earned;
  // The stars are not reset. If the next threshold is 10, the step from 9 to 10 completes the
  // stage.
  if (player.currentStar >= season_->info->StarThreshold(stage + 1)) {
    earned.completed = stage;
    // After the last stage -1 is stored, and from then on further stars are turned away at the
    // top.
    player.currentLevel = stage + 1 < GetNumberOfWholeStages() ? stage + 1 : -1;
    Grant(RewardsOf(stage));
  }
  SavePlayer();
  // Raised after saving, so listeners already read the new stage; the completed one reaches them
  // only through `earned`.
  starEarned.Raise(earned);
}

}  // namespace tumbro
