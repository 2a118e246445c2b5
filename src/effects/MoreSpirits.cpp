/*
 * Plays board-clearing shows, each an IAnim that MoreSpirits puts into the AnimManager's queue.
 * When its turn comes, ExecuteAnimation registers an entry with AnimTimingManager and schedules
 * the steps as timers on Main; without a Main it does nothing. Except for the revival, the bricks
 * leave the game and the game is saved at the start, and the timers only deal with what is still
 * to be seen. The revival hides its bricks first and takes them at the end. An entry has to stay
 * until the last brick is gone, so the durations depend on each other.
 */
#include "effects/MoreSpirits.h"

#include <algorithm>

#include "effects/HelperSpirit.h"
#include "effects/LeavingBricks.h"
#include "engine/state/GameData.h"
#include "engine/turn/BrickRemoval.h"
#include "engine/turn/ClearingShow.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/Main.h"
#include "persistence/IOManager.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/RandomHelper.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

using Bricks = std::shared_ptr<std::vector<LeavingBrick>>;
constexpr float shakeSeconds = .3f;
constexpr int strikesFrom = 6;  // the lowest row that lightning reaches

// The entry falls by the clock, not when the show reports its end. `seconds` must therefore cover
// the last timer of the show that calls this.
void Hold(Main& main, AnimTypeEnum entry, float seconds) {
  The<AnimTimingManager>().AddBoosterAnimation(entry);
  main.After(seconds, [entry] { The<AnimTimingManager>().RemoveBoosterAnimation(entry); });
}

// Saving right after the taking means that a game closed in the middle of the show comes back
// without these bricks. The list is shared because the timers use it long after ExecuteAnimation
// has returned.
Bricks TakeAndSave(int lowestRow, bool (*takes)(const BrickFeature&)) {
  LogInfo("HELPER SPIRIT ANIMATION ON PLAY");
  auto bricks = std::make_shared<std::vector<LeavingBrick>>(TakeBricks(lowestRow, takes));
  The<IOManager>().SaveGameProgress();
  return bricks;
}

void DestroyWhenDone(Tween& tween, Node& node) {
  tween.OnComplete([&node] { node.world.Destroy(node); });
}

void Shake(Node& brick, float begins) {
  constexpr float reach = .4f;
  The<Tweens>().ShakePosition(brick, {reach, 0}, shakeSeconds).Delayed(begins).Eased(ease::OutBounce);
}

// A chain of timers: each call handles one brick and schedules the call for the next. A brick
// takes .3 + .1 = .4 seconds, so ten take 4. The length of the show depends on the number of
// bricks, which is why the entry is removed here, at the end of the list, and not by Hold. An
// empty list ends it at once.
void ShakeOneBrick(Main& main, const Bricks& bricks, size_t next) {
  constexpr float pause = .1f;
  while (next < bricks->size() && !(*bricks)[next].brick) next++;
  if (next == bricks->size()) {
    return The<AnimTimingManager>().RemoveBoosterAnimation(AnimTypeEnum::HelperSpiritDestroyBlocks);
  }
  Shake(*(*bricks)[next].brick, 0);
  main.After(shakeSeconds, [bricks, next] { Vanish((*bricks)[next]); });
  main.After(shakeSeconds + pause, [&main, bricks, next] { ShakeOneBrick(main, bricks, next + 1); });
}

// Seconds until the swarm, coming from the right, is over the brick: x = 7 gives .3 * 4 = 1.2, and
// x = 0 gives 3.3.
float AsTheSwarmFlies(Vec2 brick) {
  constexpr float perColumn = .3f, columns = 11;
  return perColumn * (columns - brick.x);
}

// Each brick trembles when its moment has come, and is gone `lasts` later.
void DestroyEach(Main& main, const Bricks& bricks, float (*moment)(Vec2 brick), float lasts) {
  for (LeavingBrick& leaving : *bricks) {
    if (!leaving.brick) continue;
    float begins = moment(leaving.brick->place.position);
    main.After(begins, [] { iOSHapticFeedback::Instance().Trigger(iOSFeedbackType::ImpactHeavy); });
    // `leaving` refers into the vector, so the timer also captures `bricks` to keep it alive. The
    // vector must not grow while such timers are pending.
    main.After(begins + lasts, [bricks, &leaving] { Vanish(leaving); });
  }
}

// To the left and to the right in turn, from the top. `struck` hears of each row when its bolt arrives.
void ShootLightningAlongTheWay(Main& main, Vec2 from, const std::function<void(int row)>& struck = {}) {
  constexpr float timeBetweenShots = .7f, lightningSpeed = .5f;
  // With ten rows the first bolt leaves at 0 for row 9 and the last at .7 * 3 = 2.1 for row 6,
  // where it arrives at 2.6.
  int top = The<GameData>().board.boardMatrix.Rows() - 1;
  for (int row = top; row >= strikesFrom; row--) {
    float begins = timeBetweenShots * float(top - row);
    Vec2 target = {(top - row) % 2 ? 6.f : 1.f, float(row)};
    main.After(begins, [from, target] {
      Node* bolt = MakeEffect("effects/StunBolt"_template, from, -6);
      if (bolt) DestroyWhenDone(The<Tweens>().MoveTo(*bolt, target, lightningSpeed).Eased(ease::InExpo), *bolt);
    });
    // Runs on its own timer and not on the bolt's arrival, so the row is reported even if no bolt
    // could be made.
    if (struck) main.After(begins + lightningSpeed, [struck, row] { struck(row); });
  }
}

// All bricks of up to three rows.
std::vector<int32_t> DrawTargets() {
  constexpr int most = 3;
  const BoardMatrix& matrix = The<GameData>().board.boardMatrix;
  std::vector<std::vector<int32_t>> rows;
  for (int row = 0; row < matrix.Rows(); row++) {
    std::vector<int32_t> bricks(matrix[row], matrix[row] + BoardMatrix::columns);
    // A brick's id stands in each cell that it covers, side by side, so merging equal neighbours
    // leaves it once. A row 5 5 0 0 7 becomes 5 0 7, and without the zeros 5 7.
    bricks.erase(std::unique(bricks.begin(), bricks.end()), bricks.end());
    std::erase(bricks, 0);
    if (!bricks.empty()) rows.push_back(bricks);
  }
  std::vector<int32_t> targets;
  // Random decides which bricks go; Whim, elsewhere in this code, only varies how the magic looks
  // and when it starts.
  for (const auto& row : RandomHelper::NotReplaced(std::move(rows), most, The<Random>())) {
    targets.insert(targets.end(), row.begin(), row.end());
  }
  return targets;
}

void SendMagic(Node& brick) {
  constexpr float flight = 1.5f, wait = 1;
  Whim& whim = The<Whim>();
  Node* magic = MakeEffect("effects/StunBolt"_template, {whim.Range(-.5f, 6.6f), whim.Range(11.25f, 12.32f)}, -10);
  if (!magic) return;
  The<Tweens>().MoveTo(*magic, brick.place.position, flight);
  // Both tweens start now, so this one ends 1.5 + 1 = 2.5 seconds after the start, one second
  // after the magic has arrived. The Ref covers a brick that disappears in the meantime.
  The<Tweens>().Wait(*magic, flight + wait).OnComplete([magic, target = Ref(brick)] {
    if (target) {
      MakeEffect("effects/CollectorPuff"_template, target->place.position, -5);
      // Only hides the brick. It stays on the board until the revival takes it.
      target->SetActive(false);
    }
    magic->world.Destroy(*magic);
  });
}

}  // namespace

void AnimHelperSpiritDestroyBlocks::ExecuteAnimation() {
  constexpr int lowestRow = 7;
  constexpr float ends = 6.9f;
  Main* main = SingletonManager::Get<Main>();
  if (!main) return;
  constexpr auto entry = AnimTypeEnum::HelperSpiritDestroyBlocks;
  bool oneByOne = order_ == Order::OneByOne;
  // One by one, the entry has no fixed end and ShakeOneBrick removes it; otherwise it falls after
  // `ends`.
  oneByOne ? The<AnimTimingManager>().AddBoosterAnimation(entry) : Hold(*main, entry, ends);
  SendSwarm(7);
  Bricks bricks = TakeAndSave(lowestRow, [](const BrickFeature& record) {
    return record.brickType == BrickTypeEnum::Normal || record.brickType == BrickTypeEnum::Blowing;
  });
  if (oneByOne) return ShakeOneBrick(*main, bricks, 0);
  for (LeavingBrick& leaving : *bricks) {
    // Uses the same moment as DestroyEach below, so a brick is gone just as its shaking ends: at x
    // = 4 it shakes from 2.1 to 2.4 seconds.
    if (leaving.brick) Shake(*leaving.brick, AsTheSwarmFlies(leaving.brick->place.position));
  }
  DestroyEach(*main, bricks, AsTheSwarmFlies, shakeSeconds);
}

void AnimHelperSpiritLightning::ExecuteAnimation() {
  // Must outlast the last strike, which with ten rows comes at 2.6 seconds.
  constexpr float ends = 2.9f;
  Main* main = SingletonManager::Get<Main>();
  if (!main) return;
  Hold(*main, AnimTypeEnum::HelperSpiritLightningDestroy, ends);
  // Presents are not taken and stay on the board. The others are off it before the first bolt
  // flies, and BurstRow removes their nodes row by row.
  Bricks bricks = TakeAndSave(strikesFrom, IsNoPresent);
  ShootLightningAlongTheWay(*main, spirit_, [bricks](int row) { BurstRow(*bricks, row); });
}

void AnimHelperSpiritRows::ExecuteAnimation() {
  constexpr float ends = 2.3f, lasts = .1f;
  Main* main = SingletonManager::Get<Main>();
  if (!main) return;
  Hold(*main, AnimTypeEnum::HelperSpiritLightningDestroy, ends);
  // Row 9 goes at once and row 6 after .7 * 3 = 2.1 seconds; with `lasts` that makes 2.2, just
  // within `ends`.
  auto fromTheTop = [](Vec2 brick) { return .7f * (9 - brick.y); };
  DestroyEach(*main, TakeAndSave(strikesFrom, IsNoPresent), fromTheTop, lasts);
}

void AnimHelperSpiritStorm::ExecuteAnimation() {
  constexpr float ends = 6, height = 8;
  Main* main = SingletonManager::Get<Main>();
  if (!main) return;
  Hold(*main, AnimTypeEnum::HelperSpiritDestroyBlocks, ends);
  // No `struck` is given: these bolts are only for show, and the bricks vanish by their column as
  // the swarm passes.
  ShootLightningAlongTheWay(*main, SendSwarm(height));
  DestroyEach(*main, TakeAndSave(strikesFrom, IsNoPresent), AsTheSwarmFlies, 0);
}

// Here the bricks stay in the game during the show. The magic starts after 1 to 3 seconds and
// needs 2.5, so the last brick is hidden by about 5.5, before all are taken at 7. The angel
// remains until 10 and no longer holds up the board by then.
void AnimRevivalAngel::ExecuteAnimation() {
  constexpr float revivalFinishTime = 7, angelPrefabLifeTime = 10;
  Main* main = SingletonManager::Get<Main>();
  if (!main) return;
  Hold(*main, AnimTypeEnum::RevivalAnimation, revivalFinishTime);
  Node* angel = MakeEffect("effects/RevivalAngel"_template, {3.58f, 1.58f}, -5);
  if (angel) DestroyWhenDone(The<Tweens>().Wait(*angel, angelPrefabLifeTime), *angel);

  std::vector<int32_t> targets = DrawTargets();
  for (int32_t id : targets) {
    Ref<Node> brick = The<GameEngine>().FindBrick(id);
    main->After(The<Whim>().Range(1.f, 3.f), [brick] {
      if (brick) SendMagic(*brick);
    });
  }
  // Keeps ids rather than nodes. The bricks leave the board only now, so this is also the time to
  // save.
  main->After(revivalFinishTime, [targets] {
    for (int32_t id : targets) TakeAndDestroy(id);
    The<IOManager>().SaveGameProgress();
  });
}

Type MoreSpirits::Describe() {
  using M = MoreSpirits;
  return Described<M>(
      "MoreSpirits", {},
      {Operation("DestroyBlocks", &M::DestroyBlocks), Operation("DestroyBlocksOneByOne", &M::DestroyBlocksOneByOne),
       Operation("Lightning", &M::Lightning), Operation("DestroyRows", &M::DestroyRows), Operation("Storm", &M::Storm),
       Operation("RevivalAngel", &M::RevivalAngel)});
}

void MoreSpirits::DestroyBlocks() {
  The<AnimManager>().Enqueue(std::make_shared<AnimHelperSpiritDestroyBlocks>());
}

void MoreSpirits::DestroyBlocksOneByOne() {
  constexpr auto order = AnimHelperSpiritDestroyBlocks::Order::OneByOne;
  The<AnimManager>().Enqueue(std::make_shared<AnimHelperSpiritDestroyBlocks>(order));
}

// The place is read when the show is requested, not when it begins: if the spirit moves on while
// it waits in the queue, the bolts still come from here.
void MoreSpirits::Lightning() {
  auto* spirits = SingletonManager::Get<HelperSpirit>();
  bool here = spirits && spirits->helperSpiritObject;
  Vec2 from = here ? spirits->helperSpiritObject->node->WorldPosition() : HelperSpiritCharacter::stay;
  The<AnimManager>().Enqueue(std::make_shared<AnimHelperSpiritLightning>(from));
}

void MoreSpirits::DestroyRows() {
  The<AnimManager>().Enqueue(std::make_shared<AnimHelperSpiritRows>());
}

void MoreSpirits::Storm() {
  The<AnimManager>().Enqueue(std::make_shared<AnimHelperSpiritStorm>());
}

void MoreSpirits::RevivalAngel() {
  The<AnimManager>().Enqueue(std::make_shared<AnimRevivalAngel>());
}

}  // namespace tumbro
