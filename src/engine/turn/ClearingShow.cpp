/*
 * Turns the events of one clearing into effects, sounds, queued animations and news.
 * `ShowClearing` walks through the events in their order, credits each and hands it to the helper
 * for its kind. The light on a row and the news start at once, while the shaking, blasting and
 * bursting of a row wait in the queue of `AnimManager`. Since the rules have already changed the
 * board, the helpers look up nodes by id and have to cope with a missing one.
 */
#include "engine/turn/ClearingShow.h"

#include <array>
#include <cmath>
#include <string>

#include "engine/GameNews.h"
#include "engine/scene/BoardLife.h"
#include "engine/scene/BrickDesign.h"
#include "engine/scene/BrickFeatureLook.h"
#include "engine/state/GameData.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/BrickRemoval.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/LevelManager.h"
#include "engine/turn/ScoreManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Templates.h"
#include "toolkit/animations/FlyingIcon.h"
#include "toolkit/services/SkinManager.h"
#include "toolkit/sound/SoundTrigger.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

constexpr float effectDepth = -5;
// Column 0 is centred on the origin, so 3.5 lies between columns 3 and 4, halfway across eight
// columns.
constexpr float boardMiddle = 3.5f;

// The effect joins the same queue as the brick animations, so it takes its place among them
// instead of starting at once.
void Enqueue(std::function<void()> effect) {
  The<AnimManager>().Enqueue(std::make_shared<EffectCommand>(std::move(effect)));
}

BoardLife* Life() {
  return The<World>().FindComponent<BoardLife>();
}

// The light holds the turn; the row goes when it has faded.
void ShowRowCleared(int row, int combo) {
  if (combo > 1) The<GameNews>().comboGrown.Raise(combo);
  The<AnimTimingManager>().AddBoosterAnimation(AnimTypeEnum::HighlightRow);
  const Skin& skin = The<SkinManager>().GetCurrentSkin();
  Vec2 middle = {boardMiddle, float(row)};
  MakeEffect(skin.GetRowHighlightEffect(), middle, effectDepth);
  The<SoundTrigger>().PlayDestroyRow();
  if (auto* life = Life()) life->Await(middle);
  The<AnimTimingManager>().RemoveBoosterAnimation(AnimTypeEnum::HighlightRow);
  // The effect is picked now and not when the queue gets to it, so a row goes in the skin in which
  // it was lit up.
  Enqueue([middle, effect = skin.GetRowDestroyEffect()] { MakeEffect(effect, middle, effectDepth); });
}

// A bolt from the blasting brick to the blasted one.
void CastThunder(const BoardEvent& event) {
  GameEngine& engine = The<GameEngine>();
  Node* source = engine.FindBrick(event.sourceBrick);
  Node* brick = engine.FindBrick(event.brickId);
  if (!source || !brick) return;
  Vec2 from = source->place.position, to = brick->place.position;
  // The wait belongs to the board node and the lambda holds plain positions, so the bolt needs
  // neither brick any more when the delay is over.
  The<Tweens>().Wait(*engine.bricks, event.delay).OnComplete([from, to] {
    iOSHapticFeedback::Instance().Trigger(iOSFeedbackType::ImpactHeavy);
    MakeEffect("effects/Effect_ThunderSuper"_template, (from + to) / 2, -2.5f, [&](Node& bolt) {
      Vec2 way = to - from;
      // Radians become degrees, and the bolt is stretched over the whole way. From (1, 2) to (4,
      // 6) it sits at (2.5, 4), is turned by about 53 degrees and gets an x scale of 5.
      bolt.place.rotation = std::atan2(way.y, way.x) * 57.29578f;
      bolt.place.scale.x = way.Length();
    });
  });
  // Not delayed: the target flashes at once, and the bolt follows after `event.delay`.
  CastStoneEffect(*brick);
}

void ShowFeatureRemoved(const BoardEvent& event) {
  if (Node* brick = The<GameEngine>().FindBrick(event.brickId)) TakeOffFeature(*brick, event.feature);
}

// A brick that blows grows a little in height, and one that is merely hit turns grey. Both take
// equally long.
Tween& Blast(Node& brick, bool blowing) {
  constexpr float seconds = .7f;
  Tweens& tweens = The<Tweens>();
  if (blowing) return tweens.ScaleTo(brick, brick.place.scale + Vec2{0, .1f}, seconds);
  return tweens.ColourTo(brick, {.5f, .5f, .5f, 1}, seconds, true);
}

Tween& Shake(Node& brick) {
  constexpr float seconds = .3f;
  return The<Tweens>().ShakePosition(brick, {.4f, 0}, seconds);
}

// A spark flies to the village's icon, where the brick's shamo goes.
void SendTrail(const Node& brick) {
  constexpr float depth = -6, pause = .6f, seconds = 1;
  Node* mapIcon = brick.world.Find("MapIcon");
  if (!mapIcon) return;
  // Made under the scene and not under the board, which is why both ends of the flight are world
  // positions.
  Node& trail = The<Templates>().Make("engine/TrailGoToMapIcon"_template, brick.world.Scene(), [&](Node& node) {
    node.place.position = brick.WorldPosition();
    node.place.z = depth;
  });
  Fly(trail, {mapIcon->WorldPosition(), seconds, ease::InOutQuad, pause});
}

void RemoveABrick(const BoardEvent& event) {
  GameData& game = The<GameData>();
  int32_t brickId = event.brickId;
  // The queued effect below runs later and tests this reference again, as the node may be gone by
  // then.
  Ref<Node> brick = The<GameEngine>().FindBrick(brickId);
  if (!game.board.IsActivity() && brick) SendTrail(*brick);

  const BrickFeature* record = game.board.brickFeatures.Find(brickId);
  bool blasted = event.sourceBrick != 0;
  // A brick blows when it is its own source or when its record says so. With source 12, brick 12
  // swells, while a plain brick 15 only turns grey. Source 0 means that no brick blasted it, and
  // it shakes with its row.
  bool blowing = event.sourceBrick == brickId || (record && record->brickType == BrickTypeEnum::Blowing);
  if (BoardLife* life = blasted || !brick ? nullptr : Life()) life->Brace(*brick);
  AnimType type{brickId, AnimTypeEnum::DestroyRow};
  if (blasted) {
    // Queued just ahead of the brick's own animation. The length is read when the effect runs,
    // from the node as it is then.
    Enqueue([brick] {
      if (!brick) return;
      float length = brick->place.scale.x;
      MakeEffect("effects/Effect_ElectricGroundBlowing"_template, brick->place.position, -.5f,
                 [&](Node& ground) { ground.place.scale.x = length; });
      The<SoundTrigger>().PlayBlowingBurn();
    });
  }
  // Queued even when there is no node, so `brick.Get()` may be null here.
  The<AnimManager>().Enqueue(std::make_shared<Anim>(
      brick.Get(), type, [=](Node& node) -> Tween& { return blasted ? Blast(node, blowing) : Shake(node); }));
  // Raised at once: the animation has only been queued by now, not played.
  The<GameNews>().brickCleared.Raise(brickId);
}

void ShowRowScored() {
  The<GameNews>().scoreChanged.Raise();
  The<LevelManager>().ShowLevelUps();
}

}  // namespace

Node* MakeEffect(const std::string& name, Vec2 position, float z, const std::function<void(Node&)>& fit) {
  Node* board = The<GameEngine>().bricks.Get();
  if (!board) return nullptr;
  // `fit` runs last, after the position and the depth are set, so it may change them as well as
  // the scale.
  return &The<Templates>().Make(name, *board, [&](Node& node) {
    node.place.position = position;
    node.place.z = z;
    if (fit) fit(node);
  });
}

void CastStoneEffect(const Node& brick) {
  static constexpr std::array borders{"effects/Effect_BlingBorder1"_template, "effects/Effect_BlingBorder2"_template,
                                      "effects/Effect_BlingBorder3"_template, "effects/Effect_BlingBorder4"_template};
  iOSHapticFeedback::Instance().Trigger(iOSFeedbackType::ImpactLight);
  // The node's name has to be the brick's id in digits, as `CreateBrickInScene` sets it. Lengths 1
  // to 4 pick the border, so a length of 3 takes index 2.
  MakeEffect(borders[BrickLengthOf(std::stoi(brick.name)) - 1], brick.place.position, -3);
}

void Burst(const Node& brick, int colour) {
  // `colour` is an index into these five, so callers must pass 0 to 4.
  static constexpr std::array bursts{"effects/BrickBurst"_template, "effects/BrickBurstPink"_template,
                                     "effects/BrickBurstRed"_template, "effects/BrickBurstYellow"_template,
                                     "effects/BrickBurstTeal"_template};
  int length = int(std::lround(brick.place.scale.x));
  for (int cell = 0; cell < length; ++cell) {
    // One burst for each cell, spread evenly round the brick's centre. A length of 3 gives the
    // offsets -1, 0 and 1, a length of 2 gives -.5 and .5.
    float aside = float(cell) - float(length - 1) / 2;
    MakeEffect(bursts[colour], brick.place.position + Vec2{aside, 0}, -2);
  }
}

void ShowClearing(const ClearStep& step) {
  for (const BoardEvent& event : step.events) {
    // The one place where a clearing is credited. The helpers below must not do it again, or gems
    // and targets would count twice.
    Credit(event);
    switch (event.kind) {
      case BoardEvent::Kind::RowCleared:
        ShowRowCleared(event.row, event.value);
        break;
      case BoardEvent::Kind::FeatureRemoved:
        ShowFeatureRemoved(event);
        break;
      case BoardEvent::Kind::Scored:
        The<ScoreManager>().ShowBrickScore(event.brickId, event.row, event.column, event.value);
        break;
      case BoardEvent::Kind::GemEarned:
      case BoardEvent::Kind::PresentEarned:
        break;
      case BoardEvent::Kind::Thunder:
        CastThunder(event);
        break;
      case BoardEvent::Kind::RowScored:
        ShowRowScored();
        break;
      case BoardEvent::Kind::BrickRemoved:
        RemoveABrick(event);
        break;
    }
  }
}

}  // namespace tumbro
