// What game and game server tell each other of a player. The server knows the members by name, in this order.
#pragma once
#include <cstdint>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>

#include "persistence/PlayerRecords.h"

namespace tumbro {

struct SyncData {
  using OptionalText = std::optional<std::string>;

  bool force = false;  // the receiver is to take the sender's records
  OptionalText deviceId, tarnuDeviceId, tgaDeviceId, tgaDistinctId;
  OptionalText bundle, version, platform, device, os;
  OptionalText socialId, socialName;  // at the play-games service
  OptionalText umId, umName;
  OptionalText fbId;
  DateTime timeUtc;
  std::optional<UserPref> userPrefs;
  std::optional<GameBoosters> boosters;
  std::optional<CardCollectionPlayerData> cardData;
  std::optional<TribePref> tribePrefs;

  static Type Describe();
};

struct SyncError {
  int32_t code = 0;
  static Type Describe();
};

struct SyncResult {
  bool success = false;
  SyncData::OptionalText url;    // to be shown
  bool quit = false;             // the game is to end
  bool save = false;             // both are to be repeated at every start
  std::optional<SyncData> data;  // the server's copy, when it differs
  std::optional<SyncError> error;

  static Type Describe();
};

// The record with what can be computed from it, as servers expect it.
nlohmann::ordered_json UserPrefToJson(UserPref&);
std::string WriteSyncData(SyncData&);

}  // namespace tumbro
