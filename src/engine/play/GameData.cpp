/*
 * Sets up the state that a game shares and describes its values by name. Init fills the level
 * list, builds the level flow on it and grants the unlocks that the shaman's rank has earned.
 * Levels() dereferences levelFlow_ unchecked, so Init must come first. The player's own record
 * isn't held here but reached through PlayerRecords.
 */
#include "engine/play/GameData.h"

#include "engine/levels/ContentTables.h"
#include "platform/base/Random.h"
#include "platform/scene/Services.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {
namespace {

// The board's own values are known as the game's.
template <class T>
Field OfBoard(std::string_view name, T Board::*member) {
  // The field starts with its offset inside Board; adding the offset of board makes it count from
  // the GameData object. The cast relies on a member pointer being stored as a plain byte offset,
  // as in the Itanium C++ ABI.
  Field field(name, member);
  field.offset += std::bit_cast<std::ptrdiff_t>(&GameData::board);
  return field;
}

}  // namespace

GameCanRun::operator bool() const {
  return The<BoardLock>().GameCanRun();
}

Type GameCanRun::Describe() {
  Type type = *TypeOf<bool>();
  type.takes = "nothing: whoever stops the game holds the board's lock";
  type.print = [](const Type&, const void* value) {
    return std::string(*static_cast<const GameCanRun*>(value) ? "true" : "false");
  };
  // Refuses every text: the value follows from the lock and can't be set by name.
  type.parse = [](const Type&, void*, std::string_view) { return false; };
  return type;
}

GameData::GameData() = default;
GameData::~GameData() = default;

Type GameData::Describe() {
  return Described<GameData>(
      "GameData",
      {OfBoard("GameMode", &Board::gameMode), OfBoard("CurrentScore", &Board::currentScore),
       OfBoard("CurrentLevel", &Board::currentLevel), OfBoard("CurrentBonusMultiplier", &Board::currentBonusMultiplier),
       OfBoard("brickIdCounter", &Board::brickIdCounter),
       OfBoard("RevivalsUsedInThisGame", &Board::revivalsUsedInThisGame), OfBoard("levelOver", &Board::levelOver),
       OfBoard("isRevival", &Board::isRevival), Field("brickIdCounter_LastSave", &GameData::brickIdCounter_LastSave),
       Field("GameCanRun", &GameData::gameCanRun), Field("TutorialMode", &GameData::tutorialMode),
       Field("GameOverActive", &GameData::gameOverActive), Field("BoardAlarmActive", &GameData::boardAlarmActive),
       Field("DangerZoneList", &GameData::dangerZoneList), Field("GameChallengeMode", &GameData::gameChallengeMode),
       Field("CurrentGameExtraRevivalPresented", &GameData::currentGameExtraRevivalPresented),
       Field("helperSpiritRewardActive", &GameData::helperSpiritRewardActive),
       Field("ShamanPowerActive", &GameData::shamanPowerActive),
       Field("ShamanCurrentSkillProgress", &GameData::shamanCurrentSkillProgress),
       Field("NumberOfCurrentSuggestion", &GameData::numberOfCurrentSuggestion),
       Field("shamoCollectedDuringGame", &GameData::shamoCollectedDuringGame),
       Field("shamoSpentDurinGame", &GameData::shamoSpentDurinGame),
       Field("currentPresentObject", &GameData::currentPresentObject),
       Field("CurrentGameId", &GameData::currentGameId)});
}

void GameData::Init() {
  levelItems_ = GetLevels();
  levelFlow_.emplace(levelItems_, The<Random>());
  FixUnlocks();
}

UserPref& GameData::CurrentUserPref() const {
  return The<PlayerRecords>().userPref;
}

PuzzleSaveData& GameData::GetPuzzleSaveDataByID(int puzzleArtId) const {
  auto& stored = CurrentUserPref().puzzleSaveDatas;
  if (!stored) stored.emplace();
  auto& pictures = *stored;
  // With 3 entries, id 5 makes the list 6 long, and entries 3 and 4 stay empty until asked for.
  // Growing may move the entries, so don't keep an earlier reference across a call with a higher
  // id.
  if (size_t(puzzleArtId) >= pictures.size()) pictures.resize(puzzleArtId + 1);
  auto& picture = pictures[puzzleArtId];
  if (!picture) picture.emplace();
  return *picture;
}

// What the shaman's rank has earned, also where an older game didn't give it.
void GameData::FixUnlocks() {
  // Only grants, never takes back: rank 2 opens CleanColor, rank 3 also CleanBoard, and from rank
  // 4 on shamanUnlockedInGame is set. Nothing is saved here.
  UserPref& player = CurrentUserPref();
  for (Booster& booster : The<PlayerRecords>().gameBoosters.boosterList) {
    if (booster.boosterName == BoosterName::CleanBoard && player.shamanRank >= 3) booster.unlocked = true;
    if (booster.boosterName == BoosterName::CleanColor && player.shamanRank >= 2) booster.unlocked = true;
  }
  if (player.shamanRank > 3) player.shamanUnlockedInGame = true;
}

}  // namespace tumbro
