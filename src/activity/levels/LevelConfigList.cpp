#include "activity/levels/LevelConfigList.h"

#include "platform/files/Records.h"

namespace tumbro {

Type LevelConfigList::Describe() {
  using L = LevelConfigList;
  return Described<L>("LevelConfigList",
                      {Field("allLevelConfig", &L::allLevelConfig), Field("rewardTypeList", &L::rewardTypeList),
                       Field("rewardNumList", &L::rewardNumList)});
}

LevelConfigList ReadLevelConfigList(std::string_view xml, std::string_view source) {
  auto list = RecordFromXml<LevelConfigList>(xml, source);
  for (const LevelConfig& level : list.allLevelConfig) {
    std::string fault = level.FindFault();
    if (!fault.empty())
      throw BadRecord(std::string(source) + ": level " + std::to_string(level.levelID) + ": " + fault);
  }
  return list;
}

}  // namespace tumbro
