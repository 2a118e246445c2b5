/*
 * Works out a hop, a squash on landing and a rest from the real time since the component was
 * enabled, and writes them into the look that Inherit is handed. BecameEnabled sets the start,
 * which Inherit moves only while resting. With the default fields a round lasts .42 + .2 + 2 =
 * 2.62 seconds.
 */
#include "toolkit/animations/Beckon.h"

#include <cmath>
#include <numbers>

#include "platform/base/Services.h"
#include "platform/scene/Look.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/Attention.h"

namespace tumbro {

Type Beckon::Describe() {
  return Described<Beckon>(
      "Beckon", {Field("reach", &Beckon::reach), Field("hops", &Beckon::hops), Field("hopSeconds", &Beckon::hopSeconds),
                 Field("rest", &Beckon::rest), Field("delay", &Beckon::delay)});
}

void Beckon::BecameEnabled() {
  begin_ = node->world.clock.realTime + delay;
}

void Beckon::Inherit(Look& look) {
  double since = node->world.clock.realTime - begin_;
  if (since < 0) return;
  constexpr float landing = .2f;
  float hopping = float(hops) * hopSeconds;
  float now = float(std::fmod(since, hopping + landing + rest));
  bool resting = now >= hopping + landing;
  // With the defaults the round is set back to .62 seconds, so a full rest follows once the guide
  // is done.
  if (resting && The<Attention>().IsElsewhere(*node)) begin_ += since - hopping - landing;  // its rest begins anew
  if (now < hopping) {
    float share = std::fmod(now, hopSeconds) / hopSeconds;
    // A parabola: 0 at both ends of a hop, the whole reach in the middle, 10.5 of 14 at a quarter.
    look.placement.toWorld = look.placement.toWorld * Matrix{1, 0, 0, 1, 0, reach * 4 * share * (1 - share)};
  } else if (now < hopping + landing) {
    float squash = .1f * std::sin(std::numbers::pi_v<float> * (now - hopping) / landing);
    look.placement.toWorld = look.placement.toWorld * Matrix{1 + squash, 0, 0, 1 - squash, 0, 0};
  }
}

}  // namespace tumbro
