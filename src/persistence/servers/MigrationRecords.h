// What game and server tell each other when a player moves to another edition of the game.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "persistence/PlayerRecords.h"

namespace tumbro {

struct MigrationUserInfo {
  std::string deviceId, tarnuDeviceId, socialId, tgaDeviceId, tgaDistinctId;
  std::string bundle, version, platform, os;
  std::string shopCurrency;  // stays empty
  std::string systemLanguage, inGameLanguage;

  static MigrationUserInfo Init();
  static Type Describe();
};

struct MigrationSyncData {
  std::optional<UserPref> userPrefs;
  std::optional<GameBoosters> boosters;
  std::optional<TribePref> tribePrefs;
  std::optional<GameInProgress> gameInProgress;

  static MigrationSyncData Init();  // the player's present state
  static Type Describe();
};

// Requests
struct RequestDataConfig {
  MigrationUserInfo userInfo;
  std::string action;

  static Type Describe();
};
struct RequestDataToken : RequestDataConfig {
  MigrationSyncData syncData;

  static Type Describe();
};
struct RequestDataCommon : RequestDataConfig {
  std::string token;

  static Type Describe();
};

// Replies. Each has a code; "0" is success.
struct MigrationStep {
  bool enabled = false;  // told by the first reply only
  int32_t step = 0;
  std::string token;
  std::optional<MigrationSyncData> syncData;

  static Type Describe();
};
struct MigrationResponse {
  std::string code;
  std::optional<MigrationStep> data;

  static Type Describe();
};

}  // namespace tumbro
