#pragma once
#include <string>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/paint/Image.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Opens the choice of skins, at home or while the pause holds the game. Until the player has seen that once, the one at
// home wears a "new" badge and pulses.
class SkinSelectButton final : public Component {
 public:
  enum class Location { HOME, INGAME };
  static Type Describe();

  Location myLocation = Location::HOME;
  Ref<Image> face;                          // shows which skin is to be had…
  std::vector<std::string> skinSpriteList;  // …while another one is worn, and while the classic one is
  Ref<Image> selectedSkinObject;            // may show the worn skin besides
  std::vector<std::string> skinSelectedSpriteList;
  Ref<Node> imgNew;
  std::string skinSelectedEffect;  // a template, shown on `SkinTransform` when another skin is chosen
  Ref<Node> skinTransform;

  void btnShowSkinSelection_Clicked(bool hasPlayButton);
  void MarkSeen();  // the player knows where the skins are
  void ChangeStatus();
  void SetEnabledState(bool enabled);  // only its look: paler while it isn't
  void InitSkinChangedEffect();

  void Started() override;
  void Update() override;

 private:
  bool isNew = false;
};
inline auto Names(SkinSelectButton::Location*) {
  return std::array{"HOME", "INGAME"};
}

}  // namespace tumbro
