// Finds where a picture differs from an earlier one by the shapes that are painted there: the same ones in the same
// order make the same pixels.
#pragma once
#include <SDL2/SDL.h>

#include <array>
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

  // A new picture, painted over the one that was shown `age` pictures ago; 0: over anything.
  void Begin(int width, int height, int age);
  bool KnowsWhatIsThere() const { return before_ != nullptr; }
  void Add(const Box& pixels, uint64_t shape);  // in their order, y downwards
  const std::vector<SDL_Rect>& Find();          // few boxes around all that differs

  void Shown();   // the picture is on the screen, the next one is another
  void Forget();  // nothing is known any more

 private:
  using Cells = std::vector<uint64_t>;  // what each shows; empty: unknown
  bool Joined();

  int width_ = 0, height_ = 0;
  int across_ = 0, down_ = 0;      // cells
  std::array<Cells, 4> shown_;     // the latest picture first: the one that is being painted
  const Cells* before_ = nullptr;  // one of them
  std::vector<SDL_Rect> boxes_;
};

}  // namespace tumbro
