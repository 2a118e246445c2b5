/*
 * Waits a random one to five seconds, makes a star on a randomly picked picture, and starts over.
 */
#include "toolkit/animations/StarSparkle.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Whim.h"
#include "platform/paint/Image.h"
#include "platform/scene/Templates.h"

namespace tumbro {

void StarSparkle::Started() {
  After(The<Whim>().Range(1.f, 5.f), [this] {
    if (Running()) Sparkle();
    // Rearms even when nothing was running, so that the sparkling picks up again later.
    Started();
  });
}

void StarSparkle::Sparkle() {
  auto pictures = node->AllBelow<Image>();
  if (pictures.empty()) return;
  The<Templates>().Make("toolkit/StarSparkle"_template, *The<Whim>().Pick(pictures)->node);
}

}  // namespace tumbro
