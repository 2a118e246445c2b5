/*
 * Brings the node's children to the wanted number: surplus ones go from the back, those that stay
 * are filled again by index, and missing ones are made from the template.
 */
#include "toolkit/screens/Copies.h"

#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"

namespace tumbro {

Type Copies::Describe() {
  return Described<Copies>("Copies", {Field("original", &Copies::original)});
}

void Copies::Show(size_t count, const std::function<void(Node& copy, size_t index)>& fill) {
  while (node->Children().size() > count) node->world.DestroyNow(*node->Children().back());
  // With 3 children and a count of 5, the first 3 are reused.
  for (size_t i = 0; i < count; ++i) {
    if (i < node->Children().size()) {
      fill(*node->Children()[i], i);
    } else {
      The<Templates>().Make(original, *node, [&](Node& made) { fill(made, i); });
    }
  }
}

}  // namespace tumbro
