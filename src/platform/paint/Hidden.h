// What opaque pictures hide: nothing needs painting below them. Goes from front to back, in whole pixels, y downwards.
#pragma once
#include <SDL2/SDL.h>

#include <vector>

#include "platform/base/Geometry.h"

namespace tumbro {

class Hidden {
 public:
  void Begin(float width, float height);
  void Add(const Box& opaque);  // small ones are not worth the trouble and are left out
  bool Covers(const Box& pixels) const;
  // What is left of a box, in few rectangles that don't overlap. False: nothing worth cutting out.
  bool Cut(const Box& pixels, std::vector<SDL_Rect>& left) const;

 private:
  int worth_ = 0;  // pixels
  std::vector<SDL_Rect> boxes_;
};

}  // namespace tumbro
