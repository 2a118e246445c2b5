/*
 * Shows the valley sky of the current level, with the next level's sky one screen above it. Show
 * runs at the start and again, after a wait, for each new level; it sets the pictures and puts
 * both back in their starting places.
 */
#include "hud/display/SceneryAhead.h"

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "hud/display/LevelBackground.h"
#include "platform/base/Services.h"
#include "platform/scene/Node.h"

namespace tumbro {

Type SceneryAhead::Describe() {
  return Described<SceneryAhead>(
      "SceneryAhead", {Field("imgInGameBg1", &SceneryAhead::imgInGameBg1),
                       Field("imgInGameBg2", &SceneryAhead::imgInGameBg2), Field("seconds", &SceneryAhead::seconds)});
}

void SceneryAhead::Started() {
  The<GameNews>().levelUp.Add(*this, [this](const LevelUp&) { Run(WaitForLevelUpBgChange(seconds)); });
  Show();
}

Routine SceneryAhead::WaitForLevelUpBgChange(float seconds) {
  co_await Seconds(seconds);
  if (The<GameData>().board.IsActivity()) co_await NextFrame();
  // The level is read only now, so when several waits overlap, each ends with the level of that
  // moment.
  Show();
}

void SceneryAhead::Show() {
  constexpr Vec2 oneScreenUp{0, 1920};
  int32_t level = The<GameData>().board.currentLevel;
  imgInGameBg1->sprite = LevelBackground::SkyOf(level);
  // At level 5 this is picture 1 again, as SkyOf goes round after five.
  imgInGameBg2->sprite = LevelBackground::SkyOf(level + 1);
  imgInGameBg1->node->place.position = {};
  imgInGameBg2->node->place.position = oneScreenUp;
}

}  // namespace tumbro
