// The season that runs, and how far the player has come on its road. Each finished pack of quests brings a star; enough
// stars complete a stage, whose two rewards are paid in that moment. Nothing runs until the trusted time is known.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/outside/RunningSeason.h"
#include "persistence/Reward.h"
#include "platform/base/Event.h"
#include "platform/base/Services.h"
#include "platform/scene/Component.h"
#include "progression/season/BattlePassSchedule.h"

namespace tumbro {

struct StarEarned {
  std::optional<int32_t> completed;  // the stage, counted from 0; its rewards have been paid
};

class BattlePassManager {
 public:
  void Init();

  // News. Screens subscribe with themselves as owner.
  Event<> changed;  // the time has become known, or another season or none runs, or another record has come
  Event<const BattlePassScheduleItem&> seasonOver;  // the player's; told before his progress in it is gone
  Event<const StarEarned&> starEarned;              // and saved
  Event<int32_t> stageReached;  // the star that completed that stage has landed: the road may show it

  // The season
  bool HasCurrentTime();
  bool IsThereAnyBattlePass() const { return season_; }
  const BattlePassScheduleItem* Season() const { return season_; }  // null: none runs, or the time isn't known
  int32_t GetId() const { return season_ ? season_->id : -1; }
  std::optional<double> GetRemainingTime();                // seconds; nothing when no season runs
  std::optional<bool> IsSeasonFinished(int32_t seasonId);  // nothing while the time isn't known
  std::string Picture(std::string_view part) const { return season_ ? season_->Picture(part) : ""; }
  void SetCurrentBattlePass();  // looks at the clock again

  // The road. A stage is counted from 0.
  bool IsBattlePassComplete() const { return GetLevel() < 0; }
  int32_t GetLevel() const;  // the stage that is being filled; -1: all are complete, or there is no season
  int32_t GetNumberOfWholeStages() const { return season_ ? int32_t(season_->info->info.size()) : 0; }
  int32_t GetCurrentStarForSlider() const;             // in that stage
  int32_t GetMaxStarForSlider() const;                 // that it needs
  std::vector<Reward> RewardsOf(int32_t stage) const;  // the ordinary one, and the golden one

  // Quests
  std::optional<int32_t> GetDifficulty(int32_t packsInThisGame) const;  // nothing when no stage is open
  // What a finished pack gives: `Reward{RewardKind::SeasonStar, 1}`.
  void IncreaseCurrentStar();

  static Type Describe();

 private:
  class Host;

  void AfterTimeIsRead();
  bool Select();  // true: another one runs now, or none any more
  void Begin(const BattlePassScheduleItem*);
  void CheckOften();

  const BattlePassScheduleItem* season_ = nullptr;
  bool haveAccessToTime_ = false;
  Ref<Host> host_;
};

// For the board, the shaman and his masks.
class SeasonForBoard final : public RunningSeason {
 public:
  bool IsThereAny() override { return The<BattlePassManager>().IsThereAnyBattlePass(); }
  std::string QuestLengthSymbol() override { return The<BattlePassManager>().Picture("symbol"); }
  ScepterType WhatIsTheScepter() override { return IsThereAny() ? ScepterType::golden : ScepterType::normal; }
  int32_t GetPriceOfMaskAndItsSeasonId(int32_t mask, int32_t& price) override {
    return The<BattlePassSchedule_>().GetPriceOfMaskAndItsSeasonId(mask, price);
  }
  std::optional<bool> IsSeasonFinished(int32_t season) override {
    return The<BattlePassManager>().IsSeasonFinished(season);
  }
};

}  // namespace tumbro
