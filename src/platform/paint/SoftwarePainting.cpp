/*
 * Hands triangles to SDL, and cuts large ones first when SDL paints without a graphics card.
 * RenderGeometry then fills a Parts for that one call: its constructor derives the cell size from
 * the texture, Add sends each triangle through a grid of such cells, and the results collect in
 * corners and indices. Those two belong together, since the indices count from the start of
 * corners.
 */
#include "platform/paint/SoftwarePainting.h"

#include <cmath>
#include <vector>

#include "platform/paint/Cut.h"

namespace tumbro {
namespace {

// A renderer that can't be asked counts as not painting by software, so its triangles go to SDL
// uncut.
bool PaintsBySoftware(SDL_Renderer* renderer) {
  SDL_RendererInfo info{};
  return SDL_GetRendererInfo(renderer, &info) == 0 && info.flags & SDL_RENDERER_SOFTWARE;
}

class Parts {
 public:
  // The longer side of the texture decides: 2048 gives sqrt(2^28 / 2048) = 362.04, so cells of
  // 362, and 4 * 362 * 362 * 2048 stays just below 2^30, within an int. Without a texture both
  // sides stay 1.
  Parts(SDL_Renderer* renderer, SDL_Texture* texture) {
    SDL_Rect view{};
    int width = 1, height = 1;
    SDL_RenderGetViewport(renderer, &view);
    SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
    screen_ = {0, 0, float(view.w), float(view.h)};
    // SDL multiplies four times a triangle's doubled area by a place in the picture.
    cell_ = std::floor(std::sqrt(float(1 << 28) / float(std::max(width, height))));
  }

  void Add(std::span<const SDL_Vertex> corners, std::span<const int> indices) {
    for (size_t i = 0; i + 3 <= indices.size(); i += 3) {
      SDL_Vertex triangle[3];
      for (size_t k = 0; k < 3; ++k) triangle[k] = corners[size_t(indices[i + k])];
      AddInCells(triangle);
    }
  }

  std::vector<SDL_Vertex> corners;
  std::vector<int> indices;

 private:
  // A triangle cut by four straight sides has seven corners at most and stays convex, which the
  // fan in Append relies on.
  void AddCut(const SDL_Vertex* triangle, const Box& box) {
    SDL_Vertex shape[mostCorners + 4];
    std::copy_n(triangle, 3, shape);
    size_t count = Cut(shape, 3, box);
    for (SDL_Vertex& corner : std::span(shape, count)) {
      Snap(corner.position.x, box.left, box.right);
      Snap(corner.position.y, box.bottom, box.top);
    }
    // A rectangle that is halved from the upper left SDL copies as a whole, which can be a pixel narrower.
    auto fromUpperLeft = [&] {
      Vec2 across = PointOf(shape[2]) - PointOf(shape[0]);
      return across.x * across.y > 0;
    };
    if (count == 4 && fromUpperLeft()) std::rotate(shape, shape + 1, shape + 4);
    Append(shape, count);
  }
  // SDL takes whole pixels: 361.9999 would leave a gap, or be painted twice.
  static void Snap(float& at, float low, float high) {
    for (float line : {low, high}) at = std::abs(at - line) < .01f ? line : at;
  }
  // Makes a fan around the first corner: four corners become 0 1 2 and 0 2 3. Fewer than three
  // give no triangle.
  void Append(const SDL_Vertex* shape, size_t count) {
    int first = int(corners.size());
    corners.insert(corners.end(), shape, shape + count);
    for (int k = 2; k < int(count); ++k) indices.insert(indices.end(), {first, first + k - 1, first + k});
  }

  // Neighbours are cut along the same lines, so that no gap opens between them.
  void AddInCells(const SDL_Vertex* triangle) {
    auto [left, right] = std::minmax({triangle[0].position.x, triangle[1].position.x, triangle[2].position.x});
    auto [low, high] = std::minmax({triangle[0].position.y, triangle[1].position.y, triangle[2].position.y});
    Box seen = Box{left, low, right, high}.Intersection(screen_);
    if (seen.Width() <= 0 || seen.Height() <= 0) return;
    if (right - left <= cell_ && high - low <= cell_) return Append(triangle, 3);
    // Rows and columns start at multiples of the cell, not at the triangle: what is seen from 400
    // to 800 with cells of 362 gets rows from 362 and 724.
    for (float y = std::floor(seen.bottom / cell_) * cell_; y < seen.top; y += cell_) {
      for (float x = std::floor(seen.left / cell_) * cell_; x < seen.right; x += cell_) {
        AddCut(triangle, {x, y, x + cell_, y + cell_});
      }
    }
  }

  Box screen_;
  float cell_;
};

}  // namespace

void RenderGeometry(SDL_Renderer* renderer, SDL_Texture* texture, std::span<const SDL_Vertex> corners,
                    std::span<const int> indices) {
  if (!PaintsBySoftware(renderer)) {
    SDL_RenderGeometry(renderer, texture, corners.data(), int(corners.size()), indices.data(), int(indices.size()));
    return;
  }
  Parts parts(renderer, texture);
  parts.Add(corners, indices);
  SDL_RenderGeometry(renderer, texture, parts.corners.data(), int(parts.corners.size()), parts.indices.data(),
                     int(parts.indices.size()));
}

}  // namespace tumbro
