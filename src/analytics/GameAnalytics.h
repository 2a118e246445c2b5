// The analytics service that collects errors and the flow of the game's currencies.
#pragma once
#include "analytics/ReportFile.h"
#include "persistence/PlayerNews.h"
#include "platform/base/Services.h"

namespace tumbro {

// Writes errors and currency flows to `ReportFile`, in the groups "errors" and "resources". Both
// methods are virtual, so a subclass can deliver them elsewhere.
class GameAnalytics {
 public:
  using Severity = tumbro::Severity;
  enum class FlowType { Source, Sink };

  virtual ~GameAnalytics() = default;

  // The severity goes out as its number, so reordering that enum changes what the reports mean.
  virtual void NewErrorEvent(Severity severity, const std::string& text) {
    The<ReportFile>().Add("errors", "error", {{"severity", int64_t(severity)}, {"text", text}});
  }
  // The direction lies in the record's name, not in the sign: 50 spent should come as `Sink` with
  // 50, since the amount is written as given.
  virtual void NewResourceEvent(FlowType flow, const std::string& currency, int32_t amount, const std::string& itemType,
                                const std::string& itemId) {
    const char* name = flow == FlowType::Source ? "source" : "sink";
    The<ReportFile>().Add("resources", name,
                          {{"currency", currency}, {"amount", amount}, {"itemType", itemType}, {"itemId", itemId}});
  }
};

}  // namespace tumbro
