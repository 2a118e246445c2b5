// Sends painted shapes to the renderer: at once what lies on the same page of pictures, and only in those parts of the
// screen that are asked for.
#pragma once
#include <SDL2/SDL.h>

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "platform/base/Geometry.h"

namespace tumbro {

class Pictures;

// Shapes that one component painted at once.
struct Piece {
  uint64_t order;
  int page;
  uint32_t first, count;  // corners
  uint32_t perShape;      // corners of each convex shape
  Box pixels;
  Box opaque{};                           // the part of them that hides what lies below all pieces of the same picture
  uint32_t firstWindow = 0, windows = 0;  // only there nothing hides it; none: everywhere
};

class Batches {
 public:
  struct Sent {
    int batches = 0, triangles = 0;
  };

  void Begin(int width, int height);
  // What the pieces, in their order, show in a part of the screen. `open` holds their windows.
  void Add(const SDL_Rect& part, const std::vector<Piece>&, const std::vector<SDL_Rect>& open, const Pictures&);
  void Gather(const std::vector<SDL_Vertex>& corners, Pictures&);
  Sent Send(SDL_Renderer*, Pictures&) const;

  // How much of the screen that fills, each pixel counted as often as it is painted.
  float Filled() const;

 private:
  struct Windows {  // the only parts of the screen that are painted
    uint32_t first, count;
    bool operator==(const Windows&) const = default;
  };
  struct Shown {
    const Piece* piece;
    Box pixels;
    Windows windows;
    uint32_t batch = 0;
  };
  struct Batch {
    int page;
    Windows windows;
    uint32_t vertexCount = 0, indexCount = 0;
    uint32_t firstVertex = 0, firstIndex = 0;
    std::array<uint32_t, 64> touched{};  // a coarse grid over the screen: a row each, a bit for each column
  };
  struct Cells;

  Windows WindowsIn(Windows part, std::span<const SDL_Rect> open);
  Cells Touched(const Box& pixels) const;
  uint32_t BatchFor(const Shown&, size_t first, const Pictures&);

  float width_ = 0, height_ = 0;
  std::vector<SDL_Rect> windows_;
  std::vector<Shown> shown_;
  std::vector<Batch> plan_;
  std::vector<SDL_Vertex> vertices_;
  std::vector<int> indices_;
};

}  // namespace tumbro
