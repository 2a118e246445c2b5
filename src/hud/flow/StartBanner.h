#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// Two lines slide over the board, then the word that starts the game.
class StartBanner final : public Component {
 public:
  static Type Describe();
  static void Show(const std::string& first, const std::string& second);

  Ref<Node> shade;  // over the game
  Ref<Node> band;   // behind the lines
  Ref<Label> txtGameStartFirst;
  Ref<Label> txtGameStartSecond;
  Ref<Node> go;
  Ref<Label> txtGameStartThird;

  void Started() override;

 private:
  Routine OpenAfterTips();
  void Open();
  void Go();
};

}  // namespace tumbro
