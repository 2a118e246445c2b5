#pragma once
#include "persistence/records/GameBoosters.h"
#include "platform/base/Describe.h"
#include "platform/paint/Image.h"
#include "platform/scene/Component.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {

// Shows a booster on its node's image as the player's skin draws it.
class BoosterIcon final : public Component {
 public:
  static Type Describe();

  BoosterName type = BoosterName::CleanBoard;
  SkinBoosterIconType iconType = SkinBoosterIconType::NORMAL;

  void Created() override;
  void Show(SkinBoosterIconType);
  void OnSkinChanged();
};

}  // namespace tumbro
