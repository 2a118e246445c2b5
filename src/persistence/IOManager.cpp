/*
 * Loads, saves and deletes the player's records, which live in PlayerRecords while the game runs.
 * Loading tries the main file, then for most records a backup, and at last makes a new player's
 * record. The save methods tell the SyncManager, write the file and report a failure by log and
 * event instead of throwing. The running game has a file of its own, with a copy in savedGame_.
 * Steps that belong together are held in an AllOrNothing, so that a kill between them leaves no
 * half state.
 */
#include "persistence/IOManager.h"

#include "persistence/AllOrNothing.h"
#include "persistence/FileNames.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/RunningGame.h"
#include "persistence/SaveFile.h"
#include "persistence/records/BoosterStatic.h"
#include "persistence/servers/SyncManager.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Preferences.h"

namespace tumbro {
namespace {

using namespace Constants::FileNames;

void ReportError(const std::string& text) {
  The<PlayerNews>().failed.Raise(Severity::Error, text);
}

// Runs a step that may fail, and gives what went wrong.
template <class F>
std::string Try(F&& step) {
  try {
    step();
    return {};
  } catch (const std::exception& error) {
    // An exception without a text still needs one, because an empty result means success.
    return *error.what() ? error.what() : "unknown error";
  }
}

void ReportFailedSave(const std::string& error, const std::string& logText, const std::string& reportText) {
  // Callers pass the result of each write on unchecked; without an error nothing happens.
  if (error.empty()) return;
  LogError(logText + error);
  ReportError(reportText + error);
}

// The three tables below fill this by position, so a new field needs its text at the same place in
// each.
struct RecoveryTexts {
  const char *damagedReport, *damagedLog;
  const char *backupFound, *restored, *restoredReport;
  const char *lostLog, *lostReport;
};

constexpr RecoveryTexts userPrefTexts = {
    "UserPref Deserialize ERROR!! Trying to recover from fallback file \n",
    "Error occured on userPref Deserialize. Fallback to backup file... \n",
    "Backup file found. Trying to restore from backup",
    "Deserialize from backup file succesfull",
    "UserPref succesfully restored from backup file. \n",
    "Userpref Backup faied. Backup deserialize failed if found. ex:",
    "UserPref restore from backup failed. Deleting and recreating with a fresh start. Exception : \n"};
constexpr RecoveryTexts tribeTexts = {
    "Tribe data Deserialize ERROR!! Trying to recover from fallback file \n",
    "Error occured on Tribe data Deserialize. Fallback to backup file... \n",
    "Backup file of tribe data is found. Trying to restore from backup",
    "Deserialize from  data tribe backup file succesfull",
    "tribe data succesfully restored from backup file. \n",
    "Tribe data Backup faied. Backup deserialize failed if found. ex:",
    "Tribe Data restore from backup failed. Deleting and recreating with a fresh start. Exception : \n"};

constexpr RecoveryTexts cardTexts = {
    "Card data Deserialize ERROR!! Trying to recover from fallback file \n",
    "Error occured on Card data Deserialize. Fallback to backup file... \n",
    "Backup file of card data is found. Trying to restore from backup",
    "Deserialize from card data backup file succesfull",
    "Card data succesfully restored from backup file. \n",
    "Card data Backup failed. Backup deserialize failed if found. ex:",
    "Card Data restore from backup failed. Deleting and recreating with a fresh start. Exception : \n"};

// Nothing when both are lost or missing.
template <class T>
std::optional<T> ReadOrRecover(const SaveFile& file, const SaveFile& backup, const RecoveryTexts& texts) {
  std::string damage, worse;
  if (std::optional<T> whole = file.Read<T>(&damage)) return whole;
  // When there is neither a record nor an error text, nothing is reported, but the backup is tried
  // all the same.
  if (!damage.empty()) {
    ReportError(texts.damagedReport + damage);
    LogError(texts.damagedLog + damage);
  }
  if (backup.Exists()) {
    LogInfo(texts.backupFound);
    LogInfo("Trying to deserialize from backup file");
  }
  std::optional<T> older = backup.Read<T>(&worse);
  if (!worse.empty()) {
    LogError(texts.lostLog + worse);
    ReportError(texts.lostReport + damage);
  }
  // The caller then makes a new record.
  if (!older) return {};
  LogInfo(texts.restored);
  // Puts the older record back into the main file. If that fails, the player still gets it from
  // memory.
  std::string error = Try([&] { file.Write(*older); });
  if (!error.empty()) LogError(error);  // the next save writes it
  ReportError(texts.restoredReport + damage);
  return older;
}

SaveFile UserPrefSave() {
  return SaveFile(UserPrefFile, UserPrefBackupFile);
}
SaveFile CardSave() {
  return SaveFile(CardCollectionPlayerDataFile, CardCollectionPlayerDataBackupFile);
}
SaveFile TribeSave() {
  return SaveFile(DataTribeFile, DataTribeBackupFile);
}

struct PlayerFile {
  const char *name, *whenDeleted;
};
// What WipePlayer deletes, in this order. A backup stands before its main file, for one left alone
// would be restored by the next load.
constexpr PlayerFile playerFiles[] = {{GameInProgressFile, "### Game In Progress Deleted"},
                                      {ReportsFile, "### Reports Deleted"},
                                      {DataTribeBackupFile, "### Tribe Data Backup Deleted"},
                                      {DataTribeFile, "### Tribe Data Deleted"},
                                      {LeftEventsFile, "### Left Events Deleted"},
                                      {BoosterFile, "### Booster Data Deleted"},
                                      {CardCollectionPlayerDataBackupFile, "### Card Data Backup Deleted"},
                                      {CardCollectionPlayerDataFile, "### Card Data Deleted"},
                                      {UserPrefBackupFile, "### UserPref Backup Data Deleted"},
                                      {UserPrefFile, "### UserPref Data Deleted"}};

}  // namespace

void IOManager::LoadPlayerRecords() {
  // The repairs and new records written below reach the disk together.
  AllOrNothing whole;
  PlayerRecords& records = The<PlayerRecords>();
  std::optional<UserPref> userPref = GetUserPref();
  std::optional<GameBoosters> boosters = GetGameBooster();
  std::optional<CardCollectionPlayerData> cards = GetCardCollectionPlayerData();
  std::optional<TribePref> tribe = GetTribeData();
  records.userPref = userPref.value_or(UserPref{});
  if (!userPref) records.userPref.levelToLoad = 1;
  records.userPref.FitEveryZone();
  // Remembered as read, before a save below can change it; KeepSaveCount compares with it.
  keptSaveCount_ = records.userPref.saveCount;
  // A player has all of them from the first start on. The cloud may still have what is lost: it offers its copy to
  // whoever comes with another line of saves, however long that is.
  if (!userPref || !boosters || !cards || !tribe) {
    // One missing record of the four is enough for a new id, even if the other three were read.
    records.userPref.saveDataId = The<Random>().Guid();
    SaveUserPref(records.userPref, false);
  }

  records.gameBoosters = boosters.value_or(GameBoosters::OfNewPlayer());
  if (!boosters) {
    // Boosters that were read have had this done in GetGameBooster; new ones get their costs here.
    RefreshGameBoosterStaticData(records.gameBoosters);
    SaveGameBooster(records.gameBoosters, false);
  }
  records.cards = cards.value_or(CardCollectionPlayerData{});
  // A card record that was read but holds no collections is treated like a missing one.
  if (records.cards.playerCardCollections.empty()) {
    records.cards = CardCollectionPlayerData::OfNewPlayer();
    SaveCardCollectionPlayerData(records.cards);
  }
  // Comes after the check for lost records, so a village wiped on purpose doesn't lead to a new
  // saveDataId.
  if (The<Preferences>().GetInt(Constants::PlayerPrefKey::TribeDataCleaner) == 1) {
    ClearAllTribeData();
    // Without this the village just read would stay in memory, and no empty one would be saved
    // below.
    tribe.reset();
    The<Preferences>().SetInt(Constants::PlayerPrefKey::TribeDataCleaner, 0);
    The<Preferences>().Save();
  }
  records.tribe = tribe.value_or(TribePref{});
  if (!tribe) SaveTribeData(records.tribe, false, true);
}

void IOManager::SaveUserPref(const UserPref& userPref, bool important) {
  // Called before the write, so that what it changes in the live record still gets into the file.
  The<SyncManager>().OnDataSave(important);
  std::string error = Try([&] { UserPrefSave().Write(userPref); });
  // After a failed write the old count stays, and KeepSaveCount can still see the difference.
  if (error.empty()) keptSaveCount_ = userPref.saveCount;
  ReportFailedSave(error, "Error in SaveUserPref ex: ", "UserPref Save Serialize ERROR!! ex: ");
  // Raised after a failed write, too: listeners can't take it as proof that the file is there.
  The<PlayerNews>().recordsSaved.Raise();
}

void IOManager::KeepSaveCount() {
  // Writes only if the count in memory differs from the one last read or written, such as 43
  // against 41.
  if (Player().saveCount != keptSaveCount_) The<SyncManager>().Silently([] { SavePlayer(); });
}

void IOManager::SaveTribeData(const TribePref& tribeData, bool important, bool sync) {
  // Without sync the SyncManager isn't told, and `important` has no effect. Unlike the other saves
  // of records, this one doesn't raise recordsSaved.
  if (sync) The<SyncManager>().OnDataSave(important);
  std::string error = Try([&] { TribeSave().Write(tribeData); });
  ReportFailedSave(error, "", "Data Tribe Save Serialize ERROR!! ex: ");
}

void IOManager::SaveGameBooster(const GameBoosters& gameBooster, bool important) {
  The<SyncManager>().OnDataSave(important);
  // Boosters have no backup file: if this one is lost, the next load starts them anew.
  std::string error = Try([&] { SaveFile(BoosterFile).Write(gameBooster); });
  ReportFailedSave(error, "Error in SaveGameBooster ex: ", "GameBoosters Save Serialize ERROR!! ex: ");
  The<PlayerNews>().recordsSaved.Raise();
}

void IOManager::SaveCardCollectionPlayerData(const CardCollectionPlayerData& cards) {
  // Card saves count as important, whoever asks for them.
  The<SyncManager>().OnDataSave(true);
  std::string error = Try([&] { CardSave().Write(cards); });
  ReportFailedSave(error, "Error in SaveCardCollectionPlayerData ex: ", "Card Data Save Serialize ERROR!! ex: ");
  The<PlayerNews>().recordsSaved.Raise();
}

std::optional<UserPref> IOManager::GetUserPref() {
  SaveFile file = UserPrefSave();
  if (!file.Exists()) LogInfo("UserPref File not found..");
  // The backup is opened under its own name alone, so that reading it doesn't touch the main file.
  return ReadOrRecover<UserPref>(file, SaveFile(UserPrefBackupFile), userPrefTexts);
}

std::optional<TribePref> IOManager::GetTribeData() {
  SaveFile file = TribeSave();
  if (!file.Exists()) LogInfo("tribe data File not found..");
  return ReadOrRecover<TribePref>(file, SaveFile(DataTribeBackupFile), tribeTexts);
}

void IOManager::ClearAllTribeData() {
  for (const char* name : {DataTribeBackupFile, DataTribeFile}) {  // a lone backup would come back
    // Tried one by one, so that a failure with the first file doesn't spare the second.
    std::string error = Try([&] { SaveFile(name).Delete(); });
    if (!error.empty()) LogError(error);
  }
}

std::optional<GameBoosters> IOManager::GetGameBooster() {
  std::optional<GameBoosters> boosters = SaveFile(BoosterFile).Read<GameBoosters>();
  if (!boosters) return {};
  // Missing boosters are added first, so that the refresh gives them their costs, too.
  boosters->AddMissing();
  RefreshGameBoosterStaticData(*boosters);
  return boosters;
}

void IOManager::RefreshGameBoosterStaticData(GameBoosters& gameBoosters) {
  BoosterStatic table;
  // If the table can't be read it stays as constructed, and a booster not found in it keeps the
  // cost and seconds it has.
  std::string error = Try([&] { table = GetBoosterStatic(); });
  if (!error.empty()) LogError("RefreshGameBoosterStaticData read error ex: \n" + error);
  for (Booster& booster : gameBoosters.boosterList) {
    const BoosterStaticItem* item = table.Find(booster.boosterName);
    if (!item) continue;
    booster.refreshCost = item->refreshCost;
    booster.refreshSeconds = item->refreshSeconds;
  }
}

std::optional<CardCollectionPlayerData> IOManager::GetCardCollectionPlayerData() {
  return ReadOrRecover<CardCollectionPlayerData>(CardSave(), SaveFile(CardCollectionPlayerDataBackupFile), cardTexts);
}

bool IOManager::SaveGameProgress() {
  AllOrNothing whole;
  std::optional<GameInProgress> game = The<RunningGame>().Snapshot();
  // Without a running game the file and the high score stay untouched.
  if (!game) return false;
  bool saved = SaveGameProgress(*game);
  // Done even if the game couldn't be written; the result speaks only of the game's file.
  UpdateHighScore();
  return saved;
}

bool IOManager::SaveGameProgress(const GameInProgress& game) {
  The<RunningGame>().NoteSaved(game.brickIdCounter);
  std::string error = Try([&] { SaveFile(GameInProgressFile).Write(game); });
  if (!error.empty()) LogError(error);
  // Kept even when the write failed, so SavedGame goes on giving the newest state.
  savedGame_ = game;
  return error.empty();
}

const GameInProgress* IOManager::SavedGame() {
  // There are two layers of optional: an empty outer one means that the file hasn't been read yet,
  // an empty inner one that there is no game. So a missing game is looked for only once. The
  // pointer given out holds until the next save or reset.
  if (!savedGame_) savedGame_ = LoadGameInProgress();
  return *savedGame_ ? &**savedGame_ : nullptr;
}

std::optional<GameInProgress> IOManager::LoadGameInProgress() {
  SaveFile file(GameInProgressFile);
  std::string fault;
  std::optional<GameInProgress> game = file.Read<GameInProgress>(&fault);
  // A file can be readable and still hold a game that contradicts itself, so the content is
  // checked as well.
  if (game) fault = game->FindFault();
  // A missing game without a fault leaves here, too, as an empty result.
  if (fault.empty()) return game;
  LogError(" Excepion in reading gamedata:    " + fault);
  // Only a game that was read and then failed the check is put aside here.
  if (game) file.PutAside(fault);
  return {};
}

void IOManager::ResetGameInProgress() {
  AllOrNothing whole;
  // Paying and deleting share one bracket. Apart, a kill between them could leave a paid game on
  // the disk, to be paid again, or lose the earnings.
  The<RunningGame>().PayEarnings();
  std::string error = Try([] { SaveFile(GameInProgressFile).Delete(); });
  if (!error.empty()) LogError(error);
  // Fills the outer optional with an empty inner one: it is known that there is no game, and
  // SavedGame needn't read the disk.
  savedGame_.emplace();
  std::string shamo = The<RunningGame>().TakeShamoCacheAmount();
  // An empty amount leaves the one stored in the player's record as it was.
  if (shamo.empty()) return;
  UserPref& userPref = Player();
  userPref.shamoAmountStorage = shamo;
  SaveUserPref(userPref, false);
}

bool IOManager::isThereGameInProgressFile() const {
  // Asks the disk, not savedGame_, and doesn't read the file: a game that LoadGameInProgress would
  // refuse counts here.
  return SaveFile(GameInProgressFile).Exists();
}

void IOManager::UpdateHighScore() {
  using namespace Constants::PlayerPrefKey;
  const UserPref& userPref = Player();
  bool winter = userPref.currentActiveTheme == "winter";
  int32_t score = The<RunningGame>().CurrentScore();
  // Compared with the record of the active theme; an equal score isn't a new one. With 500 stored,
  // 500 changes nothing and 501 is kept.
  if (score <= (winter ? userPref.userHighScore_Winter : userPref.userHighScore)) return;
  Preferences& preferences = The<Preferences>();
  preferences.SetInt(winter ? TempHighScore_Winter : TempHighScore_Classic, score);
  preferences.Save();
}

// A kill before the end leaves the whole account, one after it none: `syncForced` then clears the cloud, too.
void IOManager::WipePlayer() {
  AllOrNothing whole;
  // Has to come before the files are deleted, because it may save the player's record once more.
  ResetGameInProgress();
  The<PlayerNews>().accountDeleting.Raise();
  Preferences& preferences = The<Preferences>();
  preferences.DeleteAll();
  // Set after DeleteAll, which would take it away with the rest.
  preferences.SetBool(Constants::PlayerPrefKey::SyncForced, true);
  preferences.Save();
  LogInfo("### Local Data Cleared");
  The<FileSaver>().DeleteAside();
  for (auto [name, done] : playerFiles) {
    // A failure is logged and the loop goes on to the next file; DeleteAccount_Triggered asks
    // afterwards whether the disk took it.
    std::string error = Try([&] { SaveFile(name).Delete(); });
    error.empty() ? LogInfo(done) : LogError(error);
  }
}

bool IOManager::DeleteAccount_Triggered() {
  LogInfo("### Account Termination started..");
  // The bracket inside ends with this call. Only then can the wait below see the deletions reach
  // the disk, so no caller may hold another one around it.
  WipePlayer();
  FileSaver& saver = The<FileSaver>();
  // Counts as failed if the wait doesn't succeed or the saver reports a failure.
  bool stays = !saver.Wait() || saver.Fails();
  if (stays) LogError("Exception in file deleting");
  return !stays;
}

// Leaves out the village, which has to be saved with SaveTribeData. The three writes reach the
// disk as one only if the caller holds an AllOrNothing.
void IOManager::SavePlayerRecords() {
  const PlayerRecords& records = The<PlayerRecords>();
  SaveUserPref(records.userPref, false);
  SaveGameBooster(records.gameBoosters, false);
  SaveCardCollectionPlayerData(records.cards);
}

Type IOManager::Describe() {
  return Described<IOManager>("IOManager", {}, {Operation("SavePlayerRecords", &IOManager::SavePlayerRecords)});
}

}  // namespace tumbro
