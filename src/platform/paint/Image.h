// A picture on a node. It fills the node's box; on a node without a size it has its own size around the pivot.
#pragma once
#include <array>
#include <string>

#include "platform/base/Describe.h"
#include "platform/paint/Painter.h"
#include "platform/paint/Visible.h"

namespace tumbro {

class Image : public Visible {
 public:
  enum class Mode { Simple, Sliced, Tiled, Radial, Linear };

  std::string sprite;  // empty: a plain rectangle
  float glow = 0;      // 1: pure light, added to what lies below
  bool flipX = false, flipY = false;
  Mode mode = Mode::Simple;
  float fill = 1;          // how much Radial and Linear show
  Side from = Side::Left;  // where Linear starts
  bool clockwise = true;   // Radial, from the top
  bool keepRatio = false;  // fits into the node's box instead of filling it
  float unit = 0;          // art pixels per local unit; 0: 1 on canvases, 104 on the board

  static Type Describe();

  const Sprite& Picture() const;
  Vec2 NaturalSize() const;  // in local units
  Box Bounds() const;        // in the world: the upright box around the picture

  void Paint(Painter&, const Look&) override;

 private:
  Box Covered(const Look&, float unit) const;

  mutable std::string found_;  // the name that `picture_` belongs to
  mutable const Sprite* picture_ = nullptr;
  mutable bool turned_ = false;  // for a language that reads the other way
};
inline auto Names(Image::Mode*) {
  return std::array{"Simple", "Sliced", "Tiled", "Radial", "Linear"};
}

}  // namespace tumbro
