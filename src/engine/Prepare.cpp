#include "engine/Prepare.h"

#include "engine/GameNews.h"
#include "engine/boosters/BoosterEvent.h"
#include "engine/boosters/BoosterIcon.h"
#include "engine/hints/MoveSuggester.h"
#include "engine/levels/ContentTables.h"
#include "engine/levels/LevelTable.h"
#include "engine/scene/BoardLife.h"
#include "engine/scene/BoardMonsterCustomize.h"
#include "engine/scene/BrickBody.h"
#include "engine/scene/BrickFace.h"
#include "engine/scene/BrickGrip.h"
#include "engine/scene/GameView.h"
#include "engine/scene/MonsterPart.h"
#include "engine/scene/RisingPointText.h"
#include "engine/state/BoardAccessOfGame.h"
#include "engine/state/GameStake.h"
#include "engine/state/PlayCounts.h"
#include "engine/state/PlayedGame.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "engine/turn/Main.h"
#include "persistence/PlayerNews.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "toolkit/Prepare.h"

namespace tumbro {
namespace {

// One that comes to no other end is left for another scene, or with the player's records.
void FollowGames() {
  auto spend = [] { The<GameStake>().Spend(); };
  The<Scenes>().onLoaded.Add([] { The<GameStake>().BeginScene(); });
  The<PlayerNews>().accountDeleting.Add(spend);
  The<PlayerNews>().recordsReadFromServer.Add(spend);
  The<GameNews>().gameEnded.Add([](const GameEnd& end) {
    if (end.mode != GameModeEnum::Activity) The<GameStake>().SettleEnd();  // a level's last slide may still win it
  });
}

}  // namespace

void PrepareEngine() {
  PrepareToolkit();
  Templates& templates = The<Templates>();
  templates.Know<BoardLife, BoardMonsterCustomize, BoosterIcon, BrickBody, BrickFace, BrickGrip, GameView, MonsterPart,
                 RisingPointText>();
  templates.Know<BoosterEvent, GameEngineTimeBased, Main, MoveSuggester>();
  Services& services = Services::Current();
  services.Provide<RunningGame>(std::make_unique<PlayedGame>());
  services.Provide<BoardAccess>(std::make_unique<BoardAccessOfGame>());
  CountGames();
  FollowGames();
  The<Levels>();  // all tables are read at the start: a mistake in one ends it with a message
  GetChLevels();
  GetActivityLevels();
}

}  // namespace tumbro
