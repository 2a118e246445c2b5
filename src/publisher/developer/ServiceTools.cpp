/*
 * Puts buttons into the developers' drawer that exercise the analytics services, the publisher's
 * server and the local test server. The sample tools send made-up reports and flush them, so that
 * their arrival can be watched from the other side. The remaining questions are asked over the
 * network, and their answers or errors come back later as a message on the screen.
 */
#include "publisher/developer/ServiceTools.h"

#include <cmath>

#include "analytics/DORevora.h"
#include "analytics/GameLog.h"
#include "analytics/TGASample.h"
#include "persistence/servers/DeploymentSettings.h"
#include "persistence/servers/TrelmGM.h"
#include "persistence/time/TimeHelper.h"
#include "platform/files/Numbers.h"
#include "platform/network/GetRecord.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"
#include "shell/developer/DeveloperTools.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/UILoader.h"
#include "videos/AdsRequestHelper.h"

namespace tumbro {
namespace {

// Every way to change what the service knows of a player. Nothing of it stays.
void SendSampleProperties() {
  // Two properties made for the sample, one a number and one a list, since adding and appending
  // need different kinds of value.
  constexpr const char* number = "sample_number";
  constexpr const char* list = "sample_list";
  TGAnalytics& analytics = The<TGAnalytics>();
  analytics.UserSetOnce({{number, 1}});
  analytics.UserAdd({{number, 1}});
  analytics.UserAppend({{list, std::vector<std::string>{"one"}}});
  // This has to follow the other user calls, because adding or appending after it would create the
  // properties anew.
  analytics.UserUnset({number, list});
  // The scene is read by a callback rather than fixed here. It is meant for the one sample event.
  analytics.SetDynamicSuperProperties([] { return Properties{{"scene", The<Scenes>().Active()}}; });
  analytics.Track("sample");
  // An empty callback takes its place, so that later events don't carry the sample's scene.
  analytics.SetDynamicSuperProperties({});
}

// One of each that the game itself doesn't send: whoever sets up a service sees them arrive.
void SendSampleReports() {
  DORevora& reports = The<DORevora>();
  reports.LogVideoBlockChance(1, 1, 0, 1);
  reports.LogAdDebug(
      {.adUnit = "sample", .event = "load", .networkName = "sample", .source = The<AdsRequestHelper>().getAdSource()});
  reports.ReportDebug("sample", "the developers' drawer");
  reports.LogATTStatus(ATTStatus::Authorized, {});
  GameLog& milestones = The<GameLog>();
  milestones.RewardedGameEndWatched();
  milestones.LogDailyReward(1, "Gem");
  milestones.LogDailyRewardChest_Clicked(1);
  milestones.LogRateWindowShow();
  milestones.LogFacebookInvite(1);
  milestones.LogFacebookInviteFail();
  SendSampleProperties();
  The<World>().Scene().Add("TGASample").Add<TGASample>();
  // Asks for sending now, so that the reports needn't wait for a later batch.
  The<TGAnalytics>().Flush();
}

// Binds the social account again if there is one, then asks for the configuration without waiting
// for the binding's answer. A failed request shows its code instead of the settings.
void ShowPublisher() {
  TrelmGM& publisher = The<TrelmGM>();
  if (!publisher.SocialId.empty()) publisher.BindSocialAccount(0, publisher.SocialId);
  auto loaded = [&publisher] {
    // The configuration may be read without a check here, since LoadConfig stores it before it
    // reports success.
    const TrelmConfig& config = *publisher.Config;
    // Both times are in UTC, so the time zone doesn't count. A server at 12:00:30 while the device
    // says 12:00:00 gives 30 and reads as ahead by 30 seconds; the other way round gives -30, and
    // the sign turns into the word behind.
    double ahead = Seconds(config.serverTime.ToUtc() - DateTime::UtcNow());
    Tell(std::string("Gift codes: ") + (config.allowGiftCode ? "yes" : "no") +
         "\nUpgrade: " + (config.forceUpgrade ? "forced" : "as you like") + "\nIts clock is " +
         (ahead < 0 ? "behind by " : "ahead by ") + TimeHelper::FormatTime(std::llround(std::abs(ahead))));
  };
  publisher.LoadConfig(loaded, [](int code) { Tell("The publisher's server: " + std::to_string(code)); });
}

// What tools/game-server has been told to do wrong.
struct ServerBehaviour {
  int32_t status = 0;
  float delay = 0;

  static Type Describe() {
    return Described<ServerBehaviour>(
        "ServerBehaviour", {Field("status", &ServerBehaviour::status), Field("delay", &ServerBehaviour::delay)});
  }
};

void ShowTestServer() {
  const std::string& site = The<DeploymentSettings>().TimeSite;
  // The control address exists on the test server, so a time site on another machine is not asked
  // at all.
  if (!OnThisMachine(site)) return ShowDeveloperRemark("The game has been started without tools/game-server");
  GetRecord<ServerBehaviour>(
      UILoader::Instance(), site + "control",
      [](const ServerBehaviour& server) {
        Tell("The test server answers with " + std::to_string(server.status) + " after " + FormatNumber(server.delay) +
             " s");
      },
      [](const std::string& error) { Tell("The test server: " + error); });
}

}  // namespace

// Compiled for builds with TUMBRO_DEVELOPER; in others the header's empty inline function stands
// in, and callers needn't tell the difference.
void PrepareServiceTools() {
  AddDeveloperTool("Sample reports", SendSampleReports, "Services");
  AddDeveloperTool(
      "Delete the reported player", [] { The<TGAnalytics>().UserDelete(); }, "Services");
  AddDeveloperTool("Publisher", ShowPublisher, "Services");
  AddDeveloperTool("Test server", ShowTestServer, "Services");
}

}  // namespace tumbro
