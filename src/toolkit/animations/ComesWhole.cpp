/*
 * Multiplies alpha by 0 until Pictures reports a progress of 1, then by a share that grows to 1 in
 * .12 seconds. Once Seen, it stays so until the component is enabled anew.
 */
#include "toolkit/animations/ComesWhole.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/input/Pointers.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Look.h"

namespace tumbro {

void ComesWhole::Inherit(Look& look) {
  constexpr double duration = .12;
  double now = node->world.clock.realTime;
  if (state_ != State::Seen) {
    bool isThere = The<Pictures>().Progress() == 1;
    // While it waits, since_ moves along with now, so the fade begins at 0 in the frame that finds
    // all loaded.
    since_ = state_ == State::New ? now - duration : now;  // nothing to wait for: at once
    state_ = isThere ? State::Seen : State::Waits;
  }
  if (state_ == State::Waits) The<Pointers>().SomethingCame();
  look.tint.a *= state_ == State::Waits ? 0 : float(std::min(1., (now - since_) / duration));
}

}  // namespace tumbro
