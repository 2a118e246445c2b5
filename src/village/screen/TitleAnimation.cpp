/*
 * Stops the village camera's scrolling, hides the title for .2 seconds and then lets it spring to
 * full size. The camera's switch is shared, so `Destroyed` has to turn it on again, or the village
 * could no longer be scrolled.
 */
#include "village/screen/TitleAnimation.h"

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "toolkit/dialogs/TribeCameraScrollViewer.h"

namespace tumbro {

Type titleAnimation::Describe() {
  return Described<titleAnimation>("titleAnimation",
                                   {Field("xAxis", &titleAnimation::xAxis), Field("yAxis", &titleAnimation::yAxis)});
}

void titleAnimation::Started() {
  The<TribeCameraScrollViewer>().ListenToEvents = false;
  node->SetActive(false);
  After(.2, [this] { Anim(); });
}

void titleAnimation::Anim() {
  constexpr float small = .4f, seconds = 1;
  Vec2 full = node->place.scale;
  // A chosen axis grows from .4 to 1, whatever its scale was; the other keeps its own.
  if (xAxis) node->place.scale.x = small, full.x = 1;
  if (yAxis) node->place.scale.y = small, full.y = 1;
  node->SetActive(true);
  The<Tweens>().ScaleTo(*node, full, seconds).Eased(ease::OutElastic);
}

void titleAnimation::Destroyed() {
  The<TribeCameraScrollViewer>().ListenToEvents = true;
}

}  // namespace tumbro
