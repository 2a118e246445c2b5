// Accounts, addresses and keys of whoever runs the game, from content/data/DeploymentSettings.xml; the file that the
// environment variable TUMBRO_SETTINGS names goes before that. What neither has is empty, and the game plays without.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "platform/base/Describe.h"

namespace tumbro {

struct AbTest {  // each device sees one of `amount` variants
  std::string name;
  int32_t amount = 0;  // 0: not any more

  static Type Describe();
};

struct AttributionEvent {
  std::string name, token;

  static Type Describe();
};

enum class AnalyticsModes {
  Normal,
  Debug,     // the server tells what it can't understand
  DebugOnly  // and keeps nothing
};
inline auto Names(AnalyticsModes*) {
  return std::array{"Normal", "Debug", "DebugOnly"};
}

enum class AnalyticsNetworks { Default = 1, Wifi, Any };  // Wifi: not those of phones
inline auto Names(AnalyticsNetworks*) {
  using Network = AnalyticsNetworks;
  return EnumNames<Network>{{"Default", Network::Default}, {"Wifi", Network::Wifi}, {"Any", Network::Any}};
}

struct DeploymentSettings {
  // Servers: secure base addresses, the first with the path "/api", the next two without a path.
  std::string UserServerPrefix;
  std::string ServerAddressPrefix;
  std::string GameManagementPrefix;  // the publisher's, for letters
  std::string LogStoreUrl;           // takes the logs of earlier runs, by PUT; empty: no log is written
  bool KeepLogs = false;             // writes logs without a store too, and keeps those that a store has

  // Links and addresses shown to players
  std::string GameRateUrl;              // the game's page in the store
  std::string GameRateUrlUnified;       // the same, for sharing
  std::string GameRateDeepLinkAndroid;  // opens the store's own application
  std::string FBInviteUrl;              // where invited friends get the game
  std::string PrivacyPolicyUrl;
  std::string TermsOfServiceUrl;
  std::string SupportEmailTrelm;    // for whoever needs help
  std::string ContactEmailAddress;  // for opinions
  std::string SocialPicturesUrl;    // of friends, followed by "/ID/picture?width=…&height=…"

  // Outside services
  std::string LeaderboardGooglePlayID;
  std::string AdjustAppToken;
  int64_t AdjustAppSecret = 0;
  int64_t AdjustAppInfo1 = 0;
  int64_t AdjustAppInfo2 = 0;
  int64_t AdjustAppInfo3 = 0;
  int64_t AdjustAppInfo4 = 0;
  std::vector<AttributionEvent> AttributionEvents;  // one that isn't listed is never sent

  // Reports of how the game is played. Without an address they stay on the device.
  std::string AnalyticsServerUrl;
  std::string AnalyticsAppId;
  bool AnalyticsAutoInit = true;  // else reports begin when something calls `TGAnalytics::Init`
  bool AnalyticsLog = false;      // the log shows them too
  AnalyticsModes AnalyticsMode = AnalyticsModes::Normal;
  AnalyticsNetworks AnalyticsNetwork = AnalyticsNetworks::Any;  // over which they are sent
  std::vector<AbTest> AbTests;

  // Newer pictures and levels. Without an address only those that ship with the game are there.
  std::string AssetServerUrl;  // a secure base address without a path
  std::string AssetServerKey;  // the server's public key, Base64 of a SubjectPublicKeyInfo
  std::string AssetClientKey;  // the game's own, Base64 of an RSAPrivateKey
  std::string BundleKey;       // that bundles are enciphered with

  // Who tells the time: any site that dates its answers, any NTP server. Empty: nobody. The site is asked once a
  // start, unless the game server has told the time; the NTP server only if the site is silent, or far from the
  // device's clock.
  std::string TimeSite;
  std::string TimeServer;
  // Strangers' ones, for the game that people play; tests and tools leave them alone.
  std::string PublicTimeSite;
  std::string PublicTimeServer;

  // For trying things: how the network of rewarded videos fails, see FilmNetwork. Empty: it doesn't.
  std::string VideoTrouble;

  // Takes the public ones where there are none of our own.
  void UsePublicTime();

  void Init();
  static Type Describe();

 private:
  void Read(const std::string& path);
};

}  // namespace tumbro
