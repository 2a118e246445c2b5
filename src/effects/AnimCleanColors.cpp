/*
 * Sends one creature to each brick in the target list, lets them bite, and then removes creatures
 * and bricks in one go. ExecuteAnimation first sets a single call on Main for the end and then
 * starts the flights with SendTo, leaving the bricks alone until that call. There the order
 * counts: Spend saves the game, so Eat must have taken the bricks before it. Creatures and bricks
 * are held by Ref, and whatever has gone in the meantime is skipped.
 */
#include "effects/AnimCleanColors.h"

#include "effects/BoosterFigures.h"
#include "effects/BoosterUse.h"
#include "engine/state/GameData.h"
#include "engine/turn/BrickRemoval.h"
#include "engine/turn/ClearingShow.h"
#include "engine/turn/Main.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/SoundTrigger.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

constexpr BoosterUse collector{BoosterName::CleanColor, "txt_CollectorError"};
constexpr float floatingTime = 1, waitOnBlockTime = .2f, animationTime = 1;
// 1 + .2 + 1: creatures and bricks go 2.2 seconds after the start.
constexpr float removal = floatingTime + waitOnBlockTime + animationTime;

int ColourOf(const Node& brick) {
  const BrickFeature* record = The<GameData>().board.brickFeatures.Find(std::stoi(brick.name));
  return record ? record->brickColorId : 0;
}

void SendTo(const Node& brick, Node& creature) {
  auto* collects = creature.Get<CollectorPrefab>();
  collects->LongFor(ColourOf(brick));
  // The flight is shortened by the random delay, so the creatures set out apart but land together:
  // with a delay of .3 it lasts .7, and the bite at 1 second fits them all.
  float delay = The<Whim>().Range(0.f, .5f * floatingTime);
  Vec2 target = brick.WorldPosition() + Vec2{-.5f, .5f};
  collects->RotateSquirrel(target.x);
  The<Tweens>().MoveTo(creature, target, floatingTime - delay).Delayed(delay).Eased(ease::OutSine);
  collects->After(floatingTime, [collects] { collects->figure->Play("bite"); });
  collects->After(floatingTime + waitOnBlockTime, [collects] { collects->magicEffect->SetActive(true); });
}

void Eat(Node& brick) {
  MakeEffect("effects/CollectorPuff"_template, brick.place.position, -5, [length = brick.place.scale.x](Node& puff) {
    for (auto* part : puff.AllBelow<Particles>(true)) part->area.x *= length;
  });
  iOSHapticFeedback::Instance().Trigger(iOSFeedbackType::ImpactLight);
  TakeAndDestroy(std::stoi(brick.name));
}

}  // namespace

void AnimCleanColors::ExecuteAnimation() {
  Main* main = SingletonManager::Get<Main>();
  if (!main) return;
  std::erase_if(targetBrickGameObjectList_, [](const Ref<Node>& brick) { return !brick; });
  if (targetBrickGameObjectList_.empty()) return collector.Refuse();

  std::vector<Ref<Node>> creatures{collector.Begin()};
  // Begin made the first creature, and SetOut adds the others without registering the booster
  // again: three bricks take one Begin and two SetOut. The sizes must match, as the loop below
  // pairs them by index.
  while (creatures.size() < targetBrickGameObjectList_.size()) {
    creatures.push_back(SetOut(collector.booster));
  }
  LogInfo("Clean Color Wait started");
  main->After(removal, [creatures, bricks = targetBrickGameObjectList_] {
    LogInfo("Clean Color Wait ended");
    collector.End();
    for (const Ref<Node>& creature : creatures) {
      if (creature) creature->world.DestroyNow(*creature);
    }
    for (const Ref<Node>& brick : bricks) {
      if (brick) Eat(*brick);
    }
    collector.Spend();
  });
  SoundTrigger& sounds = The<SoundTrigger>();
  sounds.PlayColloectorEffect();
  for (size_t i = 0; i < creatures.size(); i++) SendTo(*targetBrickGameObjectList_[i], *creatures[i]);
  main->After(floatingTime, [&sounds] { sounds.PlayCollectorJump(); });
  main->After(floatingTime + .6f, [&sounds] { sounds.PlayCollectorBlockEat(); });  // where they bite
}

}  // namespace tumbro
