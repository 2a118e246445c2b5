/*
 * Reads and changes the wisdom in the village's record, and tells listeners the difference.
 */
#include "village/shamo/WisdomManager.h"

#include <algorithm>

#include "persistence/records/Sums.h"
#include "platform/base/Services.h"
#include "village/records/TribedataSaver.h"

namespace tumbro {

Type WisdomManager::Describe() {
  return Described<WisdomManager>("WisdomManager", {}, {Operation("AddWisdom", &WisdomManager::AddWisdom)});
}

float WisdomManager::Wisdom() const {
  float stored = The<TribedataSaver>().GetFloat(FloatDataTypes::TotalWisdom);
  return stored == -1 ? 0 : stored;  // how older records say that there is none
}

int32_t WisdomManager::Whole() const {
  constexpr float most = mostOfAnything;
  // Limited first, so that the conversion can't overflow; then fractions are cut off, 2.7 to 2.
  return int32_t(std::clamp(Wisdom(), -most, most));
}

void WisdomManager::SetWisdom(float wisdom) {
  float added = wisdom - Wisdom();
  if (added == 0) return;
  The<TribedataSaver>().SetFloat(FloatDataTypes::TotalWisdom, wisdom);
  // Raised after storing, so listeners that ask for the total get the new one.
  changed.Raise(added);
}

}  // namespace tumbro
