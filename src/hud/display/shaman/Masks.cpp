/*
 * Turns a mask's index into its picture and puts it on the shaman's rig. WearMask handles the
 * rig's own mask itself and passes the others on to WearMaskPicture. Both set the same properties
 * of the mask and of the two eye parts, so masks can be changed in any order without a trace of
 * the last one.
 */
#include "hud/display/shaman/Masks.h"

#include <array>

#include "platform/base/Named.h"

namespace tumbro {

namespace {

// The place in this list is the index that the player's data keeps, so new masks belong at the
// end: one put in between would change what players already wear. Places 0 to 9 are the ones that
// UnlockNextShamanMask hands out.
const std::array masks = {"masks/00-heartwood"_picture, "masks/01-toadstool"_picture, "masks/02-sunflower"_picture,
                          "masks/03-owl"_picture,       "masks/04-boulder"_picture,   "masks/05-frog"_picture,
                          "masks/06-moon"_picture,      "masks/07-ember"_picture,     "masks/08-wave"_picture,
                          "masks/09-leaf"_picture,      "masks/10-frost"_picture,     "masks/11-gemheart"_picture,
                          "masks/12-butterfly"_picture, "masks/13-acorn"_picture,     "masks/14-pumpkin"_picture,
                          "masks/15-raindrop"_picture,  "masks/16-fox"_picture,       "masks/17-bee"_picture,
                          "masks/18-cactus"_picture,    "masks/19-shell"_picture,     "masks/20-coral"_picture,
                          "masks/21-hedgehog"_picture,  "masks/22-raven"_picture,     "masks/23-ladybird"_picture,
                          "masks/24-berry"_picture,     "masks/25-sun"_picture,       "masks/26-thunder"_picture,
                          "masks/27-dewdrop"_picture,   "masks/28-pinecone"_picture,  "masks/29-bear"_picture,
                          "masks/30-fish"_picture,      "masks/31-turtle"_picture,    "masks/32-peacock"_picture,
                          "masks/33-walnut"_picture,    "masks/34-bat"_picture,       "masks/35-star"_picture,
                          "masks/36-honey"_picture,     "masks/37-clover"_picture,    "masks/38-magma"_picture,
                          "masks/39-tulip"_picture,     "masks/40-snail"_picture,     "masks/41-rainbow"_picture,
                          "masks/42-dragonfly"_picture, "masks/43-dawn"_picture,      "masks/44-firefly"_picture,
                          "masks/45-blossom"_picture,   "masks/46-crab"_picture,      "masks/47-maize"_picture,
                          "masks/48-cherry"_picture,    "masks/49-pearl"_picture};

}  // namespace

std::string MaskPicture(int32_t maskIndex) {
  // Valid from 0 to 49; -1 and 50 both give the first mask. The range is checked before the cast,
  // which would turn a negative index into a huge one.
  return masks[size_t(maskIndex >= 0 && maskIndex < MaskCount() ? maskIndex : 0)];
}

int32_t MaskCount() {
  return int32_t(masks.size());
}

// The rig's own mask is the first. The others are drawn around the middle of the face, and their eyes stay open: his
// lids only fit the first.
void WearMask(Rig& shaman, int32_t maskIndex) {
  std::string picture = MaskPicture(maskIndex);
  // Pictures are compared and not indexes, so that an index out of range, such as 99, also ends up
  // with the rig's own mask.
  if (picture != MaskPicture(0)) return WearMaskPicture(shaman, picture);
  Rig::Part& mask = shaman.PartNamed("mask");
  // The rig has its own drawing for the first mask, which fits at full size and without an offset,
  // so the list's picture isn't used here.
  mask.picture = "rigs/shaman/mask"_picture;
  mask.scale = {1, 1};
  mask.move = {};
  for (const char* eyes : {"eyes-shut", "eyes-magic"}) shaman.PartNamed(eyes).shown = Rig::Shown::ByClip;
}

void WearMaskPicture(Rig& shaman, const std::string& picture) {
  Rig::Part& mask = shaman.PartNamed("mask");
  mask.picture = picture;
  // The same size and offset serve whatever picture is passed, so new ones have to be framed like
  // the others to sit on the face.
  mask.scale = {.86f, .86f};
  mask.move = {-8.6f, 162.3f};
  for (const char* eyes : {"eyes-shut", "eyes-magic"}) shaman.PartNamed(eyes).shown = Rig::Shown::Never;
}

}  // namespace tumbro
