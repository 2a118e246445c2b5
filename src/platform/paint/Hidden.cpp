/*
 * Keeps the whole-pixel rectangles that opaque pictures hide, the largest first, and uses them to
 * drop or cut what is painted below. Begin comes first, since it empties the list and sets the
 * least size worth handling. Hiding boxes are rounded inwards and boxes asked about outwards, so a
 * half-covered pixel counts as visible.
 */
#include "platform/paint/Hidden.h"

#include <cmath>

namespace tumbro {

namespace {

constexpr float worthOfScreen = 1 / 64.f;  // each rectangle is sent by itself, which takes time too

int PixelsIn(const SDL_Rect& box) {
  return box.w * box.h;
}

SDL_Rect Between(float left, float top, float right, float bottom) {
  // A box from 3.2 to 3.8 rounds inwards to 4 and 3; its width becomes 0, not -1, as two negative
  // sides would multiply to a positive area.
  return {int(left), int(top), std::max(int(right) - int(left), 0), std::max(int(bottom) - int(top), 0)};
}
SDL_Rect Inside(const Box& box) {
  return Between(std::ceil(box.left), std::ceil(box.bottom), std::floor(box.right), std::floor(box.top));
}
SDL_Rect Around(const Box& box) {
  return Between(std::floor(box.left), std::floor(box.bottom), std::ceil(box.right), std::ceil(box.top));
}

// Adds what is left of `box` around a hole that touches it.
void CutHole(const SDL_Rect& box, const SDL_Rect& hole, std::vector<SDL_Rect>& left) {
  auto add = [&](int x, int y, int right, int bottom) {
    if (right > x && bottom > y) left.push_back({x, y, right - x, bottom - y});
  };
  // Strips above, left, right and below: a hole of 40x50 at (20, 30) in a box of 100x100 leaves
  // 100x30, 20x50, 40x50 and 100x20.
  add(box.x, box.y, box.x + box.w, hole.y);
  add(box.x, hole.y, hole.x, hole.y + hole.h);
  add(hole.x + hole.w, hole.y, box.x + box.w, hole.y + hole.h);
  add(box.x, hole.y + hole.h, box.x + box.w, box.y + box.h);
}

}  // namespace

void Hidden::Begin(float width, float height) {
  // 1280 by 720 gives 14400 pixels.
  worth_ = int(width * height * worthOfScreen);
  boxes_.clear();
}

void Hidden::Add(const Box& opaque) {
  SDL_Rect box = Inside(opaque);
  if (PixelsIn(box) < worth_ || Covers(opaque)) return;
  auto larger = [](const SDL_Rect& a, const SDL_Rect& b) { return PixelsIn(a) > PixelsIn(b); };
  boxes_.insert(std::upper_bound(boxes_.begin(), boxes_.end(), box, larger), box);  // large holes leave fewer pieces
}

bool Hidden::Covers(const Box& pixels) const {
  SDL_Rect box = Around(pixels);
  return std::any_of(boxes_.begin(), boxes_.end(), [&](const SDL_Rect& hides) {
    return hides.x <= box.x && hides.y <= box.y && hides.x + hides.w >= box.x + box.w &&
           hides.y + hides.h >= box.y + box.h;
  });
}

bool Hidden::Cut(const Box& pixels, std::vector<SDL_Rect>& left) const {
  left.assign(1, Around(pixels));
  if (PixelsIn(left[0]) < worth_) return false;
  bool cut = false;
  std::vector<SDL_Rect> uncut;
  for (const SDL_Rect& hides : boxes_) {
    uncut.swap(left);
    left.clear();
    for (const SDL_Rect& box : uncut) {
      SDL_Rect hole;
      if (SDL_IntersectRect(&box, &hides, &hole) && PixelsIn(hole) >= worth_) {
        CutHole(box, hole, left);
        cut = true;
      } else {
        left.push_back(box);
      }
    }
  }
  return cut;
}

}  // namespace tumbro
