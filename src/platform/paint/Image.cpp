/*
 * Finds the sprite by its name, works out the local box it takes on the node, and has the painter
 * draw it in the way the mode asks for. The found picture is kept until the name changes.
 * Mirroring travels as a box whose edges are swapped.
 */
#include "platform/paint/Image.h"

#include "platform/base/Bounds.h"
#include "platform/base/Services.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Mirroring.h"
#include "platform/paint/Pictures.h"

namespace tumbro {

Type Image::Describe() {
  return Described<Image>("Image",
                          {Field("sprite", &Image::sprite), Field("glow", &Image::glow), Field("flipX", &Image::flipX),
                           Field("flipY", &Image::flipY), Field("mode", &Image::mode), Field("fill", &Image::fill),
                           Field("from", &Image::from), Field("clockwise", &Image::clockwise),
                           Field("keepRatio", &Image::keepRatio), Field("unit", &Image::unit)},
                          {}, TypeOf<Visible>());
}

const Sprite& Image::Picture() const {
  if (!picture_ || found_ != sprite) {
    found_ = sprite;
    picture_ = The<Pictures>().Find(sprite);
    // Settled together with the picture and not asked again while the name stays, so later calls
    // don't need the node.
    turned_ = The<Mirroring>().pictures.contains(sprite) && Mirroring::Concerns(*node);
  }
  return *picture_;
}

Vec2 Image::NaturalSize() const {
  // A sprite 208 pixels wide measures 208 units on a canvas and 2 elsewhere.
  float here = unit > 0 ? unit : node->GetInParents<Canvas>() ? 1.f : 104.f;
  return Picture().size / here;
}

Box Image::Bounds() const {
  Placement placed = node->Placed();
  Vec2 extent = placed.extent == Vec2{} ? NaturalSize() : placed.extent;
  return tumbro::Bounds(placed.toWorld, Node::LocalBox(extent, node->place.pivot));
}

Box Image::Covered(const Look& look, float here) const {
  Vec2 extent = look.placement.extent, natural = Picture().size / here;
  if (extent == Vec2{}) {
    extent = natural;
  } else if (keepRatio) {
    // The smaller factor wins: 200x100 in a box of 100x100 becomes 100x50.
    extent = natural * std::min(extent.x / natural.x, extent.y / natural.y);
  }
  Box box = Node::LocalBox(extent, look.pivot);
  if (keepRatio && !(look.placement.extent == Vec2{})) {
    // The fitted box hangs on the pivot and would lean to its side, so it is moved to the middle
    // of the node's box.
    Vec2 shift = look.LocalBox().Centre() - box.Centre();
    box = {box.left + shift.x, box.bottom + shift.y, box.right + shift.x, box.top + shift.y};
  }
  // A flip and a turn for the language cancel each other.
  if (flipX != turned_) std::swap(box.left, box.right);
  if (flipY) std::swap(box.bottom, box.top);
  return box;
}

void Image::Paint(Painter& painter, const Look& look) {
  if (colour.a <= 0) return;
  const Sprite& picture = Picture();
  float here = unit > 0 ? unit : look.unit;
  Box box = Covered(look, here);
  switch (mode) {
    case Mode::Simple:
      return painter.Quad(look, box, picture, colour, glow);
    case Mode::Sliced:
      return painter.Sliced(look, box, picture, colour, here, glow);
    case Mode::Tiled:
      return painter.Tiled(look, box, picture, colour, here, glow);
    case Mode::Radial:
      return painter.Radial(look, box, picture, colour, fill, clockwise, glow);
    case Mode::Linear:
      return painter.Linear(look, box, picture, colour, fill, from, glow);
  }
}

}  // namespace tumbro
