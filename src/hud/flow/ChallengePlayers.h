#pragma once
#include <cstdint>
#include <optional>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// The two who compete in a challenge, each with a picture, a name and a score. Away in any other game.
class ChallengePlayers final : public Component {
 public:
  static Type Describe();

  Ref<Node> me, them;  // of "hud/PlayerCard"

  void Show(std::optional<int32_t> myScore);  // none before the game

 private:
  static void ShowPlayer(Node& card, const std::string& name, std::optional<int32_t> score, const std::string& picture,
                         const std::string& facebookId);
};

}  // namespace tumbro
