// The analytics service for single events of the game: a name, and a few values.
#pragma once
#include "analytics/ReportFile.h"
#include "platform/base/Services.h"

namespace tumbro {

class EngineAnalytics {
 public:
  virtual ~EngineAnalytics() = default;

  virtual void CustomEvent(const std::string& name, const Properties& values = {}) {
    The<ReportFile>().Add("engine", name, values);
  }
};

}  // namespace tumbro
