/*
 * Turns pictures that are shown whole, sliced, tiled or in part into triangles' corners in pixels,
 * and draws them in order of canvas, layer and depth. Begin starts a turn. The paint methods
 * gather corners in local coordinates, and Add tints them, moves them to the screen, cuts them to
 * the look's clip and notes them as pieces, which are ranges of `corners_`. End sorts the pieces,
 * leaves out what opaque pictures hide, tells Changes what is shown and sends the parts that it
 * finds. `corners_` stays in paint order until the next Begin, for ShowAll and Moved.
 */
#include "platform/paint/Painter.h"

#include <algorithm>
#include <bit>

#include "platform/base/Bounds.h"
#include "platform/paint/Changes.h"
#include "platform/paint/Cut.h"
#include "platform/paint/Pictures.h"
#include "platform/paint/SoftwarePainting.h"

namespace tumbro {

// For `Cut`, which looks for them here.
static Painter::Corner Between(const Painter::Corner& a, const Painter::Corner& b, float k) {
  return {Mix(a.at, b.at, k), Mix(a.u, b.u, k), Mix(a.v, b.v, k), Mix(a.colour, b.colour, k)};
}

static Vec2 PointOf(const Painter::Corner& corner) {
  return corner.at;
}

namespace {

// Canvas, layer, then depth: nearer, that is smaller, z comes later.
uint64_t OrderOf(const Look& look) {
  // Adding 0 turns -0 into +0, which would otherwise get other bits and another rank.
  auto depth = std::bit_cast<uint32_t>(-look.placement.z + 0.f);
  // Makes a float's bits sort as an unsigned number: negative ones are flipped whole, the others
  // get the top bit. For z of 5, 1 and 0 this gives 0x3f5fffff, 0x407fffff and 0x80000000, so the
  // farthest comes first.
  depth ^= depth >> 31 ? 0xffffffffu : 0x80000000u;
  // Sixteen bits each, so a canvas or layer beyond the range shares the rank of the last one
  // within it instead of spilling into its neighbour's bits.
  auto ranked = [](int value) { return uint64_t(std::clamp(value, -32768, 32767) + 32768); };
  return ranked(look.canvas) << 48 | ranked(look.layer) << 32 | depth;
}

// Nobody sees a quarter of a pixel, and what breathes or drifts need not be painted anew in every frame.
float ToQuarter(float pixels) {
  // 10.3 becomes 10.25. Moves too small to reach the next quarter leave the corners equal to those
  // of the frame before.
  return std::rint(pixels * 4) / 4;
}

// Where points of a picture, in art pixels, go: along one side of a box.
struct Stretch {
  float size;               // of the picture
  float from, to;           // of the box
  float low, high;          // borders in art pixels…
  float lowKept, highKept;  // …and in local units

  // Both borders keep their own scale and the middle takes what is left. If the borders fill the
  // whole picture, one of the first two lines catches every value, so the last never divides by
  // zero.
  float operator()(float art) const {
    if (art <= low) return low > 0 ? from + lowKept * art / low : from;
    if (art >= size - high) return high > 0 ? to - highKept * (size - art) / high : to;
    return Mix(from + lowKept, to - highKept, (art - low) / (size - low - high));
  }
};

// `unit` is art pixels per local unit. Borders too long for the box are squeezed together: 20 and
// 20 art pixels at unit 2 want 20 local units, so in a box 10 long they are halved and keep 5
// each.
Stretch StretchOf(float size, float from, float to, float low, float high, float unit) {
  float length = to - from;
  float borders = (low + high) / unit;
  float squeeze = borders > std::abs(length) ? std::abs(length) / borders : 1;
  // Gets the sign of the length, so that in a mirrored box, where `to` lies below `from`, the
  // borders still reach inwards.
  float kept = (length < 0 ? -squeeze : squeeze) / unit;
  return {size, from, to, low, high, low * kept, high * kept};
}

// The texture holds only the trimmed part of a picture, so coordinates are counted from the trim's
// edge, not from the frame's.
float U(const Sprite& sprite, float x) {
  return Mix(sprite.u0, sprite.u1, (x - sprite.trim.left) / sprite.trim.Width());
}
// Art pixels count upwards here but texture rows downwards, hence v1 at the bottom.
float V(const Sprite& sprite, float y) {
  return Mix(sprite.v1, sprite.v0, (y - sprite.trim.bottom) / sprite.trim.Height());
}

// A rectangle of the picture, in art pixels, shown in the box that the whole picture fills.
void AddPart(std::vector<Painter::Corner>& corners, const Sprite& sprite, const Box& local, const Box& part) {
  // What was trimmed away has no texels. A part that lies wholly there adds no corners, so callers
  // can't count on four for each call.
  Box shown = part.Intersection(sprite.trim);
  if (shown.Width() <= 0 || shown.Height() <= 0) return;
  auto x = [&](float art) { return Mix(local.left, local.right, art / sprite.size.x); };
  auto y = [&](float art) { return Mix(local.bottom, local.top, art / sprite.size.y); };
  float u0 = U(sprite, shown.left), u1 = U(sprite, shown.right);
  float v0 = V(sprite, shown.bottom), v1 = V(sprite, shown.top);
  corners.push_back({{x(shown.left), y(shown.bottom)}, u0, v0});
  corners.push_back({{x(shown.right), y(shown.bottom)}, u1, v0});
  corners.push_back({{x(shown.right), y(shown.top)}, u1, v1});
  corners.push_back({{x(shown.left), y(shown.top)}, u0, v1});
}

Box PlaceOf(const Box& part, const Sprite& sprite, const Box& local) {
  return {Mix(local.left, local.right, part.left / sprite.size.x),
          Mix(local.bottom, local.top, part.bottom / sprite.size.y),
          Mix(local.left, local.right, part.right / sprite.size.x),
          Mix(local.bottom, local.top, part.top / sprite.size.y)};
}

Box Whole(const Sprite& sprite) {
  return {0, 0, sprite.size.x, sprite.size.y};
}

}  // namespace

// Has to come before a turn's first paint call, since Add uses the view and the size at once.
void Painter::Begin(const Matrix& view, int width, int height, bool premultiplied) {
  premultiplied_ = premultiplied;
  view_ = view;
  width_ = float(width);
  height_ = float(height);
  // An inside-out box, so that the first look with a clip of its own makes Add work out
  // `clipPixels_` anew for this view and size.
  clip_ = {0, 0, -1, -1};
  pieces_.clear();
  // The last frame's corners are kept for Moved, and the older buffer is emptied and used again.
  corners_.swap(cornersBefore_);
  corners_.clear();
}

void Painter::Quad(const Look& look, const Box& local, const Sprite& sprite, const Colour& colour, float glow) {
  Quad(look, Matrix{}, local, sprite, colour, glow);
}

void Painter::Quad(const Look& look, const Matrix& place, const Box& local, const Sprite& sprite, const Colour& colour,
                   float glow) {
  scratch_.clear();
  AddPart(scratch_, sprite, local, Whole(sprite));
  // `place` works first, within the node's space, and then the node's own placement.
  Matrix toWorld = look.placement.toWorld * place;
  // If Add finds nothing to show, the count of pieces stays at this value, and NoteOpaque sees by
  // it that there is nothing to mark.
  size_t firstPiece = pieces_.size();
  Add(look, toWorld, scratch_.data(), scratch_.size(), 4, sprite.page, colour, glow);
  NoteOpaque(look, toWorld, PlaceOf(sprite.opaque, sprite, local), firstPiece, colour, glow);
}

void Painter::Sliced(const Look& look, const Box& local, const Sprite& sprite, const Colour& colour, float unit,
                     float glow) {
  const auto& [left, top, right, bottom] = sprite.border;
  // A bar's round ends stay round, however high it is.
  if (top + bottom == 0 && local.Height() != 0) unit = sprite.size.y / std::abs(local.Height());
  // With no border above or below, `unit` now follows from the height: a picture 40 high in a box
  // 20 high gets unit 2, and a left border of 20 art pixels becomes 10 units wide.
  Stretch x = StretchOf(sprite.size.x, local.left, local.right, left, right, unit);
  Stretch y = StretchOf(sprite.size.y, local.bottom, local.top, bottom, top, unit);
  // Four stops bound three columns or rows. Clamping them to the trim keeps them in order, and a
  // border that was trimmed away leaves an empty strip, which the loop skips.
  auto stops = [](float from, float low, float high, float to) {
    return std::array{from, std::clamp(low, from, to), std::clamp(high, from, to), to};
  };
  auto xs = stops(sprite.trim.left, left, sprite.size.x - right, sprite.trim.right);
  auto ys = stops(sprite.trim.bottom, bottom, sprite.size.y - top, sprite.trim.top);
  scratch_.clear();
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      float x0 = xs[column], x1 = xs[column + 1], y0 = ys[row], y1 = ys[row + 1];
      bool middle = row == 1 && column == 1;
      if (x0 == x1 || y0 == y1 || (middle && sprite.hollow)) continue;
      float u0 = U(sprite, x0), u1 = U(sprite, x1), v0 = V(sprite, y0), v1 = V(sprite, y1);
      scratch_.push_back({{x(x0), y(y0)}, u0, v0});
      scratch_.push_back({{x(x1), y(y0)}, u1, v0});
      scratch_.push_back({{x(x1), y(y1)}, u1, v1});
      scratch_.push_back({{x(x0), y(y1)}, u0, v1});
    }
  }
  size_t firstPiece = pieces_.size();
  Add(look, look.placement.toWorld, scratch_.data(), scratch_.size(), 4, sprite.page, colour, glow);
  // Goes through the same stretching as the corners, so it fits the picture as shown. An empty
  // opaque box stays empty, and NoteOpaque ignores it.
  const Box& opaque = sprite.opaque;
  NoteOpaque(look, look.placement.toWorld, {x(opaque.left), y(opaque.bottom), x(opaque.right), y(opaque.top)},
             firstPiece, colour, glow);
}

void Painter::Tiled(const Look& look, const Box& local, const Sprite& sprite, const Colour& colour, float unit,
                    float glow) {
  // A tile's size in local units. Tiles start at the bottom left.
  Vec2 tile = sprite.size / unit;
  scratch_.clear();
  constexpr size_t most = 4 * 4096;  // a tiny tile in a huge box is a mistake
  for (float y = local.bottom; y < local.top; y += tile.y) {
    for (float x = local.left; x < local.right && scratch_.size() < most; x += tile.x) {
      // The rest of the box in art pixels, which cuts the last row and column. With tiles 32 wide
      // at unit 2 in a box 80 wide, the third starts at 64 and has room for 32 of its 64 art
      // pixels.
      Vec2 room = Vec2{local.right - x, local.top - y} * unit;
      AddPart(scratch_, sprite, {x, y, x + tile.x, y + tile.y}, {0, 0, room.x, room.y});
    }
  }
  Add(look, look.placement.toWorld, scratch_.data(), scratch_.size(), 4, sprite.page, colour, glow);
}

void Painter::Linear(const Look& look, const Box& local, const Sprite& sprite, const Colour& colour, float part,
                     Side from, float glow) {
  part = std::clamp(part, 0.f, 1.f);
  // The picture is cut, not squeezed: AddPart puts what remains where it would be in the whole. A
  // quarter from the right of a picture 100 wide shows 75 to 100, and a part of 0 adds nothing.
  Box shown = Whole(sprite);
  switch (from) {
    case Side::Left:
      shown.right *= part;
      break;
    case Side::Right:
      shown.left = shown.right * (1 - part);
      break;
    case Side::Bottom:
      shown.top *= part;
      break;
    case Side::Top:
      shown.bottom = shown.top * (1 - part);
      break;
  }
  scratch_.clear();
  AddPart(scratch_, sprite, local, shown);
  Add(look, look.placement.toWorld, scratch_.data(), scratch_.size(), 4, sprite.page, colour, glow);
}

void Painter::Radial(const Look& look, const Box& local, const Sprite& sprite, const Colour& colour, float part,
                     bool clockwise, float glow) {
  if (part >= 1) return Quad(look, local, sprite, colour, glow);
  // In art pixels: from the centre to the frame, where the hand stands after that share of a turn.
  auto hand = [&](float share) {
    float angle = share * 6.283185307f;
    float x = clockwise ? std::sin(angle) : -std::sin(angle), y = std::cos(angle);
    // Stretches the direction until it touches the frame. An eighth of a turn has x and y of .707,
    // reaches .707 and so ends exactly in the corner. Sine and cosine are never both 0, so the
    // division holds.
    float reach = .5f / std::max(std::abs(x), std::abs(y));
    return Corner{sprite.size * Vec2{.5f + x * reach, .5f + y * reach}};
  };
  float from = 0;
  // The shares at which the hand passes a corner of the frame. Between two of them the frame is
  // straight, so a triangle from the centre is enough. A part of .3 gives two: 0 to .125 and .125
  // to .3.
  for (float corner : {.125f, .375f, .625f, .875f, 1.f}) {
    float to = std::min(corner, part);
    if (to <= from) break;
    Corner shape[mostCorners + 4] = {{sprite.size / 2}, hand(from), hand(to)};
    // Done in art pixels, before the corners move into the box, because the trim is given in them.
    // Texture coordinates are worked out afterwards, for corners that the cut added as well.
    size_t count = Cut(shape, 3, sprite.trim);
    for (size_t i = 0; i < count; ++i) {
      Vec2 art = shape[i].at;
      shape[i].u = U(sprite, art.x);
      shape[i].v = V(sprite, art.y);
      shape[i].at = {Mix(local.left, local.right, art.x / sprite.size.x),
                     Mix(local.bottom, local.top, art.y / sprite.size.y)};
    }
    // Wedges can have different numbers of corners after the cut, so each is added on its own. Add
    // ignores one with fewer than 3.
    Add(look, look.placement.toWorld, shape, count, count, sprite.page, colour, glow);
    from = to;
  }
}

void Painter::Quads(const Look& look, std::span<const Corner> corners, int page, const Colour& colour, float glow) {
  Add(look, look.placement.toWorld, corners.data(), corners.size(), 4, page, colour, glow);
}

void Painter::Add(const Look& look, const Matrix& toWorld, const Corner* corners, size_t count, size_t perShape,
                  int page, const Colour& colour, float glow) {
  // What can't be seen ends here, before any corner is made, and so leaves no piece.
  Colour tint = colour * look.tint;
  if (count < 3 || tint.a <= 0) return;
  Matrix toPixels = view_ * toWorld;
  size_t first = corners_.size();
  corners_.resize(first + count);
  for (size_t i = 0; i < count; ++i) {
    const Corner& corner = corners[i];
    Vec2 at = toPixels * corner.at;
    Colour shown = corner.colour * tint;
    // Premultiplied colours carry their alpha already, and `glow` then takes only the alpha away.
    // Red 1 at alpha .5 with glow 1 becomes red 128 and alpha 0: it adds light and covers nothing.
    float share = premultiplied_ ? shown.a : 1;
    corners_[first + i] = {
        {ToQuarter(at.x), ToQuarter(at.y)},
        {Byte(shown.r * share), Byte(shown.g * share), Byte(shown.b * share), Byte(shown.a * (1 - glow))},
        {corner.u, corner.v}};
  }
  Box pixels = BoundsOf(&corners_[first], count);
  // Kept from one call to the next, as looks with the same clip often follow each other.
  if (!(look.clip == clip_)) {
    clip_ = look.clip;
    clipPixels_ = Bounds(view_, look.clip).Intersection({0, 0, width_, height_});
  }
  Box seen = pixels.Intersection(clipPixels_);
  if (seen.Width() <= 0 || seen.Height() <= 0) {
    // Off the screen or outside the clip: the corners just added go again, and no piece refers to
    // them.
    corners_.resize(first);
  } else if (look.clip.left > -1e8f && !(seen == pixels)) {
    // Only for looks with a real clip that the shapes stick out of. Shapes that merely leave the
    // screen are kept whole, with `seen` as their bounds.
    Clip(clipPixels_, first, perShape, look, page);
  } else {
    Keep(look, first, perShape, page, seen);
  }
}

// For what `Add` just made of the pieces from `firstPiece` on.
void Painter::NoteOpaque(const Look& look, const Matrix& toWorld, const Box& local, size_t firstPiece,
                         const Colour& colour, float glow) {
  // Glowing pictures let through what lies below, and turned ones fill no upright box, so neither
  // can hide anything.
  if (firstPiece == pieces_.size() || local.left == local.right || glow > 0) return;
  Matrix toPixels = view_ * toWorld;
  bool upright = toPixels.b == 0 && toPixels.c == 0;
  if (upright && Byte((colour * look.tint).a) == 255) {
    // Clipping may have made several pieces, and the box goes to the first. LeaveOutHidden walks
    // backwards and meets that one last, so the box can't hide the picture's other pieces.
    pieces_[firstPiece].opaque = Bounds(toPixels, local).Intersection(clipPixels_);
  }
}

// Cuts the shapes from `first` on, which are the last ones.
void Painter::Clip(const Box& pixels, size_t first, size_t perShape, const Look& look, int page) {
  // Copied out first, because the cut shapes are written to the same place in `corners_` and may
  // have more corners than before.
  uncut_.assign(corners_.begin() + std::ptrdiff_t(first), corners_.end());
  corners_.resize(first);
  for (size_t at = 0; at + perShape <= uncut_.size(); at += perShape) {
    SDL_Vertex shape[mostCorners + 4];
    std::copy_n(uncut_.begin() + std::ptrdiff_t(at), perShape, shape);
    size_t count = Cut(shape, perShape, pixels);
    if (count < 3) continue;
    size_t start = corners_.size();
    corners_.insert(corners_.end(), shape, shape + count);
    // A piece has one number of corners for all its shapes. A rectangle that loses a corner has
    // five, so each cut shape becomes a piece of its own.
    Keep(look, start, count, page, BoundsOf(shape, count));
  }
}

// Takes everything from `first` to the end of `corners_`, so it has to be called before other
// corners are added.
void Painter::Keep(const Look& look, size_t first, size_t perShape, int page, const Box& pixels) {
  pieces_.push_back(
      {OrderOf(look), page, uint32_t(first), uint32_t(corners_.size() - first), uint32_t(perShape), pixels});
}

void Painter::End(SDL_Renderer* renderer, Pictures& pictures, Changes& changes) {
  auto before = [](const Piece& a, const Piece& b) { return a.order < b.order; };
  if (!std::is_sorted(pieces_.begin(), pieces_.end(), before)) {
    // Stable, so that pieces of equal order stay as they were painted, later ones on top.
    // NoteOpaque's choice of piece relies on this too.
    std::stable_sort(pieces_.begin(), pieces_.end(), before);
  }
  // Comes before NoteShapes, so that hidden pieces don't count as changes, and so that textures
  // made on the way are there when the pages' versions are read.
  LeaveOutHidden(pictures);
  NoteShapes(changes, pictures);
  Show(renderer, pictures, changes.Find());
}

void Painter::ShowAll(SDL_Renderer* renderer, Pictures& pictures) {
  Show(renderer, pictures, {{0, 0, int(width_), int(height_)}});
}

void Painter::Show(SDL_Renderer* renderer, Pictures& pictures, const std::vector<SDL_Rect>& parts) {
  plan_.Begin(int(width_), int(height_));
  for (const SDL_Rect& part : parts) plan_.Add(part, pieces_, windows_, pictures);
  plan_.Gather(corners_, pictures);
  auto sent = plan_.Send(renderer, pictures);
  batches += sent.batches;
  triangles += sent.triangles;
}

// From front to back: large opaque pictures hide what lies below them, once they are there themselves.
void Painter::LeaveOutHidden(Pictures& pictures) {
  hidden_.Begin(width_, height_);
  windows_.clear();
  for (size_t i = pieces_.size(); i-- > 0;) {
    Piece& piece = pieces_[i];
    bool cut = hidden_.Cut(piece.pixels, left_);
    // Asked before the texture, so a page that is completely hidden isn't loaded on its account.
    bool hidden = hidden_.Covers(piece.pixels) || (cut && left_.empty());
    if (hidden || (piece.page != Sprite::anyPage && !pictures.Texture(piece.page))) {
      piece.count = 0;
      continue;
    }
    if (cut) {
      // Stored as an index and a count, because `windows_` may move while it grows.
      piece.firstWindow = uint32_t(windows_.size());
      piece.windows = uint32_t(left_.size());
      windows_.insert(windows_.end(), left_.begin(), left_.end());
    }
    // Only after the piece's own test, or it would hide itself.
    if (piece.opaque.Width() > 0) hidden_.Add(piece.opaque);
  }
  std::erase_if(pieces_, [](const Piece& piece) { return piece.count == 0; });
}

void Painter::NoteShapes(Changes& changes, const Pictures& pictures) const {
  for (const Piece& piece : pieces_) {
    uint64_t version = pictures.Version(piece.page);
    for (uint32_t at = piece.first; at < piece.first + piece.count; at += piece.perShape) {
      // Starts from the page's version, so new pixels count as a change even if no corner moved.
      uint64_t shape = version;
      for (uint32_t i = 0; i < piece.perShape; ++i) {
        // An SDL_Vertex is five words: two for the position, one for the four colour bytes and two
        // for the texture coordinates.
        for (uint32_t part : std::bit_cast<std::array<uint32_t, 5>>(corners_[at + i]))
          shape = Changes::Mix(shape, part);
      }
      Box pixels = BoundsOf(&corners_[at], piece.perShape).Intersection(piece.pixels);
      // A partly hidden piece is noted once for each window it shows through, so that changes in
      // its hidden part cause no painting.
      if (piece.windows == 0) changes.Add(pixels, shape);
      for (uint32_t i = 0; i < piece.windows; ++i)
        changes.Add(pixels.Intersection(BoxOf(windows_[piece.firstWindow + i])), shape);
    }
  }
}

std::optional<float> Painter::Moved() const {
  // Corners are compared by their index, which means something only if both frames have equally
  // many.
  if (corners_.size() != cornersBefore_.size()) return {};
  float longest = 0;
  for (size_t i = 0; i < corners_.size(); ++i) {
    Vec2 way = PointOf(corners_[i]) - PointOf(cornersBefore_[i]);
    longest = std::max(longest, way.x * way.x + way.y * way.y);
  }
  // Squares are enough to find the longest way, so a single root is taken at the end.
  return std::sqrt(longest);
}

}  // namespace tumbro
