// What a node passes on to everything below it: where it is and how it is shown.
#pragma once
#include "platform/scene/Node.h"
#include "platform/scene/World.h"

namespace tumbro {

struct Look {
  Placement placement;
  Vec2 pivot;                          // of the node: its box is Node::LocalBox(placement.extent, pivot)
  Colour tint;                         // multiplied into every colour, alpha included
  Box clip{-1e9f, -1e9f, 1e9f, 1e9f};  // in world coordinates
  float unit = 104;                    // art pixels that one local unit takes: 1 below a canvas
  int canvas = 0;                      // sorting: canvas, then layer, then z from far to near, then the tree's order
  int layer = 0;
  bool blocksTouches = true;
  Vec2 sink;  // moves what lies below the node, not the node itself: a pressed button's label

  Box LocalBox() const { return Node::LocalBox(placement.extent, pivot); }
  void Sink(const Matrix& outer, Vec2 way) {
    placement.toWorld.x += outer.a * way.x + outer.c * way.y;
    placement.toWorld.y += outer.b * way.x + outer.d * way.y;
    sink = {};
  }
};

// Walks what is active, parents before children, with what each node inherited. Painting and picking share it.
class TreeWalk {
 public:
  template <class F>
  static void From(Node& top, const Look& outer, F&& visit) {
    if (!top.ActiveInTree()) return;
    Look look = outer;
    look.placement = Node::In(outer.placement, outer.pivot, top.place);
    look.pivot = top.place.pivot;
    if (outer.sink != Vec2{}) look.Sink(outer.placement.toWorld, outer.sink);
    for (auto& component : top.Components()) {
      if (component->running_ && component->callbacks_ & Component::inherits) component->Inherit(look);
    }
    visit(top, look);
    for (auto& child : top.Children()) From(*child, look, visit);
  }

  static void Paint(Node& node, Painter& painter, const Look& look) {
    for (auto& component : node.Components()) {
      if (component->running_ && component->callbacks_ & Component::paints) component->Paint(painter, look);
    }
  }
};

}  // namespace tumbro
