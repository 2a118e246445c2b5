// Accounts, addresses and keys of whoever runs the game: read from a settings file, empty without one, never in source.
#pragma once
#include <cstdint>
#include <string>

#include "platform/scene/Describe.h"

namespace tumbro {

struct DeploymentSettings {
  // Servers: secure base addresses, the first with the path "/api", the second without a path.
  std::string UserServerPrefix;
  std::string ServerAddressPrefix;

  // Links and addresses shown to players
  std::string GameRateUrl;              // the game's page in the store
  std::string GameRateUrlUnified;       // the same, for sharing
  std::string GameRateDeepLinkAndroid;  // opens the store's own application
  std::string FBInviteUrl;
  std::string FBInviteImageUrl;
  std::string PrivacyPolicyUrl;
  std::string TermsOfServiceUrl;
  std::string ContactEmailAddress;
  std::string SupportEmailTrelm;

  // Outside services
  std::string LeaderboardGooglePlayID;
  std::string AdjustAppToken;
  int64_t AdjustAppSecret = 0;
  int64_t AdjustAppInfo1 = 0;
  int64_t AdjustAppInfo2 = 0;
  int64_t AdjustAppInfo3 = 0;
  int64_t AdjustAppInfo4 = 0;

  static Type Describe();
};

}  // namespace tumbro
