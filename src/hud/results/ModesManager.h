// The look of the next game, chosen on the results screen: classic, cat or winter.
#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

class ModesButton : public Component {
 public:
  static Type Describe();
  Ref<Node> tick, untick;

  void SetState(bool selected);
};

// Closed until the shaman is of rank 15.
class ButtonWinter_EndGame final : public ModesButton {
 public:
  static Type Describe();
  Ref<Node> Mylock;
  bool ForTest = false;  // opens earlier

  static bool IsOpen();
  // Decided once: players from before the winter had a rank of its own keep it open.
  static void SettleVersion();
  void CheckLockActivation();
  void Started() override { CheckLockActivation(); }
};

class ModesManager final : public Component {
 public:
  enum class Modes : int32_t { classic, cat, winter, nothing };

  static Type Describe();
  std::vector<Ref<Node>> Themes;          // one for each mode
  std::vector<Ref<ModesButton>> buttons;  // the same
  Ref<Node> winter;                       // what else is only seen in winter

  Modes Mode() const { return mode; }
  void SetMode(Modes);
  void LoadData();

  // `isSkinChange`: the player has chosen it.
  void GoToNormalTheme(bool isSkinChange);
  void GoToCatTheme(bool isSkinChange);
  void GoToWinterTheme();

  void Started() override { LoadData(); }

 private:
  void ChangeSkin(int32_t skinIndex, bool isSkinChange);
  void WinterSetting();

  Modes mode = Modes::nothing;
};
inline auto Names(ModesManager::Modes*) {
  return std::array{"classic", "cat", "winter", "nothing"};
}

// The special themes are played with the classic skin; after them the player's own comes back.
class SkinThemeHandler final : public Component {
 public:
  static Type Describe();
  Event<> settled;  // what shows the chosen skin looks again

  void DoSkinSetting();
  void Started() override { DoSkinSetting(); }
};

}  // namespace tumbro
