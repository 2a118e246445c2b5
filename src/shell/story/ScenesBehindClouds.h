// A change of scene that deserves a curtain.
#pragma once
#include <string>

#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"

namespace tumbro {

class ScenesBehindClouds {
 public:
  virtual ~ScenesBehindClouds() = default;

  // The clouds close, and part again in the new scene.
  virtual void Load(const std::string& scene) { The<Scenes>().Load(scene); }
};

}  // namespace tumbro
