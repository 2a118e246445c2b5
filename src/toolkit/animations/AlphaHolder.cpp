/*
 * Finds once what carries a node's opacity and then writes alpha straight to it.
 */
#include "toolkit/animations/AlphaHolder.h"

#include "platform/base/Log.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Visible.h"
#include "platform/scene/Node.h"

namespace tumbro {

AlphaHolder::AlphaHolder(Node& owner) : group_(owner.Get<FadeGroup>()) {
  // Looked up only without a group, so alpha never goes to both. A holder made without a node has
  // neither, and SetAlpha does nothing.
  if (!group_) visible_ = owner.Get<Visible>();
  if (!group_ && !visible_) LogError("In alphHolder class it could not find appropriate type for gameobject");
}

void AlphaHolder::SetAlpha(float alpha) {
  if (group_) group_->alpha = alpha;
  if (visible_) visible_->colour.a = alpha;
}

}  // namespace tumbro
