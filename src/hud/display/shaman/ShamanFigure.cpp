/*
 * Gives the shaman on the screen his mask and small movements, and spends his power when he is
 * tapped. TappedForPowerUsage checks the state of the game, picks a brick, switches the power off
 * and queues AnimShamanMagic, which does the removal later. Whether the power is ready stands in
 * GameData: switching it on raises news, switching it off tells the meter.
 */
#include "hud/display/shaman/ShamanFigure.h"

#include <vector>

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/Main.h"
#include "hud/display/shaman/AnimShamanMagic.h"
#include "hud/display/shaman/Masks.h"
#include "hud/display/shaman/Shaman.h"
#include "hud/display/shaman/ShamanMeter.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/motion/Whim.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

Type ShamanFigure::Describe() {
  return Described<ShamanFigure>("ShamanFigure", {Field("pause", &ShamanFigure::pause)});
}

void ShamanFigure::Created() {
  WearMask();
}

void ShamanFigure::WearMask() {
  if (auto* rig = node->Get<Rig>()) tumbro::WearMask(*rig, The<ShamanRanking>().SeenMask());
}

void ShamanFigure::Started() {
  // A pause of 0 or less means a figure without whims, not one that moves without a break.
  if (pause <= 0) return;
  LiveABit();
  Every(pause, [this] { LiveABit(); });
}

// Cheers the player on or looks round, sometimes twice.
void ShamanFigure::LiveABit() {
  auto* rig = node->Get<Rig>();
  // Whims start from idle alone, so they don't cut into the magic or a cheer that still plays.
  if (!Running() || !rig->IsPlaying("idle")) return;
  Whim& whim = The<Whim>();
  if (whim.Below(3) == 0) {
    rig->Play("cheer");
    if (whim.Below(2) == 0) rig->Queue("cheer");
    rig->Queue("idle");
  } else {
    Playback& look = rig->Overlay("look-round");
    // The repeat is started without an AtEnd of its own, so it stops after the second look.
    if (whim.Below(3) == 0) look.AtEnd([rig] { rig->Overlay("look-round"); });
  }
}

void ShamanFigure::SetShamanPowerActive() {
  The<GameData>().now.shamanPowerActive = true;
  The<GameNews>().shamanPowerReady.Raise();
}

void ShamanFigure::SetShamanPowerPassive() {
  The<GameData>().now.shamanPowerActive = false;
  if (auto* meter = SingletonManager::Get<ShamanMeter>()) meter->OnUseShamanPower();
}

int32_t ShamanFigure::ChooseBrick() const {
  const Board& board = The<GameData>().board;
  std::vector<int32_t> large, small;
  for (const BrickFeature& record : board.brickFeatures) {
    if (record.brickType != BrickTypeEnum::Normal || !board.FindBrick(record.brickId).Exists()) continue;
    // DestroyBlock uses the brick's node unchecked, so a brick without one mustn't become a
    // candidate.
    if (!The<GameEngine>().FindBrick(record.brickId)) continue;
    (BrickLengthOf(record.brickId) >= 3 ? large : small).push_back(record.brickId);
  }
  if (large.empty()) LogInfo("No Large Block, trying smaller blocks");
  const auto& candidates = large.empty() ? small : large;
  // Bricks shorter than 3 are a last resort. 0 means that there is none, and the caller tests for
  // it.
  return candidates.empty() ? 0 : The<Random>().Pick(candidates);
}

bool ShamanFigure::TappedForPowerUsage() {
  Main* main = SingletonManager::Get<Main>();
  if (!main || !main->gameIdle || !The<GameData>().now.shamanPowerActive) return false;
  // Chosen before the power is switched off, so a board without a suitable brick doesn't cost the
  // player his power.
  int32_t brickId = ChooseBrick();
  if (!brickId) return false;
  SetShamanPowerPassive();
  DestroyBlock(brickId);
  return true;
}

void ShamanFigure::DestroyBlock(int32_t blockId) {
  LogInfo("DestroyBlock initiated");
  The<AnimManager>().Enqueue(std::make_shared<AnimShamanMagic>(*The<GameEngine>().FindBrick(blockId)));
}

}  // namespace tumbro
