/*
 * Takes the bricks from row 6 upwards out of the game, presents excepted, and then plays a show of
 * glowing and bursting with what was taken. ExecuteAnimation settles the rules first: TakeBricks,
 * then GoOn, which saves the game, and only after that are the swarm and the timed effects
 * started. The taken bricks live in one shared vector that the later calls keep alive. The
 * animation entry and the clock's wait are both released by the last call, at 7.9 seconds.
 */
#include "effects/AnimHelperSpiritCombined.h"

#include "effects/HelperSpirit.h"
#include "effects/LeavingBricks.h"
#include "engine/state/GameData.h"
#include "engine/turn/ClearingShow.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "engine/turn/GameLogic.h"
#include "engine/turn/Main.h"
#include "persistence/IOManager.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/paint/Image.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

constexpr int lowestRow = 6;

// The promise is kept and the game goes on, also for whoever is cut short from here on.
void GoOn() {
  GameData& game = The<GameData>();
  auto* clock = SingletonManager::Get<GameEngineTimeBased>();
  // This must be read before the reset below. A game that ended by time needs 15 more seconds to
  // go on, while other endings get none.
  if (clock && game.board.levelOver == LevelOver::ByTime) {
    constexpr float extraTime = 15;
    clock->AddTime(extraTime);
  }
  game.board.levelOver.reset();
  game.now.helperSpiritRewardActive = false;
  The<IOManager>().SaveGameProgress();
  The<GameLogic>().ManageDangerZone();
}

void Glow(LeavingBrick& leaving) {
  if (!leaving.brick) return;
  int length = BrickLengthOf(std::stoi(leaving.brick->name));
  leaving.glow = MakeEffect("effects/ShamanGlow"_template, leaving.brick->place.position, -5, [length](Node& glow) {
    glow.Get<Image>()->sprite = "effects/brick-glow-" + std::to_string(length);
  });
}

}  // namespace

void AnimHelperSpiritCombined::ExecuteAnimation() {
  constexpr auto entry = AnimTypeEnum::HelperSpiritDestroyBlocks;
  constexpr float firstBurst = 6, betweenBursts = .2f, ends = 7.9f;
  Main* main = SingletonManager::Get<Main>();
  if (!main) return;
  LogInfo("HELPER SPIRIT ANIMATION ON PLAY");
  The<AnimTimingManager>().AddBoosterAnimation(entry);
  auto bricks = std::make_shared<std::vector<LeavingBrick>>(TakeBricks(lowestRow, IsNoPresent));
  GoOn();
  GameEngineTimeBased::Wait(true);
  SendSwarm(8);
  if (auto* spirit = SingletonManager::Get<HelperSpirit>()) spirit->HelperSpiritRewardActivated();

  for (LeavingBrick& leaving : *bricks) {  // from right to left, as the swarm flies
    constexpr float first = 1, perColumn = .3f, columns = 11;
    float x = leaving.brick ? leaving.brick->place.position.x : 0;
    // A brick at x = 8 glows after 1 + .3 * 3 = 1.9 seconds, one at x = 0 after 4.3. The reference
    // into the vector stays valid because the call also holds the shared pointer.
    main->After(first + perColumn * (columns - x), [bricks, &leaving] { Glow(leaving); });
  }
  int top = The<GameData>().board.boardMatrix.Rows() - 1;
  for (int row = top; row >= lowestRow; row--) {
    // The top row bursts at 6 seconds, and each row below it .2 later.
    main->After(firstBurst + betweenBursts * float(top - row), [bricks, row] { BurstRow(*bricks, row); });
  }
  main->After(ends, [] {
    The<AnimTimingManager>().RemoveBoosterAnimation(entry);
    GameEngineTimeBased::Wait(false);
  });
}

}  // namespace tumbro
