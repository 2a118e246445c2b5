/*
 * Flies a spirit to one side of the monster, keeps him hovering there, and takes him off again by
 * the way he came. Created picks the side and starts the flight, whose end runs Arrive, while
 * Update makes him bob and counts down his stay. A request to speak only sets `wantsToSpeak_`;
 * Update grants it once the board is between moves. `isTimerDone_` marks the farewell: it refuses
 * new bubbles and keeps the countdown from starting a second departure.
 */
#include "effects/HelperSpiritCharacter.h"

#include <cmath>

#include "effects/HelperSpirit.h"
#include "engine/scene/MonsterMood.h"
#include "engine/turn/ClearingShow.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/widgets/Button.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

// Written for the right half of the board, as is `besideTelevision`; OnHisSide mirrors both about
// `middle` when `side_` is -1.
constexpr Vec2 leave = {10, 11.76f};
constexpr float middle = 3.5f;
constexpr float besideTelevision = 4.62f;  // which hangs at the cat's left ear; instead of `stay.x`
constexpr int onMonster = 0, beforeDialogs = 101;

Rig::Part& ExclamationMark(Rig& figure) {
  return figure.PartNamed("exclaim");
}

}  // namespace

Type HelperSpiritCharacter::Describe() {
  using Character = HelperSpiritCharacter;
  return Described<Character>(
      "HelperSpiritCharacter",
      {Field("figure", &Character::figure),
       Field("towardsShamanMovementDuration", &Character::towardsShamanMovementDuration),
       Field("leavingDuration", &Character::leavingDuration), Field("verticalSpeed", &Character::verticalSpeed),
       Field("amplitude", &Character::amplitude), Field("timer", &Character::timer)},
      {Operation("ShowPopUp", &Character::ShowPopUp)});
}

void HelperSpiritCharacter::Created() {
  // The cat's mouse sits where he would hover, and in some languages the television.
  if (MonsterEyes()[0].x > middle || The<Texts>().RightToLeft()) side_ = -1;
  // `side_` has to be settled before this, since the scale, the start and the goal of the flight
  // all depend on it.
  node->place.scale.x = side_;
  node->place.position = {OnHisSide(leave.x), leave.y};
  LetMonsterWatch(*figure->node);
  float there = OnHisSide(side_ > 0 ? stay.x : besideTelevision);
  The<Tweens>().MoveTo(*node, {there, stay.y}, towardsShamanMovementDuration).OnComplete([this] { Arrive(); });
}

// With `side_` 1, x comes back unchanged. With -1 it is mirrored: 10 becomes 3.5 - 6.5 = -3, and
// 4.62 becomes 3.5 - 1.12 = 2.38.
float HelperSpiritCharacter::OnHisSide(float x) const {
  return middle + side_ * (x - middle);
}

void HelperSpiritCharacter::Arrive() {
  constexpr float pops = .32f;
  figure->Play("arrive").At(pops, [this] {
    // A tap during the flight may have opened the bubble already, and the mark only invites to
    // open it.
    if (!pnlWatchAdProposal_) ExclamationMark(*figure).shown = Rig::Shown::Always;
  });
  figure->Queue("hover");
  if (!Player().helperSpiritSeenBefore) ShowPopUp();
}

void HelperSpiritCharacter::Update() {
  // The bobbing is written to the figure's node while the flights move `node`, so neither
  // overwrites the other.
  figure->node->place.position.y = amplitude * std::sin(float(node->world.clock.realTime) * verticalSpeed);
  timer -= node->world.clock.delta;
  // The timer goes on falling below zero, so without the flag each later frame would start the
  // departure anew.
  if (timer <= 0 && !isTimerDone_) LeaveScene();
  if (wantsToSpeak_ && The<Attention>().BetweenMoves()) OpenPopUp();
}

// Only notes a wish. It is dropped while a bubble exists or once he is leaving, so repeated taps
// open no second one.
void HelperSpiritCharacter::ShowPopUp() {
  wantsToSpeak_ = !isTimerDone_ && !pnlWatchAdProposal_;
}

void HelperSpiritCharacter::OpenPopUp() {
  wantsToSpeak_ = false;
  ExclamationMark(*figure).shown = Rig::Shown::Never;
  pnlWatchAdProposal_ = UILoader::Instance().PushDialog<DialogInfo>(UIPrefabs::panelHelperSpiritSpeechBubble);
  if (!pnlWatchAdProposal_) return;
  // `exchange` gives the old value, so the player is saved at the first bubble only.
  if (!std::exchange(Player().helperSpiritSeenBefore, true)) SavePlayer();
  node->Get<SortingGroup>()->canvas = beforeDialogs;
  // He stands before the dialogs until the bubble has closed. A Ref is held because his departure
  // may destroy him before that.
  pnlWatchAdProposal_->AddOnHideCompleteAction([spirit = Ref(*this)] {
    if (spirit) spirit->node->Get<SortingGroup>()->canvas = onMonster;
  });
  Node* bubble = pnlWatchAdProposal_->node->Child("bg");
  bubble->Child("bubble")->place.scale.x = side_;  // its tip is at his tail
  bubble->Child("watchAdButton")->Get<Button>()->onClick.push_back([spirit = Ref(*this)] {
    if (spirit && spirit->helperSpiritManager) spirit->helperSpiritManager->ShowAd();
  });
}

void HelperSpiritCharacter::HidePopUp() {
  wantsToSpeak_ = false;
  if (pnlWatchAdProposal_) pnlWatchAdProposal_->Hide();
}

// False means that there is no bubble, or one that is closing already; then the text is not shown
// and `notHeard` is never called.
bool HelperSpiritCharacter::Say(std::string text, std::function<void()> notHeard) {
  if (!pnlWatchAdProposal_ || pnlWatchAdProposal_->IsHiding()) return false;
  pnlWatchAdProposal_->SetText(std::move(text));
  pnlWatchAdProposal_->AddOnHideCompleteAction(std::move(notHeard));
  return true;
}

void HelperSpiritCharacter::StunMonster(std::function<void()> struck) {
  constexpr float waitForLeaving = 2;
  HidePopUp();
  figure->Play("stun");
  figure->Queue("hover");
  auto [left, right] = MonsterEyes();
  // Only one of the two bolts carries `struck`, so the caller hears of the hit once.
  SendBolt(left, std::move(struck));  // both arrive together
  SendBolt(right, {});
  The<SoundTrigger>().PlayElderSpiritStunSpell();
  // Set before the wait, not just in LeaveScene: the timer could otherwise run out meanwhile, and
  // Update would send him off as well.
  isTimerDone_ = true;
  // The bolts fly for one second, so he stays one more after they strike.
  After(waitForLeaving, [this] { LeaveScene(); });
}

void HelperSpiritCharacter::SendBolt(Vec2 eye, std::function<void()> arrived) {
  constexpr float flight = 1;
  Node* bolt = MakeEffect("effects/StunBolt"_template, figure->node->WorldPosition(), -6.5f);
  if (!bolt) return;
  The<Tweens>().MoveTo(*bolt, eye, flight).OnComplete([bolt, eye, arrived = std::move(arrived)] {
    MakeEffect("effects/StarBurst"_template, eye, -6.5f);
    bolt->world.Destroy(*bolt);
    if (arrived) arrived();
  });
}

// The bubble goes first, which also clears a waiting wish to speak. The goal is mirrored like the
// start, so he leaves on the side from which he came.
void HelperSpiritCharacter::LeaveScene() {
  HidePopUp();
  isTimerDone_ = true;
  // Turns the figure around to face the way out.
  figure->node->place.scale.x *= -1;
  The<Tweens>().MoveTo(*node, {OnHisSide(leave.x), leave.y}, leavingDuration).OnComplete([this] {
    node->world.Destroy(*node);
  });
}

}  // namespace tumbro
