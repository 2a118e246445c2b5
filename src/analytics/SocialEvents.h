// The social network's own list of what its users reach in the game.
#pragma once
#include "analytics/ReportFile.h"
#include "platform/base/Services.h"

namespace tumbro {

class SocialEvents {
 public:
  virtual ~SocialEvents() = default;

  virtual void LogAppEvent(const std::string& name, const Properties& parameters = {}) {
    The<ReportFile>().Add("social", name, parameters);
  }
};

}  // namespace tumbro
