/*
 * Describes the table of rules for reading, checks its values and picks the offer of extra steps
 * that is due.
 */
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
  // With three offers, counts 0, 1 and 2 get their own and 5 gets the third. The list must not be
  // empty: the upper bound would be -1, below the lower one, which clamp doesn't allow.
  return plusStep5ConfigList[std::clamp(count, 0, int32_t(plusStep5ConfigList.size()) - 1)];
}

// Empty when the rules can be used, else the line in the table and the first fault found. A price
// of 0 passes, 0 steps don't.
std::string ActivityRules::FindFault() const {
  if (plusStep5ConfigList.empty()) return "1: no extra steps are for sale";
  for (const PlusStep5Config& offer : plusStep5ConfigList) {
    if (offer.stepNum <= 0 || offer.price < 0) {
      return std::to_string(offer.sourceLine) + ": extra steps that are none, or cost less than nothing";
    }
  }
  std::string fault = specialBrickConfig.FindFault();
  return fault.empty() ? "" : std::to_string(specialBrickConfig.sourceLine) + ": " + fault;
}

ActivityRules GetActivityRules() {
  return ReadContentTable<ActivityRules>("ActivityLevels");
}

}  // namespace tumbro
