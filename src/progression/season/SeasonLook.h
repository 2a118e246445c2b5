#pragma once
#include "platform/base/Describe.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "progression/season/BattlePassSchedule.h"

namespace tumbro {

// Dresses a screen in a season's pictures. Whatever it lacks stays away.
class SeasonLook final : public Component {
 public:
  static Type Describe();

  Ref<Label> title;
  Ref<Image> header, emblem, scenery, background, road;
  std::vector<Ref<Image>> signs;   // small ones, in the air
  std::vector<Ref<Image>> prizes;  // the one at the road's end

  void Show(const BattlePassScheduleItem&);
};

}  // namespace tumbro
