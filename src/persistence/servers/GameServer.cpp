#include "persistence/servers/GameServer.h"

#include "persistence/servers/NetEnc.h"
#include "platform/base/Log.h"
#include "platform/network/Http.h"
#include "platform/scene/Node.h"
#include "platform/scene/Services.h"
#include "platform/scene/World.h"

namespace tumbro {

void AskServer(Component& asker, const std::string& address, const std::string& text,
               std::function<void(const ServerReply&)> answered, double patience) {
  if (!IsSafeAddress(address)) {
    LogError("the game server's address must begin with https: " + address);
    return asker.After(0, [answered] { answered({.error = "Network error"}); });
  }
  const Clock& clock = asker.node->world.clock;
  HttpRequest request{.url = address,
                      .body = NetEnc::encContent(text),
                      .headers = {{"Content-Type", NetEnc::getContentType()}},
                      .seconds = patience};
  auto open = [answered, address, &clock, start = clock.realTime](const HttpAnswer& answer) {
    ServerReply reply{.seconds = float(clock.realTime - start)};
    if (!answer.error.empty()) {
      LogWarning(address + ": " + answer.error);
      reply.error = "Network error";
    } else {
      try {
        reply.text = NetEnc::decContent(answer.body);
      } catch (const BadEnvelope& error) {
        LogWarning(address + ": " + error.what());
        reply.error = "Bad reply";
      }
    }
    answered(reply);
  };
  The<Http>().Send(asker, std::move(request), open);
}

}  // namespace tumbro
