/*
 * Glides a hand from one node's place to another's, then swaps between a released and a pressed
 * look by delayed calls that set up each other. A wish to move is remembered, so it also takes
 * effect when made before Started or while the node is inactive.
 */
#include "toolkit/screens/TutorialHand.h"

namespace tumbro {
namespace {

constexpr const char* next = "tap";
constexpr Vec2 pressedScale{.86f, .86f};

}  // namespace

Type TutorialHand::Describe() {
  using T = TutorialHand;
  return Described<T>("TutorialHand",
                      {Field("clicked", &T::clicked), Field("unClicked", &T::unClicked),
                       Field("StartPos", &T::StartPos), Field("endPos", &T::endPos),
                       Field("moveDuration", &T::moveDuration), Field("durationInClicked", &T::durationInClicked),
                       Field("durationInUnclicked", &T::durationInUnclicked), Field("radarEffect", &T::radarEffect)},
                      {Operation("SetMovement", &T::SetMovement)});
}

void TutorialHand::Started() {
  myImage = node->Get<Image>();
  tween = node->Add<TWEEN>();
  if (myImage) myImage->SetEnabled(false);
  BecameEnabled();
}

void TutorialHand::BecameEnabled() {
  if (moves_) SetMovement();
}

void TutorialHand::SetMovement() {
  moves_ = true;
  if (!node->ActiveInTree() || !myImage) return;
  CancelCalls(next);
  myImage->SetEnabled(true);
  myImage->sprite = unClicked;
  if (!StartPos || !endPos) return Release();
  tween->Initialize(
      "move", StartPos->place.position, endPos->place.position, moveDuration,
      [this](Vec3 v) { node->place.position = v; }, Pattern::linear, false, false, 1, [this] { Release(); });
}

void TutorialHand::Release() {
  myImage->sprite = unClicked;
  node->place.scale = {1, 1};
  // One pending call at most: a leftover one would start a second chain of taps.
  CancelCalls(next);
  After(
      durationInClicked, [this] { Press(); }, next);
}

void TutorialHand::Press() {
  // An inactive node ends the chain here; BecameEnabled starts it again with the glide.
  if (!node->ActiveInTree()) return;
  myImage->sprite = clicked;
  if (clicked == unClicked) node->place.scale = pressedScale;  // one picture has to do
  if (radarEffect) {
    // Off and on again, since switching on what is already on would change nothing.
    radarEffect->SetActive(false);
    radarEffect->SetActive(true);
  }
  After(
      durationInUnclicked, [this] { Release(); }, next);
}

}  // namespace tumbro
