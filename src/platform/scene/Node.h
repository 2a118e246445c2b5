// A thing in the scene tree: where it is, what it can do, and what hangs on it.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Geometry.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Where a node sits in its parent. `position` counts from the anchors' point; in a parent without size that is the
// parent's own origin. Anchors that differ stretch the node with its parent, and `size` is then added to that.
struct Place {
  Vec2 position;
  Vec2 scale{1, 1};
  Vec2 size;
  Vec2 pivot{.5f, .5f};
  Vec2 anchorMin{.5f, .5f};
  Vec2 anchorMax{.5f, .5f};
  float z = 0;         // smaller is nearer
  float rotation = 0;  // degrees, anticlockwise
};

struct Placement {
  Matrix toWorld;
  Vec2 extent;  // the size after stretching
  float z = 0;
};

class Node final : public Object {
 public:
  std::string name;
  std::string tag;
  int layer = 0;  // 0 to 31; cameras choose which they show
  Place place;
  World& world;

  Node* Parent() const { return parent_; }
  const std::vector<std::unique_ptr<Node>>& Children() const { return children_; }
  const std::vector<std::unique_ptr<Component>>& Components() const { return components_; }

  bool Active() const { return active_; }
  bool ActiveInTree() const { return shown_; }
  bool Doomed() const { return doomed_; }  // marked for destruction: searches pass it over
  void SetActive(bool);

  Node& Add(std::string name);
  template <class C, class... Args>
  C& Add(Args&&... args) {
    auto component = std::make_unique<C>(std::forward<Args>(args)...);
    C& made = *component;
    Attach(std::move(component));
    return made;
  }
  void Attach(std::unique_ptr<Component>);
  void MoveTo(Node& parent, bool keepWorldPlace = false);
  void SetSiblingIndex(int);
  int SiblingIndex() const;
  void BringToFront() { SetSiblingIndex(-1); }

  // "Panel/txtTitle", also through inactive nodes; nullptr if absent.
  Node* Child(std::string_view path) const;

  template <class C>
  C* Get() const {
    for (auto& component : components_) {
      if (component->Expired()) continue;
      if (auto* found = dynamic_cast<C*>(component.get())) return found;
    }
    return nullptr;
  }
  template <class C>
  C* GetInParents() const {
    for (auto* at = this; at; at = at->parent_) {
      if (auto* found = at->Get<C>()) return found;
    }
    return nullptr;
  }
  template <class C>
  C* GetBelow(bool evenInactive = false) const {
    auto all = AllBelow<C>(evenInactive, 1);
    return all.empty() ? nullptr : all.front();
  }
  // Depth first, this node included.
  template <class C>
  std::vector<C*> AllBelow(bool evenInactive = false, size_t most = SIZE_MAX) const {
    std::vector<C*> found;
    Gather(found, evenInactive, most);
    return found;
  }

  template <class F>
  void Visit(F&& visit) {
    visit(*this);
    for (size_t i = 0; i < children_.size(); ++i) children_[i]->Visit(visit);
  }

  Placement Placed() const;
  Matrix ToWorld() const { return Placed().toWorld; }
  Vec2 Extent() const { return Placed().extent; }
  Vec2 WorldPosition() const;
  void SetWorldPosition(Vec2);
  // In local coordinates: the box around the pivot that the node's extent covers.
  static Box LocalBox(Vec2 extent, Vec2 pivot) {
    return {-extent.x * pivot.x, -extent.y * pivot.y, extent.x * (1 - pivot.x), extent.y * (1 - pivot.y)};
  }
  // The placement of a node with this place in such a parent.
  static Placement In(const Placement& parent, Vec2 parentPivot, const Place&);

 private:
  friend World;
  friend Component;
  Node(World& w, Node* parent) : world(w), parent_(parent) {}
  std::unique_ptr<Node> Detach();

  template <class C>
  void Gather(std::vector<C*>& found, bool evenInactive, size_t most) const {
    if (doomed_ || (!evenInactive && !active_)) return;
    for (auto& component : components_) {
      if (found.size() == most) return;
      if (component->Expired()) continue;
      if (auto* match = dynamic_cast<C*>(component.get())) found.push_back(match);
    }
    for (auto& child : children_) child->Gather(found, evenInactive, most);
  }

  Node* parent_;
  std::vector<std::unique_ptr<Node>> children_;
  std::vector<std::unique_ptr<Component>> components_;
  bool active_ = true;
  bool shown_ = false;
  bool doomed_ = false;
  bool dying_ = false;  // its last callbacks run
};

}  // namespace tumbro
