// Names of save files, built-in tables and kept preferences.
#pragma once

namespace tumbro::Constants {

namespace FileNames {
// Those with a slash are appended to the persistent data folder, the others name built-in tables.
inline constexpr const char* UserPrefFile = "/userPref.gd";
inline constexpr const char* UserPrefBackupFile = "/userPref.bk";
inline constexpr const char* BoosterFile = "/boosterStatus.gd";
inline constexpr const char* CardCollectionPlayerDataFile = "/cardCollectionPlayerDataFile.gd";
inline constexpr const char* CardCollectionPlayerDataBackupFile = "/cardCollectionPlayerDataFile.bk";
inline constexpr const char* GameInProgressFile = "/savedGameData.gd";
inline constexpr const char* DataTribeFile = "/TribeData.gd";
inline constexpr const char* DataTribeBackupFile = "/TribeDataBackup.bk";
inline constexpr const char* ReportsFile = "/reports.jsonl";
inline constexpr const char* MailClaimFile = "/mailClaim.gd";
inline constexpr const char* LeftEventsFile = "/leftEvents.gd";
inline constexpr const char* GameStakeFile = "/gameStake.gd";
inline constexpr const char* LevelDataFile = "LevelData";
inline constexpr const char* BoosterStaticFile = "BoosterStaticData";
inline constexpr const char* ChLevelDataFile = "ChallengeLevelData";
inline constexpr const char* ActivityLevelDataFile = "LevelData_Activity";
}  // namespace FileNames

namespace PlayerPrefKey {
// Scores above the stored high score, kept while their game is still running.
inline constexpr const char* TempHighScore_Winter = "t_adID_w_tarnu";
inline constexpr const char* TempHighScore_Classic = "t_adID_c_tarnu";
inline constexpr const char* TribeDataCleaner = "TribeDataCleaner";  // 1: the next start wipes the village, once
inline constexpr const char* SyncForced = "syncForced";              // the cloud must take this device's records
}  // namespace PlayerPrefKey

}  // namespace tumbro::Constants
