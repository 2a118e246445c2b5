/*
 * Makes loading a scene an operation that a template can call, with the scene's name as its
 * argument. It keeps no state: the name comes with the call and is moved on to `Scenes`.
 */
#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/base/Services.h"
#include "platform/scene/Component.h"
#include "platform/scene/Scenes.h"

namespace tumbro {

// A button's way into any scene: <TempGoToScene/><Button clicked="TempGoToScene.GoToScene(Settings)"/>
class TempGoToScene final : public Component {
 public:
  static Type Describe() {
    return Described<TempGoToScene>("TempGoToScene", {}, {Operation("GoToScene", &TempGoToScene::GoToScene)});
  }
  void GoToScene(std::string sceneName) { The<Scenes>().Load(std::move(sceneName)); }
};

}  // namespace tumbro
