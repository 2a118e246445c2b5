/*
 * Carries stored reports to the server with one batch under way at a time. `Update` asks
 * `ReportFile` for lines once they are due, `Send` hands them to `Http`, and `Answered` drops the
 * batch and sets the next time. `busy_` stays set from the request until an empty batch or an
 * answer. Each callback keeps the value of `forgotten_` it started with and does nothing if
 * `Forget` has raised it since.
 */
#include "analytics/ReportSender.h"

#include <algorithm>

#include "analytics/EventAnalytics.h"
#include "analytics/ReportFile.h"
#include "persistence/Consent.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/network/Connection.h"
#include "platform/network/Http.h"
#include "platform/scene/World.h"

namespace tumbro {

void ReportSender::Update() {
  World& world = node->world;
  if (busy_ || world.clock.realTime < due_ || !MayReport()) return;
  if (The<EventAnalytics>().network == AnalyticsNetworks::Wifi && The<Connection>().OnlyMobile()) {
    // On a mobile connection, when only Wi-Fi is allowed, the question is put off by one spacing
    // instead of being asked every frame.
    due_ = world.clock.realTime + spacing_;
    return;
  }
  busy_ = true;
  // The lines are handed over on the file's thread, so they are posted to the world before any
  // member is touched. `self` and the count are tested there, just before use.
  The<ReportFile>().ReadBatch([this, &world, self = Ref<ReportSender>(this), known = forgotten_](std::string lines) {
    world.Post([this, self, known, lines = std::move(lines)] {
      if (self && known == forgotten_) Send(lines);
    });
  });
}

void ReportSender::Forget() {
  ++forgotten_;
  // The outdated callbacks won't clear this any more, so it has to happen here or sending would
  // stop for good.
  busy_ = false;
}

void ReportSender::Send(const std::string& lines) {
  if (lines.empty()) {
    busy_ = false;
    due_ = node->world.clock.realTime + spacing_;
    return;
  }
  const DeploymentSettings& settings = The<DeploymentSettings>();
  std::string mode = TypeOf<AnalyticsModes>()->Print(&settings.AnalyticsMode);
  HttpRequest request{.url = settings.AnalyticsServerUrl,
                      .body = lines,
                      .headers = {{"Content-Type", "application/x-ndjson"},
                                  {"X-App-Id", settings.AnalyticsAppId},
                                  {"X-Mode", mode},
                                  {"X-Device-Id", The<EventAnalytics>().DeviceId()}}};
  The<Http>().Send(*this, std::move(request), [this, known = forgotten_](const HttpAnswer& answer) {
    if (known == forgotten_) Answered(answer);
  });
}

void ReportSender::Answered(const HttpAnswer& answer) {
  constexpr int badRequest = 400;
  bool delivered = answer.IsTaken();
  if (!delivered) LogWarning("reports aren't accepted: " + (answer.error.empty() ? "redirected" : answer.error));
  // A refused batch is dropped as well, since sending it again would block all later reports.
  // Other failures keep it for the next try.
  if (delivered || answer.status == badRequest) The<ReportFile>().DropBatch();  // it will never be able to read them
  // Failures stretch the wait from 10 to 20, 40 and so on; after 320 comes 600, not 640. One
  // success brings it back to 10.
  spacing_ = delivered ? spacing : std::min(spacing_ * 2, longestSpacing);
  due_ = node->world.clock.realTime + spacing_;
  busy_ = false;
}

}  // namespace tumbro
