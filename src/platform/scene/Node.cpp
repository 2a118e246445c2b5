/*
 * Changes the scene tree and works out where its nodes lie. A parent owns its children, so moving
 * a node means taking its pointer out with Detach and inserting it elsewhere. Changes of activity,
 * parent or a shown node's components are passed to the world's Settle. Placements are not stored
 * but computed up through the parents on each call, so a changed place counts at once.
 */
#include "platform/scene/Node.h"

#include <algorithm>

#include "platform/scene/World.h"

namespace tumbro {

void Node::SetActive(bool on) {
  if (active_ == on) return;
  active_ = on;
  world.Settle(*this);
}

Node& Node::Add(std::string childName) {
  // A plain new, because the constructor is private and make_unique cannot reach it.
  auto& child = *children_.emplace_back(new Node(world, this));
  child.name = std::move(childName);
  child.layer = layer;
  child.shown_ = shown_;
  return child;
}

void Node::Attach(std::unique_ptr<Component> component) {
  component->node = this;
  components_.push_back(std::move(component));
  if (shown_) world.Settle(*this);
}

// Needs a parent. The caller must keep the result, or the node is destroyed; parent_ still names
// the old parent, which SetSiblingIndex relies on.
std::unique_ptr<Node> Node::Detach() {
  auto& siblings = parent_->children_;
  auto place = std::find_if(siblings.begin(), siblings.end(), [&](auto& sibling) { return sibling.get() == this; });
  auto self = std::move(*place);
  siblings.erase(place);
  return self;
}

void Node::MoveTo(Node& parent, bool keepWorldPlace) {
  if (dying_) return;
  // Read before the parent changes, since ToWorld goes through parent_.
  Matrix before = keepWorldPlace ? ToWorld() : Matrix{};
  auto self = Detach();
  parent_ = &parent;
  parent.children_.push_back(std::move(self));
  if (keepWorldPlace) {
    Matrix local = parent.ToWorld().Inverse() * before;
    place.rotation = local.Degrees();
    // A negative determinant means mirrored, and y carries the sign: a = 1 and d = -1 give -1.
    float mirrored = local.a * local.d - local.b * local.c < 0 ? -1.f : 1.f;
    place.scale = {local.ScaleX(), local.ScaleY() * mirrored};
    SetWorldPosition({before.x, before.y});
  }
  world.Settle(*this);
}

int Node::SiblingIndex() const {
  auto& siblings = parent_->children_;
  for (size_t i = 0; i < siblings.size(); ++i) {
    if (siblings[i].get() == this) return int(i);
  }
  return -1;
}

void Node::SetSiblingIndex(int index) {
  auto self = Detach();
  auto& siblings = parent_->children_;
  // Counted without the node itself: in A, B, C, moving A to 1 gives B, A, C.
  size_t at = index < 0 ? siblings.size() : std::min(size_t(index), siblings.size());
  siblings.insert(siblings.begin() + at, std::move(self));
}

Node* Node::Child(std::string_view path) const {
  auto slash = path.find('/');
  auto head = path.substr(0, slash);
  for (auto& child : children_) {
    if (child->doomed_ || child->name != head) continue;
    if (slash == path.npos) return child.get();
    // A miss goes on to the next child of the same name.
    if (Node* found = child->Child(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

Placement Node::In(const Placement& parent, Vec2 parentPivot, const Place& p) {
  Vec2 room = parent.extent;
  Vec2 span = p.anchorMax - p.anchorMin;
  // In a parent 200 wide with pivots at .5, both anchors at 1 give 100, its right edge. Anchors 0
  // and 1 give 0, and a size of -20 then makes an extent of 180.
  Vec2 anchor = room * (p.anchorMin + span * p.pivot - parentPivot);
  return {parent.toWorld * tumbro::Placed(p.position + anchor, p.rotation, p.scale), p.size + room * span,
          parent.z + p.z};
}

Placement Node::Placed() const {
  if (!parent_) return In({}, {}, place);
  return In(parent_->Placed(), parent_->place.pivot, place);
}

Vec2 Node::WorldPosition() const {
  Matrix m = ToWorld();
  return {m.x, m.y};
}

void Node::SetWorldPosition(Vec2 position) {
  Matrix toParent = parent_ ? parent_->ToWorld().Inverse() : Matrix{};
  // Both points are taken into the parent's coordinates, so the anchors' share cancels out: going
  // from 105 to 120 there adds 15.
  place.position += toParent * position - toParent * WorldPosition();
}

}  // namespace tumbro
