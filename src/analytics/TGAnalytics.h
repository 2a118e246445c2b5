#pragma once
#include "persistence/servers/AnalyticsIds.h"

namespace tumbro {

class TGAnalytics final : public AnalyticsIds {};

}  // namespace tumbro
