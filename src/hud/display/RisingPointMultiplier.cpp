/*
 * Composes the text of a rising multiplier once, on creation, shifts it sideways by chance and
 * sets off a haptic pulse. Since all is read in Created, multiplier and timeGranted must be set
 * before that; later changes have no effect on the text.
 */
#include "hud/display/RisingPointMultiplier.h"

#include <string>

#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Whim.h"
#include "platform/paint/Label.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

// Left and right of the middle.
Vec2 RoomFor(int32_t multiplier) {
  // The pair is the least and the greatest shift: 4 goes 2 to 3.25 to the left, 8 goes 1.5 to 3 to
  // the right, and the others fall on either side.
  if (multiplier == 2) return {-1, 1};
  if (multiplier == 4) return {-3.25f, -2};
  return multiplier == 8 ? Vec2{1.5f, 3} : Vec2{-2, 2};
}

bool HasWord(int32_t multiplier) {
  for (int32_t one : {2, 4, 8, 16, 32, 64}) {
    if (one == multiplier) return true;
  }
  return false;
}

}  // namespace

Type RisingPointMultiplier::Describe() {
  using R = RisingPointMultiplier;
  return Described<R>("RisingPointMultiplier",
                      {Field("multiplier", &R::multiplier), Field("timeGranted", &R::timeGranted)});
}

void RisingPointMultiplier::Created() {
  std::string number = std::to_string(multiplier), text = "x" + number;
  // For 4 with 5 seconds granted, the text is "x4", then the word for 4 and then the seconds, each
  // on a smaller line of its own. For 3 there is no word, so no text is looked up for it.
  if (HasWord(multiplier)) text += "\n<size=64>" + Texts::Get("txt_Multiplier_" + number) + "</size>";
  if (timeGranted > 0) text += "\n<size=48>" + Texts::Format("txt_SecondsGranted", timeGranted) + "</size>";
  node->Get<Label>()->SetText(text);
  Vec2 room = RoomFor(multiplier);
  // Added to the place it was given, so whoever creates it still decides where the middle is.
  node->place.position.x += The<Whim>().Range(room.x, room.y);
  iOSHapticFeedback::Instance().Trigger(iOSFeedbackType::ImpactMedium);
}

}  // namespace tumbro
