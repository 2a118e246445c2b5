#include "persistence/IOManager.h"

#include "persistence/AllOrNothing.h"
#include "persistence/FileNames.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/RecordChanges.h"
#include "persistence/RunningGame.h"
#include "persistence/SaveFile.h"
#include "persistence/ShamoManager.h"
#include "persistence/records/BoosterStatic.h"
#include "persistence/servers/SyncManager.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Scenes.h"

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
    return *error.what() ? error.what() : "unknown error";
  }
}

void ReportFailedSave(const std::string& error, const std::string& logText, const std::string& reportText) {
  if (error.empty()) return;
  LogError(logText + error);
  ReportError(reportText + error);
}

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

enum class Recovery { Read, Nothing, Lost };

// `damage` is the main file's; empty when it's missing or can't be opened.
template <class T>
Recovery Recover(const SaveFile& file, const SaveFile& backup, const RecoveryTexts& texts, const std::string& damage,
                 T& record) {
  if (backup.Exists()) {
    LogInfo(texts.backupFound);
    LogInfo("Trying to deserialize from backup file");
  }
  std::optional<T> older;
  try {
    older = backup.Read<T>();
  } catch (const BadRecord& bad) {
    LogError(texts.lostLog + std::string(bad.what()));
    if (damage.empty()) return Recovery::Nothing;
    ReportError(texts.lostReport + damage);
    Try([&] { file.Delete(); });
    return Recovery::Lost;
  } catch (const std::system_error& closed) {
    file.LeaveAlone(closed.code());  // or the next start wouldn't look for the backup any more
  }
  if (!older) return Recovery::Nothing;
  record = std::move(*older);
  LogInfo(texts.restored);
  if (file.IsLeftAlone()) return Recovery::Read;
  std::string error = Try([&] { file.Write(record); });
  if (!error.empty()) LogError(error);  // the next save writes it
  ReportError(texts.restoredReport + damage);
  return Recovery::Read;
}

// Leaves the main file deleted when both it and its backup are lost.
template <class T>
Recovery ReadOrRecover(const SaveFile& file, const SaveFile& backup, const RecoveryTexts& texts, T& record) {
  std::string damage;
  try {
    if (std::optional<T> whole = file.Read<T>()) {
      record = std::move(*whole);
      return Recovery::Read;
    }
  } catch (const BadRecord& bad) {
    damage = bad.what();
    ReportError(texts.damagedReport + damage);
    LogError(texts.damagedLog + damage);
  } catch (const std::system_error& closed) {
    ReportError(closed.what());
  }
  Recovery recovery = Recover(file, backup, texts, damage, record);
  if (!damage.empty() && recovery != Recovery::Read) LogError("a new record takes the damaged one's place");
  return recovery;
}

// For records that can be earned again: without a backup, a damaged file goes.
template <class T>
std::optional<T> ReadOrDelete(const SaveFile& file) {
  try {
    return file.Read<T>();
  } catch (const BadRecord& bad) {
    LogError(std::string(bad.what()) + "; the file is deleted");
    Try([&] { file.Delete(); });
  } catch (const std::system_error& closed) {
    ReportError(closed.what());
  }
  return {};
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

// `record` stands in for an unreadable file: once that can be read, it gets what lies there, too. Not so a new player's
// in the place of an old one's: the old one comes back with the next start.
template <class T>
void JoinOnceReadable(const SaveFile& file, const char* backup, T& record, void (*show)()) {
  if (backup && !SaveFile(backup).Exists()) return;
  file.OnceReadable([=, &record, before = record]() mutable {
    bool isOther = false;
    std::string error = Try([&] {
      std::optional<T> found = file.Read<T>();
      if (!found) return;
      isOther = AddChanges(ValueOf(*found), ValueOf(before), ValueOf(record));
      record = std::move(*found);
    });
    if (!error.empty()) LogError(error);
    Try([&] { file.Write(record); });  // whoever asked for this tells
    if (isOther) show();
  });
}

void ShowStocks() {
  The<PlayerNews>().stocksChanged.Raise();
}

void ShowPlayer() {
  (void)The<RunningGame>().TakeShamoCacheAmount();  // the one that stood in had less
  The<ShamoManager>().LoadShamoDuringGameAndSpent();
  The<ShamoManager>().SaveShamoAmount(false);
  ShowStocks();
}

void ShowVillage() {
  The<PlayerNews>().tribeReplaced.Raise(The<PlayerRecords>().tribe, true);
  const std::string& scene = The<Scenes>().Active();
  if (scene != "Tribe" && scene != "Home") return;  // a game against time would be lost
  The<RunningGame>().TakeNewRecords();
  The<Scenes>().Load("LevelLoader");
}

struct PlayerFile {
  const char *name, *whenDeleted;
};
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

UserPref FreshUserPref() {
  UserPref fresh;
  fresh.levelToLoad = 1;
  fresh.saveDataId = The<Random>().Guid();
  return fresh;
}

}  // namespace

void IOManager::LoadPlayerRecords() {
  PlayerRecords& records = The<PlayerRecords>();
  if (std::optional<UserPref> userPref = GetUserPref()) {
    records.userPref = *userPref;
    records.userPref.FitEveryZone();
    keptSaveCount_ = userPref->saveCount;
  } else {
    records.userPref = FreshUserPref();
    SaveUserPref(records.userPref, false);
  }
  if (std::optional<GameBoosters> boosters = GetGameBooster(); boosters && !boosters->boosterList.empty()) {
    records.gameBoosters = *boosters;
  } else {
    records.gameBoosters = GameBoosters::OfNewPlayer();
    RefreshGameBoosterStaticData(records.gameBoosters);
    SaveGameBooster(records.gameBoosters, false);
  }
  records.cards = GetCardCollectionPlayerData().value_or(CardCollectionPlayerData{});
  if (records.cards.playerCardCollections.empty()) {
    records.cards = CardCollectionPlayerData::OfNewPlayer();
    SaveCardCollectionPlayerData(records.cards);
  }
  if (The<Preferences>().GetInt(Constants::PlayerPrefKey::TribeDataCleaner) == 1) {
    ClearAllTribeData();
    The<Preferences>().SetInt(Constants::PlayerPrefKey::TribeDataCleaner, 0);
    The<Preferences>().Save();
  }
  records.tribe = GetTribeData();

  JoinOnceReadable(UserPrefSave(), UserPrefBackupFile, records.userPref, ShowPlayer);
  JoinOnceReadable(SaveFile(BoosterFile), nullptr, records.gameBoosters, ShowStocks);
  JoinOnceReadable(CardSave(), nullptr, records.cards, ShowStocks);  // who hasn't earned any yet has no backup
  JoinOnceReadable(TribeSave(), DataTribeBackupFile, records.tribe, ShowVillage);
  // The cloud may still have what was put aside. It offers its copy to whose saves look older.
  for (const SaveFile& file : {UserPrefSave(), SaveFile(BoosterFile), CardSave(), TribeSave()}) {
    if (file.WasPutAside()) records.userPref.saveCount = std::min(records.userPref.saveCount, 1);
  }
}

void IOManager::SaveUserPref(const UserPref& userPref, bool important) {
  The<SyncManager>().OnDataSave(important);
  std::string error = Try([&] { UserPrefSave().Write(userPref); });
  if (error.empty()) keptSaveCount_ = userPref.saveCount;
  ReportFailedSave(error, "Error in SaveUserPref ex: ", "UserPref Save Serialize ERROR!! ex: ");
  The<PlayerNews>().recordsSaved.Raise();
}

void IOManager::KeepSaveCount() {
  if (Player().saveCount != keptSaveCount_) The<SyncManager>().Silently([] { SavePlayer(); });
}

void IOManager::SaveTribeData(const TribePref& tribeData, bool important, bool sync) {
  if (sync) The<SyncManager>().OnDataSave(important);
  std::string error = Try([&] { TribeSave().Write(tribeData); });
  ReportFailedSave(error, "", "Data Tribe Save Serialize ERROR!! ex: ");
}

void IOManager::SaveGameBooster(const GameBoosters& gameBooster, bool important) {
  The<SyncManager>().OnDataSave(important);
  std::string error = Try([&] { SaveFile(BoosterFile).Write(gameBooster); });
  ReportFailedSave(error, "Error in SaveGameBooster ex: ", "GameBoosters Save Serialize ERROR!! ex: ");
  The<PlayerNews>().recordsSaved.Raise();
}

void IOManager::SaveCardCollectionPlayerData(const CardCollectionPlayerData& cards) {
  The<SyncManager>().OnDataSave(true);
  std::string error = Try([&] { CardSave().Write(cards); });
  ReportFailedSave(error, "Error in SaveCardCollectionPlayerData ex: ", "Card Data Save Serialize ERROR!! ex: ");
  The<PlayerNews>().recordsSaved.Raise();
}

std::optional<UserPref> IOManager::GetUserPref() {
  SaveFile file = UserPrefSave();
  if (!file.Exists()) LogInfo("UserPref File not found..");
  UserPref record;
  switch (ReadOrRecover(file, SaveFile(UserPrefBackupFile), userPrefTexts, record)) {
    case Recovery::Read:
      return record;
    case Recovery::Nothing:
      return {};
    case Recovery::Lost:
      break;
  }
  UserPref& current = Player() = FreshUserPref();
  SaveUserPref(current, false);
  return current;
}

TribePref IOManager::GetTribeData() {
  SaveFile file = TribeSave();
  if (!file.Exists()) LogInfo("tribe data File not found..");
  TribePref record;
  if (ReadOrRecover(file, SaveFile(DataTribeBackupFile), tribeTexts, record) == Recovery::Read) return record;
  record = {};
  SaveTribeData(record, false, true);
  return record;
}

void IOManager::ClearAllTribeData() {
  for (const char* name : {DataTribeBackupFile, DataTribeFile}) {  // a lone backup would come back
    std::string error = Try([&] { SaveFile(name).Delete(); });
    if (!error.empty()) LogError(error);
  }
}

std::optional<GameBoosters> IOManager::GetGameBooster() {
  std::optional<GameBoosters> boosters = ReadOrDelete<GameBoosters>(SaveFile(BoosterFile));
  if (!boosters) return {};
  boosters->AddMissing();
  RefreshGameBoosterStaticData(*boosters);
  return boosters;
}

void IOManager::RefreshGameBoosterStaticData(GameBoosters& gameBoosters) {
  BoosterStatic table;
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
  CardCollectionPlayerData record;
  Recovery found = ReadOrRecover(CardSave(), SaveFile(CardCollectionPlayerDataBackupFile), cardTexts, record);
  if (found != Recovery::Read) return {};
  return record;
}

bool IOManager::SaveGameProgress() {
  AllOrNothing whole;
  std::optional<GameInProgress> game = The<RunningGame>().Snapshot();
  if (!game) return false;
  bool saved = SaveGameProgress(*game);
  UpdateHighScore();
  return saved;
}

bool IOManager::SaveGameProgress(const GameInProgress& game) {
  The<RunningGame>().NoteSaved(game.brickIdCounter);
  std::string error = Try([&] { SaveFile(GameInProgressFile).Write(game); });
  if (!error.empty()) LogError(error);
  savedGame_ = game;
  return error.empty();
}

const GameInProgress* IOManager::SavedGame() {
  if (!savedGame_) savedGame_ = LoadGameInProgress();
  return *savedGame_ ? &**savedGame_ : nullptr;
}

std::optional<GameInProgress> IOManager::LoadGameInProgress() {
  std::optional<GameInProgress> game;
  std::string error = Try([&] { game = SaveFile(GameInProgressFile).Read<GameInProgress>(); });
  if (game) error = game->FindFault();
  if (error.empty()) return game;
  LogError(" Excepion in reading gamedata:    " + error);
  SaveFile(GameInProgressFile).OnceReadable([this] {
    if (!savedGame_ || !*savedGame_) return savedGame_.reset();
    SaveGameProgress(GameInProgress(**savedGame_));  // the player has begun another
  });
  return {};
}

void IOManager::ResetGameInProgress() {
  AllOrNothing whole;
  The<RunningGame>().PayEarnings();
  std::string error = Try([] { SaveFile(GameInProgressFile).Delete(); });
  if (!error.empty()) LogError(error);
  savedGame_.emplace();
  std::string shamo = The<RunningGame>().TakeShamoCacheAmount();
  if (shamo.empty()) return;
  UserPref& userPref = Player();
  userPref.shamoAmountStorage = shamo;
  SaveUserPref(userPref, false);
}

bool IOManager::isThereGameInProgressFile() const {
  return SaveFile(GameInProgressFile).Exists();
}

void IOManager::UpdateHighScore() {
  using namespace Constants::PlayerPrefKey;
  const UserPref& userPref = Player();
  bool winter = userPref.currentActiveTheme == "winter";
  int32_t score = The<RunningGame>().CurrentScore();
  if (score <= (winter ? userPref.userHighScore_Winter : userPref.userHighScore)) return;
  Preferences& preferences = The<Preferences>();
  preferences.SetInt(winter ? TempHighScore_Winter : TempHighScore_Classic, score);
  preferences.Save();
}

// A kill before the end leaves the whole account, one after it none: `syncForced` then clears the cloud, too.
void IOManager::WipePlayer() {
  The<FileSaver>().LeaveNoneAlone();
  AllOrNothing whole;
  ResetGameInProgress();
  The<PlayerNews>().accountDeleting.Raise();
  Preferences& preferences = The<Preferences>();
  preferences.DeleteAll();
  preferences.Save();  // their backup goes only now, when there are none
  preferences.SetBool(Constants::PlayerPrefKey::SyncForced, true);
  preferences.Save();
  LogInfo("### Local Data Cleared");
  The<FileSaver>().DeleteAside(The<Folders>().data);
  for (auto [name, done] : playerFiles) {
    std::string error = Try([&] { SaveFile(name).Delete(); });
    error.empty() ? LogInfo(done) : LogError(error);
  }
}

bool IOManager::DeleteAccount_Triggered() {
  LogInfo("### Account Termination started..");
  WipePlayer();
  FileSaver& saver = The<FileSaver>();
  bool stays = !saver.Wait() || saver.Fails();
  if (stays) LogError("Exception in file deleting");
  return !stays;
}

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
