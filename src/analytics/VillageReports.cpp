// The village's reports. Its unlocked tribes and new buildings are milestones, too.
#include <algorithm>

#include "analytics/GameLog.h"
#include "analytics/ReportedEvents.h"
#include "platform/base/Log.h"

namespace tumbro {
namespace {

// Works on its own copy, so the caller's name stays: "Town Hall" is reported as "Town_Hall". Only
// blanks are replaced, not tabs or other white space.
std::string WithoutBlanks(std::string name) {
  std::replace(name.begin(), name.end(), ' ', '_');
  return name;
}

}  // namespace

void GameLog::LogIntoTribe() {
  LogInfo("### LogIntoTribe");
  Track("af_IntoTribe");
}

void GameLog::LogMapEntered(int32_t shamo, int32_t gem, int32_t wisdom, const std::string& source) {
  // The village's reports share the event "building"; "step" tells them apart.
  Report("building", {{"step", "ENTERY_CLICK"}, {"source", source}},
         {{"shamo", shamo}, {"gem", gem}, {"wisdom_point", wisdom}});
}

void GameLog::LogTribe(const std::map<std::string, std::string>& elementInfo,
                       const std::map<std::string, int32_t>& intProps, bool sendDataForUserInfo) {
  TextProperties texts;
  for (auto& [name, text] : elementInfo) texts.push_back({name, text});
  // A copy, because the list is cut down below for the player's report.
  NumberProperties numbers(intProps.begin(), intProps.end());
  Report("building", std::move(texts), numbers);
  if (!sendDataForUserInfo) return;
  // Must follow the report, which gets all numbers. From gem 5, shamo 20 and wisdom_point 3, the
  // player's report gets only shamo 20.
  std::erase_if(numbers, [](auto& each) { return each.first == "gem" || each.first == "wisdom_point"; });
  ReportPlayer({}, numbers);
}

void GameLog::LogUnlockTribe(int32_t tribeId, int32_t shamo, int32_t gem, int32_t wisdom) {
  LogInfo("### LogUnlockTribe");
  Track("af_TribeNumber");
  Report("building", {{"step", "UNLOCK_TRIBE"}},
         {{"tribe", tribeId}, {"shamo", shamo}, {"gem", gem}, {"wisdom_point", wisdom}});
}

void GameLog::LogUpgradeBuilding(int32_t tribeId, const std::string& buildingName, int32_t buildingLevel, int32_t shamo,
                                 int32_t gem, int32_t wisdom) {
  LogInfo("### Upgrade Building: tribe: " + std::to_string(tribeId) + " name:" + buildingName +
          " level:" + std::to_string(buildingLevel));
  // Level 0 stands for a new building and sends both milestones; level 3 sends only the second
  // one.
  if (buildingLevel == 0) Track("af_BuildNumber");
  Track("af_BuildLevelTimes");
  Report("building", {{"step", "UPGRADE_BUILDING"}, {"building", WithoutBlanks(buildingName)}},
         {{"tribe", tribeId}, {"level", buildingLevel}, {"shamo", shamo}, {"gem", gem}, {"wisdom_point", wisdom}});
}

void GameLog::LogCollectShamo(int32_t tribeId, const std::string& buildingName, int32_t buildingLevel,
                              int32_t shamoCollected, int32_t gem, int32_t wisdom) {
  // Differs from the upgrade report in two ways: "shamo" is the amount collected here, and the
  // level is called "building_level" instead of "level". Whoever evaluates both must look for both
  // names.
  Report("building", {{"step", "COLLECT"}, {"building", WithoutBlanks(buildingName)}},
         {{"tribe", tribeId},
          {"building_level", buildingLevel},
          {"shamo", shamoCollected},
          {"gem", gem},
          {"wisdom_point", wisdom}});
}

}  // namespace tumbro
