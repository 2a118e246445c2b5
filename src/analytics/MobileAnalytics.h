// The analytics service of the phone's maker.
#pragma once
#include <functional>

#include "analytics/ReportFile.h"
#include "platform/base/Services.h"

namespace tumbro {

class MobileAnalytics {
 public:
  virtual ~MobileAnalytics() = default;

  // Whether it can be used here, or why not. May answer later, and on any thread.
  virtual void CheckDependencies(std::function<void(const std::string& problem)> checked) { checked({}); }
  virtual void LogEvent(const std::string& name) { The<ReportFile>().Add("mobile", name); }
};

}  // namespace tumbro
