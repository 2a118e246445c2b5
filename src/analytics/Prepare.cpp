#include "analytics/Prepare.h"

#include "analytics/ReportNews.h"
#include "analytics/TGAnalytics.h"
#include "engine/Prepare.h"
#include "platform/scene/Services.h"

namespace tumbro {

void PrepareAnalytics() {
  PrepareEngine();
  Services::Current().Provide<AnalyticsIds>(std::make_unique<TGAnalytics>());
  ReportNews();
}

}  // namespace tumbro
