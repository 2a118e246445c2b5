// The analytics service's names for this installation. The servers are told of them.
#pragma once
#include <string>

namespace tumbro {

class AnalyticsIds {
 public:
  virtual ~AnalyticsIds() = default;

  virtual std::string GetDeviceId() { return {}; }
  virtual std::string GetDistinctId() { return {}; }
};

}  // namespace tumbro
