// Hides the way into the village and out of it behind clouds. Each scene has clouds of its own, made when they are
// first wanted. Closed on leaving the village, they are closed again in the loader, and open in the scene after it.
#pragma once
#include <functional>

#include "platform/scene/Component.h"
#include "village/clouds/CloudCurtain.h"

namespace tumbro {

class CloudTribeController final : public Component {
 public:
  static CloudTribeController& Instance();  // the present scene's

  // `OnComplete` runs once, when the clouds have closed or opened; not when another state comes before that.
  void GotoState(cloudState, std::function<void()> OnComplete = {});
  bool Covers() const { return covers_; }  // something is on its way already

 private:
  Routine Open();

  Ref<CloudCurtain> cloud;
  std::function<void()> opened_;
  bool covers_ = false;
};

// What the next scenes have to know.
struct CloudPassage {
  bool MapToGamePart = false;  // the village was left through closed clouds
};
void CheckForMapToGamePartActions();  // in every new scene

}  // namespace tumbro
