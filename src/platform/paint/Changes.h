// Finds where a picture differs from the one before by the shapes that are painted there: the same ones in the same
// order make the same pixels.
#pragma once
#include <SDL2/SDL.h>

#include <cstdint>
#include <vector>

#include "platform/base/Geometry.h"

namespace tumbro {

class Changes {
 public:
  static uint64_t Mix(uint64_t hash, uint64_t value) {
    hash = (hash ^ value) * 0x9e3779b97f4a7c15;
    return hash ^ hash >> 32;
  }

  // A new picture, painted over the one that was shown last, if that is `kept`; else over anything.
  void Begin(int width, int height, bool kept);
  bool KnowsWhatIsThere() const { return known_; }
  void Add(const Box& pixels, uint64_t shape);  // in their order, y downwards
  const std::vector<SDL_Rect>& Find();          // few boxes around all that differs

  void Shown();   // the picture is on the screen, the next one is another
  void Forget();  // nothing is known any more

 private:
  using Cells = std::vector<uint64_t>;  // what each shows; empty: unknown
  bool Joined();

  int width_ = 0, height_ = 0;
  int across_ = 0, down_ = 0;  // cells
  Cells now_, shown_;          // the picture that is being painted, and the one on the screen
  bool known_ = false;         // that the first goes over the second
  std::vector<SDL_Rect> boxes_;
};

}  // namespace tumbro
