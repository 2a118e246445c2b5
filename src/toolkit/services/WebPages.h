// The game's pages on its publisher's web site.
#pragma once
namespace tumbro::Constants {

inline constexpr const char* PrivacyPolicyUrl = "https://tumbro.example/privacy-policy.html";
inline constexpr const char* SupportEmailTrelm = "support@tumbro.example";
inline constexpr const char* TermsOfServiceUrl = "https://tumbro.example/terms-of-service.html";
// Followed by "/ID/picture?width=…&height=…".
inline constexpr const char* SocialPicturesUrl = "https://people.tumbro.example";

}  // namespace tumbro::Constants
