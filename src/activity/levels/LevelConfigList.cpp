/*
 * Reads a picture's levels and prizes from XML and refuses the whole list for one faulty level or
 * one unknown prize. Prizes then turns the two lists of words and numbers into rewards, relying on
 * the words having been checked at reading.
 */
#include "activity/levels/LevelConfigList.h"

#include "persistence/FinancialHelper.h"
#include "persistence/records/RewardWords.h"
#include "platform/files/Records.h"

namespace tumbro {

Type LevelConfigList::Describe() {
  using L = LevelConfigList;
  return Described<L>("LevelConfigList",
                      {Field("allLevelConfig", &L::allLevelConfig), Field("rewardTypeList", &L::rewardTypeList),
                       Field("rewardNumList", &L::rewardNumList)});
}

std::vector<Reward> LevelConfigList::Prizes() const {
  std::vector<Reward> prizes;
  // Words and numbers belong together by their place. Lists of unequal length are still read, they
  // just bring no prizes.
  if (rewardTypeList.size() != rewardNumList.size()) return prizes;
  for (size_t i = 0; i < rewardNumList.size(); ++i) {
    // ReadLevelConfigList has already looked up every word, so there is a value here.
    RewardKind kind = RewardWords::Find(&RewardWords::picture, rewardTypeList[i]).value();
    prizes.push_back({kind, rewardNumList[i], GemEarnedSources::Puzzle});
  }
  return prizes;
}

LevelConfigList ReadLevelConfigList(std::string_view xml, std::string_view source) {
  auto list = RecordFromXml<LevelConfigList>(xml, source);
  for (const LevelConfig& level : list.allLevelConfig) {
    std::string fault = level.FindFault();
    // The first faulty level ends the reading, and the message names its source and ID.
    if (!fault.empty())
      throw BadRecord(std::string(source) + ": level " + std::to_string(level.levelID) + ": " + fault);
  }
  for (const std::string& prize : list.rewardTypeList) {
    if (!RewardWords::Find(&RewardWords::picture, prize))
      throw BadRecord(std::string(source) + ": nobody knows the prize " + prize);
  }
  return list;
}

}  // namespace tumbro
