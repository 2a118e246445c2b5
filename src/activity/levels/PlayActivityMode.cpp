/*
 * Starts a level of the current picture puzzle. PlayActivityMode picks the index from the saved
 * progress, and PlayLevel looks the level up, puts it into the shared GameData, applies the skin
 * and loads the scene before it fills in the reports. Without a level it returns before any state
 * has changed.
 */
#include "activity/levels/PlayActivityMode.h"

#include <exception>

#include "activity/levels/LevelConfigList.h"
#include "bundles/Bundles.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {
namespace {

// An unreadable list is logged, while a missing asset or an index past the end gives an empty
// result without a log line.
std::optional<LevelConfig> FindLevel(int32_t picture, size_t index) {
  std::string stage = "PuzzleStage_" + std::to_string(picture);
  std::string name = "Assets/ActivityGameEditor/PuzzleStages/" + stage + "/LevelConfigList.asset";
  try {
    Asset asset = The<AssetBundleManager>().LoadAsset(name);
    if (!asset) return {};
    auto levels = ReadLevelConfigList(*asset, name).allLevelConfig;
    if (index < levels.size()) return std::move(levels[index]);
  } catch (const std::exception& error) {
    LogError(error.what());
  }
  return {};
}

}  // namespace

void PlayActivityMode(DORevora::LevelPlayingSource source) {
  GameData& game = The<GameData>();
  // The count of unlocked pieces serves as the index: with 3 pieces unlocked, index 3 is the
  // fourth level.
  PlayLevel(source, size_t(game.GetPuzzleSaveDataByID(game.activity.currentPuzzleArtId).unlockedPieceNum));
}

void PlayLevel(DORevora::LevelPlayingSource source, size_t index) {
  GameData& game = The<GameData>();
  std::optional<LevelConfig> level = FindLevel(game.activity.currentPuzzleArtId, index);
  if (!level) return;
  // Read before the config is moved into the game state, because the reports need it at the end.
  int32_t levelId = level->levelID;
  game.activity.currentActivityLevelConfig = std::move(level);
  Player().selectedSkinIndex = 0;  // the player's own choice stays in another field
  // The exchange yields the old flag, so this saves only the first time.
  if (!std::exchange(Player().activityThemeUsed, true)) SavePlayer();
  The<SkinManager>().ChangeSkin();
  game.next.currentSceneCommand = SceneCommand{.command = SceneCommandEnum::LoadActivityMode};
  game.next.currentChallengeData.reset();
  game.board.gameMode = GameModeEnum::Activity;
  The<Scenes>().Load("LevelLoader");

  DORevora& reports = The<DORevora>();
  if (source == DORevora::LevelPlayingSource::HomePage) {
    reports.SetPlayButtonLocation(DORevora::PlayButtonLocation::HOME);
    reports.LogActivityEventEnd(DORevora::EventEndAction::Playing);
  }
  reports.SetActivityLevelPlayingValues(game.activity.currentPuzzleArtId, levelId, source);
}

}  // namespace tumbro
