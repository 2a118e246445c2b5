/*
 * Divides the picture into square cells and keeps for each a running hash of the shapes that touch
 * it. Begin, Add for each shape, Find and then Shown make up one picture; Find compares its cells
 * with those of the picture shown last and gathers the different ones into boxes. Where no
 * comparison is possible, one box covers the whole picture.
 */
#include "platform/paint/Changes.h"

#include <algorithm>

namespace tumbro {

namespace {

constexpr int side = 16;  // pixels of a cell
constexpr size_t mostBoxes = 8;
constexpr int worthOfAnother = 16;  // cells: painting fewer takes less time than sending another box

int Area(const SDL_Rect& box) {
  return box.w * box.h;
}

}  // namespace

void Changes::Begin(int width, int height, bool kept) {
  if (width != width_ || height != height_) Forget();
  width_ = width;
  height_ = height;
  // Rounded up, so that a partial cell at the edge counts too: 1080 pixels make 68 cells, the last
  // one 8 pixels wide.
  across_ = (width + side - 1) / side;
  down_ = (height + side - 1) / side;
  // Cells are still here only if Shown was not called since the last Begin. What is painted then
  // is not what shown_ describes, so everything must be painted.
  bool again = !now_.empty();  // over a picture that nobody saw
  known_ = kept && !again && !shown_.empty();
  now_.assign(size_t(across_) * size_t(down_), 0);
}

void Changes::Add(const Box& pixels, uint64_t shape) {
  Box seen = pixels.Intersection({0, 0, float(width_), float(height_)});
  if (seen.Width() <= 0 || seen.Height() <= 0) return;
  // A box that ends at the edge of the screen would otherwise reach one cell too far: 1088 / 16 is
  // 68, but the last of 68 cells is 67.
  int right = std::min(int(seen.right) / side, across_ - 1), bottom = std::min(int(seen.top) / side, down_ - 1);
  for (int y = int(seen.bottom) / side; y <= bottom; ++y) {
    for (int x = int(seen.left) / side; x <= right; ++x) {
      uint64_t& cell = now_[size_t(y * across_ + x)];
      cell = Mix(cell, shape);
    }
  }
}

const std::vector<SDL_Rect>& Changes::Find() {
  boxes_.clear();
  if (!known_) {
    boxes_.push_back({0, 0, width_, height_});
    return boxes_;
  }
  auto differs = [&](int x, int y) {
    size_t at = size_t(y * across_ + x);
    return now_[at] != shown_[at];
  };
  for (int y = 0; y < down_; ++y) {
    for (int x = 0; x < across_; ++x) {
      int from = x;
      while (x < across_ && differs(x, y)) ++x;
      if (x == from) continue;
      boxes_.push_back({from, y, x - from, 1});
      while (Joined()) {
      }
    }
  }
  // Up to here the boxes count in cells, as Joined needs them; now they become pixels, without the
  // part of the last cells that lies beyond the picture.
  for (SDL_Rect& box : boxes_) {
    box = {box.x * side, box.y * side, box.w * side, box.h * side};
    box.w = std::min(box.w, width_ - box.x);
    box.h = std::min(box.h, height_ - box.y);
  }
  return boxes_;
}

// The two whose common box adds least become one, if that is worth it or there are too many.
bool Changes::Joined() {
  // No pair can add more than all cells together, so with too many boxes one is always found and
  // their number falls back to the limit.
  int least = boxes_.size() > mostBoxes ? across_ * down_ : worthOfAnother;
  SDL_Rect *first = nullptr, *second = nullptr, joined{};
  for (size_t i = 0; i < boxes_.size(); ++i) {
    for (size_t k = i + 1; k < boxes_.size(); ++k) {
      SDL_Rect both;
      SDL_UnionRect(&boxes_[i], &boxes_[k], &both);
      // Two runs of 4 cells right below each other add 0; two of 2 cells in one row with 10
      // between them add 10, and are joined as well. Boxes that overlap may even give less than 0.
      int more = Area(both) - Area(boxes_[i]) - Area(boxes_[k]);
      if (more <= least) least = more, first = &boxes_[i], second = &boxes_[k], joined = both;
    }
  }
  if (!first) return false;
  *first = joined;
  // The second lies behind the first in the list, so erasing it leaves the first where it is.
  boxes_.erase(boxes_.begin() + (second - boxes_.data()));
  return true;
}

void Changes::Shown() {
  std::swap(shown_, now_);
  // Empty cells tell the next Begin that this picture did reach the screen.
  now_.clear();
}

void Changes::Forget() {
  now_.clear();
  shown_.clear();
}

}  // namespace tumbro
