// As many copies of a template as there are things to show: the rows of a list, the cards of a hand. Their node's
// layout puts them in order.
#pragma once
#include <functional>
#include <string>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

class Copies final : public Component {
 public:
  static Type Describe();

  std::string original;  // the template

  // Copies that are there already stay, so `fill` sets everything that may differ, both ways.
  void Show(size_t count, const std::function<void(Node& copy, size_t index)>& fill);
};

}  // namespace tumbro
