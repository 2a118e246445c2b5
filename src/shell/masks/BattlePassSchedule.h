// Which season a mask belongs to.
#pragma once
#include <cstdint>

namespace tumbro {

class BattlePassSchedule {
 public:
  virtual ~BattlePassSchedule() = default;

  // The season's place in the schedule, -1 when none has that mask.
  virtual int32_t GetPriceOfMaskAndItsSeasonId(int32_t /*mask*/, int32_t& /*price*/) { return -1; }
};

}  // namespace tumbro
