/*
 * Moves the monster's teeth and marks the bricks in the danger zone. News of a changed danger
 * first brings the lasting alarm in line with dangerZoneList, then asks for the short warnings.
 * The tweens of the teeth all belong to this component, so a single Cancel stops whatever they are
 * doing, and boardAlarmActive in the game data tells whether the lasting alarm is on.
 * SetDangerZoneAnimation works apart from this, on the bricks themselves.
 */
#include "hud/display/BoardAlarm.h"

#include "engine/GameNews.h"
#include "engine/scene/BoardLife.h"
#include "engine/state/GameData.h"
#include "engine/turn/GameEngine.h"
#include "hud/flow/UpSellDecisionMaker.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

void Frighten(bool afraid) {
  if (auto* life = The<World>().FindComponent<BoardLife>(true)) life->Frighten(afraid);
}

// Of the upper teeth; the lower ones mirror them.
constexpr float closed = .2f, rest = .26f, open = .45f;

}  // namespace

Type BoardAlarm::Describe() {
  return Described<BoardAlarm>("BoardAlarm",
                               {Field("imgGameOverDangerTeethTop", &BoardAlarm::imgGameOverDangerTeethTop),
                                Field("imgGameOverDangerTeethBottom", &BoardAlarm::imgGameOverDangerTeethBottom)},
                               {Operation("SetDangerZoneAnimation", &BoardAlarm::SetDangerZoneAnimation)});
}

void BoardAlarm::Created() {
  The<GameNews>().dangerChanged.Add(*this, [this](int shortWarnings) {
    // This order matters: if the lasting alarm starts here, it sets boardAlarmActive, and the
    // short warnings after it are dropped.
    ManageBoardAlarm();
    EnableBoardAlarmTimed(shortWarnings);
  });
}

void BoardAlarm::MoveTeeth(float y) {
  imgGameOverDangerTeethTop->place.position.y = y;
  imgGameOverDangerTeethBottom->place.position.y = -y;
}

void BoardAlarm::ManageBoardAlarm() {
  const GameData& game = The<GameData>();
  bool danger = !game.now.dangerZoneList.empty();
  // Acts on a change only; otherwise each piece of news would restart the bite and propose a
  // booster again.
  if (danger == game.now.boardAlarmActive) return;
  danger ? EnableBoardAlarm(true) : DisableBoardAlarm(false);
}

void BoardAlarm::EnableBoardAlarm(bool canProposeBooster) {
  if (canProposeBooster) The<UpSellDecisionMaker>().DecideToProposeBoosterOnDanger();
  // Bite renews itself without end, so an older chain has to go before a new one starts.
  The<Tweens>().Cancel(*this);
  Bite();
  Frighten(!The<GameData>().now.dangerZoneList.empty());
  The<GameData>().now.boardAlarmActive = true;
}

// Opens slowly and snaps shut while the next bite already waits.
void BoardAlarm::Bite() {
  auto move = [this](float y) { MoveTeeth(y); };
  // One round takes .4 + .5 = .9 seconds. The closing ends .2 + .1 = .3 seconds into the next
  // round, before its wait of .4 is over, so the two never pull at the teeth together.
  The<Tweens>().ValueTo(*this, closed, open, .5f, move).Delayed(.4f).Eased(ease::InCubic).OnComplete([this, move] {
    The<Tweens>().ValueTo(*this, open, closed, .1f, move).Delayed(.2f).Eased(ease::InCubic);
    Bite();
  });
}

void BoardAlarm::DisableBoardAlarm(bool openMouthWideOpen) {
  The<Tweens>().Cancel(*this);
  // Starts from where the teeth are now, so that a bite cut short does not jump.
  float from = imgGameOverDangerTeethTop->place.position.y;
  The<Tweens>()
      .ValueTo(*this, from, openMouthWideOpen ? open : rest, .1f, [this](float y) { MoveTeeth(y); })
      .Delayed(.1f)
      .Eased(ease::OutExpo);
  Frighten(false);
  The<GameData>().now.boardAlarmActive = false;
}

void BoardAlarm::EnableBoardAlarmTimed(int howMany) {
  // As long as one bite: .4 to open, .1 to wait, .1 to close. With howMany = 2 the bites start at
  // 0 and .6 and end at 1.2.
  constexpr float apart = .6f;
  Tweens& tweens = The<Tweens>();
  if (The<GameData>().now.boardAlarmActive || tweens.IsMoving(*this)) return;
  auto move = [this](float y) { MoveTeeth(y); };
  for (int i = 0; i < howMany; i++) {
    Tween& bite = tweens.ValueTo(*this, closed, open, .4f, move);
    bite.Delayed(float(i) * apart).Eased(ease::InCubic).OnComplete([this, move] {
      The<Tweens>().ValueTo(*this, open, closed, .1f, move).Delayed(.1f).Eased(ease::OutCubic).OnComplete([this] {
        MoveTeeth(rest);
      });
    });
  }
}

void BoardAlarm::SetDangerZoneAnimation() {
  constexpr const char* mark = "DangerBrick";
  const auto& zone = The<GameData>().now.dangerZoneList;
  for (auto& brick : The<GameEngine>().bricks->Children()) {
    if (brick->tag != "Brick") continue;
    bool endangered =
        std::ranges::any_of(zone, [&](int32_t id) { return The<GameEngine>().FindBrick(id) == brick.get(); });
    Node* marked = brick->Child(mark);
    // A marked brick still in danger keeps its glow, so its pulse is not started afresh.
    if (marked && !endangered) marked->world.Destroy(*marked);
    if (marked || !endangered) continue;
    // The glow is a child and inherits the brick's stretch, which 1 / width cancels: at width 4 it
    // gets a scale of .25 and the picture "effects/brick-glow-4".
    float width = brick->place.scale.x;
    Node& glow = The<Templates>().Make("effects/DangerBrick"_template, *brick, [width](Node& made) {
      made.place.scale.x = 1 / width;
      made.Get<Image>()->sprite = "effects/brick-glow-" + std::to_string(int(width));
    });
    The<Tweens>().FadeTo(glow, .5f, .5f).Eased(ease::InOutSine).BackAndForth();
  }
}

}  // namespace tumbro
