/*
 * Turns the command held in `GameData` or, without one, the player's progress into the name of the
 * next scene. TakeNextScene hands a command to Carry, which looks up its route, uses up or keeps
 * the command, and sets the game's modes. If no name comes back, FindNextScene asks the tutorial,
 * then looks for a saved game, and ends at home. All of them work on the same `GameData`, and what
 * they change there is settled before the name is returned.
 */
#include "shell/start/SceneRoutes.h"

#include <optional>

#include "analytics/DORevora.h"
#include "analytics/GameLog.h"
#include "engine/state/GameData.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "shell/start/ActiveTribe.h"
#include "shell/tutorial/TutorialManager.h"

namespace tumbro {
namespace {

constexpr const char* home = "Home";

struct Route {
  const char* scene;
  std::optional<DORevora::SceneName> reported;
  std::optional<bool> challenge;  // the game's `gameChallengeMode` from now on
  const char* remark = nullptr;   // for the log
  bool keepsCommand = false;      // loading "LevelLoader" again without another command comes back here
};

// An empty `challenge` is not the same as false: LoadGameChallenge leaves the mode as it was,
// LoadGameSingle switches it off. A command without a case of its own, such as None, has no route.
std::optional<Route> RouteOf(SceneCommandEnum command) {
  using Scene = DORevora::SceneName;
  switch (command) {
    case SceneCommandEnum::LoadHomeScene:
      return Route{home, Scene::HOME, {}};
    case SceneCommandEnum::LoadGameSingle:
      return Route{"LevelCommonScene", Scene::IN_GAME, false, "====  go to game"};
    case SceneCommandEnum::LoadChallengeHome:
      return Route{"ChallengeHome", {}, {}};
    case SceneCommandEnum::LoadGameChallenge:
      return Route{"LevelCommonScene", Scene::IN_GAME, {}};
    case SceneCommandEnum::LoadSettings:
      return Route{"Settings", {}, {}};
    case SceneCommandEnum::LoadLevelChallenge:
      return Route{"LevelCommonChallenge", {}, true};
    case SceneCommandEnum::LoadActivityMode:
      return Route{"LevelActivityScene", Scene::IN_GAME, false, "====  go to activity mode", true};
    case SceneCommandEnum::LoadPuzzleGame:
      return Route{"PuzzleGame", {}, false, "====  go to puzzle game", true};
    default:
      return {};
  }
}

bool Exists(const std::string& scene) {
  if (The<Templates>().Has("scenes/" + scene)) return true;
  LogWarning("there is no scene " + scene);
  return false;
}

// Empty: the command leads nowhere.
std::string Carry(SceneCommandEnum command, GameData& game) {
  auto route = RouteOf(command);
  // The route is tested first, because an empty one has no scene to look up.
  bool possible = route && Exists(route->scene);
  auto& kept = game.next.currentSceneCommand;
  if (possible && command == SceneCommandEnum::LoadChallengeHome) {
    // Only TakeNextScene passes this command, and it has just read it from `kept`, so there is
    // something behind the arrow.
    kept->command = SceneCommandEnum::None;  // what is wanted there stays
  } else if (!possible || !route->keepsCommand) {
    // A command that leads nowhere is dropped too, or the next call would try it again. `command`
    // is a copy, so it can still be compared after this.
    kept.reset();
  }
  if (!possible) return {};
  if (route->remark) LogInfo(route->remark);
  if (route->challenge) game.gameChallengeMode = *route->challenge;
  // Winter has no timed games: it can be picked after one, for the next.
  GameModeEnum& mode = game.board.gameMode;
  if (command == SceneCommandEnum::LoadGameSingle && game.IsWinter()) mode = GameModeEnum::Normal;
  if (route->reported) The<DORevora>().SetScene(*route->reported);
  return route->scene;
}

std::string PlayClassic(GameData& game) {
  game.board.gameMode = GameModeEnum::Normal;
  return Carry(SceneCommandEnum::LoadGameSingle, game);
}

// The file stays until the game is saved again: nothing is lost if it ends before.
bool TakeUpSavedGame(GameData& game) {
  auto& saved = The<PlayerRecords>().savedGameInProgress;
  // Assigned before it is tested: an empty result also replaces what the records held.
  saved = The<IOManager>().LoadGameInProgress();
  if (!saved) return false;
  LogInfo("==== have unfinished game  go to game directly");
  game.TakeUp(*saved);
  return true;
}

std::string FindNextScene(GameData& game) {
  // The tutorial goes before a saved game. With `true` a stage that was left halfway is repaired
  // first: stage 3 becomes 6, and the answer is the game instead of the village.
  std::string tutorial = The<TutorialManager>().DetermineNextScene(true);
  if (tutorial == "Tribe" && Exists(tutorial)) {
    The<ActiveTribe>().id = 0;
    return tutorial;
  }
  if (tutorial == "LevelCommonScene") {
    The<GameLog>().LogTutorialStarted();
    game.tutorialMode = true;
    return PlayClassic(game);
  }
  if (TakeUpSavedGame(game)) return PlayClassic(game);
  LogInfo("====  go to home");
  return Carry(SceneCommandEnum::LoadHomeScene, game);
}

}  // namespace

std::string TakeNextScene() {
  GameData& game = The<GameData>();
  if (game.next.currentSceneCommand) {
    std::string scene = Carry(game.next.currentSceneCommand->command, game);
    // After a command that leads nowhere the search goes on as if there had been none.
    if (!scene.empty()) return scene;
  }
  return FindNextScene(game);
}

}  // namespace tumbro
