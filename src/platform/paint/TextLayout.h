// Where each glyph of a text goes: markup, scripts, directions and line breaks are settled here, pixels are not.
// Sizes are art pixels; y grows upwards from the top of the first line, x to the right from the block's left end.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Geometry.h"
#include "platform/paint/Sprite.h"

namespace tumbro {

enum class Align { Left, Centre, Right };
inline auto Names(Align*) {
  return std::array{"Left", "Centre", "Right"};
}
enum class VerticalAlign { Top, Middle, Bottom };
inline auto Names(VerticalAlign*) {
  return std::array{"Top", "Middle", "Bottom"};
}

struct TextStyle {
  float size = 38;
  float spacing = 0;      // between letters, as a share of the size
  float lineSpacing = 1;  // times the font's own line height
  Align align = Align::Left;
  std::vector<std::string> sprites{};  // what <sprite=0>, <sprite=1>… mean
  std::string language{};              // whose shapes the letters have; empty: the player's

  bool operator==(const TextStyle&) const = default;
};

struct TextLayout {
  struct Glyph {
    uint32_t index = 0;  // in its face
    int face = 0;        // of Fonts
    Vec2 at;             // on the baseline
    float size = 0;
    float advance = 0;
    uint32_t letter = 0;  // the byte of `plain` it stands for
    bool bold = false;
    bool coloured = false;  // by markup
    Colour colour{};
    const Sprite* sprite = nullptr;  // a picture in the line: `at` is its lower left corner, `size` its height
  };

  std::vector<Glyph> glyphs;
  std::string plain;  // the text without its markup
  Vec2 size;          // of the block; lines keep their full height
  float capTop = 0;   // the top of the first line's capitals, from the block's top: both are negative
  float lastBaseline = 0;
  int lines = 0;
  float shrunk = 1;          // to fit
  bool rightToLeft = false;  // the first paragraph

  // Breaks lines at `width`; 0: only where the text does.
  static TextLayout Arrange(std::string_view text, const TextStyle&, float width = 0);
  // Shrinks a text that is too large for `room` to 80%, then breaks its lines, then shrinks on. A side of 0 is endless.
  static TextLayout Fit(std::string_view text, const TextStyle&, Vec2 room, bool wrap);

  void Scale(float factor);
  // Where a text cursor stands before that byte of `plain`.
  Vec2 Caret(size_t letter) const;
};

}  // namespace tumbro
