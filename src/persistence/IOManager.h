// Keeps the player's records on this device. Every save is written at once and whole; what can't be read comes back
// from its backup, or starts afresh. The cloud hears of a save before it is written, so that the file knows its number.
#pragma once
#include <optional>

#include "persistence/records/GameInProgress.h"
#include "platform/base/Describe.h"

namespace tumbro {

struct CardCollectionPlayerData;
struct GameBoosters;
struct TribePref;
struct UserPref;

class IOManager {
 public:
  // Fills `PlayerRecords` at the start of the game. A new player gets new records.
  void LoadPlayerRecords();

  // A failed save is reported and the game goes on. `important`: the cloud should have it soon.
  void SaveUserPref(const UserPref&, bool important);
  void SaveTribeData(const TribePref&, bool important, bool sync);
  void SaveGameBooster(const GameBoosters&, bool important);
  void SaveCardCollectionPlayerData(const CardCollectionPlayerData&);
  // Every save for the cloud counts, but only the player's own record holds the count. Before the cloud hears of it, it
  // must stand in the file: else the next start would look older than the cloud's copy.
  void KeepSaveCount();

  // Nothing when there is no such file, or none that can be read.
  std::optional<UserPref> GetUserPref();
  std::optional<GameBoosters> GetGameBooster();
  std::optional<CardCollectionPlayerData> GetCardCollectionPlayerData();
  std::optional<TribePref> GetTribeData();
  void ClearAllTribeData();

  // Takes prices and waiting times from the table "BoosterStaticData", if it can be read.
  void RefreshGameBoosterStaticData(GameBoosters&);

  // The running game. False when it isn't saved.
  bool SaveGameProgress();
  bool SaveGameProgress(const GameInProgress&);
  std::optional<GameInProgress> LoadGameInProgress();
  void ResetGameInProgress();
  bool isThereGameInProgressFile() const;
  const GameInProgress* SavedGame();  // as it was saved last, without reading it again; null when there is none
  // Keeps a beaten high score safe while its game still runs.
  void UpdateHighScore();

  // Wipes all that this device knows of the player, save files and preferences. False when something stayed.
  bool DeleteAccount_Triggered();

  // For developers: keeps what they changed in the records by hand.
  void SavePlayerRecords();
  static Type Describe();

 private:
  void WipePlayer();

  std::optional<std::optional<GameInProgress>> savedGame_;  // unknown until somebody asks
  int32_t keptSaveCount_ = 0;                               // in the player's file
};

}  // namespace tumbro
