/*
 * Fills the settings from XML in up to two passes and supplies public time sources on request.
 * Init reads the shipped file, then the one that the environment names, so the later pass has the
 * last word. Each pass works on a copy that replaces the settings only when the whole file could
 * be read; a file that can't be opened or understood is logged and leaves them as they were. The
 * field tables tie the names in the files to the members.
 */
#include "persistence/servers/DeploymentSettings.h"

#include <cstdlib>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/Records.h"

namespace tumbro {

// Both are attributes of the test's own element, as in name="panel" amount="3", not elements
// inside it.
Type AbTest::Describe() {
  return Described<AbTest>("AbTest",
                           {Field("name", &AbTest::name).Attribute(), Field("amount", &AbTest::amount).Attribute()});
}

Type AttributionEvent::Describe() {
  using Event = AttributionEvent;
  return Described<Event>("AttributionEvent",
                          {Field("name", &Event::name).Attribute(), Field("token", &Event::token).Attribute()});
}

void DeploymentSettings::Init() {
  // The order matters: read the other way round, the shipped file would override what the named
  // one sets.
  Read(The<Folders>().content / "data" / "DeploymentSettings.xml");
  if (const char* named = std::getenv("TUMBRO_SETTINGS")) Read(named);
}

void DeploymentSettings::Read(const std::string& path) {
  std::string text;
  if (auto error = ReadFile(path, text)) return LogError("can't read " + path + ": " + error.message());
  // The copy starts with the values set so far, so the second file needs to hold only what differs
  // from the first.
  DeploymentSettings read = *this;
  try {
    ReadXml(text, path, ValueOf(read), Blanks::Skipped);
    *this = read;
  } catch (const BadRecord& error) {
    // Nothing of the broken file has reached the settings by now, not even the fields before the
    // fault. Exceptions other than BadRecord go on to the caller.
    LogError(error.what());
  }
}

// Call it after Init, since the public addresses are empty until a file gives them. Site and
// server are filled separately: with a site of our own but no server, the site stays and only the
// server becomes the public one.
void DeploymentSettings::UsePublicTime() {
  if (TimeSite.empty()) TimeSite = PublicTimeSite;
  if (TimeServer.empty()) TimeServer = PublicTimeServer;
}

Type DeploymentSettings::Describe() {
  using Settings = DeploymentSettings;
  // A setting needs a line here as well as a member, or the files can't set it. The quoted name is
  // the one the files use, so changing it cuts off values already written under the old one.
  return Described<Settings>("DeploymentSettings",
                             {Field("UserServerPrefix", &Settings::UserServerPrefix),
                              Field("ServerAddressPrefix", &Settings::ServerAddressPrefix),
                              Field("GameManagementPrefix", &Settings::GameManagementPrefix),
                              Field("LogStoreUrl", &Settings::LogStoreUrl),
                              Field("KeepLogs", &Settings::KeepLogs),
                              Field("GameRateUrl", &Settings::GameRateUrl),
                              Field("GameRateUrlUnified", &Settings::GameRateUrlUnified),
                              Field("GameRateDeepLinkAndroid", &Settings::GameRateDeepLinkAndroid),
                              Field("FBInviteUrl", &Settings::FBInviteUrl),
                              Field("PrivacyPolicyUrl", &Settings::PrivacyPolicyUrl),
                              Field("TermsOfServiceUrl", &Settings::TermsOfServiceUrl),
                              Field("SupportEmailTrelm", &Settings::SupportEmailTrelm),
                              Field("ContactEmailAddress", &Settings::ContactEmailAddress),
                              Field("SocialPicturesUrl", &Settings::SocialPicturesUrl),
                              Field("LeaderboardGooglePlayID", &Settings::LeaderboardGooglePlayID),
                              Field("AdjustAppToken", &Settings::AdjustAppToken),
                              Field("AdjustAppSecret", &Settings::AdjustAppSecret),
                              Field("AdjustAppInfo1", &Settings::AdjustAppInfo1),
                              Field("AdjustAppInfo2", &Settings::AdjustAppInfo2),
                              Field("AdjustAppInfo3", &Settings::AdjustAppInfo3),
                              Field("AdjustAppInfo4", &Settings::AdjustAppInfo4),
                              Field("AttributionEvents", &Settings::AttributionEvents),
                              Field("AnalyticsServerUrl", &Settings::AnalyticsServerUrl),
                              Field("AnalyticsAppId", &Settings::AnalyticsAppId),
                              Field("AnalyticsAutoInit", &Settings::AnalyticsAutoInit),
                              Field("AnalyticsLog", &Settings::AnalyticsLog),
                              Field("AnalyticsMode", &Settings::AnalyticsMode),
                              Field("AnalyticsNetwork", &Settings::AnalyticsNetwork),
                              Field("AbTests", &Settings::AbTests),
                              Field("AssetServerUrl", &Settings::AssetServerUrl),
                              Field("AssetServerKey", &Settings::AssetServerKey),
                              Field("AssetClientKey", &Settings::AssetClientKey),
                              Field("BundleKey", &Settings::BundleKey),
                              Field("TimeSite", &Settings::TimeSite),
                              Field("TimeServer", &Settings::TimeServer),
                              Field("PublicTimeSite", &Settings::PublicTimeSite),
                              Field("PublicTimeServer", &Settings::PublicTimeServer),
                              Field("VideoTrouble", &Settings::VideoTrouble)});
}

}  // namespace tumbro
