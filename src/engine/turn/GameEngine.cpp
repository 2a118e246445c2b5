/*
 * Carries out the steps of a turn on the screen: the rules change the board first, then nodes are
 * made or animations queued for what they report. The reports pass through `falls_`, `step_` and
 * `push_`, which the rules fill and the showing methods read, so the data is ahead of the picture
 * until the queue has played. A node is tied to its brick by name alone, the id in digits.
 * `CreateRowWithNextRow` lays the row that `CreateNextVirtualRow` drew earlier and then has the
 * following one drawn.
 */
#include "engine/turn/GameEngine.h"

#include <algorithm>
#include <string>

#include "engine/GameNews.h"
#include "engine/levels/LevelFlow.h"
#include "engine/outside/PresentUtility.h"
#include "engine/outside/PuzzleActivityMainGame.h"
#include "engine/rules/Moves.h"
#include "engine/scene/BrickBody.h"
#include "engine/scene/BrickDesign.h"
#include "engine/scene/BrickFeatureLook.h"
#include "engine/scene/BrickIntermediateLayer.h"
#include "engine/state/GameData.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/ClearingShow.h"
#include "engine/turn/TBDragToMoveCustom.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/BoosterKinds.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/SkinManager.h"
#include "toolkit/sound/SoundTrigger.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

constexpr float riseSeconds = .2f;
constexpr float fallSeconds = .3f;
// The usual bounce curve first reaches its end after 1 / 2.75 of its time, here after about .11 of
// .3 seconds.
constexpr float touchdown = fallSeconds / 2.75f;  // where the bouncing fall first meets the ground

// Handed to the rules when a row is laid, so that they can ask whether a present may come without
// knowing the service that decides it.
class Presents final : public PresentRules {
  bool IsEligibleToCreatePresentBlock() override { return The<PresentUtility>().IsEligibleToCreatePresentBlock_v3(); }
};

// The bird cover goes before the brick's type. A present longer than two cells gets the plain
// look.
BrickDesign::Kind KindOf(const Brick& brick) {
  if (brick.featureType == BrickThemeTypeEnum::Bird) return BrickDesign::Kind::Bird;
  switch (brick.brickType) {
    case BrickTypeEnum::Blowing:
      return BrickDesign::Kind::Blowing;
    case BrickTypeEnum::Bonus:
      return BrickDesign::Kind::Bonus;
    case BrickTypeEnum::Present:
      return brick.brickLength <= 2 ? BrickDesign::Kind::Present : BrickDesign::Kind::Plain;
    default:
      return BrickDesign::Kind::Plain;
  }
}

// In an activity each brick brings its own skin. Elsewhere they all wear the current one, so
// bricks made before a change of skin have to be made anew.
int SkinOf(const Brick& brick) {
  return The<GameData>().board.IsActivity() ? brick.skinId : The<SkinManager>().GetCurrentSkin().Id();
}

void Report(Severity severity, const std::string& text) {
  LogError(text);
  The<PlayerNews>().failed.Raise(severity, text);
}

void Land(Node& brick, int distance) {
  // Grows with the height of the fall and stops at 1: one row gives .6, two give .8, three or more
  // give 1.
  float strength = std::min(1.f, .4f + .2f * float(distance));
  if (auto* body = brick.Get<BrickBody>()) body->Bounce(strength);
  The<Templates>().Make("effects/Dust"_template, *brick.Parent(), [&](Node& dust) {
    // The dust lies beside the brick under the same parent, half a cell lower, and its two puffs
    // go to the brick's ends. For a length of 3 they stand at -1.5 and 1.5.
    float half = brick.place.scale.x / 2;
    dust.place.position = brick.place.position + Vec2{0, -.5f};
    dust.Child("left")->place.position.x = -half;
    dust.Child("right")->place.position.x = half;
  });
}

}  // namespace

Node* GameEngine::FindBrick(int32_t brickId) const {
  Node* brick = bricks ? bricks->Child(std::to_string(brickId)) : nullptr;
  // A node that is about to be destroyed can still be found by its name. It counts as gone, so
  // that nothing new is queued for it.
  return brick && !brick->Doomed() ? brick : nullptr;
}

Node* GameEngine::CreateBrickInScene(const Brick& brick) {
  // Gaps are entries in a row as well but have no node. Callers have to expect null for them and
  // for a missing board.
  if (!bricks || brick.IsGap()) return nullptr;
  Vec2 position = {BrickX(brick.xPosition, brick.brickLength), float(brick.yPosition)};
  Node& node = MakeBrick({KindOf(brick), brick.colorId, brick.brickLength, SkinOf(brick)}, *bricks, position);
  // `FindBrick` goes by this name, while `MoveRowsUp_View` and `RemoveAllBricks` go by the tag.
  // Without either, the node would be left behind when the board moves or empties.
  node.name = std::to_string(brick.brickName);
  node.tag = "Brick";
  node.Add<BrickIntermediateLayer>();
  node.Add<TBDragToMoveCustom>();
  PutOnFeature(node, brick.featureType, brick.brickLength, SkinOf(brick));
  return &node;
}

bool GameEngine::FallFreeBricks() {
  if (!rules::FallFreeBricks(The<GameData>().board, falls_)) return false;
  for (const BrickFall& fall : falls_) {
    Node* brick = FindBrick(fall.brickId);
    // The rules have already moved this brick, so a missing node is reported together with the
    // matrix, and the other falls go on.
    if (!brick) {
      const GameData& game = The<GameData>();
      Report(Severity::Critical,
             "FallFreeBricks Error Detail: brickId" + std::to_string(fall.brickId) +
                 " theme: " + Player().currentActiveTheme +
                 "\ngameobject found ? False\nCurrent gameobjects on the board matrix : " + game.board.PrintMatrix());
      continue;
    }
    The<AnimManager>().Enqueue(std::make_shared<Anim>(
        brick, AnimType{fall.brickId, AnimTypeEnum::FallFreeBricks}, [fall](Node& node) -> Tween& {
          // Runs beside the fall and raises the dust when the brick first touches the ground: with
          // a delay of .1, after about .21 seconds. The reference is tested then, since the brick
          // may have gone in the meantime.
          The<Tweens>().Wait(node, fall.delay + touchdown).OnComplete([node = Ref<Node>(node), fall] {
            if (node) Land(*node, fall.distance);
          });
          return The<Tweens>()
              .MoveBy(node, {0, -float(fall.distance)}, fallSeconds)
              .Delayed(fall.delay)
              .Eased(ease::OutBounce);
        }));
    if (fall.dropSound) The<SoundTrigger>().PlayBlockDrop(fall.delay + fallSeconds);
  }
  return true;
}

bool GameEngine::DestroyBricks() {
  GameData& game = The<GameData>();
  // When nothing was cleared, `step_` isn't shown and nothing is queued.
  if (!rules::DestroyBricks(game.board, step_, game.Levels())) return false;
  ShowClearing(step_);
  if (step_.rowsCleared <= 1) iOSHapticFeedback::Instance().RowDestroyVibration(.7f);  // one row, or birds
  return true;
}

void GameEngine::RemoveOneBlowingBrick(int32_t brickId) {
  GameData& game = The<GameData>();
  if (rules::RemoveOneBlowingBrick(game.board, brickId, step_, game.Levels())) ShowClearing(step_);
}

void GameEngine::CreateRowWithNextRow() {
  GameData& game = The<GameData>();
  // The row about to be laid leaves the queue before `CreateNextVirtualRow` asks for the one after
  // it.
  game.levelDiff.DequeueRow();
  Presents presents;
  rules::CreateRowWithNextRow(game.board, game.nextBrickList, presents, The<Random>(), push_);
  CreateNextVirtualRow();  // first: a brick's quest is drawn by lot, too, and must not change the rows to come
  // Displaced nodes are marked before the rise is queued, and `MoveRowsUp_View` then passes over
  // them.
  DropDisplacedBricks();
  // Works on copies, so that the changed row number doesn't get into `push_`.
  for (Brick brick : push_.bricks) {
    brick.yPosition = -1;  // rises with all the others
    Node* node = CreateBrickInScene(brick);
    if (node && !game.board.IsActivity()) node->Get<BrickIntermediateLayer>()->Initialize(false, brick);
  }
  // The new nodes must exist by now: this lifts them from -1 to 0 together with the rest. The
  // birds fly on from there.
  MoveRowsUp_View();
  The<SoundTrigger>().PlayRowRise();
  ShowBirdFlights();
}

void GameEngine::DropDisplacedBricks() {
  for (int32_t brickId : push_.displacedBricks) {
    if (Node* brick = FindBrick(brickId)) brick->world.Destroy(*brick);
  }
}

void GameEngine::MoveRowsUp_View() {
  for (const auto& brick : bricks->Children()) {
    // Effects hang under the same node, and their names needn't be numbers. The tag keeps them
    // away from `stoi` and from the rise.
    if (brick->tag != "Brick" || brick->Doomed()) continue;
    int32_t brickId = std::stoi(brick->name);
    The<AnimManager>().Enqueue(
        std::make_shared<Anim>(brick.get(), AnimType{brickId, AnimTypeEnum::CreateRow}, [](Node& node) -> Tween& {
          return The<Tweens>().MoveBy(node, {0, 1}, riseSeconds).Eased(ease::OutQuad);
        }));
  }
}

void GameEngine::ShowBirdFlights() {
  constexpr float flightSeconds = .4f, pause = .1f;
  // The first bird leaves when the rise is over and the others follow .1 seconds apart: at .2, .3,
  // .4 and so on.
  float delay = riseSeconds;
  for (const BirdFlight& flight : push_.birdFlights) {
    // Counted from row 0, where the rise leaves the new bricks. From column 2 to column 5 in row 4
    // the way is (3, 4).
    Vec2 way = {float(flight.landing.column - flight.fromColumn), float(flight.landing.row)};
    AnimType type{flight.brickId, AnimTypeEnum::CreateRow};
    The<AnimManager>().Enqueue(std::make_shared<Anim>(FindBrick(flight.brickId), type, [=](Node& node) -> Tween& {
      return The<Tweens>().MoveBy(node, way, flightSeconds).Delayed(delay).Eased(ease::OutQuad);
    }));
    delay += pause;
  }
}

void GameEngine::CreateNextVirtualRow() {
  GameData& game = The<GameData>();
  const UserPref& player = Player();
  // Set before the row is drawn, since `levelDiff` is what draws it.
  game.levelDiff.shamanRank = player.shamanRank;
  game.levelDiff.shiftCoefficient = player.shiftCoefficient;

  Random& random = The<Random>();
  RowDescription row;
  if (!player.tutorialPlayed) {
    row = RowFromDigits(tutorialRow);
    game.levelDiff.blockGroupQueue = {row};  // saved with the game
  } else if (game.board.IsActivity()) {
    // With no special bricks or no level set, default values go into the same call.
    SpecialBrickConfig plain;
    auto* special = The<PuzzleActivityMainGame>().GetSpecialBrickConfig();
    const LevelConfig level = game.activity.currentActivityLevelConfig.value_or(LevelConfig());
    row = game.levelDiff.GetNextActivityRow(game.board, level, special ? *special : plain, random);
  } else {
    row = game.levelDiff.GetNextRow(game.board, random);
  }
  rules::CreateNextVirtualRow(game.board, row, game.Levels().CurrentLevelColorProbabilityTable(), random,
                              game.nextBrickList);
  ShowNextRow();
}

void GameEngine::ShowNextRow() {
  for (auto& tip : nextBrickTips_) {
    if (tip) tip->world.Destroy(*tip);
  }
  nextBrickTips_.clear();
  // Comes after the clearing, so the old tips go even when there is nothing to hang new ones on.
  if (!boardMonster) return;
  for (const Brick& brick : The<GameData>().nextBrickList) {
    if (brick.IsGap()) continue;
    nextBrickTips_.push_back(MakeNextBrick(brick.brickLength, brick.xPosition, SkinOf(brick), *boardMonster));
  }
}

void GameEngine::CreateRowsForSavedGame() {
  GameData& game = The<GameData>();
  for (const Brick& brick : rules::CreateRowsForSavedGame(game.board)) {
    // The old node has to go at once, because its successor gets the same name and `FindBrick`
    // could otherwise come upon the wrong one.
    if (Node* before = FindBrick(brick.brickName)) before->world.DestroyNow(*before);
    Node* node = CreateBrickInScene(brick);
    if (node && !game.board.IsActivity()) node->Get<BrickIntermediateLayer>()->Initialize(true, brick);
  }
  The<GameNews>().bricksRedrawn.Raise();
}

void GameEngine::ShowStartingRows() {
  RowPush& rows = The<GameData>().Levels().startingRows;
  // The rows are moved out of the level data and their place is emptied, so a second call finds
  // nothing and doesn't lay them again.
  std::swap(push_, rows);
  rows.Clear();
  if (push_.bricks.empty() && push_.displacedBricks.empty()) return;
  bool amidGame = The<BoardLock>().GameStands();
  // Has to happen before `DropDisplacedBricks`, as the stars need the positions of the nodes that
  // it destroys.
  if (amidGame) {
    for (int32_t brickId : push_.displacedBricks) {
      if (Node* brick = FindBrick(brickId)) MakeEffect("effects/StarBurst"_template, brick->place.position, -5);
    }
    The<SoundTrigger>().PlayRowRise();
  }
  DropDisplacedBricks();
  if (push_.presentDisplaced) The<GameData>().now.currentPresentObject.reset();
  bool movable = !The<GameData>().tutorialMode;  // it frees one of them when its time has come
  for (const Brick& brick : push_.bricks) {
    Node* node = CreateBrickInScene(brick);
    if (!node) continue;
    node->Get<BrickIntermediateLayer>()->Initialize(true, brick);
    node->Get<TBDragToMoveCustom>()->SetEnabled(movable);
    if (amidGame) node->Get<BrickBody>()->Bounce(1);
  }
}

void GameEngine::RemoveAllBricks() {
  if (!bricks) return;
  // Walks backwards because `DestroyNow` can shorten the list on the way. Going forwards would
  // skip the brick that moves up into the free place.
  for (size_t i = bricks->Children().size(); i-- > 0;) {
    Node& brick = *bricks->Children()[i];
    if (brick.tag == "Brick") brick.world.DestroyNow(brick);
  }
}

void GameEngine::FindDominantColorOnBoard() {
  GameData& game = The<GameData>();
  const Booster* collector = The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanColor);
  // Until the booster is unlocked, the stored colour stays as it is and no news goes out.
  if (!collector || !collector->unlocked) return;
  game.currentDominantBrickColorId = rules::FindDominantColorOnBoard(game.board);
  The<GameNews>().dominantColourFound.Raise();
}

void GameEngine::IdleAnimateOneBlock() {
  std::vector<int32_t> movable;
  const Board& board = The<GameData>().board;
  rules::GetMovableBlocks(board.boardMatrix, movable);
  // The rules go by the matrix alone, so bricks held by vines are sifted out here. If none is
  // left, the return below keeps `Pick` from an empty list.
  std::erase_if(movable, [&](int32_t brickId) { return board.HeldByVines(brickId); });
  if (movable.empty()) return;
  Random& random = The<Random>();
  Node* brick = FindBrick(random.Pick(movable));
  constexpr float strengths[] = {.8f, .6f, .2f};
  float strength = strengths[random.Below(3)];
  if (!brick) {
    return Report(Severity::Debug,
                  "IdleAnimateOneBlock Exception message:IdleAnimateOneBlock exception : gameobject found ? False");
  }
  if (auto* body = brick->Get<BrickBody>()) body->Bounce(strength);
}

}  // namespace tumbro
