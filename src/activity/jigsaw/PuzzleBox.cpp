/*
 * Lets the player draw a piece out of the tray, carry it, and either leave it in the picture or
 * see it glide back. A slot takes the touches and hands a drag to its box, which moves one shared
 * image for whichever piece is in the hand. dragged_ and returning_ tell which slot that image
 * stands for at the moment. When the finger leaves, letGo gets the last chance to call TakeAway;
 * otherwise the slot opens again and Land gives it back its own image.
 */
#include "activity/jigsaw/PuzzleBox.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "activity/PictureLevels.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Templates.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type PuzzleContainer::Describe() {
  using P = PuzzleContainer;
  return Described<P>("PuzzleContainer", {Field("PuzzleImage", &P::PuzzleImage), Field("padlock", &P::padlock)}, {},
                      TypeOf<Touchable>());
}

// Also remembers the slot's full width, from which Update closes and opens it, so it has to run
// before the first Update.
void PuzzleContainer::Init(PuzzleBox& tray, const PuzzleProgress& progress, int piece) {
  box = tray;
  puzzleId = piece;
  IsLocked = progress.IsLocked(piece);
  const std::string& name = progress.NameOf(piece);
  PuzzleImage->sprite = tray.picture->SpriteOf(name, IsLocked);
  Vec2& room = PuzzleImage->node->place.size;
  Vec2 own = progress.Art().SizeOf(name);
  // Shrinks the piece to fit the slot and keeps its shape, but never enlarges it. A piece of 300 x
  // 200 in a room of 150 x 150 gets min(1, .5, .75) = .5 and is shown at 150 x 100. room is a
  // reference, so this sets the image's size.
  room = own * std::min({1.f, room.x / own.x, room.y / own.y});
  padlock->SetActive(IsLocked);
  _originWidth = node->place.size.x;
}

// As soon as the finger has travelled, also when that was quick. A tray that has nothing to roll gives its pieces to
// any drag that isn't downwards: some of them have a flat way to their place.
bool PuzzleContainer::WantsDrag(const Pointer& finger) const {
  Vec2 way = finger.position - finger.start;
  // With x before y, atan2 measures from straight up instead of from the right. A way of (30, 30)
  // is 45 degrees off and draws the piece out; (30, 10) is about 72 degrees off and does so only
  // if the scroll view doesn't want the drag.
  float fromUpright = std::abs(std::atan2(way.x, way.y)) * 57.29577951f;
  float widest = box->PuzzleScroll->WantsDrag(finger) ? PuzzleBox::steepest : 90;
  // A finger that hasn't moved has an angle of 0 and would otherwise pass as a drag straight up.
  return way != Vec2{} && fromUpright < widest;
}

void PuzzleContainer::Pressed(const Pointer&) {
  if (!box->Dragged()) PuzzleImage->node->place.scale = {1.06f, 1.06f};
}

void PuzzleContainer::Dragged(const Pointer& finger) {
  // The slot that is already held only follows: the angle counts for the start of a drag, and
  // after that the finger may go anywhere.
  if (box->Dragged() == this) return box->Follow(finger);
  if (!finger.travelled || box->Dragged() || !WantsDrag(finger)) return;
  if (!IsLocked) return box->StartDrag(*this, finger);
  The<Pointers>().LetGo(*this);
  The<PictureLevels>().OpenPuzzleCollectTipsPopup();
}

void PuzzleContainer::Released(const Pointer& finger, bool inside) {
  // A finger that is lifted and a touch that is cancelled end a drag the same way. After that, a
  // tap on a locked slot explains how its piece is won.
  Cancelled(finger);
  if (IsLocked && inside) The<PictureLevels>().OpenPuzzleCollectTipsPopup();
}

void PuzzleContainer::Cancelled(const Pointer&) {
  PuzzleImage->node->place.scale = {1, 1};
  if (box->Dragged() == this) box->CancelCurrentSelect();
}

void PuzzleContainer::Update() {
  constexpr float speed = 6, gap = 25;  // between the slots: closed, it takes no room at all
  float t = std::min(speed * node->world.clock.realDelta, 1.f);
  _containerAnimAmount = Mix(_containerAnimAmount, away_ ? 1 : 0, t);
  // Mix comes ever closer to its target without quite reaching it, so the last thousandth is
  // jumped.
  if (_containerAnimAmount < .001f || _containerAnimAmount > .999f) _containerAnimAmount = away_;
  // A slot 160 wide is at 67.5 halfway and ends at -25, which takes back the gap beside it as
  // well.
  node->place.size.x = Mix(_originWidth, -gap, _containerAnimAmount);
}

Type PuzzleBox::Describe() {
  using P = PuzzleBox;
  return Described<P>("PuzzleBox",
                      {Field("PuzzleScroll", &P::PuzzleScroll), Field("SelectingPuzzleImage", &P::SelectingPuzzleImage),
                       Field("shadow", &P::shadow), Field("picture", &P::picture),
                       Field("SelectingPuzzleStartOffset", &P::SelectingPuzzleStartOffset)});
}

void PuzzleBox::UnlockLayerPuzzlePiece(const PuzzleProgress& progress, int layer) {
  Node& row = *PuzzleScroll->content;
  for (PuzzleContainer* old : row.AllBelow<PuzzleContainer>(true)) node->world.Destroy(*old->node);
  // Past the last layer the tray just stays empty, as the old slots are gone by now.
  if (layer >= int(progress.Art().layers.size())) return;
  // The pieces of a layer have consecutive numbers, so the first of the next layer ends the loop.
  for (int piece = progress.FirstOf(layer); piece < progress.FirstOf(layer + 1); ++piece) {
    if (progress.IsPlaced(piece)) continue;
    Node& slot = The<Templates>().Make("activity/PuzzleContainer"_template, row);
    slot.name = "slot" + std::to_string(piece);
    slot.Get<PuzzleContainer>()->Init(*this, progress, piece);
  }
  PuzzleScroll->SetHorizontal(0);
}

PuzzleContainer* PuzzleBox::SlotOf(int piece) const {
  for (PuzzleContainer* slot : PuzzleScroll->content->AllBelow<PuzzleContainer>(true)) {
    if (slot->puzzleId == piece) return slot;
  }
  return nullptr;
}

void PuzzleBox::StartDrag(PuzzleContainer& slot, const Pointer& finger) {
  // The shared image may still be on its way home for another slot. That slot must get its own
  // piece back before the image is taken over.
  Land();
  dragged_ = slot;
  slot.Collapse(true);
  PuzzleScroll->Stop();
  The<SoundTrigger>().PlayBlockNoMove();
  Image& image = *SelectingPuzzleImage;
  const Image& shown = *slot.PuzzleImage;
  // TakeAway may still be moving and fading this image, and at its end would hide the piece that
  // is now in the hand.
  The<Tweens>().Cancel(*image.node);
  image.sprite = shadow->sprite = shown.sprite;
  image.colour.a = 1;
  image.node->SetActive(true);
  image.node->place.rotation = 0;
  image.node->SetWorldPosition(shown.node->WorldPosition());
  // The image takes the piece's size in the picture and is scaled down to look as it did in the
  // slot: 300 wide there and 150 here gives .5. FitIn divides by this size, so it has to be set
  // first.
  image.node->place.size = picture->At(slot.puzzleId).piece->node->place.size;
  float fitted = FitIn(slot);
  image.node->place.scale = {fitted, fitted};
  // Measured from where the touch began, not from where the finger is now, because it has
  // travelled before the drag starts. So the piece keeps its place under the finger.
  grip_ = DraggedAt() - finger.worldStart;
  shown.node->SetActive(false);
  Follow(finger);
  OnPuzzleContainerStartDrag.Raise(slot);
}

// Sets only the target; Update brings the piece there. The offset is in the tray's own units and
// is scaled to the world's, like the rest of the sum.
void PuzzleBox::Follow(const Pointer& finger) {
  float unit = node->ToWorld().ScaleX();
  _selectingPuzzleMoveTarget = finger.world + grip_ + SelectingPuzzleStartOffset * unit;
}

void PuzzleBox::Update() {
  constexpr float moves = 12, grows = 16, returns = 6, arrived = 1;
  Node& image = *SelectingPuzzleImage->node;
  float seconds = node->world.clock.realDelta;
  float unit = image.Parent()->ToWorld().ScaleX();
  if (dragged_) {
    LeanInto((_selectingPuzzleMoveTarget - DraggedAt()) / unit);
    image.SetWorldPosition(Mix(DraggedAt(), _selectingPuzzleMoveTarget, std::min(moves * seconds, 1.f)));
    // The scale at which the piece looks as large as in the picture, even if picture and image
    // have parents of different scale.
    float size = picture->node->ToWorld().ScaleX() / unit;
    image.place.scale = Mix(image.place.scale, Vec2{size, size}, std::min(grows * seconds, 1.f));
  } else if (returning_) {
    // Asked anew in each frame, because the slot is still opening and its place shifts.
    Vec2 home = returning_->PuzzleImage->node->WorldPosition();
    float t = std::min(returns * seconds, 1.f), fitted = FitIn(*returning_);
    LeanInto({});
    image.SetWorldPosition(Mix(DraggedAt(), home, t));
    image.place.scale = Mix(image.place.scale, Vec2{fitted, fitted}, t);
    float left = (DraggedAt() - home).Length() / unit;
    if (left * left <= arrived) Land();
  }
  CastShadow();
}

// The piece hangs a little behind the finger.
void PuzzleBox::LeanInto(Vec2 way) {
  constexpr float steepness = .06f, most = 9, speed = 12;
  float& turned = SelectingPuzzleImage->node->place.rotation;
  // A target 100 to the right asks for a turn of -6; from 150 on it stays at -9. An empty way
  // brings the piece upright again.
  float wanted = std::clamp(-way.x * steepness, -most, most);
  turned = Mix(turned, wanted, std::min(speed * node->world.clock.realDelta, 1.f));
}

// The larger it has grown, the higher it is.
void PuzzleBox::CastShadow() {
  constexpr Vec2 below{10, -30};
  const Node& image = *SelectingPuzzleImage->node;
  Node& cast = *shadow->node;
  // Only a piece in the hand casts a shadow, not one that glides back.
  cast.SetActive(image.Active() && dragged_);
  cast.place = image.place;
  // At half size the shadow lies (5, -15) away, at full size (10, -30).
  cast.place.position += below * image.place.scale.x;
}

// How large the piece in the hand looks in that slot.
float PuzzleBox::FitIn(const PuzzleContainer& slot) const {
  return slot.PuzzleImage->node->place.size.x / SelectingPuzzleImage->node->place.size.x;
}

void PuzzleBox::CancelCurrentSelect() {
  if (!dragged_) return;
  Vec2 shown = DraggedAt();
  // letGo judges the piece by DraggedAt, so the image stands on its target for that moment. It is
  // put back afterwards so that the way home begins where the player saw it.
  SelectingPuzzleImage->node->SetWorldPosition(_selectingPuzzleMoveTarget);  // a quick finger is ahead of its piece
  if (letGo) letGo();
  SelectingPuzzleImage->node->SetWorldPosition(shown);
  PuzzleContainer* slot = std::exchange(dragged_, nullptr).Get();
  // letGo has placed the piece: TakeAway emptied dragged_, and there is nothing to send back.
  if (!slot) return;
  slot->Collapse(false);
  returning_ = slot;
  The<SoundTrigger>().PlayBlockDrop(0);
  OnPuzzleContainerEndDrag.Raise(*slot);
}

void PuzzleBox::Land() {
  if (!returning_) return;
  returning_->PuzzleImage->node->SetActive(true);
  returning_ = nullptr;
  SelectingPuzzleImage->node->SetActive(false);
}

// The picture's own piece grows under it meanwhile.
void PuzzleBox::TakeAway(const Node& place) {
  constexpr float glides = .12f, fades = .1f;
  // A piece must be in the hand, as the slot is used without a check. Emptying dragged_ first
  // keeps Update from pulling the image after the finger while the tweens move it.
  PuzzleContainer* slot = std::exchange(dragged_, nullptr).Get();
  Node& image = *SelectingPuzzleImage->node;
  Tweens& tweens = The<Tweens>();
  tweens.MoveToWorld(image, place.WorldPosition(), glides).Eased(ease::OutQuad);
  tweens.ScaleTo(image, {1, 1}, glides);
  tweens.RotateTo(image, 0, glides);
  // The fade waits for the glide, so the image is hidden after .12 + .1 = .22 seconds.
  tweens.FadeTo(image, 0, fades).Delayed(glides).OnComplete([&image] { image.SetActive(false); });
  node->world.Destroy(*slot->node);
  OnPuzzleContainerEndDrag.Raise(*slot);
}

}  // namespace tumbro
