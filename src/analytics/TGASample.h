// Shows how a feature reports something and asks which variant of a test it should be. Needs a test called "test" in
// the deployment settings.
#pragma once
#include "analytics/TGAnalytics.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/Component.h"

namespace tumbro {

class TGASample final : public Component {
 public:
  static Type Describe() { return Described<TGASample>("TGASample", {}); }

  void Started() override {
    TGAnalytics& analytics = The<TGAnalytics>();
    analytics.Track("event_name", {{"key", "value"}});
    LogInfo("ABTest Version: " + std::to_string(analytics.GetAbVersion("test")));
    analytics.ResetAbTests();
    LogInfo("ABTest Version: " + std::to_string(analytics.GetAbVersion("test")));
  }
};

}  // namespace tumbro
