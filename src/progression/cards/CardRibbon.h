#pragma once
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "progression/cards/CardCollections.h"

namespace tumbro {

// A collection's name on a ribbon of its colour.
class CardRibbon final : public Component {
 public:
  static Type Describe();

  Ref<Image> ribbon;
  Ref<Label> title;
  bool large = false;  // a screen's title

  void Show(const CardCollection&);
};

}  // namespace tumbro
