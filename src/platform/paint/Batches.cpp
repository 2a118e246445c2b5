/*
 * Turns pieces into few draw calls while what overlaps keeps its order. After Begin, Add takes one
 * part of the screen at a time, drops what can't be seen there, picks a batch for each piece and
 * counts its corners and indices. Gather sizes the buffers by these counts and fills them; Send
 * and Filled read them, so they must come after it. shown_ keeps pointers into the pieces given to
 * Add, so those vectors must stay as they are until Gather is done.
 */
#include "platform/paint/Batches.h"

#include <algorithm>
#include <utility>

#include "platform/paint/Cut.h"
#include "platform/paint/Pictures.h"
#include "platform/paint/SoftwarePainting.h"

namespace tumbro {

namespace {

// A grid over the screen that records where each batch paints. A row's columns are the bits of one
// uint32_t, so there can't be more than 32.
constexpr int rows = 64, columns = 32;
// Bounds the search for each piece: a larger number may save batches but takes more time.
constexpr size_t batchesLookedBack = 24;

}  // namespace

void Batches::Begin(int width, int height) {
  width_ = float(width);
  height_ = float(height);
  windows_.clear();
  shown_.clear();
  plan_.clear();
}

void Batches::Add(const SDL_Rect& part, const std::vector<Piece>& pieces, const std::vector<SDL_Rect>& open,
                  const Pictures& pictures) {
  Box box = BoxOf(part);
  size_t firstBatch = plan_.size();
  // The part itself is a window, shared by the pieces that have none of their own.
  Windows all{uint32_t(windows_.size()), 1};
  windows_.push_back(part);
  for (const Piece& piece : pieces) {
    Shown shown{&piece, piece.pixels.Intersection(box), all};
    if (shown.pixels.Width() <= 0 || shown.pixels.Height() <= 0) continue;
    if (piece.windows > 0) shown.windows = WindowsIn(all, {&open[piece.firstWindow], piece.windows});
    if (shown.windows.count == 0) continue;
    shown.batch = BatchFor(shown, firstBatch, pictures);
    shown_.push_back(shown);
  }
}

// Those that lie in a part of the screen.
Batches::Windows Batches::WindowsIn(Windows part, std::span<const SDL_Rect> open) {
  const SDL_Rect all = windows_[part.first];
  Windows found{uint32_t(windows_.size()), 0};
  for (const SDL_Rect& window : open) {
    SDL_Rect seen;
    if (!SDL_IntersectRect(&window, &all, &seen)) continue;
    // One window over the whole part makes the others needless. Returning the shared entry lets
    // the piece join batches of pieces without windows; those already pushed stay unused.
    if (SDL_RectEquals(&seen, &all)) return part;
    windows_.push_back(seen);
    ++found.count;
  }
  return found;
}

struct Batches::Cells {
  int from, to;  // rows
  uint32_t columns;
};

Batches::Cells Batches::Touched(const Box& pixels) const {
  auto cell = [](float at, float size, int count) { return std::clamp(int(at / size * float(count)), 0, count - 1); };
  int left = cell(pixels.left, width_, columns), right = cell(pixels.right, width_, columns);
  // For columns 3 to 5: (2 << 5) - 1 = 63 without (1 << 3) - 1 = 7 leaves 56, the bits 3, 4 and 5.
  uint32_t bits = (right == 31 ? 0xffffffffu : (2u << right) - 1) & ~((1u << left) - 1);
  return {cell(pixels.bottom, height_, rows), cell(pixels.top, height_, rows), bits};
}

// A piece may join an earlier batch of its page if nothing painted since lies below it.
uint32_t Batches::BatchFor(const Shown& shown, size_t first, const Pictures& pictures) {
  const Piece& piece = *shown.piece;
  Cells cells = Touched(shown.pixels);
  auto overlaps = [&](const Batch& batch) {
    uint32_t common = 0;
    for (int row = cells.from; row <= cells.to; ++row) common |= batch.touched[size_t(row)];
    return (common & cells.columns) != 0;
  };
  size_t chosen = plan_.size();
  // With 40 batches the search ends at 16; with 30, of which this part began at 10, it ends at 10
  // and not at 6.
  size_t last = std::max(first, plan_.size() - std::min(plan_.size(), batchesLookedBack));
  for (size_t i = plan_.size(); i-- > last;) {
    Batch& batch = plan_[i];
    // A piece without a page can use the white block of a page that has one, and a batch still
    // without a page can take on the piece's.
    bool plain = piece.page == Sprite::anyPage && pictures.HasWhite(batch.page);
    bool overPlain = batch.page == Sprite::anyPage && pictures.HasWhite(piece.page);
    if (batch.windows == shown.windows && (batch.page == piece.page || plain || overPlain)) {
      chosen = i;
      break;
    }
    // Tested only after the match has failed: within a batch the piece is painted after the
    // others, so overlapping them is fine, but slipping below a later batch is not. Cells are
    // coarse, so this may stop too early, never too late.
    if (overlaps(batch)) break;
  }
  if (chosen == plan_.size()) plan_.push_back({piece.page, shown.windows});
  Batch& batch = plan_[chosen];
  if (batch.page == Sprite::anyPage) batch.page = piece.page;
  for (int row = cells.from; row <= cells.to; ++row) batch.touched[size_t(row)] |= cells.columns;
  batch.vertexCount += piece.count;
  // Two shapes of 4 corners: 8 / 4 * 2 * 3 = 12 indices.
  batch.indexCount += piece.count / piece.perShape * (piece.perShape - 2) * 3;
  return uint32_t(chosen);
}

void Batches::Gather(const std::vector<SDL_Vertex>& corners, Pictures& pictures) {
  uint32_t vertexCount = 0, indexCount = 0;
  for (Batch& batch : plan_) {
    if (batch.page == Sprite::anyPage) batch.page = pictures.WhitePage();
    batch.firstVertex = vertexCount;
    batch.firstIndex = indexCount;
    // The counts go back to 0 and grow again below, where they mark how far each batch is filled.
    vertexCount += std::exchange(batch.vertexCount, 0);
    indexCount += std::exchange(batch.indexCount, 0);
  }
  vertices_.resize(vertexCount);
  indices_.resize(indexCount);
  for (const Shown& shown : shown_) {
    const Piece& piece = *shown.piece;
    Batch& batch = plan_[shown.batch];
    SDL_Vertex* vertex = &vertices_[batch.firstVertex + batch.vertexCount];
    std::copy_n(&corners[piece.first], piece.count, vertex);
    if (piece.page == Sprite::anyPage) {
      Vec2 white = pictures.WhitePoint(batch.page);
      for (uint32_t k = 0; k < piece.count; ++k) vertex[k].tex_coord = {white.x, white.y};
    }
    int* index = &indices_[batch.firstIndex + batch.indexCount];
    for (uint32_t shape = 0; shape < piece.count; shape += piece.perShape) {
      // Indices count from the batch's first vertex, since Send passes its vertices from there on.
      // With 8 corners before it, a shape of 4 gives 8 9 10 and 8 10 11.
      int centre = int(batch.vertexCount + shape);
      for (int k = 2; k < int(piece.perShape); ++k) {
        *index++ = centre;
        *index++ = centre + k - 1;
        *index++ = centre + k;
      }
    }
    batch.vertexCount += piece.count;
    batch.indexCount = uint32_t(index - &indices_[batch.firstIndex]);
  }
}

Batches::Sent Batches::Send(SDL_Renderer* renderer, Pictures& pictures) const {
  Sent sent;
  for (const Batch& batch : plan_) {
    SDL_Texture* texture = pictures.Texture(batch.page);
    if (!texture) continue;
    for (uint32_t i = 0; i < batch.windows.count; ++i) {
      // The same triangles are sent again for each window with another clip, so a batch with 3
      // windows counts as 3.
      SDL_RenderSetClipRect(renderer, &windows_[batch.windows.first + i]);
      RenderGeometry(renderer, texture, {&vertices_[batch.firstVertex], batch.vertexCount},
                     {&indices_[batch.firstIndex], batch.indexCount});
      ++sent.batches;
      sent.triangles += int(batch.indexCount / 3);
    }
  }
  SDL_RenderSetClipRect(renderer, nullptr);
  return sent;
}

float Batches::Filled() const {
  double filled = 0;
  auto add = [&](const Batch& batch, const Box& window) {
    for (uint32_t i = 0; i < batch.indexCount; i += 3) {
      // Each of the window's four sides can add a corner to a convex shape, hence the spare
      // places.
      SDL_Vertex shape[mostCorners + 4];
      for (uint32_t k = 0; k < 3; ++k) {
        shape[k] = vertices_[batch.firstVertex + uint32_t(indices_[batch.firstIndex + i + k])];
      }
      size_t count = Cut(shape, 3, window);
      double twice = 0;
      for (size_t k = 0; k < count; ++k) {
        auto [x0, y0] = shape[k].position;
        auto [x1, y1] = shape[(k + 1) % count].position;
        twice += double(x0) * y1 - double(x1) * y0;
      }
      // The sum is twice the area, its sign depending on the winding. Corners (0,0), (4,0), (0,3)
      // give 12, so 6 pixels.
      filled += std::abs(twice) / 2;
    }
  };
  for (const Batch& batch : plan_) {
    for (uint32_t i = 0; i < batch.windows.count; ++i) {
      add(batch, BoxOf(windows_[batch.windows.first + i]));
    }
  }
  // Overlaps count each time: 1.5 means the screen's area was painted one and a half times.
  return float(filled / (double(width_) * double(height_)));
}

}  // namespace tumbro
