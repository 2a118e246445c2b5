#pragma once
#include <functional>
#include <string>

#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/widgets/Button.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// A tip during a game: what a booster does, or what the sparkling bonus brick is.
class DialogMessageWithImage final : public Dialog {
 public:
  static Type Describe();
  Ref<Label> txtGameMessageImage;
  Ref<Image> imgGameMessageImage;
  Ref<Button> btnGameMessageImageContinue;
  Ref<Node> amount;  // that the shop sells at once
  Ref<Label> price;

  void init(std::string messageType);  // "Blowing", "Collector", "Smasher" or "Bonus"
  // The player has none left: the button sells some, and closes the tip once it has.
  void Sell(int32_t gems, std::function<bool()> buy);
  void Hide() override;
};

}  // namespace tumbro
