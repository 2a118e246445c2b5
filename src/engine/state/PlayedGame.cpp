/*
 * Gives the save code its view of the running game, so that it needn't know GameData. Snapshot
 * either returns a complete copy of a game that can go on or nothing at all, and it settles open
 * earnings first. The other methods pass single values across, and TakeNewRecords brings the
 * running game in line after the player's records have been replaced.
 */
#include "engine/state/PlayedGame.h"

#include <utility>

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "engine/turn/AnimManager.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/Rewards.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {

std::optional<GameInProgress> PlayedGame::Snapshot() {
  GameData& game = The<GameData>();
  const Board& board = game.board;
  if (!game.IsKept() || !The<BoardLock>().GameStands() || board.levelOver) return {};
  // Bricks lie in pieces that nobody has paid for yet, or the shaman's power is spent, and the brick still there.
  const AnimTimingManager& running = The<AnimTimingManager>();
  for (auto half : {AnimTypeEnum::BoosterSmashBlocks, AnimTypeEnum::ShamanDestroy}) {
    if (running.Count(half) > 0) return {};
  }
  // Payment and news both come before the copy, because either may still change values that are
  // read below.
  PayEarnings();
  The<GameNews>().gameSaving.Raise();

  GameInProgress saved;
  saved.currentLevelNo = board.currentLevel;
  saved.currentScore = board.currentScore;
  saved.brickIdCounter = board.brickIdCounter;
  for (int row = 0; row < board.boardMatrix.Rows(); row++) {
    const int32_t* cells = board.boardMatrix[row];
    saved.boardMatrix.emplace_back(cells, cells + BoardMatrix::columns);
  }
  for (const BrickFeature& record : board.brickFeatures) {
    // A record can outlast its brick for a while; saving it would describe a brick that isn't on
    // the board.
    if (!board.FindBrick(record.brickId).Exists()) continue;  // on its way out
    saved.currentLevelBrickFeatureList[std::to_string(record.brickId)] = {record.brickType, record.brickColorId,
                                                                          record.brickThemeType};
  }
  saved.nextVirtualRowQueue = game.levelDiff.QueueToSave();
  saved.revivalsUsedInThisGame = board.revivalsUsedInThisGame;
  saved.activeTheme = Player().currentActiveTheme;
  game.KeepIn(saved);
  return saved;
}

void PlayedGame::PayEarnings() {
  auto& earned = The<GameData>().now.earned;
  // The list is emptied before each payment, so rewards earned meanwhile land in a fresh list and
  // are paid in the next round, and none is paid twice. With nothing to pay, no news is raised.
  if (earned.empty()) return;
  while (!earned.empty()) Grant(std::exchange(earned, {}));  // what is paid may complete a quest
  The<PlayerNews>().stocksChanged.Raise();
}

void PlayedGame::NoteSaved(int32_t brickIdCounter) {
  The<GameData>().now.brickIdCounter_LastSave = brickIdCounter;
}

int32_t PlayedGame::CurrentScore() {
  return The<GameData>().board.currentScore;
}

std::string PlayedGame::TakeShamoCacheAmount() {
  // Leaves an empty text behind, so the amounts are handed over once.
  return std::exchange(The<GameData>().shamoCacheAmount, {});
}

void PlayedGame::TakeNewRecords() {
  GameData& game = The<GameData>();
  game.tutorialMode = !Player().tutorialPlayed;
  game.shamoCacheAmount.clear();
  The<ShamoManager>().LoadShamoDuringGameAndSpent();
  // A game that goes on would bring the amounts of before back.
  if (The<IOManager>().isThereGameInProgressFile()) The<ShamoManager>().SaveShamoAmount(false);
  const std::string& scene = The<Scenes>().Active();
  // The loader is already on its way to a scene, so its command stays as it is. Otherwise the game
  // scene loads its game anew and any other scene leads home.
  if (scene == "LevelLoader") return;
  bool playing = scene == "LevelCommonScene";
  game.next.currentSceneCommand = {playing ? SceneCommandEnum::LoadGameSingle : SceneCommandEnum::LoadHomeScene};
}

}  // namespace tumbro
