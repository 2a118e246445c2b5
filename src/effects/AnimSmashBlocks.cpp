/*
 * Breaks bricks into narrower pieces while a figure hops from one to the next. ExecuteAnimation
 * collects the targets and has BreakBrick change the board for all of them at once, before the
 * figure reaches the first. The scene follows later: for each brick a delayed Replace swaps the
 * old node for nodes of the pieces. Until then board and scene differ, and the booster stays
 * registered between Begin and End to cover that time. Spend comes last and saves the result.
 */
#include "effects/AnimSmashBlocks.h"

#include "analytics/GameAnalytics.h"
#include "effects/BoosterFigures.h"
#include "effects/BoosterUse.h"
#include "engine/outside/QuestBrick.h"
#include "engine/scene/BrickBody.h"
#include "engine/scene/BrickIntermediateLayer.h"
#include "engine/state/GameData.h"
#include "engine/turn/BrickRemoval.h"
#include "engine/turn/ClearingShow.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/Main.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/SoundTrigger.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

constexpr BoosterUse smasher{BoosterName::CleanBoard, "txt_SmasherError"};
constexpr float timeIntervalInterBrick = .15f;
constexpr float timeOnBrick = .2f;
constexpr float timeInitial = .8f;
constexpr float timeStarEffect = .5f;
// .8 + .5 = 1.3 seconds until the first visit, and .35 for each one. With three targets the visits
// start at 1.3, 1.65 and 2, and End comes at 2.35.
constexpr float visitsBegin = timeInitial + timeStarEffect;
constexpr float visitSeconds = timeIntervalInterBrick + timeOnBrick;

// A brick without a node also counts as a quest brick, so that identifyTargetBlockIds drops it
// from the short ones.
bool IsBrickQuest(int32_t brickId) {
  Node* brick = The<GameEngine>().FindBrick(brickId);
  if (brick) return brick->GetBelow<QuestBrick>();
  LogError("The block with the id " + std::to_string(brickId) +
           " is in the boardMatrix but it is not in the game objects, that is a big bug");
  return true;
}

void FlyToBoard(SmasherPrefab& figure) {
  Tweens& tweens = The<Tweens>();
  Node& node = *figure.node;
  figure.effect_Softstar->SetActive(true);
  tweens.MoveTo(node, {2.87f, 6.78f}, timeInitial).Eased(ease::OutExpo);
  tweens.ScaleTo(node, {.6f, .6f}, timeInitial).Eased(ease::OutExpo);
  // Timed to the first hop: the figure shrinks during the same .15 seconds in which it moves to
  // the first brick.
  tweens.ScaleTo(node, {.2f, .2f}, timeIntervalInterBrick).Delayed(visitsBegin).Eased(ease::OutExpo).OnStart([&figure] {
    figure.effect_Softstar->SetActive(false);
    figure.figure->Play("hit");
  });
}

// The board has the pieces already; now they are seen.
void Replace(int32_t brickId, const std::vector<Brick>& pieces) {
  Board& board = The<GameData>().board;
  GameEngine& engine = The<GameEngine>();
  Node* whole = engine.FindBrick(brickId);
  if (!whole) return;  // the game has been left
  // The old brick's remaining data goes first, but its node is kept until the effects have read
  // its place. It must be gone before the pieces appear where it stood.
  TakeCover(brickId);
  board.RemoveBrick(brickId);
  The<SoundTrigger>().PlaySmasherBoosterHit();
  iOSHapticFeedback::Instance().Trigger(iOSFeedbackType::ImpactLight);
  MakeEffect("effects/StarBurst"_template, whole->place.position + Vec2{0, .3f}, -5);
  Burst(*whole, pieces.front().colorId);
  whole->world.DestroyNow(*whole);
  for (const Brick& piece : pieces) {
    Node* node = engine.CreateBrickInScene(piece);
    if (!board.IsActivity()) node->Get<BrickIntermediateLayer>()->Initialize(false, piece);
    node->Get<BrickBody>()->Bounce(1);
  }
}

}  // namespace

// The widths of a pattern add up to blockWidth, so the pieces fill exactly the cells of the old
// brick: 4 may become 2, 1, 1.
std::vector<int> getSmashedBlockPattern(int blockWidth, Random& random) {
  static const std::vector<std::vector<int>> smashed2Block{{1, 1}};
  static const std::vector<std::vector<int>> smashed3Block{{1, 2}, {2, 1}, {1, 1, 1}};
  static const std::vector<std::vector<int>> smashed4Block{{1, 1, 2}, {1, 2, 1}, {2, 1, 1}, {2, 2}, {1, 1, 1, 1}};
  if (blockWidth < 2 || blockWidth > 4) return {};
  const auto& patterns = blockWidth == 2 ? smashed2Block : blockWidth == 3 ? smashed3Block : smashed4Block;
  return random.Pick(patterns);
}

std::vector<Brick> BreakBrick(Board& board, int32_t brickId, const std::vector<int>& pattern) {
  const BrickFeature* found = board.brickFeatures.Find(brickId);
  Cell cell = board.FindBrick(brickId);
  if (!found || !cell.Exists()) return {};
  // A copy, so that nothing below depends on the found record while the board is being changed.
  BrickFeature whole = *found;
  board.ClearCells(cell.row, brickId);
  std::vector<Brick> pieces;
  for (int width : pattern) {
    // The id is taken for a given width because BrickLengthOf later reads the length back from the
    // id.
    int32_t id = board.TakeBrickId(width);
    board.PlaceBrick(cell.row, cell.column,
                     {.brickId = id, .brickColorId = whole.brickColorId, .skinId = whole.skinId});
    pieces.push_back({.brickLength = width,
                      .colorId = whole.brickColorId,
                      .skinId = whole.skinId,
                      .brickName = id,
                      .xPosition = cell.column,
                      .yPosition = cell.row});
    // Moves on to the next free cell. A brick at column 3 with the pattern 1, 2, 1 gives pieces at
    // columns 3, 4 and 6.
    cell.column += width;
  }
  return pieces;
}

std::vector<int32_t> AnimSmashBlocks::identifyTargetBlockIds() {
  const Board& board = The<GameData>().board;
  std::vector<int32_t> longBricks, shortBricks;
  for (int row = 0; row < board.boardMatrix.Rows(); row++) {
    int32_t before = 0;
    for (int column = 0; column < BoardMatrix::columns; column++) {
      int32_t id = board.boardMatrix[row][column];
      // A brick fills several cells with the same id, so it is taken at its leftmost cell and
      // skipped while the id repeats. In 0 7 7 7 9 9, brick 7 is met at column 1 and brick 9 at
      // column 4.
      if (id == 0 || id == std::exchange(before, id)) continue;
      const BrickFeature* record = board.brickFeatures.Find(id);
      if (!record || record->brickType != BrickTypeEnum::Normal) continue;
      if (BrickLengthOf(id) > 2) longBricks.push_back(id);
      if (BrickLengthOf(id) == 2) shortBricks.push_back(id);
    }
  }
  if (!longBricks.empty()) return longBricks;
  // Quest bricks are spared only here; a long one would have been returned above.
  std::erase_if(shortBricks, IsBrickQuest);
  return shortBricks;
}

void AnimSmashBlocks::ExecuteAnimation() {
  LogInfo("Smasher execute started");
  std::vector<int32_t> targets = identifyTargetBlockIds();
  Main* main = SingletonManager::Get<Main>();
  if (!main) return;
  if (targets.empty()) return smasher.Refuse();

  Node& node = smasher.Begin();
  // The time is fixed by the number of targets, so the loop below must advance its start for each
  // of them, also for one that isn't found.
  main->After(visitsBegin + visitSeconds * float(targets.size()), [figure = Ref<Node>(node)] {
    if (figure) figure->world.Destroy(*figure);
    smasher.End();
    smasher.Spend();
  });
  The<SoundTrigger>().PlaySmasherBooster();
  FlyToBoard(*node.Get<SmasherPrefab>());

  Board& board = The<GameData>().board;
  // Taken before the first change, so that an error report can show the board as it was beside the
  // board as it is.
  std::string before = board.PrintMatrix(), steps;
  float start = visitsBegin;
  for (int32_t id : targets) {
    Node* brick = The<GameEngine>().FindBrick(id);
    steps += "\nbrick " + std::to_string(id) + " of " + std::to_string(BrickLengthOf(id));
    if (brick) {
      Vec2 place = brick->place.position + Vec2{.5f, 1.5f};
      auto pieces = BreakBrick(board, id, getSmashedBlockPattern(BrickLengthOf(id), The<Random>()));
      The<Tweens>().MoveTo(node, place, timeIntervalInterBrick).Delayed(start).Eased(ease::OutExpo);
      for (const Brick& piece : pieces) steps += ", piece " + std::to_string(piece.brickName);
      // Runs when the figure arrives: 1.45 seconds for the first brick, 1.8 for the second. The
      // pieces are copied into the call, as they don't outlive this pass of the loop.
      main->After(start + timeIntervalInterBrick, [id, pieces] { Replace(id, pieces); });
    } else {
      std::string text = "ERROR in Smasher AnimSmashBlocks Execution. LogBuilder output:" + steps +
                         "\n\nStarting matrix\n" + before + "\nCurrent matrix: " + board.PrintMatrix() +
                         ":ex: it isn't in the scene";
      LogError(text);
      The<GameAnalytics>().NewErrorEvent(GameAnalytics::Severity::Error, text);
    }
    start += visitSeconds;
  }
}

}  // namespace tumbro
