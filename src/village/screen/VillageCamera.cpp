/*
 * Keeps a view that slides sideways within the shown tribe's land. When a tribe is shown, or the
 * screen's ratio changes, the size of the view is chosen anew, two pairs of corner nodes are
 * placed on the land's border, and the camera returns to the middle. After that either a finger
 * moves it, through the base class, or a glide that ends inside the soft area. Both write the same
 * position, so each cancels or replaces a glide that still runs.
 */
#include "village/screen/VillageCamera.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Services.h"
#include "platform/input/Pointers.h"
#include "platform/input/Touchable.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Screen.h"
#include "toolkit/dialogs/TribeCameraScrollViewer.h"
#include "village/VillageNews.h"
#include "village/screen/VillageLand.h"
#include "village/tribe/Tribe.h"

namespace tumbro {

Type VillageCamera::Describe() {
  return Described<VillageCamera>("VillageCamera", {}, {Operation("Push", &VillageCamera::Push)},
                                  TypeOf<Scrollviewer>());
}

void VillageCamera::Created() {
  activeAxis.y = false;
  // Taken before CheckForPlatform first overwrites the size; later choices start from it again.
  usualSize = node->Get<Camera>()->halfHeight;
  VillageNews& news = The<VillageNews>();
  news.tribeShown.Add(*this, [this](Tribe& shown) {
    tribe = shown;
    SetBoundaries();
  });
  news.elementOpened.Add(*this, [this](TribeElements& element) { GoToXaxis(element.node->WorldPosition().x); });
}

// Both areas lie around the middle of the land, which is the middle of the world.
void VillageCamera::SetBoundaries() {
  constexpr float height = 6, unit = VillageLand::unit;
  constexpr float hair = .001f;  // no area is smaller than what is seen, however numbers are rounded
  // Must be fresh before CheckForPlatform, which chooses by it.
  ratio = The<Screen>().Ratio();
  bool anywhere = CheckForPlatform(tribe->Id());
  float land = (tribe->data->width / 2 + VillageLand::margin) / unit;
  float& size = node->Get<Camera>()->halfHeight;
  // A land 1640 wide reaches (820 + 180) / 200 = 5 units to each side. At a ratio of 0.8 half the
  // height is then at most 4.
  size = std::min(size, land * ratio);  // no screen is so wide that it shows what isn't there
  FindCameraSize();
  land += hair;
  // Without the margin, but never narrower than the view: for a width of 1640 and a view 9 wide,
  // 4.5 wins over 4.1.
  float rest = anywhere ? land : std::max(tribe->data->width / 2 / unit, widthCamera / 2) + hair;

  Node& border = *tribe->node->Get<VillageLand>()->border;
  auto mark = [&](const char* name, Vec2 place) {
    Node* corner = border.Child(name);
    corner->SetWorldPosition(place);
    return Ref(corner);
  };
  hardBoundary = {mark("HardBoundary/bottomLeft", {-land, -height}), mark("HardBoundary/TopRight", {land, height})};
  softBoundary = {mark("SoftBoundary/bottomLeft", {-rest, -height}), mark("SoftBoundary/TopRight", {rest, height})};
  The<Tweens>().Cancel(*this);
  node->SetWorldPosition({});
}

bool VillageCamera::CheckForPlatform(int tribeId) {
  constexpr float tall = 2, tablet = 1.5f;
  float& size = node->Get<Camera>()->halfHeight;
  size = usualSize;
  if (ratio >= tall) size = tribeId == 0 ? 5.95f : 5.15f;
  if (ratio > tablet) return false;
  bool near = tribeId != 1 && tribeId != 2;
  size = near ? 4.8f : 5.15f;
  return near;
}

void VillageCamera::Update() {
  if (!tribe) return;
  if (ratio != The<Screen>().Ratio()) SetBoundaries();
  const Pointer* touch = The<Pointers>().First();
  if (touch && touch->phase == Pointer::Phase::Began) {
    // Decided once, as the touch begins, so a drag from the land goes on when the finger passes
    // over something else.
    Touchable* touched = Pointers::At(touch->position);
    onLand = touched && touched->node->GetInParents<VillageLand>();
  }
  if (!The<TribeCameraScrollViewer>().ListenToEvents) return ResetDragStart();
  if (onLand || !touch) Scrollviewer::Update();
}

void VillageCamera::OnDragStart() {
  The<Tweens>().Cancel(*this);
  Scrollviewer::OnDragStart();
}

void VillageCamera::GoToXaxis(float xPos) {
  constexpr float wellInView = 2, seconds = .5f;
  float half = widthCamera / 2, x = node->WorldPosition().x;
  // In a view 7 wide, a building 1.4 from the middle leaves the camera alone, and one 1.6 away
  // moves it.
  if (std::abs(xPos - x) < half - wellInView) return;
  Glide(xPos, seconds);
}

void VillageCamera::Push(float way) {
  Glide(node->WorldPosition().x + way, .3f);
}

void VillageCamera::Glide(float x, float seconds) {
  float half = widthCamera / 2;
  float left = softBoundary.bottomLeftOfArea->WorldPosition().x + half;
  float right = softBoundary.TopRightOfArea->WorldPosition().x - half;
  // The camera's middle stays half a view inside: an area from -5 to 5 and a view 7 wide allow
  // -1.5 to 1.5. Where the view is wider than the area, left exceeds right, and clamp needs them
  // in order.
  float end = std::clamp(x, std::min(left, right), std::max(left, right));
  The<Tweens>().Cancel(*this);
  The<Tweens>()
      .ValueTo(*this, node->WorldPosition().x, end, seconds,
               [this](float at) {
                 node->SetWorldPosition({at, 0});
               })
      .Eased(ease::OutQuad);
}

}  // namespace tumbro
