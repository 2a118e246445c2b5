/*
 * Keeps the shaman at a place on the land although his node lies on the screen. Each frame notes
 * how long the view has rested, lets him walk if he is free to, and then turns his distance from
 * the view into a screen position. Animation names serve as his state: he sets out only from idle,
 * so watching and cheering hold him where he is.
 */
#include "village/screen/VillageShaman.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "platform/base/Services.h"
#include "platform/motion/Rig.h"
#include "platform/motion/Whim.h"
#include "platform/paint/Camera.h"
#include "village/VillageNews.h"
#include "village/buildings/TribeElements.h"

namespace tumbro {

Type Shaman_tribe_Animation::Describe() {
  return Described<Shaman_tribe_Animation>("Shaman_tribe_Animation", {},
                                           {Operation("GetHappy", &Shaman_tribe_Animation::GetHappy)});
}

void Shaman_tribe_Animation::Created() {
  atStart_ = node->place.position.x;
  VillageNews& news = The<VillageNews>();
  // The camera goes back to the middle on the same news, so he starts there as well.
  news.tribeShown.Add(*this, [this](Tribe&) { at_ = 0; });
  news.elementChanged.Add(*this, [this](TribeElements& element, ElementChange change) {
    if (change == ElementChange::UpgradeEnter && !element.data->totem) Watch(element);
    if (change == ElementChange::UpgradeComplete) GetHappy(element.data->id);
  });
}

void Shaman_tribe_Animation::GetHappy(int happiness) {
  constexpr std::array cheers{"cheer", "dance", "twirl", "wave", "bow"};
  // Building 7 gives 7 % 5 = 2, a twirl, each time.
  size_t chosen = happiness < 0 ? size_t(The<Whim>().Below(int(cheers.size()))) : size_t(happiness) % cheers.size();
  auto* rig = node->Get<Rig>();
  Face(false);
  rig->Play(cheers[chosen]);
  // Without this he would never be idle again, and so never walk.
  rig->Queue("idle");
}

void Shaman_tribe_Animation::Watch(const TribeElements& building) {
  Face(building.node->WorldPosition().x < at_);
  node->Get<Rig>()->Play("watch");
}

void Shaman_tribe_Animation::Face(bool left) {
  float& across = node->place.scale.x;
  across = left ? -std::abs(across) : std::abs(across);
}

void Shaman_tribe_Animation::LateUpdate() {
  Camera* camera = Camera::Main();
  if (!camera) return;
  float view = camera->node->WorldPosition().x, seconds = node->world.clock.delta;
  rested_ = view == std::exchange(lastView_, view) ? rested_ + seconds : 0;
  Follow(view, seconds);
  // Screen units for one unit of the world: a parent 1920 high and a half height of 4.8 give 200.
  float unit = node->Parent()->Extent().y / (2 * camera->halfHeight);
  node->place.position.x = atStart_ + (at_ - view) * unit;
}

void Shaman_tribe_Animation::Follow(float view, float seconds) {
  constexpr float patience = .3f, near = .9f, speed = 3.2f, outOfSight = 4.5f;
  auto* rig = node->Get<Rig>();
  bool walks = rig->IsPlaying("walk");
  float way = view - at_;
  // With the view at 10 and him at 0, he is put at 5.5 at once, whatever he is doing.
  at_ += way - std::clamp(way, -outOfSight, outOfSight);  // nobody waits for him long
  way = view - at_;
  // Patience and distance matter only for setting out; once he walks, he goes on until he arrives.
  if (!walks && (!rig->IsPlaying("idle") || rested_ < patience || std::abs(way) < near)) return;
  float step = speed * seconds;
  if (std::abs(way) > step) {
    if (!walks) rig->Play("walk");
    Face(way < 0);
    at_ += std::copysign(step, way);
  } else {
    // The last step is cut to fit, or he would overshoot and turn to and fro.
    at_ = view;
    Face(false);
    rig->Play("idle");
  }
}

}  // namespace tumbro
