// Puts a node's active children in order. Works again only when a size, the number of children or a setting changes,
// so what moves a child afterwards isn't disturbed. A child that fills the node stays as a background.
#pragma once
#include <cstdint>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Look.h"

namespace tumbro {

class Layout : public Component {
 public:
  float left = 0, right = 0, top = 0, bottom = 0;  // free space along the edges
  Vec2 align{.5f, .5f};                      // of the children in the room they leave: 0 left or bottom, 1 right or top
  bool fitWidth = false, fitHeight = false;  // the node takes the size of what it holds

  void Arrange();  // now, if anything has changed
  static void ArrangeOn(Node&);
  // The node's box, or its picture's or text's own where it has none.
  static Vec2 SizeOf(Node&);

  void BecameEnabled() override;
  void LateUpdate() override { Arrange(); }
  void Inherit(Look&) override;

 protected:
  struct Item {
    Node* node;
    Vec2 size;    // as it shows, scale included
    Vec2 corner;  // lower left, counted from the room's
    void Set(float Vec2::*side, float length);
  };
  // Fills in the corners and gives the size of all together.
  virtual Vec2 Order(std::vector<Item>&, Vec2 room) const = 0;
  virtual uint64_t Settings() const = 0;

 private:
  static Vec2 Shown(Node&);
  std::vector<Item> Items() const;
  uint64_t State(Vec2 extent) const;
  Vec2 Arrange(Vec2 extent);  // gives the extent afterwards
  uint64_t seen_ = 0;
};

template <bool upright>
class Line final : public Layout {
 public:
  static Type Describe();
  float spacing = 0;
  float spread = 0;      // so much more of it where there is room
  bool share = false;    // the children divide the line's length evenly
  bool stretch = false;  // they take its whole breadth
  bool squeeze = false;  // too long for it, they are shown smaller

 protected:
  Vec2 Order(std::vector<Item>&, Vec2 room) const override;
  uint64_t Settings() const override;

 private:
  void Squeeze(std::vector<Item>&, float room) const;
};
using Row = Line<false>;    // side by side, from the left
using Column = Line<true>;  // one below the other, from the top

// Rows of equal cells, from the top left.
class Grid final : public Layout {
 public:
  static Type Describe();
  Vec2 cell;  // 0: as large as the largest child
  Vec2 spacing;
  int columns = 0;       // 0: as many as the width holds
  bool stretch = false;  // the children fill their cells
  bool centred = false;  // a last row that isn't full stands in the middle

 protected:
  Vec2 Order(std::vector<Item>&, Vec2 room) const override;
  uint64_t Settings() const override;
};

}  // namespace tumbro
