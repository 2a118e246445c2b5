// The analytics service that collects errors and the flow of the game's currencies.
#pragma once
#include <cstdint>
#include <string>

#include "persistence/PlayerNews.h"

namespace tumbro {

class GameAnalytics {
 public:
  using Severity = tumbro::Severity;
  enum class FlowType { Source, Sink };

  void NewErrorEvent(Severity, const std::string& /*text*/) {}
  void NewResourceEvent(FlowType, const std::string& /*currency*/, int32_t /*amount*/, const std::string& /*itemType*/,
                        const std::string& /*itemId*/) {}
};

}  // namespace tumbro
