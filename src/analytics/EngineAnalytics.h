// The analytics service for single events of the game: a name, and a few values.
#pragma once
#include <map>
#include <string>

namespace tumbro {

class EngineAnalytics {
 public:
  void CustomEvent(const std::string& /*name*/, const std::map<std::string, std::string>& /*values*/ = {}) {}
};

}  // namespace tumbro
