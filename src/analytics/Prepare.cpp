/*
 * Sets up the reports at the start of the game, in a fixed order: the engine, the ids, the news
 * that lead to reports, the sender, `DORevora`, and last the facade. The sender exists only if the
 * deployment names an https address.
 */
#include "analytics/Prepare.h"

#include "analytics/DORevora.h"
#include "analytics/ReportNews.h"
#include "analytics/ReportSender.h"
#include "analytics/Safely.h"
#include "analytics/TGASample.h"
#include "engine/Prepare.h"
#include "persistence/PlayerNews.h"
#include "persistence/servers/AnalyticsIds.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/Services.h"
#include "platform/network/Http.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

// Asks anew at each call, so a change made by `Identify` is seen at once.
struct IdsOfReports final : AnalyticsIds {
  std::string GetDeviceId() override { return The<EventAnalytics>().DeviceId(); }
  std::string GetDistinctId() override { return The<EventAnalytics>().DistinctId(); }
};

void PrepareSending() {
  const std::string& address = The<DeploymentSettings>().AnalyticsServerUrl;
  if (address.empty()) return;
  if (!IsSafeAddress(address)) return LogError("the reports' server must have an https address: " + address);
  auto& sender = The<World>().Kept().Add("ReportSender").Add<ReportSender>();
  // The handler holds a reference to the sender, which therefore has to live as long as it can be
  // called.
  The<PlayerNews>().accountDeleting.Add(sender, [&sender] { sender.Forget(); });
}

}  // namespace

void PrepareAnalytics() {
  PrepareEngine();
  Services::Current().Provide<AnalyticsIds>(std::make_unique<IdsOfReports>());
  ReportNews();
  PrepareSending();
  The<DORevora>().Prepare();  // first, so that at the end the last event is "app_quit"
  The<Templates>().Know<TGASample>();
  TGAnalytics& facade = The<TGAnalytics>();
  // With the setting off, someone else must call `Init` on the facade.
  if (The<DeploymentSettings>().AnalyticsAutoInit) Safely("the start", [&] { facade.Init(); });
}

}  // namespace tumbro
