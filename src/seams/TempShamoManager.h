// Gathers shamo while a move plays out.
#pragma once
#include <cstdint>

namespace tumbro {

class TempShamoManager {
 public:
  virtual ~TempShamoManager() = default;

  virtual void AddShamoTemp(int32_t /*amount*/) {}
  virtual void SendShamoTempToManager() {}
};

}  // namespace tumbro
