#include "hud/display/shaman/ShamanFigure.h"

#include <array>
#include <vector>

#include "engine/play/GameData.h"
#include "engine/play/GameEngine.h"
#include "engine/play/Main.h"
#include "engine/play/OnEventHandler.h"
#include "hud/display/shaman/AnimShamanMagic.h"
#include "hud/display/shaman/ShamanMeter.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Random.h"
#include "platform/motion/Whim.h"
#include "platform/scene/Services.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

std::string MaskPicture(int32_t maskIndex) {
  static const std::array masks = {
      "masks/00-heartwood"_picture, "masks/01-toadstool"_picture, "masks/02-sunflower"_picture,
      "masks/03-owl"_picture, "masks/04-boulder"_picture, "masks/05-frog"_picture,
      "masks/06-moon"_picture, "masks/07-ember"_picture, "masks/08-wave"_picture,
      "masks/09-leaf"_picture, "masks/10-frost"_picture, "masks/11-gemheart"_picture,
      "masks/12-butterfly"_picture};
  return masks[maskIndex >= 0 && maskIndex < int(masks.size()) ? maskIndex : 0];
}

// The rig's own mask is the first; the others are drawn around the middle of the face.
void WearMask(Rig& shaman, int32_t maskIndex) {
  Rig::Part& mask = shaman.PartNamed("mask");
  std::string picture = MaskPicture(maskIndex);
  bool first = picture == MaskPicture(0);
  mask.picture = first ? "rigs/shaman/mask"_picture : picture;
  mask.scale = first ? Vec2{1, 1} : Vec2{.86f, .86f};
  mask.move = first ? Vec2{} : Vec2{-8.6f, 162.3f};
}

Type ShamanFigure::Describe() {
  return Described<ShamanFigure>("ShamanFigure", {});
}

void ShamanFigure::Created() {
  WearMask();
}

void ShamanFigure::WearMask() {
  if (auto* rig = node->Get<Rig>()) tumbro::WearMask(*rig, The<PlayerRecords>().userPref.shamanMaskIndex);
}

void ShamanFigure::BecameEnabled() {
  constexpr double pause = 8.2;
  CancelCalls("life");
  Every(pause, [this] { LiveABit(); }, "life");
}

void ShamanFigure::LiveABit() {
  auto* rig = node->Get<Rig>();
  if (!rig->IsPlaying("idle") || The<Whim>().Below(3) != 0) return;
  rig->Play("cheer");
  rig->Queue("idle");
}

void ShamanFigure::SetShamanPowerActive() {
  The<GameData>().shamanPowerActive = true;
  The<OnEventHandler>().OnShamanPowerGetReady();
}

void ShamanFigure::SetShamanPowerPassive() {
  The<GameData>().shamanPowerActive = false;
  if (auto* meter = SingletonManager::Get<ShamanMeter>()) meter->OnUseShamanPower();
}

void ShamanFigure::TappedForPowerUsage() {
  GameData& game = The<GameData>();
  Main* main = SingletonManager::Get<Main>();
  if (!main || !main->gameIdle || !game.shamanPowerActive) return;
  SetShamanPowerPassive();

  std::vector<int32_t> large, small;
  for (const BrickFeature& record : game.board.brickFeatures) {
    if (record.brickType != BrickTypeEnum::Normal || !game.board.FindBrick(record.brickId).Exists()) continue;
    (BrickLengthOf(record.brickId) >= 3 ? large : small).push_back(record.brickId);
  }
  if (large.empty()) LogInfo("No Large Block, trying smaller blocks");
  const auto& candidates = large.empty() ? small : large;
  if (!candidates.empty()) DestroyBlock(candidates[The<Random>().Below(int(candidates.size()))]);
}

void ShamanFigure::DestroyBlock(int32_t blockId) {
  LogInfo("DestroyBlock initiated");
  Node* brick = The<GameEngine>().FindBrick(blockId);
  if (!brick) return LogInfo("Discarded shaman destroy block");
  The<AnimManager>().Enqueue(std::make_shared<AnimShamanMagic>(*brick));
}

}  // namespace tumbro
