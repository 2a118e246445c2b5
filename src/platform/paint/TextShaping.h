// Turns letters into glyphs, word by word: a piece is never broken over two lines.
#pragma once
#include <cstdint>
#include <vector>

#include "platform/paint/TextMarkup.h"

namespace tumbro {

struct ShapedText {
  struct Piece {
    uint32_t firstGlyph = 0, glyphs = 0;
    float width = 0;
    float size = 0;     // of its letters
    uint8_t level = 0;  // odd ones run from right to left
    bool space = false;
    bool mayBreakBefore = false;
    bool beginsPhrase = false;  // the better place to break, in languages that write without spaces
    bool newLine = false;       // stands for a line break, shows nothing
  };

  std::vector<TextLayout::Glyph> glyphs;  // placed from their piece's left end
  std::vector<Piece> pieces;              // in the order of reading
  bool rightToLeft = false;
  bool longPhrases = false;  // some may be broken inside

  static ShapedText Shape(const MarkedText&, const TextStyle&);
};

}  // namespace tumbro
