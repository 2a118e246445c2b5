#include "village/screen/VillageShaman.h"

#include <array>

#include "platform/motion/Rig.h"
#include "platform/motion/Whim.h"
#include "platform/scene/Services.h"
#include "village/VillageNews.h"
#include "village/buildings/TribeElements.h"

namespace tumbro {

Type Shaman_tribe_Animation::Describe() {
  return Described<Shaman_tribe_Animation>("Shaman_tribe_Animation", {},
                                           {Operation("GetHappy", &Shaman_tribe_Animation::GetHappy)});
}

void Shaman_tribe_Animation::Created() {
  VillageNews& news = The<VillageNews>();
  news.elementChanged.Add(*this, [this](TribeElements& element, ElementChange change) {
    if (change == ElementChange::UpgradeComplete) GetHappy(element.data->id);
  });
}

void Shaman_tribe_Animation::GetHappy(int happiness) {
  constexpr std::array cheers{"cheer", "dance", "twirl", "wave", "bow"};
  size_t chosen = happiness < 0 ? size_t(The<Whim>().Below(int(cheers.size()))) : size_t(happiness) % cheers.size();
  auto* rig = node->Get<Rig>();
  rig->Play(cheers[chosen]);
  rig->Queue("idle");
}

}  // namespace tumbro
