/*
 * Shows the publisher's configuration in the log and keeps the player's id current in the saved
 * record. Both rest on the virtual requests of TrelmGM, whose own versions fail at once with
 * `unreachable`, so success needs a derived service. Describe lists fields and operations by name.
 */
#include "persistence/servers/TrelmGM.h"

#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Records.h"

namespace tumbro {

Type TrelmConfig::Describe() {
  using Config = TrelmConfig;
  return Described<Config>("TrelmConfig",
                           {Field("allowGiftCode", &Config::allowGiftCode), Field("serverTime", &Config::serverTime),
                            Field("forceUpgrade", &Config::forceUpgrade)});
}

Type TrelmGM::Describe() {
  return Described<TrelmGM>(
      "TrelmGM", {Field("SocialId", &TrelmGM::SocialId), Field("Config", &TrelmGM::Config)},
      {Operation("LoadConfig", &TrelmGM::ShowConfig), Operation("BindSocialAccount", &TrelmGM::BindAccount)});
}

void TrelmGM::ShowConfig() {
  // An implementation has to fill Config before it reports success, since the optional is
  // dereferenced here.
  LoadConfig([this] { LogInfo("the publisher's configuration: " + WriteJson(ValueOf(*Config))); },
             [](int code) { LogInfo("the publisher's configuration doesn't come: " + std::to_string(code)); });
}

// `kept` also runs when the id is empty or unchanged, but not after a failure.
void RefreshPlayerId(std::function<void()> kept) {
  auto retrieved = [kept = std::move(kept)](const std::string& userId) {
    UserPref& player = Player();
    if (!userId.empty() && player.trelmGMUserId != userId) {
      player.trelmGMUserId = userId;
      SavePlayer();
    }
    if (kept) kept();
  };
  The<TrelmGM>().RequestUserId(retrieved, [](int code) {
    std::string error = "OnUserIdFail error code : " + std::to_string(code);
    code == TrelmGM::unreachable ? LogInfo(error) : LogError(error);
  });
}

}  // namespace tumbro
