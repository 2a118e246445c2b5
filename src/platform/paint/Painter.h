// Turns what components show into triangles, sorts them and sends them to the renderer in few batches.
//
// A component paints in its node's local coordinates. Colours are straight and get the look's tint; `glow` is the share
// that is added to what lies below instead of covering it.
#pragma once
#include <SDL2/SDL.h>

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "platform/paint/Batches.h"
#include "platform/paint/Hidden.h"
#include "platform/paint/Sprite.h"
#include "platform/scene/Look.h"

namespace tumbro {

class Changes;

enum class Side { Left, Right, Bottom, Top };
inline auto Names(Side*) {
  return std::array{"Left", "Right", "Bottom", "Top"};
}

// A part of a colour as the renderer takes it.
inline uint8_t Byte(float part) {
  return uint8_t(std::clamp(part, 0.f, 1.f) * 255 + .5f);
}

class Painter {
 public:
  struct Corner {
    Vec2 at;
    float u = 0, v = 0;
    Colour colour{};
  };

  // `local` is where the whole, untrimmed picture goes. Left and right, or top and bottom, may be swapped to mirror it.
  void Quad(const Look&, const Box& local, const Sprite&, const Colour&, float glow = 0);
  // The same, placed in the node's space first: for particles and other small things without a node.
  void Quad(const Look&, const Matrix& place, const Box& local, const Sprite&, const Colour&, float glow = 0);
  // `unit`: art pixels per local unit, which gives borders and tiles their size.
  void Sliced(const Look&, const Box& local, const Sprite&, const Colour&, float unit, float glow = 0);
  void Tiled(const Look&, const Box& local, const Sprite&, const Colour&, float unit, float glow = 0);
  // These show only a part of 0 to 1.
  void Linear(const Look&, const Box& local, const Sprite&, const Colour&, float part, Side from, float glow = 0);
  void Radial(const Look&, const Box& local, const Sprite&, const Colour&, float part, bool clockwise = true,
              float glow = 0);  // from the top
  // Many rectangles of one page at once, four corners each.
  void Quads(const Look&, std::span<const Corner>, int page, const Colour& = {}, float glow = 0);

  float PixelsPerUnit() const { return view_.ScaleX(); }     // of a world unit
  Vec2 ToPixels(Vec2 world) const { return view_ * world; }  // y downwards

  // A camera's turn: `view` leads from the world to pixels, y downwards.
  void Begin(const Matrix& view, int width, int height, bool premultiplied = true);
  void End(SDL_Renderer*, Pictures&, Changes&);
  // The shapes of the last `End`, changed or not: what tests compare a picture with.
  void ShowAll(SDL_Renderer*, Pictures&);
  // Sends the triangles of the last `End` once more: what benchmarks compare a frame with.
  void SendAgain(SDL_Renderer* renderer, Pictures& pictures) const { plan_.Send(renderer, pictures); }

  // The longest way that a corner went since the frame before, in pixels; empty if shapes came or went.
  std::optional<float> Moved() const;
  // How much of the screen the last `End` filled, each pixel counted as often as it was painted.
  float Filled() const { return plan_.Filled(); }

  int batches = 0;  // of this frame
  int triangles = 0;

 private:
  void Add(const Look&, const Matrix& toWorld, const Corner*, size_t count, size_t perShape, int page, const Colour&,
           float glow);
  void NoteOpaque(const Look&, const Matrix& toWorld, const Box& local, size_t firstPiece, const Colour&, float glow);
  void Clip(const Box& pixels, size_t first, size_t perShape, const Look&, int page);
  void Keep(const Look&, size_t first, size_t perShape, int page, const Box& pixels);
  void LeaveOutHidden(Pictures&);
  void Show(SDL_Renderer*, Pictures&, const std::vector<SDL_Rect>& parts);
  void NoteShapes(Changes&, const Pictures&) const;

  Matrix view_;
  float width_ = 0, height_ = 0;
  bool premultiplied_ = true;
  Box clip_, clipPixels_;  // the last look's, as it was and on the screen
  std::vector<Corner> scratch_;
  std::vector<Piece> pieces_;
  Hidden hidden_;
  std::vector<SDL_Rect> windows_, left_;  // where pieces aren't hidden
  std::vector<SDL_Vertex> corners_, cornersBefore_;
  std::vector<SDL_Vertex> uncut_;
  Batches plan_;
};

}  // namespace tumbro
