#include "hud/flow/LeaveGame.h"

#include "engine/play/GameData.h"
#include "engine/play/LevelManager.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Services.h"

namespace tumbro {

void LeaveGame(SceneCommandEnum next, CommandReferrer from) {
  GameData& game = The<GameData>();
  The<LevelManager>().ResetScene();
  game.next.currentSceneCommand = SceneCommand{.command = next, .commandReferrer = from};
  The<Scenes>().Load("LevelLoader");
}

}  // namespace tumbro
