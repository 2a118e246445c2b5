// The table "Seasons": when each season runs, and the road of stages that its stars lead along.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "persistence/Reward.h"
#include "platform/base/DateTime.h"
#include "progression/quests/QuestDefiner.h"

namespace tumbro {

// A road. Seasons share them: what it gives as mask 1 or 2 is the season's own.
struct BattlePassInfo_ {
  struct Info {
    int32_t starInNeed = 1;
    int32_t difficultyMin = 1, difficultyMax = 1;                      // of its packs of quests, both included
    int32_t firstQuestDifficultyMin = 1, firstQuestDifficultyMax = 1;  // of a game's first pack and the stage's first
    RewardKind rewardType{};
    int32_t numberOfReward = 0;
    RewardKind specialRewardType{};  // the golden one
    int32_t numberOfSpecialReward = 0;
    int32_t sourceLine = 0;

    static Type Describe();
  };

  std::string name;
  std::vector<Info> info;  // stage 1 first

  int32_t StarThreshold(int32_t stages) const;  // stars that complete the first so many
  int32_t MaskCount() const;                    // for which it has a place
  static Type Describe();
};

struct SeasonMaskInfo {
  int32_t index = 0;  // among the shaman's masks
  int32_t cost = 0;   // gems, once the season is over

  static Type Describe();
};

struct BattlePassScheduleItem {
  int32_t id = 0;                  // never use one again: players' records hold it
  std::string theme;               // names its pictures, and its own name among the texts
  std::string startTime, endTime;  // "M/d/yyyy H:mm:ss", the same on the player's wall in every time zone
  std::string road;
  std::string quests = "Quests";            // the table in content/data that its quests are drawn from
  std::vector<SeasonMaskInfo> seasonMasks;  // earned while it runs; perhaps none

  DateTime startTimeDT, endTimeDT;  // read from those texts. The end is no longer part of it
  const BattlePassInfo_* info = nullptr;
  std::shared_ptr<const QuestDefiner_> questDefiner;
  int32_t sourceLine = 0;

  bool Runs(const DateTime& now) const { return startTimeDT <= now && now < endTimeDT; }
  bool IsAdvertised(const DateTime& now) const;       // begins within a week
  std::vector<Reward> RewardsOf(size_t stage) const;  // the ordinary one, and the golden one
  Reward LastPrize() const { return RewardsOf(info->info.size() - 1).back(); }
  // "symbol": "season/fireflies/symbol"
  std::string Picture(std::string_view part) const { return "season/" + theme + "/" + std::string(part); }
  static Type Describe();

 private:
  Reward PrizeOf(RewardKind, int32_t amount) const;
};

class BattlePassSchedule_ {
 public:
  void Init();  // reads the table and those of the quests; one with a mistake in it throws
  std::string FindFault() const;

  std::vector<BattlePassInfo_> roads;
  std::vector<BattlePassScheduleItem> items;  // of two that run at once, the first counts

  bool IsBeforeAll(const DateTime& now) const;
  const BattlePassScheduleItem* At(const DateTime& now) const;           // null: none runs
  const BattlePassScheduleItem* GetSeasonAd(const DateTime& now) const;  // the next one, in the week before it
  const BattlePassScheduleItem* Find(int32_t id) const;
  bool IsLast(const BattlePassScheduleItem&) const;  // none begins when it's over, or later
  // The season that a mask belongs to; -1: none, and the cost stays.
  int32_t GetPriceOfMaskAndItsSeasonId(int32_t maskId, int32_t& cost) const;

  static Type Describe();

 private:
  void ReadQuests();
  const BattlePassInfo_* FindRoad(std::string_view name) const;
};

}  // namespace tumbro
