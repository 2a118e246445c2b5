/*
 * Fits a picture into the room by its solid part rather than its full size, and stands that part
 * on the node's origin. An empty name hides the node.
 */
#include "village/menus/StandingPicture.h"

#include <algorithm>

#include "platform/paint/Image.h"

namespace tumbro {

Type StandingPicture::Describe() {
  return Described<StandingPicture>("StandingPicture", {Field("room", &StandingPicture::room)});
}

void StandingPicture::Show(const std::string& picture) {
  node->SetActive(!picture.empty());
  if (picture.empty()) return;
  Image& image = *node->Get<Image>();
  image.sprite = picture;
  const Sprite& shown = image.Picture();
  const Box& solid = shown.trim;
  // The smaller ratio keeps the proportions: in a room of 100 by 80, a solid part of 50 by 20
  // allows 2 and 4, so the whole picture is doubled.
  node->place.size = shown.size * std::min(room.x / solid.Width(), room.y / solid.Height());
  // The pivot is a fraction of the full picture: a solid centre at 30 of 60 gives .5.
  node->place.pivot = {solid.Centre().x / shown.size.x, solid.bottom / shown.size.y};
}

}  // namespace tumbro
