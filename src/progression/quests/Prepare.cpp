/*
 * Connects the quests with the game: news from the board, the level and the season is passed on to
 * them as loading, saving or counting. The listeners look the quests up when the news comes and
 * keep no reference of their own.
 */
#include "progression/quests/Prepare.h"

#include "engine/GameNews.h"
#include "engine/levels/LevelFlow.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "progression/quests/QuestFTUEManager.h"
#include "progression/quests/QuestRepresentor.h"
#include "progression/quests/Quests.h"
#include "progression/quests/StarBrick.h"
#include "progression/season/BattlePassManager.h"

namespace tumbro {

void PrepareQuests() {
  The<Templates>()
      .Know<QuestFTUECommonStage, QuestFTUEIntroduction, QuestNodeUI, QuestRepresentor, QuestTags,
            SliderStartBattlePass, StarBrick>();
  Services::Current().Provide<QuestManager>(std::make_unique<QuestsForBoard>());
  The<BattlePassManager>().changed.Add([] { The<Quests>().FollowSeason(); });

  GameNews& news = The<GameNews>();
  // A new screen drops the quests of the last one; they are loaded only when the board is ready.
  news.screenOpened.Add([] { The<Quests>().Forget(); });
  news.boardReady.Add([] { The<Quests>().Load(); });
  news.bricksRedrawn.Add([] { The<Quests>().Restore(); });
  news.gameSaving.Add([] { The<Quests>().Save(); });
  news.revived.Add([] { The<Quests>().OnRevival(); });
  news.brickSlid.Add([] { The<Quests>().Listen(); });
  news.brickGone.Add([](const GoneBrick& brick) { The<Quests>().OnEliminateBrick(brick); });
  news.boardSettled.Add([](int combo) { The<Quests>().OnComboDown(combo); });
  news.levelUp.Add([](const LevelUp& levelUp) {
    // Level news without a new level does not count. Fields that are not named in the braces keep
    // their defaults, so one event adds to one count.
    if (levelUp.newLevel) The<Quests>().Count({.levelUps = 1});
  });
  news.shamoEarned.Add([](int amount) { The<Quests>().Count({.shamo = amount}); });
  news.shamanPowerUsed.Add([] { The<Quests>().Count({.shamanPowers = 1}); });
  news.shamanPowerReady.Add([] { The<QuestFTUEManager>().OnShamanPowerGetReady(); });
}

}  // namespace tumbro
