// The way into the village and out of it.
#pragma once
#include <functional>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "shell/story/ScenesBehindClouds.h"

namespace tumbro {

void EnterTribe(int tribeId);                   // asks first when that ends a game
void PassClouds(std::function<void()> change);  // which shows another tribe, in the village
void LeaveVillage();                            // to an unfinished game, or home

class VillageClouds final : public ScenesBehindClouds {
 public:
  void Load(const std::string& scene) override;
};

// Holds the clouds closed while the village is loaded.
class TribeLoader final : public Component {
 public:
  static Type Describe();
  void Started() override;
};

// Stands in the scene "Tribe": opens the clouds once everything is there; the back key leads out.
class VillageDoor final : public Component {
 public:
  static Type Describe();
  void Started() override;
  void Leave() { LeaveVillage(); }
};

}  // namespace tumbro
