#include "persistence/servers/TrelmGM.h"

#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/scene/Services.h"

namespace tumbro {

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
