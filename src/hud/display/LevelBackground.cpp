/*
 * Picks the pictures of the scenery layers from the current level, the season and the chosen skin.
 * ShowLevel sets all layers and runs after the start and at each new level; a change of skin
 * touches the sky alone. Activities are left out of both, so their background stays as it was set
 * up.
 */
#include "hud/display/LevelBackground.h"

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/scene/Node.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {
namespace {

constexpr int sceneries = 5;

std::string Layer(const std::string& name, int32_t level) {
  // Level 1 gives "_1", level 5 "_5" and level 6 "_1" again. Levels must count from 1: level 0
  // would give "_0", which is outside the five.
  return name + "_" + std::to_string((level - 1) % sceneries + 1);
}

}  // namespace

Type LevelBackground::Describe() {
  return Described<LevelBackground>(
      "LevelBackground",
      {Field("imgBgFon", &LevelBackground::imgBgFon), Field("imgBgMountains", &LevelBackground::imgBgMountains),
       Field("imgBgLeftPlant", &LevelBackground::imgBgLeftPlant),
       Field("imgBgMidPlant", &LevelBackground::imgBgMidPlant),
       Field("imgBgRightPlant", &LevelBackground::imgBgRightPlant), Field("topLine", &LevelBackground::topLine)});
}

// Static, so that others can ask for the valley's sky at a level without having a background; it
// takes no account of skin or season.
std::string LevelBackground::SkyOf(int32_t level) {
  return Layer("valley/sky/bg", level);
}

void LevelBackground::Created() {
  The<GameNews>().levelUp.Add(*this, [this](auto&) { ShowLevel(); });
  The<SkinManager>().skinChangedEvent.Add(*this, [this] {
    const GameData& game = The<GameData>();
    // The sky isn't exchanged under a game that is over; the new skin shows at the next ShowLevel.
    if (!game.gameOverActive && !game.board.IsActivity()) ShowSky();
  });
}

// A resumed game stands at a later level, which is known once the whole scene has started.
void LevelBackground::Started() {
  After(0, [this] { ShowLevel(); });
}

// The winter's picture holds all that grows in it.
void LevelBackground::ShowLevel() {
  const GameData& game = The<GameData>();
  if (game.board.IsActivity()) return;
  int32_t level = game.board.currentLevel;
  bool winter = game.IsWinter();
  // Set at each call and in both directions, so the layers come back when the season is no longer
  // winter.
  for (auto* layer : {&imgBgMountains, &imgBgLeftPlant, &imgBgMidPlant, &imgBgRightPlant}) {
    (*layer)->node->SetActive(!winter);
  }
  // The top line is optional, unlike the other layers, which are used without a check.
  if (topLine) topLine->sprite = Layer(winter ? "winter/top" : "valley/top", level);
  if (winter) {
    imgBgFon->sprite = Layer("winter/sky/bg", level);
    return;
  }
  ShowSky();
  imgBgMountains->sprite = Layer("valley/mountains", level);
  imgBgLeftPlant->sprite = Layer("valley/left", level);
  imgBgMidPlant->sprite = Layer("valley/mid", level);
  imgBgRightPlant->sprite = Layer("valley/right", level);
}

void LevelBackground::ShowSky() {
  int32_t level = The<GameData>().board.currentLevel;
  // Skin 0 has the valley's own sky; every other index shares the one folder, which also has five
  // pictures in turn.
  imgBgFon->sprite = Player().selectedSkinIndex == 0 ? SkyOf(level) : Layer("skin-cat/sky/bg", level);
}

}  // namespace tumbro
