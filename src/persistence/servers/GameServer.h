// One exchange with the game's server: a text out, a text back, both in envelopes.
#pragma once
#include <functional>
#include <string>

namespace tumbro {

class Component;

struct ServerReply {
  std::string error{};  // why there is no text
  std::string text{};
  float seconds = 0;  // that it took
};

// Answers later, on the main thread, unless the one who asks is gone by then. Only secure addresses are asked. Before
// that `read` makes something of the text on another thread; it throws when the text can't be read: a "Bad reply".
void AskServer(Component& asker, const std::string& address, const std::string& text,
               std::function<void(const std::string&)> read, std::function<void(const ServerReply&)> answered,
               double patience = 30);

}  // namespace tumbro
