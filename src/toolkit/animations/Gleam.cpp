/*
 * Slides the look sideways across the parent, worked out from the real time, then holds it at the
 * far end for the rest. It needs a parent, whose width helps to set the way.
 */
#include "toolkit/animations/Gleam.h"

#include <cmath>

#include "platform/base/Services.h"
#include "platform/motion/Whim.h"
#include "platform/scene/Look.h"

namespace tumbro {

Type Gleam::Describe() {
  return Described<Gleam>("Gleam", {Field("passing", &Gleam::passing), Field("rest", &Gleam::rest)});
}

void Gleam::BecameEnabled() {
  begin_ = node->world.clock.realTime + The<Whim>().Range(0.f, .5f);
}

void Gleam::Inherit(Look& look) {
  double since = node->world.clock.realTime - begin_;
  float share = since < 0 ? 0 : float(std::fmod(since, passing + rest)) / passing;
  // With a parent 200 wide and a light of 40 it goes from -120 to 120: if centred, it begins and
  // ends just beside the parent.
  float way = node->Parent()->Extent().x + look.placement.extent.x;
  look.placement.toWorld = look.placement.toWorld * Matrix{1, 0, 0, 1, way * (std::min(share, 1.f) - .5f), 0};
}

}  // namespace tumbro
