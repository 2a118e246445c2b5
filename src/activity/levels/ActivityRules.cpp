#include "activity/levels/ActivityRules.h"

#include <algorithm>

#include "platform/files/ContentTable.h"

namespace tumbro {

Type PlusStep5Config::Describe() {
  using P = PlusStep5Config;
  return Described<P>("PlusStep5Config",
                      {Field("StepNum", &P::stepNum).Attribute(), Field("Price", &P::price).Attribute()});
}

Type ActivityRules::Describe() {
  using R = ActivityRules;
  return Described<R>("ActivityRules", {Field("PlusStep5ConfigList", &R::plusStep5ConfigList),
                                        Field("SpecialBrickConfig", &R::specialBrickConfig)});
}

const PlusStep5Config& ActivityRules::GetConfigByRevivalCount(int32_t count) const {
  return plusStep5ConfigList[std::clamp(count, 0, int32_t(plusStep5ConfigList.size()) - 1)];
}

ActivityRules GetActivityRules() {
  auto rules = ReadContentTable<ActivityRules>("ActivityLevels");
  std::string fault = rules.specialBrickConfig.FindFault();
  if (rules.plusStep5ConfigList.empty()) fault = "no extra steps are for sale";
  if (!fault.empty()) throw BadRecord("ActivityLevels: " + fault);
  return rules;
}

}  // namespace tumbro
