/*
 * Shows or hides a guide's sign frame by frame. A guide enters Attention when it is created, and
 * Show then asks there whether this one is in turn; Rests adds the rhythm of showing and pausing.
 * The sign and the others are switched in opposition, so one stands where the other doesn't.
 */
#include "toolkit/dialogs/Guide.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Screen.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {
Type Guide::Describe() {
  return Described<Guide>("Guide",
                          {Field("sign", &Guide::sign), Field("others", &Guide::others), Field("order", &Guide::order),
                           Field("taps", &Guide::taps), Field("tapSeconds", &Guide::tapSeconds)});
}

void Guide::Created() {
  The<Attention>().Enter(*this);
}

void Guide::Want(bool wanted) {
  wanted_ = wanted;
  Show();
}

// A lock on touches usually means that a dialog covers the guide. A guide that sits inside a
// dialog is due all the same.
bool Guide::IsDue() const {
  if (!wanted_ || !Running()) return false;
  return The<BoardLock>().Holders(BoardLock::Touches) == 0 || node->GetInParents<Dialog>();
}

bool Guide::IsSeen() const {
  const Camera* camera = Camera::Of(*sign);
  // Without a camera the world position is taken as screen coordinates. Points exactly on the edge
  // count as seen.
  Vec2 at = camera ? camera->ToScreen(sign->WorldPosition()) : sign->WorldPosition();
  const Screen& screen = The<Screen>();
  return at.x >= 0 && at.y >= 0 && at.x <= float(screen.width) && at.y <= float(screen.height);
}

void Guide::Show() {
  bool inTurn = The<Attention>().GuideInTurn() == this;
  // Losing the turn forgets the rhythm, so the next turn starts with the short delay again.
  if (!inTurn) begin_ = -1;
  // Rests is asked in turn only, because it starts the clock as a side effect.
  bool shown = inTurn && !Rests();
  sign->SetActive(shown);
  if (others) others->SetActive(!shown);
}

// With 3 taps of 1.1 seconds and a turn that starts at 100, the sign is hidden until 100.7 and
// shown until 104. Without a touch it returns at 114, this time with no delay; a touch at 110 puts
// that off until 120.
bool Guide::Rests() {
  constexpr double untilItComes = .7;  // not between two panels
  constexpr double atALoss = 10;       // seconds without a touch
  if (taps == 0) return false;
  double now = node->world.clock.time, tapped = taps * tapSeconds;
  if (begin_ < 0) begin_ = now + untilItComes;
  if (now < begin_ + tapped) return now < begin_;
  if (now - std::max(begin_ + tapped, The<Attention>().LastTouch()) < atALoss) return true;
  begin_ = now;
  return false;
}

}  // namespace tumbro
