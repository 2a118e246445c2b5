/*
 * Places a tribe's land in the world, scaled from pixels to units, and holds its picture group
 * from creation to destruction. While it exists, a timer stirs a random building, and the far
 * layer is shifted after the camera has moved. Presses close the tribe's open menu, and the wheel
 * is passed on to the camera.
 */
#include "village/screen/VillageLand.h"

#include "platform/base/Services.h"
#include "platform/motion/Whim.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Pictures.h"
#include "village/screen/VillageCamera.h"
#include "village/screen/VisualPart.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {

Type VillageLand::Describe() {
  return Described<VillageLand>("VillageLand", {Field("far", &VillageLand::far), Field("border", &VillageLand::border)},
                                {}, TypeOf<Touchable>());
}

void VillageLand::Created() {
  constexpr float middle = 960;
  const TribeData* data = node->Get<Tribe>()->data;
  if (!data) return;  // nobody lives here
  // Stays empty when there is no picture of its own; Destroyed then has nothing to drop.
  if (The<Pictures>().Has(data->LandPicture("near"))) pictures_ = "tribe-" + std::to_string(data->id);
  if (!pictures_.empty()) The<Pictures>().LoadInBackground(pictures_);
  node->place.scale = {1 / unit, 1 / unit};
  // A land 2000 wide has its left edge at -1000 / 200 = -5, so it ends at 5.
  node->place.position = Vec2{-data->width / 2, middle} / unit;
  farAt_ = far->place.position.x;
}

void VillageLand::Started() {
  constexpr double pause = 2.7;
  Every(pause, [this] { LiveABit(); });
}

// One building at a time, and not every time.
void VillageLand::LiveABit() {
  const auto& buildings = node->Get<Tribe>()->GetElements();
  if (buildings.empty()) return;
  TribeElements& building = *The<Whim>().Pick(buildings);
  // An unbuilt building that was picked simply lets this turn pass.
  bool lives = building.GetCurrentLevel() > 0 || building.data->totem;
  if (lives) building.node->Get<VisualPart>()->LiveABit();
}

void VillageLand::LateUpdate() {
  // When the camera goes 300 pixels, the far layer goes 200 along and seems to move only 100.
  // Counting from farAt_ each time keeps errors from adding up.
  constexpr float followed = 2 / 3.f;
  if (Camera* camera = Camera::Main())
    far->place.position.x = farAt_ + camera->node->WorldPosition().x * unit * followed;
}

void VillageLand::Destroyed() {
  if (!pictures_.empty()) The<Pictures>().DropGroup(pictures_);
}

void VillageLand::Inherit(Look& look) {
  look.unit = 1;
}

void VillageLand::Pressed(const Pointer&) {
  The<TribeManager>().FadeOutActiveMenuInActiveTribe();
}

bool VillageLand::Wheeled(float notches) {
  constexpr float step = .9f;
  auto* camera = node->world.FindComponent<VillageCamera>();
  if (camera) camera->Push(-notches * step);
  return camera;
}

}  // namespace tumbro
