// The analytics service's names for this installation.
#pragma once
#include <string>

namespace tumbro {

class TGAnalytics {
 public:
  virtual ~TGAnalytics() = default;

  virtual std::string GetDeviceId() { return {}; }
  virtual std::string GetDistinctId() { return {}; }
};

}  // namespace tumbro
