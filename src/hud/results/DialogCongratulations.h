#pragma once
#include <string>

#include "hud/results/Congratulation.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// Shows one gift: a picture, what it is, and a line about it.
class DialogCongratulations final : public Dialog {
 public:
  static Type Describe();

  Ref<Node> panel;
  Ref<Image> picture;
  Ref<Label> txtCongratTitle, txtCongratText1, txtCongratText2;

  void init(const Gift&);
  void HidePanel();

 private:
  struct Content {
    std::string picture, name, description;
  };
  static Content Of(const Gift&);
  static Content OfNewRank(const Reward&);
  static Content OfReward(const Reward&);
};

}  // namespace tumbro
