/*
 * Ties each setting's name to the member that holds it and returns the pairs as the Type of
 * DeploymentSettings.
 */
#include "engine/rules/DeploymentSettings.h"

namespace tumbro {

Type DeploymentSettings::Describe() {
  using Settings = DeploymentSettings;
  // The quoted names are independent of the members: renaming a member leaves its quoted name as
  // it was, and a new member stays undescribed until it gets a Field here. Strings and int64_t
  // numbers can share the list because each member pointer carries its own type.
  return Described<Settings>(
      "DeploymentSettings",
      {Field("UserServerPrefix", &Settings::UserServerPrefix),
       Field("ServerAddressPrefix", &Settings::ServerAddressPrefix), Field("GameRateUrl", &Settings::GameRateUrl),
       Field("GameRateUrlUnified", &Settings::GameRateUrlUnified),
       Field("GameRateDeepLinkAndroid", &Settings::GameRateDeepLinkAndroid),
       Field("FBInviteUrl", &Settings::FBInviteUrl), Field("FBInviteImageUrl", &Settings::FBInviteImageUrl),
       Field("PrivacyPolicyUrl", &Settings::PrivacyPolicyUrl), Field("TermsOfServiceUrl", &Settings::TermsOfServiceUrl),
       Field("ContactEmailAddress", &Settings::ContactEmailAddress),
       Field("SupportEmailTrelm", &Settings::SupportEmailTrelm),
       Field("LeaderboardGooglePlayID", &Settings::LeaderboardGooglePlayID),
       Field("AdjustAppToken", &Settings::AdjustAppToken), Field("AdjustAppSecret", &Settings::AdjustAppSecret),
       Field("AdjustAppInfo1", &Settings::AdjustAppInfo1), Field("AdjustAppInfo2", &Settings::AdjustAppInfo2),
       Field("AdjustAppInfo3", &Settings::AdjustAppInfo3), Field("AdjustAppInfo4", &Settings::AdjustAppInfo4)});
}

}  // namespace tumbro
