#pragma once
#include <array>
#include <optional>

#include "engine/boosters/BoosterIcon.h"
#include "persistence/records/GameBoosters.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "toolkit/time/Every.h"

namespace tumbro {

// One booster's button.
class BoosterButton final : public Component {
 public:
  static Type Describe();

  BoosterName booster = BoosterName::CleanBoard;
  Ref<BoosterIcon> icon;
  Ref<Image> halo;  // a shade over the button: there is none to use
  Ref<Image> plus;  // lock, plus, or the badge under the count; none without a picture
  Ref<Label> count;
  std::string spriteBoosterPlus, spriteBoosterFull, spriteBoosterLocked;
  bool showsRefill = false;  // the shade draws back until the next one is there

  void Created() override;
  void Use();
  void Buy();

  void Draw(const Booster&);
  void ShowCollector();  // in the colour that it would take
};

// Keeps the booster buttons in step with the player's stock: on a slow beat, as they refill by themselves, and at once
// when it has changed.
class BlowingTimeCounter final : public Component {
 public:
  static Type Describe();

  void Created() override;
  void Update() override;

 private:
  std::optional<tumbro::Every> beat_;
};

}  // namespace tumbro
