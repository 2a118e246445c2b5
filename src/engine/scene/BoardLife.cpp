/*
 * Gives the board its small signs of life. A timer called "stir" picks one random brick after
 * another and arms itself again, while Update turns the monster's eyes each frame. From outside,
 * Await, Brace and Feed play the end of a full row, and Frighten switches the fear of a high board
 * on and off. The parts meet in frightened_, which decides which faces are afraid, and in
 * watching_, the time left before the monster looks ahead again.
 */
#include "engine/scene/BoardLife.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/BrickBody.h"
#include "engine/scene/BrickFace.h"
#include "engine/scene/BrickGhost.h"
#include "engine/scene/BrickGrip.h"
#include "platform/base/Services.h"
#include "platform/input/Pointers.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

constexpr float mouth = 10.1f;
constexpr float highUp = 6;         // from there on they watch how near the top is
constexpr float afraidFrom = 6.5f;  // the top three rows

// Eyes that look far down would hardly tell left from right.
Vec2 Seen(Vec2 place) {
  constexpr float lowest = 9.3f;
  return {place.x, std::max(place.y, lowest)};
}

bool Sleeps(const Rig& monster) {
  return monster.IsPlaying("sleep") || monster.IsPlaying("stunned");
}

void LightUp(Node& brick) {
  Node* front = brick.Child("Front");
  if (!front) return;
  // The flash is a copy of the front laid over it, so the front's own colour stays untouched. It
  // begins invisible and flares briefly before the long brightening.
  Node& light = CopyPicture(*front, brick);
  light.place.z = -.04f;
  Image& image = *light.Get<Image>();
  image.glow = 1;
  image.colour.a = 0;
  Tweens& tweens = The<Tweens>();
  tweens.FadeTo(light, .5f, .1f);
  tweens.FadeTo(light, .1f, .16f).Delayed(.1f);
  tweens.FadeTo(light, .7f, .3f).Delayed(.4f).Eased(ease::InQuad);
}

}  // namespace

Type BoardLife::Describe() {
  return Described<BoardLife>("BoardLife", {Field("pause", &BoardLife::pause), Field("monster", &BoardLife::monster),
                                            Field("grip", &BoardLife::grip), Field("danger", &BoardLife::danger),
                                            Field("watchesTop", &BoardLife::watchesTop)});
}

void BoardLife::Await(Vec2 row) {
  constexpr float seconds = 1.1f;
  // A sleeping or stunned monster isn't disturbed, and watching_ keeps its value.
  if (!monster || Sleeps(*monster)) return;
  if (!monster->IsPlaying("chew")) monster->Overlay("chew");
  monster->LookAt(Seen(row));
  watching_ = seconds;
}

void BoardLife::Brace(Node& brick) {
  constexpr float perCell = .035f, shut = .16f;
  // Distance is measured between middles: a brick three cells from the last moved one starts .105
  // seconds late. Without a grip all start at once.
  float cells = grip ? std::abs(brick.place.position.x - grip->LastX()) : 0;
  The<Tweens>().Wait(brick, cells * perCell).OnComplete([&brick] {
    LightUp(brick);
    if (auto* body = brick.Get<BrickBody>()) body->Brace();
    auto* face = brick.Get<BrickFace>();
    if (!face) return;
    face->Wear(BrickFace::Eyes::Joy);
    face->Show(BrickFace::Eyes::Shut, shut);
  });
}

void BoardLife::Feed(const Node& brick, const std::string& crumb) {
  constexpr float depth = -1;
  Whim& whim = The<Whim>();
  float half = brick.place.scale.x / 2;
  // Starts half a cell in from the left end: for length 3 aside runs through -1, 0 and 1, for
  // length 2 through -.5 and .5.
  for (float aside = .5f - half; aside < half; aside += 1) {  // one for each cell
    Vec2 from = brick.place.position + Vec2{aside, 0};
    // The mouth is wide, so crumbs don't all meet in one point: each goes 40% of the way towards x
    // 3.5, and one from x 1 arrives at x 2.
    Vec2 to = {Mix(from.x, 3.5f, .4f), mouth};
    Vec2 over = {Mix(from.x, to.x, .3f) + whim.Range(-.9f, .9f), Mix(from.y, to.y, .5f)};
    // Crumbs hang on the brick's parent, not on the brick, so that they don't vanish with it or
    // take on its stretched scale. Each destroys itself on arrival.
    Node& piece = brick.Parent()->Add("crumb");
    piece.place.position = from;
    piece.place.z = depth;
    piece.Add<Image>().sprite = crumb;
    float seconds = whim.Range(.3f, .42f);
    The<Tweens>().RotateBy(piece, whim.Range(-500.f, 500.f), seconds);
    The<Tweens>().MoveAlong(piece, {over, to}, seconds).Eased(ease::InSine).OnComplete([&piece] {
      piece.world.Destroy(piece);
    });
  }
}

void BoardLife::Watch(const Node& node) {
  watched_ = node;
}

void BoardLife::Frighten(bool afraid) {
  // Stores the new state and compares it with the old one in one go. Repeated calls end here, so
  // the red light's breathing isn't started over.
  if (afraid == std::exchange(frightened_, afraid)) return;
  // Must come after the exchange, because ShowFear reads frightened_.
  ShowFear();
  if (monster && afraid && !Sleeps(*monster)) monster->Overlay("worried");
  if (monster && !afraid) monster->StopOverlay("worried");
  if (!danger) return;
  constexpr float breath = .9f, ends = .3f;
  Tweens& tweens = The<Tweens>();
  // The breathing goes back and forth without end, so it has to be stopped before the light can
  // fade to 0.
  tweens.Cancel(*danger);
  if (afraid) {
    danger->SetActive(true);
    tweens.FadeTo(*danger, .8f, breath).Eased(ease::InOutSine).BackAndForth();
  } else {
    tweens.FadeTo(*danger, 0, ends).OnComplete([this] { danger->SetActive(false); });
  }
}

void BoardLife::ShowFear() {
  for (Node* brick : node->world.FindWithTag("Brick")) {
    auto* face = brick->Get<BrickFace>();
    // Without danger this is false for every brick, which also calms those that were afraid. In
    // danger a brick in row 7 is afraid, one in row 6 isn't.
    if (face) face->Frighten(frightened_ && brick->place.position.y > afraidFrom);
  }
}

void BoardLife::BecameEnabled() {
  // Drops a call still waiting, so that one chain of calls runs at a time, however often this is
  // enabled.
  CancelCalls("stir");
  After(
      The<Whim>().Range(pause.x, pause.y), [this] { Stir(); }, "stir");
}

void BoardLife::Stir() {
  // The chain ends here when the component isn't running; BecameEnabled starts it anew.
  if (!Running()) return;
  // Called for its timer: the next sign gets a freshly drawn pause, whatever happens below.
  BecameEnabled();
  if (frightened_) ShowFear();  // some have come up, others have fallen
  auto bricks = node->world.FindWithTag("Brick");
  if (!bricks.empty()) Stir(*The<Whim>().Pick(bricks));
}

void BoardLife::Stir(Node& brick) {
  Whim& whim = The<Whim>();
  auto* face = brick.Get<BrickFace>();
  // The held brick follows the finger, and a busy face finishes what it shows; both sit this turn
  // out.
  if ((grip && grip->Held() == &brick) || (face && face->Busy())) return;
  auto* body = brick.Get<BrickBody>();
  // Bricks without a working face, such as the special kinds from MakeBrick, can only hop.
  if (!face || !face->Enabled()) {
    if (body) body->Bounce(.5f);
    return;
  }
  if (grip && grip->Held()) {  // everybody wants to see what the finger does
    float way = grip->Held()->place.position.x - brick.place.position.x;
    return face->Show(way > 0 ? BrickFace::Eyes::Right : BrickFace::Eyes::Left, whim.Range(.5f, .9f));
  }
  if (watchesTop && brick.place.position.y >= highUp) return face->Show(BrickFace::Eyes::Up, whim.Range(.3f, .5f));
  // Values 4 and 5 share the default, so a plain blink comes up twice as often as each other sign.
  switch (whim.Below(6)) {
    case 0:
      return face->Wink(whim.Below(2), whim.Range(.25f, .4f));
    case 1:
      return face->Show(BrickFace::Eyes::Up, whim.Range(.5f, .9f));
    case 2:
      return face->Show(whim.Below(2) ? BrickFace::Eyes::Left : BrickFace::Eyes::Right, whim.Range(.5f, .9f));
    case 3:
      if (body) body->Bounce(.6f);
      return face->Show(BrickFace::Eyes::Joy, .45f);
    default:
      return face->Show(BrickFace::Eyes::Shut, .13f);
  }
}

void BoardLife::Update() {
  // LookAround uses the monster without asking, so this check must stay in front of it.
  if (monster) LookAround();
}

void BoardLife::LookAround() {
  // A watched node goes before everything else, and the countdown in watching_ stands still
  // meanwhile.
  if (watched_) return monster->LookAt(Seen(watched_->WorldPosition()));
  if (grip && grip->Held()) {
    monster->LookAt(grip->Held()->WorldPosition());
    // Set again on every frame of the hold, so the gaze lingers .8 seconds after the brick is let
    // go.
    watching_ = .8f;
  } else if (const Pointer* finger = The<Pointers>().First()) {
    monster->LookAt(finger->world);
    watching_ = .8f;
  } else if (watching_ > 0) {
    watching_ -= node->world.clock.delta;
    // Happens once: with watching_ used up, this branch isn't entered again until something new is
    // seen.
    if (watching_ <= 0) monster->LookAhead();
  }
}

}  // namespace tumbro
