/*
 * Builds a pale double of a brick under the same parent, from copies of the pictures among its
 * direct children, and lets it pulse between two strengths.
 */
#include "engine/scene/BrickGhost.h"

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Image.h"
#include "platform/scene/Node.h"

namespace tumbro {
namespace {

constexpr float depth = .1f;  // behind the bricks
constexpr float strong = .3f, weak = .1f;
constexpr float breathSeconds = 1.5f;

}  // namespace

Node& CopyPicture(const Node& from, Node& parent) {
  const Image& original = *from.Get<Image>();
  Node& copy = parent.Add(from.name);
  copy.place = from.place;
  Image& image = copy.Add<Image>();
  image.sprite = original.sprite;
  image.colour = original.colour;
  return copy;
}

Node& MakeGhost(const Node& brick) {
  Node& ghost = brick.Parent()->Add("ghost_" + brick.name);
  // The brick's stretch comes along with its place, so the parts keep their own places unchanged.
  ghost.place = brick.place;
  ghost.place.z = depth;
  // One group fades all copied parts together.
  ghost.Add<FadeGroup>().alpha = strong;
  for (const auto& part : brick.Children()) {
    // Hidden parts and those about to be destroyed are not part of the present look.
    bool shown = part->Active() && !part->Doomed() && part->Get<Image>();
    if (shown && part->name != "Shadow") CopyPicture(*part, ghost);
  }
  The<Tweens>().FadeTo(ghost, weak, breathSeconds).BackAndForth();
  return ghost;
}

}  // namespace tumbro
