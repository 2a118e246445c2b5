/*
 * Turns a marked-up text into placed glyphs. Arrange and Fit read the markup and shape the text
 * once; PlaceLines then has BreakLines split it into lines of pieces, puts each line's pieces in
 * visual order and moves their glyphs into the block. Fit repeats only PlaceLines, with other
 * widths, and scales the last result. The plain text is moved into the layout at the very end,
 * because PlaceLines makes a new one each time.
 */
#include "platform/paint/TextLayout.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/paint/Fonts.h"
#include "platform/paint/TextMarkup.h"
#include "platform/paint/TextShaping.h"

namespace tumbro {

namespace {

using Piece = ShapedText::Piece;
enum class Breaks { BetweenPhrases, Anywhere };

struct Line {
  size_t from, to;  // pieces
  float width;      // without spaces at its end
  float size;       // of its largest letters
};

// Fills each line greedily and remembers the last permitted break in `chance`. With room 100 and
// pieces of 60, a space of 10 and 50, the third would reach 120, so the line ends before it with
// width 60. A piece without a break before it sticks out rather than being cut.
std::vector<Line> BreakParagraph(const ShapedText& text, size_t from, size_t to, float room, float size,
                                 Breaks breaks) {
  std::vector<Line> lines;
  Line line{from, from, 0, 0};
  float end = 0;  // spaces included
  size_t chance = from;
  auto finish = [&](size_t next) {
    line.to = next;
    line.width = line.size = end = 0;
    for (size_t i = line.from; i < next; ++i) {
      end += text.pieces[i].width;
      line.size = std::max(line.size, text.pieces[i].size);
      if (!text.pieces[i].space) line.width = end;
    }
    // An empty paragraph still makes a line, which needs a height.
    if (line.size == 0) line.size = size;
    lines.push_back(line);
    line.from = chance = next;
    end = 0;
  };
  for (size_t i = from; i < to; ++i) {
    const Piece& piece = text.pieces[i];
    if (breaks == Breaks::Anywhere ? piece.mayBreakBefore : piece.beginsPhrase) chance = i;
    if (room > 0 && !piece.space && end + piece.width > room + .01f && chance > line.from) {
      // Goes back to the break, and the pieces after it are measured again. The width below is
      // therefore taken by index: `piece` is still the one that didn't fit.
      i = chance;
      finish(i);
    }
    end += text.pieces[i].width;
  }
  finish(to);
  return lines;
}

// As many lines as ever, but of much the same length: no word stands alone on the last one.
std::vector<Line> BalanceParagraph(const ShapedText& text, size_t from, size_t to, float room, float size,
                                   Breaks breaks) {
  constexpr int steps = 8;
  std::vector<Line> lines = BreakParagraph(text, from, to, room, size, breaks);
  if (lines.size() < 2) return lines;
  float tooNarrow = 0;
  // Halves the range between too narrow and wide enough: from a room of 400 it tries 200, then 100
  // or 300, and after 8 steps is within 1.6 of the narrowest. Room is above 0 here, since without
  // a limit there was only one line.
  for (int i = 0; i < steps; ++i) {
    float middle = (tooNarrow + room) / 2;
    std::vector<Line> narrower = BreakParagraph(text, from, to, middle, size, breaks);
    bool fits = narrower.size() == lines.size();
    (fits ? room : tooNarrow) = middle;
    if (fits) lines = std::move(narrower);
  }
  return lines;
}

std::vector<Line> BreakLines(const ShapedText& text, float room, const TextStyle& style, Breaks breaks) {
  std::vector<Line> lines;
  size_t from = 0;
  // Runs one past the last piece to close the final paragraph. The newLine piece belongs to no
  // line, and an empty text gives one empty line.
  for (size_t to = 0; to <= text.pieces.size(); ++to) {
    if (to < text.pieces.size() && !text.pieces[to].newLine) continue;
    for (const Line& line : BalanceParagraph(text, from, to, room, style.size, breaks)) lines.push_back(line);
    from = to + 1;
  }
  return lines;
}

// From the order of reading to that of the eye: runs of higher levels turn round first.
std::vector<size_t> VisualOrder(const ShapedText& text, const Line& line) {
  std::vector<size_t> order;
  uint8_t highest = 0;
  for (size_t i = line.from; i < line.to; ++i) {
    order.push_back(i);
    highest = std::max(highest, text.pieces[i].level);
  }
  // With levels 0 1 2 2 1, level 2 gives the order 0 1 3 2 4, then level 1 gives 0 4 2 3 1: the
  // inner run reads left to right again.
  for (int level = highest; level > 0; --level) {
    auto inside = [&](size_t piece) { return text.pieces[piece].level >= level; };
    for (auto from = order.begin(); from != order.end();) {
      from = std::find_if(from, order.end(), inside);
      auto to = std::find_if_not(from, order.end(), inside);
      std::reverse(from, to);
      from = to;
    }
  }
  return order;
}

TextLayout PlaceLines(const ShapedText& text, const TextStyle& style, float room,
                      Breaks breaks = Breaks::BetweenPhrases) {
  auto& fonts = The<Fonts>();
  TextLayout layout;
  layout.rightToLeft = text.rightToLeft;
  std::vector<Line> lines = BreakLines(text, room, style, breaks);
  for (const Line& line : lines) layout.size.x = std::max(layout.size.x, line.width);
  float top = 0;
  for (const Line& line : lines) {
    float baseline = top - fonts.Ascent() * line.size;
    // Lines are aligned within the widest one, not within `room`, so a single line starts at 0
    // whatever its alignment.
    float spare = layout.size.x - line.width;
    float x = style.align == Align::Left ? 0 : style.align == Align::Centre ? spare / 2 : spare;
    if (layout.lines++ == 0) layout.capTop = baseline + fonts.CapHeight() * line.size;
    if (text.rightToLeft) {  // spaces at the line's end hang out on the left
      for (size_t i = line.to; i > line.from && text.pieces[i - 1].space; --i) x -= text.pieces[i - 1].width;
    }
    for (size_t index : VisualOrder(text, line)) {
      const Piece& piece = text.pieces[index];
      for (uint32_t i = 0; i < piece.glyphs; ++i) {
        layout.glyphs.push_back(text.glyphs[piece.firstGlyph + i]);
        layout.glyphs.back().at += {x, baseline};
      }
      x += piece.width;
    }
    layout.lastBaseline = baseline;
    // The last line counts without extra spacing: two lines of height 50 with lineSpacing 1.5
    // start at 0 and -75, and the block is 125 high.
    layout.size.y = -(top - fonts.LineHeight() * line.size);
    top -= fonts.LineHeight() * line.size * style.lineSpacing;
  }
  return layout;
}

bool Fits(const TextLayout& layout, float scale, Vec2 room) {
  // Measured from the first line's capitals to the last baseline, so what hangs below that isn't
  // counted.
  float height = layout.capTop - layout.lastBaseline;
  return (room.x <= 0 || layout.size.x * scale <= room.x + .1f) && (room.y <= 0 || height * scale <= room.y + .1f);
}

}  // namespace

TextLayout TextLayout::Arrange(std::string_view text, const TextStyle& style, float width) {
  MarkedText marked = MarkedText::Read(text, style);
  ShapedText shaped = ShapedText::Shape(marked, style);
  TextLayout layout = PlaceLines(shaped, style, width);
  if (shaped.longPhrases && !Fits(layout, 1, {width, 0})) layout = PlaceLines(shaped, style, width, Breaks::Anywhere);
  layout.plain = std::move(marked.plain);
  return layout;
}

TextLayout TextLayout::Fit(std::string_view text, const TextStyle& wanted, Vec2 room, bool wrap) {
  constexpr float leastInOneLine = .8f, least = .4f, step = .05f;
  const float leastForPhrases = wrap ? .73f : .58f;  // before a word is broken that has no spaces around it
  TextStyle style = wanted;
  MarkedText marked = MarkedText::Read(text, style);
  ShapedText shaped = ShapedText::Shape(marked, style);
  TextLayout layout = PlaceLines(shaped, style, wrap ? room.x : 0);
  if (style.lineSpacing > 1 && !Fits(layout, 1, room)) {  // lines move together before letters get smaller
    style.lineSpacing = 1;
    layout = PlaceLines(shaped, style, wrap ? room.x : 0);
  }
  float scale = 1;
  // One line that fits at 80% gets the exact scale: 500 wide in a room of 450 gives 0.9. With
  // endless width only the height decides, without a lower limit.
  if (!wrap && (room.x <= 0 || Fits(layout, leastInOneLine, room))) {
    float height = layout.capTop - layout.lastBaseline;
    if (room.x > 0) scale = std::min(scale, room.x / std::max(layout.size.x, 1.f));
    if (room.y > 0) scale = std::min(scale, room.y / std::max(height, 1.f));
  } else if (!Fits(layout, 1, room)) {
    // Lines are broken at room.x / scale because the glyphs shrink afterwards: 400 at 0.8 has
    // space for 500. If no step fits, the last try's breaks remain and the scale ends near
    // `smallest`.
    auto shrinkTo = [&](float smallest, Breaks breaks) {
      for (scale = wrap ? 1 : leastInOneLine; scale > smallest; scale -= step) {
        layout = PlaceLines(shaped, style, room.x / scale, breaks);
        if (Fits(layout, scale, room)) return true;
      }
      return false;
    };
    bool done = shrinkTo(shaped.longPhrases ? leastForPhrases : least, Breaks::BetweenPhrases);
    // Starts again from the largest scale, since breaking inside phrases may fit at a larger size
    // than the phrases did.
    if (!done && shaped.longPhrases) shrinkTo(least, Breaks::Anywhere);
  }
  layout.Scale(scale);
  layout.plain = std::move(marked.plain);
  return layout;
}

// Works in place and multiplies `shrunk`, so two calls with 0.5 leave a quarter.
void TextLayout::Scale(float factor) {
  if (factor == 1) return;
  for (Glyph& glyph : glyphs) {
    glyph.at = glyph.at * factor;
    glyph.size *= factor;
    glyph.advance *= factor;
  }
  shrunk *= factor;
  size = size * factor;
  capTop *= factor;
  lastBaseline *= factor;
}

// Glyphs lie in visual order, so all are searched. A byte with no glyph of its own, such as the
// end of the text, gets the far side of the closest glyph before it.
Vec2 TextLayout::Caret(size_t letter) const {
  const Glyph* before = nullptr;
  for (const Glyph& glyph : glyphs) {
    if (glyph.letter == letter) return glyph.at;
    if (glyph.letter < letter && (!before || glyph.letter >= before->letter)) before = &glyph;
  }
  if (!before) return {0, lastBaseline};
  return {before->at.x + before->advance, before->at.y};
}

}  // namespace tumbro
