#include "activity/levels/PlayActivityMode.h"

#include <exception>

#include "activity/levels/LevelConfigList.h"
#include "bundles/Bundles.h"
#include "engine/play/GameData.h"
#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Services.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {
namespace {

std::optional<LevelConfig> NextLevel(GameData& game) {
  int32_t picture = game.activity.currentPuzzleArtId;
  std::string stage = "PuzzleStage_" + std::to_string(picture);
  std::string name = "Assets/ActivityGameEditor/PuzzleStages/" + stage + "/LevelConfigList.asset";
  try {
    Asset asset = The<AssetBundleManager>().LoadAsset(name);
    if (!asset) return {};
    auto levels = ReadLevelConfigList(*asset, name).allLevelConfig;
    size_t next = size_t(game.GetPuzzleSaveDataByID(picture).unlockedPieceNum);
    if (next < levels.size()) return std::move(levels[next]);
  } catch (const std::exception& error) {
    LogError(error.what());
  }
  return {};
}

}  // namespace

void PlayActivityMode(DORevora::LevelPlayingSource source) {
  GameData& game = The<GameData>();
  std::optional<LevelConfig> level = NextLevel(game);
  if (!level) return;
  int32_t levelId = level->levelID;
  game.activity.currentActivityLevelConfig = std::move(level);
  Player().selectedSkinIndex = 0;  // the player's own choice stays in another field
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
