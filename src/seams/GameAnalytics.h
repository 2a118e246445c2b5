// The analytics service that collects errors and the flow of the game's currencies.
#pragma once
#include <cstdint>
#include <string>

namespace tumbro {

class GameAnalytics {
 public:
  enum class Severity { Debug, Info, Warning, Error, Critical };
  enum class FlowType { Source, Sink };

  virtual ~GameAnalytics() = default;

  virtual void NewErrorEvent(Severity, const std::string& /*text*/) {}
  virtual void NewResourceEvent(FlowType, const std::string& /*currency*/, int32_t /*amount*/,
                                const std::string& /*itemType*/, const std::string& /*itemId*/) {}
};

}  // namespace tumbro
