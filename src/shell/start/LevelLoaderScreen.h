#pragma once
#include <memory>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Scenes.h"
#include "shell/start/SceneCover.h"

namespace tumbro {

// The first scene of the application, and the way between all others: whoever wants another scene puts a command into
// `GameData` and loads "LevelLoader". Without one the player goes on with an unfinished game, or to the home screen.
class LevelLoaderScreen final : public Component {
 public:
  static Type Describe();

  Ref<SceneCover> cover;

  void Started() override;
  void Update() override;

  void btn_AcceptConsentClicked();
  void LoadTutorialSkinSelect();  // a look is chosen, then the tutorial game begins

 private:
  void performGeneralInitializations();
  void CheckConsentForGDPR();
  void ObeyStoredOrders();
  bool continueLoading() const;
  bool WaitsForTheDay() const;

  std::shared_ptr<SceneLoading> next_;
  bool firstStart_ = false;  // of the application: all wait for the pictures
  bool loadingHome = false;  // the next scene is due, once nothing on the screen wants an answer first
};

}  // namespace tumbro
