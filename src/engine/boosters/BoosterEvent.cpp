/*
 * Turns a press on a booster button into an animation in the queue. Each of the three boosters
 * passes through MayUse, chooses its bricks if it needs some, gets its effect from BoardEffects
 * and hands it to Queue. The stock is not lowered here, so UnderWay counts the uses still waiting
 * or running, and MayUse sets them against it. `queued_` and `lastBoosterRun` are the memory that
 * these checks rely on.
 */
#include "engine/boosters/BoosterEvent.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "engine/outside/BoardEffects.h"
#include "engine/outside/CanvasManager.h"
#include "engine/state/GameData.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/Main.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/BoosterKinds.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/SoundTrigger.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

// Gives the nodes of the bricks that `fits` accepts. A record counts only if its brick is still on
// the board and has a node, so the result may be empty although records match.
template <class F>
std::vector<Ref<Node>> BricksWhere(F&& fits) {
  const Board& board = The<GameData>().board;
  std::vector<Ref<Node>> bricks;
  for (const BrickFeature& record : board.brickFeatures) {
    if (!fits(record) || !board.FindBrick(record.brickId).Exists()) continue;
    if (Node* brick = The<GameEngine>().FindBrick(record.brickId)) bricks.push_back(brick);
  }
  return bricks;
}

// Ties a booster to the entry under which its animation is timed and to the method that starts it,
// so that both are kept in one place.
struct Work {
  AnimTypeEnum entry;
  void (BoosterEvent::*begin)(bool overrideAnimation);
};

Work WorkOf(BoosterName name) {
  switch (name) {
    case BoosterName::BlowingBrick:
      return {AnimTypeEnum::BoosterBlowing, &BoosterEvent::UseElectricBooster};
    case BoosterName::CleanColor:
      return {AnimTypeEnum::BoosterCleanColor, &BoosterEvent::UseCleanColors};
    case BoosterName::CleanBoard:
      return {AnimTypeEnum::BoosterSmashBlocks, &BoosterEvent::UseSmashBlocks};
  }
  // Reached only by a value outside the three cases, such as a number cast to BoosterName.
  throw std::out_of_range("no booster " + std::to_string(int(name)));
}

}  // namespace

AnimTypeEnum EntryOf(BoosterName name) {
  return WorkOf(name).entry;
}

Type BoosterEvent::Describe() {
  return Described<BoosterEvent>("BoosterEvent", {},
                                 {Operation("UseElectricBooster", &BoosterEvent::UseElectricBooster),
                                  Operation("UseCleanColors", &BoosterEvent::UseCleanColors),
                                  Operation("UseSmashBlocks", &BoosterEvent::UseSmashBlocks),
                                  Operation("UseCleanTheBoard", &BoosterEvent::UseCleanTheBoard),
                                  Operation("BtnBuyGem_Clicked", &BoosterEvent::BtnBuyGem_Clicked),
                                  Operation("BoosterButtonClickVibration", &BoosterEvent::BoosterButtonClickVibration),
                                  Operation("PlayJumpSound", &BoosterEvent::PlayJumpSound),
                                  Operation("PlayBlockEatSound", &BoosterEvent::PlayBlockEatSound)});
}

void BoosterEvent::Use(BoosterName name, bool overrideAnimation) {
  (this->*WorkOf(name).begin)(overrideAnimation);
}

void BoosterEvent::UseElectricBooster(bool overrideAnimation) {
  if (!MayUse(BoosterName::BlowingBrick, overrideAnimation)) return;
  auto bricks = BricksWhere([](const BrickFeature& record) { return record.brickType != BrickTypeEnum::Blowing; });
  // Stays empty if every brick is a blowing one already; the effect is requested all the same.
  Ref<Node> target;
  if (!bricks.empty()) target = The<Random>().Pick(bricks);
  Queue(BoosterName::BlowingBrick, The<BoardEffects>().AnimElectricBooster(target));
}

void BoosterEvent::UseCleanColors(bool overrideAnimation) {
  if (!MayUse(BoosterName::CleanColor, overrideAnimation)) return;
  // Colour and bricks are settled at the press. If the dominant colour changes while the effect
  // waits in the queue, these bricks remain its targets.
  int colour = The<GameData>().currentDominantBrickColorId;
  auto bricks = BricksWhere([colour](const BrickFeature& record) {
    return record.brickType == BrickTypeEnum::Normal && record.brickColorId == colour;
  });
  Queue(BoosterName::CleanColor, The<BoardEffects>().AnimCleanColors(std::move(bricks)));
}

void BoosterEvent::UseSmashBlocks(bool overrideAnimation) {
  if (!MayUse(BoosterName::CleanBoard, overrideAnimation)) return;
  Queue(BoosterName::CleanBoard, The<BoardEffects>().AnimSmashBlocks());
  LogInfo("Queued smasher booster");
}

// Belongs to no booster: it asks for no stock and leaves no trace in `queued_`. It only refuses
// while an animation is in progress.
void BoosterEvent::UseCleanTheBoard() {
  if (The<AnimTimingManager>().AnimationInProgress()) return;
  if (auto effect = The<BoardEffects>().AnimCleanBoard()) The<AnimManager>().Enqueue(std::move(effect));
}

bool BoosterEvent::BoardIncludesNormalBrick() {
  return !BricksWhere([](const BrickFeature& record) { return record.brickType == BrickTypeEnum::Normal; }).empty();
}

// More than a question: it may open a message for a locked booster or the shop for an empty stock.
// The order matters, because a busy board or an open dialog must refuse before either of them
// appears.
bool BoosterEvent::MayUse(BoosterName name, bool overrideAnimation) {
  std::string title = BoosterKinds::Of(name).word;
  Main* main = SingletonManager::Get<Main>();
  // `overrideAnimation` lifts only this check. Without it a missing Main counts as busy.
  if (!overrideAnimation && !(main && main->gameIdle)) {
    LogInfo("Animation in progress. " + title + " not queued");
    return false;
  }
  int64_t frame = int64_t(node->world.clock.frame);
  // Queue notes the frame of the last use, so a second booster in the same frame is refused.
  if (UILoader::Instance().HasDialogShowing() || frame == lastBoosterRun) return false;
  LogInfo("### " + title + " can run: frame " + std::to_string(frame));

  const Booster* booster = The<PlayerRecords>().gameBoosters.Find(name);
  if (booster && name != BoosterName::CleanBoard) LogInfo("userBooster.Count" + std::to_string(booster->count));
  if (!booster || !booster->unlocked) {
    Tell(Texts::Get("txt_BoosterLocked"));
    return false;
  }
  if (booster->count <= 0) {
    The<CanvasManager>().ShowBuyBoosterModal(name);
    return false;
  }
  // With a stock of 2, one use waiting and one running, 2 < 2 refuses a third. With only one under
  // way, 1 < 2 allows it.
  return UnderWay(name) < booster->count;
}

void BoosterEvent::Queue(BoosterName name, std::shared_ptr<IAnim> effect) {
  // Without an effect nothing is noted, so the use does not count and the frame stays free.
  if (!effect) return;
  // `queued_` holds weak pointers and keeps no effect alive. Those that are gone are dropped here,
  // so the list doesn't grow with every use.
  std::erase_if(queued_, [](const auto& each) { return each.second.expired(); });
  queued_.emplace_back(name, effect);
  The<AnimManager>().Enqueue(std::move(effect));
  lastBoosterRun = int64_t(node->world.clock.frame);
}

// Uses that the stock doesn't show yet: it falls when an effect ends.
int BoosterEvent::UnderWay(BoosterName name) const {
  // A use counts first by its place in AnimQueue and, once it has left that, by its entry in
  // AnimTimingManager. The name is compared too, since `queued_` holds the uses of all boosters.
  const auto& queue = The<AnimManager>().AnimQueue;
  auto waits = [&](const auto& each) {
    return each.first == name && std::find(queue.begin(), queue.end(), each.second.lock()) != queue.end();
  };
  return int(std::count_if(queued_.begin(), queued_.end(), waits)) + The<AnimTimingManager>().Count(EntryOf(name));
}

void BoosterEvent::BtnBuyGem_Clicked() {
  The<CanvasManager>().ShowBuyGemModal("BoosterBuy");
}

void BoosterEvent::BoosterButtonClickVibration() {
  iOSHapticFeedback::Instance().Trigger(iOSFeedbackType::ImpactMedium);
}

void BoosterEvent::PlayJumpSound() {
  LogInfo("PlayJumpSound Called");
  The<SoundTrigger>().PlayCollectorJump();
}

void BoosterEvent::PlayBlockEatSound() {
  The<SoundTrigger>().PlayCollectorBlockEat();
}

}  // namespace tumbro
