/*
 * Sends one enveloped text to the game's server and hands the outcome to the asker as a
 * ServerReply. Two steps share that reply: the first opens the envelope and lets `read` parse the
 * text, the second adds the time taken and any network error, then calls `answered`.
 */
#include "persistence/servers/GameServer.h"

#include <memory>

#include "persistence/servers/NetEnc.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/network/Http.h"
#include "platform/scene/Node.h"
#include "platform/scene/World.h"

namespace tumbro {

void AskServer(Component& asker, const std::string& address, const std::string& text,
               std::function<void(const std::string&)> read, std::function<void(const ServerReply&)> answered,
               double patience) {
  if (!IsSafeAddress(address)) {
    LogError("the game server's address must begin with https: " + address);
    // Even a refused address is answered by a later call, so `answered` doesn't run before
    // AskServer returns.
    return asker.After(0, [answered] { answered({.error = "Network error"}); });
  }
  auto reply = std::make_shared<ServerReply>();
  auto open = [reply, read = std::move(read), address](const HttpAnswer& answer) {
    try {
      reply->text = NetEnc::decContent(answer.body);
      // The text is stored before it is parsed, so a "Bad reply" can still carry text: look at the
      // error first.
      if (read) read(reply->text);
    } catch (const std::exception& error) {
      LogWarning(address + ": " + error.what());
      reply->error = "Bad reply";
    }
  };
  HttpRequest request{.url = address,
                      .body = NetEnc::encContent(text),
                      .headers = {{"Content-Type", NetEnc::getContentType()}},
                      .seconds = patience,
                      .read = open};
  const Clock& clock = asker.node->world.clock;
  The<Http>().Send(asker, std::move(request),
                   [reply, answered, address, &clock, start = clock.realTime](const HttpAnswer& answer) {
                     reply->seconds = float(clock.realTime - start);
                     if (!answer.error.empty()) {
                       LogWarning(address + ": " + answer.error);
                       // Takes the place of a "Bad reply" noted before.
                       reply->error = "Network error";
                     }
                     answered(*reply);
                   });
}

}  // namespace tumbro
