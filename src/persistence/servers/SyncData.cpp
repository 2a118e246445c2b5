/*
 * Gives the sync records their names in JSON and writes the copy that goes to the server.
 * WriteSyncData converts the whole record, then replaces the player's part with the one from
 * UserPrefToJson, which adds computed values to the stored ones. Answers are read through the same
 * descriptions, starting from SyncResult.
 */
#include "persistence/servers/SyncData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "platform/files/Records.h"

namespace tumbro {

Type SyncData::Describe() {
  // This list, not the struct, decides names and order in the text, so a new member is not sent
  // until it is added here.
  return Described<SyncData>("SyncData", {Field("force", &SyncData::force),
                                          Field("deviceId", &SyncData::deviceId),
                                          Field("tarnuDeviceId", &SyncData::tarnuDeviceId),
                                          Field("tgaDeviceId", &SyncData::tgaDeviceId),
                                          Field("tgaDistinctId", &SyncData::tgaDistinctId),
                                          Field("bundle", &SyncData::bundle),
                                          Field("version", &SyncData::version),
                                          Field("platform", &SyncData::platform),
                                          Field("device", &SyncData::device),
                                          Field("os", &SyncData::os),
                                          Field("socialId", &SyncData::socialId),
                                          Field("socialName", &SyncData::socialName),
                                          Field("umId", &SyncData::umId),
                                          Field("umName", &SyncData::umName),
                                          Field("fbId", &SyncData::fbId),
                                          Field("timeUtc", &SyncData::timeUtc),
                                          Field("userPrefs", &SyncData::userPrefs),
                                          Field("boosters", &SyncData::boosters),
                                          Field("cardData", &SyncData::cardData),
                                          Field("tribePrefs", &SyncData::tribePrefs)});
}

Type SyncError::Describe() {
  return Described<SyncError>("SyncError", {Field("code", &SyncError::code)});
}

Type SyncResult::Describe() {
  return Described<SyncResult>("SyncResult", {Field("success", &SyncResult::success), Field("url", &SyncResult::url),
                                              Field("quit", &SyncResult::quit), Field("save", &SyncResult::save),
                                              Field("data", &SyncResult::data), Field("error", &SyncResult::error)});
}

nlohmann::ordered_json UserPrefToJson(UserPref& userPref) {
  auto json = ToJson(ValueOf(userPref));
  // This reference is good only until json gets a new key: an ordered_json object keeps its
  // members in a vector, which may then move. So the loop has to be finished before the keys below
  // are added.
  auto& puzzles = json["PuzzleSaveDatas"];
  for (size_t i = 0; userPref.puzzleSaveDatas && i < userPref.puzzleSaveDatas->size(); ++i) {
    const auto& puzzle = (*userPref.puzzleSaveDatas)[i];
    // An empty slot is skipped but still counted, so that i keeps pointing to the same puzzle in
    // the record and in the JSON.
    if (!puzzle) continue;
    auto& states = puzzle->puzzlePieceStates;
    auto placed = std::count(states.begin(), states.end(), PuzzlePieceState::Placed);
    puzzles[i]["CompletedPieceNum"] = placed;
    // With 3 pieces placed of 5 unlocked, the number is 3 and this is true. With 5 of 5 it is
    // false.
    puzzles[i]["HasUnplacedPiece"] = placed < puzzle->unlockedPieceNum;
  }
  json["AllPuzzleCleared"] = userPref.AllPuzzleCleared();
  json["CurrentTime"] = userPref.CurrentTime().ToText();
  json["NumRechargeableEnergy"] = userPref.NumRechargeableEnergy();
  json["NumEnergy"] = userPref.NumEnergy();
  return json;
}

std::string WriteSyncData(SyncData& data) {
  auto json = ToJson(ValueOf(data));
  // Replaces the value under a key that is already there, so the order of the members stays.
  if (data.userPrefs) json["userPrefs"] = UserPrefToJson(*data.userPrefs);
  // Written without line breaks or indentation. Invalid UTF-8 is replaced, so an odd name can't
  // make the writing throw.
  return json.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

}  // namespace tumbro
