/*
 * Ties the parts of the running game together: exposes their values by name, copies them to and
 * from the game's file, and collects what its bricks earn. Describe flattens board and now into
 * one list of fields, so a reader needn't know which part holds a value. KeepIn and TakeUp walk
 * the same table in opposite directions. Init has to run before Levels() is used, because it
 * creates the object which that method dereferences. Rewards gather in now.earned until
 * PayEarnings hands them out.
 */
#include "engine/state/GameData.h"

#include <algorithm>
#include <tuple>

#include "engine/levels/LevelFlow.h"
#include "engine/levels/LevelTable.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/RunningGame.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/Sums.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {
namespace {

// The values of a part are known as the game's own.
template <class Part, class T>
Field Of(Part GameData::*part, std::string_view name, T Part::*member) {
  Field field(name, member);
  // The field comes with its offset inside the part, and the part's own offset inside GameData is
  // added. With the part at byte 48 and the member at byte 8 of it, the field is found at byte 56.
  // The cast reads the member pointer as a plain byte offset.
  field.offset += std::bit_cast<std::ptrdiff_t>(part);
  return field;
}

template <class T>
Field OfBoard(std::string_view name, T Board::*member) {
  return Of(&GameData::board, name, member);
}
template <class T>
Field OfNow(std::string_view name, T ThisGame::*member) {
  return Of(&GameData::now, name, member);
}

// Each pair joins a value of the running game to its place in the file, and the names on the two
// sides may differ. A value of ThisGame that is to survive needs one line here, which serves both
// saving and loading.
constexpr std::tuple kept = {
    std::pair{&ThisGame::helperSpiritRewardActive, &GameInProgress::monsterSleeping},
    std::pair{&ThisGame::shamanCurrentSkillProgress, &GameInProgress::shamanSkillCurrentProgress},
    std::pair{&ThisGame::numberOfCurrentSuggestion, &GameInProgress::numberOfCurrentSuggestion},
    std::pair{&ThisGame::shamoCollectedDuringGame, &GameInProgress::shamoCollectedDuringGame},
    std::pair{&ThisGame::shamoSpentDurinGame, &GameInProgress::shamoSpentduringGame},
    std::pair{&ThisGame::questDataSource, &GameInProgress::questDataSource},
    std::pair{&ThisGame::currentPresentObject, &GameInProgress::presentObject},
};

// A yes or no that can be read among the values, but not set there.
template <class T>
Type Told(const char* takes) {
  // Starts as a copy of the type for bool, so whatever isn't replaced below stays as it is there.
  // Printing goes through T's own conversion to bool, and parsing refuses any text without
  // touching the value.
  Type type = *TypeOf<bool>();
  type.takes = takes;
  type.print = [](const Type&, const void* value) {
    return std::string(*static_cast<const T*>(value) ? "true" : "false");
  };
  type.parse = [](const Type&, void*, std::string_view) { return false; };
  return type;
}

}  // namespace

GameCanRun::operator bool() const {
  return The<BoardLock>().GameCanRun();
}

Type GameCanRun::Describe() {
  return Told<GameCanRun>("nothing: whoever stops the game holds the board's lock");
}

void GameOverActive::operator=(bool active) {
  // Nothing happens unless the state changes, so setting it true twice adds one object to the
  // scene. Setting it false only lets go of the reference.
  if (active != *this) mark_ = active ? &The<World>().Scene().Add("GameOver") : nullptr;
}

Type GameOverActive::Describe() {
  return Told<GameOverActive>("nothing: it goes with its scene");
}

// Both are defined here because the header only declares LevelFlow, and the unique_ptr needs the
// whole type to destroy it.
GameData::GameData() = default;
GameData::~GameData() = default;

Type GameData::Describe() {
  return Described<GameData>("GameData",
                             {OfBoard("GameMode", &Board::gameMode),
                              OfBoard("CurrentScore", &Board::currentScore),
                              OfBoard("CurrentLevel", &Board::currentLevel),
                              OfBoard("CurrentBonusMultiplier", &Board::currentBonusMultiplier),
                              OfBoard("brickIdCounter", &Board::brickIdCounter),
                              OfBoard("RevivalsUsedInThisGame", &Board::revivalsUsedInThisGame),
                              OfBoard("levelOver", &Board::levelOver),
                              OfBoard("isRevival", &Board::revival),
                              OfNow("brickIdCounter_LastSave", &ThisGame::brickIdCounter_LastSave),
                              Field("GameCanRun", &GameData::gameCanRun),
                              Field("TutorialMode", &GameData::tutorialMode),
                              Field("GameOverActive", &GameData::gameOverActive),
                              Field("ShamoCacheAmount", &GameData::shamoCacheAmount),
                              OfNow("BoardAlarmActive", &ThisGame::boardAlarmActive),
                              OfNow("DangerZoneList", &ThisGame::dangerZoneList),
                              Field("GameChallengeMode", &GameData::gameChallengeMode),
                              Field("fingerMode", &GameData::fingerMode),
                              Field("dimMode", &GameData::dimMode),
                              Field("LastTimePlayedInDays", &GameData::lastTimePlayedInDays),
                              Field("BuyGemOpenedSource", &GameData::buyGemOpenedSource),
                              Field("BuyPackOpenedSource", &GameData::buyPackOpenedSource),
                              OfNow("CurrentGameExtraRevivalPresented", &ThisGame::currentGameExtraRevivalPresented),
                              OfNow("helperSpiritRewardActive", &ThisGame::helperSpiritRewardActive),
                              OfNow("ShamanPowerActive", &ThisGame::shamanPowerActive),
                              OfNow("ShamanCurrentSkillProgress", &ThisGame::shamanCurrentSkillProgress),
                              OfNow("NumberOfCurrentSuggestion", &ThisGame::numberOfCurrentSuggestion),
                              OfNow("shamoCollectedDuringGame", &ThisGame::shamoCollectedDuringGame),
                              OfNow("shamoSpentDurinGame", &ThisGame::shamoSpentDurinGame),
                              OfNow("currentPresentObject", &ThisGame::currentPresentObject),
                              OfNow("CurrentGameId", &ThisGame::currentGameId)});
}

void GameData::Init() {
  // The namespace is spelled out because plain Levels would mean the member function in here.
  levelFlow_ = std::make_unique<LevelFlow>(The<tumbro::Levels>(), The<Random>());
  FixUnlocks();
}

void GameData::KeepIn(GameInProgress& saved) const {
  // Expands to one assignment for each pair, such as saved.monsterSleeping =
  // now.helperSpiritRewardActive. The cached amount follows by hand, as it belongs to GameData and
  // not to ThisGame.
  std::apply([&](auto... each) { ((saved.*each.second = now.*each.first), ...); }, kept);
  saved.shamoCacheAmount = shamoCacheAmount;
}

void GameData::TakeUp(const GameInProgress& saved) {
  // Values of now that aren't in the table, such as earned, are left as they were.
  std::apply([&](auto... each) { ((now.*each.first = saved.*each.second), ...); }, kept);
  shamoCacheAmount = saved.shamoCacheAmount;
}

void GameData::Earn(const Reward& reward) {
  // Rewards that agree in kind and source share one entry with a summed amount, so the list grows
  // with the number of different rewards and not with the number of bricks.
  auto same = std::find_if(now.earned.begin(), now.earned.end(), [&](const Reward& each) {
    return each.kind == reward.kind && each.source == reward.source;
  });
  if (same != now.earned.end()) {
    AddTo(same->amount, reward.amount);
  } else {
    now.earned.push_back(reward);
  }
  if (!The<BoardLock>().GameStands()) The<RunningGame>().PayEarnings();  // no board is saved any more
}

PuzzleSaveData& GameData::GetPuzzleSaveDataByID(int puzzleArtId) const {
  auto& stored = Player().puzzleSaveDatas;
  if (!stored) stored.emplace();
  auto& pictures = *stored;
  // Pictures are indexed by id. With 3 entries stored, id 5 makes the list 6 long; entries 3 and 4
  // stay empty and only entry 5 is filled. Growing may move the entries, so a reference from an
  // earlier call shouldn't be held across this one.
  if (size_t(puzzleArtId) >= pictures.size()) pictures.resize(puzzleArtId + 1);
  auto& picture = pictures[puzzleArtId];
  if (!picture) picture.emplace();
  return *picture;
}

bool GameData::IsWinter() const {
  return Player().currentActiveTheme == "winter";
}

// What the shaman's rank has earned, also where an older game didn't give it.
void GameData::FixUnlocks() {
  UserPref& player = Player();
  for (Booster& booster : The<PlayerRecords>().gameBoosters.boosterList) {
    const BoosterKind* kind = BoosterKinds::Find(booster.boosterName);
    // Only ever unlocks. A player of rank 3 gets the kinds of rank 2 and 3, while kinds of rank 1
    // or less and names without a kind are passed over.
    if (kind && kind->rank > 1 && player.shamanRank >= kind->rank) booster.unlocked = true;
  }
  if (player.shamanRank > 3) player.shamanUnlockedInGame = true;
}

}  // namespace tumbro
