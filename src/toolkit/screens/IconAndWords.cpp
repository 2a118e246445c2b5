#include "toolkit/screens/IconAndWords.h"

#include <algorithm>

#include "platform/paint/Mirroring.h"
#include "platform/scene/Look.h"

namespace tumbro {

Type IconAndWords::Describe() {
  return Described<IconAndWords>("IconAndWords", {Field("words", &IconAndWords::words)});
}

void IconAndWords::BecameEnabled() {
  words->align = Align::Left;
}

void IconAndWords::Inherit(Look& look) {
  if (!words->node->Active()) return;
  float spare = words->node->Extent().x - words->Layout().size.x;
  look.sink.x += std::max(0.f, spare) / 2 * Mirroring::Sign(*node);
}

}  // namespace tumbro
