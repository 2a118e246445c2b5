/*
 * Cuts marked letters into pieces and turns each piece into placed glyphs. Every letter first gets
 * a face and a verdict on whether a line may break after it; then the text is taken paragraph by
 * paragraph, split at '\n', to find reading directions and shape the pieces. codes_, faces_,
 * levels_ and breaks_ share one index with the text's letters, and HarfBuzz's clusters use it too,
 * so their lengths must stay equal. Pieces come out in reading order, while the glyphs inside a
 * piece run from left to right.
 */
#include "platform/paint/TextShaping.h"

#include <fribidi/fribidi.h>
#include <harfbuzz/hb.h>
#include <linebreak.h>

#include <algorithm>
#include <memory>
#include <string_view>

#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/paint/Fonts.h"

namespace tumbro {

namespace {

bool IsSpace(uint32_t code) {
  return code == ' ' || code == '\t' || code == 0x3000 || (code >= 0x2000 && code <= 0x200b);
}

bool IsOneOf(std::u32string_view letters, uint32_t code) {
  return letters.find(char32_t(code)) != letters.npos;
}

// Small Japanese ones belong to the letter before them; the library lets them begin a line.
bool BelongsToTheLast(uint32_t code) {
  return IsOneOf(U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶー", code);
}

bool IsKorean(uint32_t code) {
  return (code >= 0xac00 && code < 0xd7a4) || (code >= 0x1100 && code < 0x1200);
}

bool IsHiragana(uint32_t code) {
  return code >= 0x3041 && code < 0x30a0;
}

bool IsHan(uint32_t code) {
  return (code >= 0x3400 && code < 0xa000) || (code >= 0x20000 && code < 0x32000);
}

// Whether a reader would pause between two letters. Japanese phrases end with particles and endings in hiragana; in
// Chinese some small words tell.
bool IsPause(uint32_t before, uint32_t after) {
  constexpr std::u32string_view closing = U"、。，！？：；…」』）》】”", opening = U"「『（《【“";
  constexpr std::u32string_view polite = U"おご", chineseEnds = U"的了吧吗嗎呢们們", chineseBegins = U"你它把每让讓";
  // を is hiragana too, but it ends a phrase even when more hiragana follows, so it must be tested
  // before the next rule.
  if (IsOneOf(closing, before) || IsOneOf(opening, after) || before == U'を') return true;
  // In 猫が好き the pause falls after が, where the hiragana ends. お and ご are prefixes and stay with
  // the word they begin.
  if (IsHiragana(before)) return !IsHiragana(after) && !IsOneOf(polite, before);
  // When one side is not Han, only a break between two letters below 0x2e80 counts, such as one
  // after a hyphen in Latin text. This keeps 猫 and が together.
  if (!IsHan(before) || !IsHan(after)) return !(before >= 0x2e80 || after >= 0x2e80);
  bool understand = before == U'了' && after == U'解';
  return (IsOneOf(chineseEnds, before) && !understand) || IsOneOf(chineseBegins, after);
}

// A cheap test for whether a paragraph needs FriBidi at all; the levels themselves come from
// there.
bool RunsLeft(uint32_t code) {
  return (code >= 0x590 && code < 0x900) || (code >= 0xfb1d && code < 0xff00) || code == 0x200f;
}

class Shaper {
 public:
  Shaper(ShapedText& shaped, const MarkedText& text, const TextStyle& style)
      : shaped_(shaped), text_(text), style_(style), fonts_(The<Fonts>()), buffer_(hb_buffer_create()) {
    for (auto& letter : text.letters) codes_.push_back(letter.code);
    levels_.resize(codes_.size());
    faces_.resize(codes_.size());
  }
  ~Shaper() { hb_buffer_destroy(buffer_); }

  void Run() {
    ChooseFaces();
    FindBreaks();
    bool first = true;
    // The <= gives an empty text, or one that ends in '\n', a last empty paragraph; from then
    // passes the size and the loop ends.
    for (size_t from = 0; from <= codes_.size();) {
      size_t to = size_t(std::find(codes_.begin() + std::ptrdiff_t(from), codes_.end(), '\n') - codes_.begin());
      bool rightToLeft = FindLevels(from, to);
      if (std::exchange(first, false)) shaped_.rightToLeft = rightToLeft;
      ShapeParagraph(from, to);
      // Takes the size of the '\n' itself, so that an empty line has a size too.
      if (to < codes_.size()) shaped_.pieces.push_back({.size = MarkOf(to).size, .newLine = true});
      from = to + 1;
    }
  }

 private:
  const MarkedText::Mark& MarkOf(size_t letter) const { return text_.marks[text_.letters[letter].mark]; }

  // Chinese and Japanese break between most letters, Korean only between words.
  void FindBreaks() {
    [[maybe_unused]] static const bool ready = (init_linebreak(), true);
    std::vector<uint32_t> letters = codes_;
    // A picture counts as a Latin letter here, so it holds on to a Latin word that it touches.
    std::replace(letters.begin(), letters.end(), MarkedText::pictureLetter, uint32_t('x'));
    std::string code(RulesOf(The<Texts>().Language()).code);
    breaks_.resize(letters.size());
    set_linebreaks_utf32(letters.data(), letters.size(), code.c_str(), breaks_.data());
  }

  // Needs a letter before this one. Spaces stay with what precedes them, so a line breaks after a
  // space and not in front of it. The library would also part Korean syllables; here a break
  // beside one needs a space before it.
  bool MayBreakBefore(size_t letter) const {
    uint32_t before = codes_[letter - 1], after = codes_[letter];
    if (IsSpace(after) || BelongsToTheLast(after) || breaks_[letter - 1] != LINEBREAK_ALLOWBREAK) return false;
    return IsSpace(before) || !(IsKorean(before) || IsKorean(after));
  }

  // Marks, joiners and spaces stay in the face of the letter before them.
  void ChooseFaces() {
    auto* functions = hb_unicode_funcs_get_default();
    for (size_t i = 0; i < codes_.size(); ++i) {
      auto category = hb_unicode_general_category(functions, codes_[i]);
      bool attached = category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
                      category == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK ||
                      category == HB_UNICODE_GENERAL_CATEGORY_FORMAT;
      // Copying from the left hands the face along a row of marks: e, U+0301 and U+0302 all get
      // the face of e, so they can be shaped together.
      faces_[i] = attached && i > 0 ? faces_[i - 1] : fonts_.FaceFor(codes_[i], style_.language);
    }
  }

  // True if the paragraph reads from right to left.
  bool FindLevels(size_t from, size_t to) {
    // The levels keep the 0 they got in the constructor. An empty paragraph leaves here too,
    // before &codes_[from] is formed.
    if (std::none_of(codes_.begin() + std::ptrdiff_t(from), codes_.begin() + std::ptrdiff_t(to), RunsLeft))
      return false;
    auto count = FriBidiStrIndex(to - from);
    std::vector<FriBidiCharType> types(to - from);
    std::vector<FriBidiBracketType> brackets(to - from);
    fribidi_get_bidi_types(&codes_[from], count, types.data());
    fribidi_get_bracket_types(&codes_[from], count, types.data(), brackets.data());
    for (size_t i = 0; i + 1 < types.size(); ++i) {
      // A sign at the start of a word becomes part of its number, or a right-to-left paragraph
      // would show it on the other side. In 3+5 it is left alone.
      bool sign = types[i] == FRIBIDI_TYPE_ES && (i == 0 || IsSpace(codes_[from + i - 1]));
      if (sign && types[i + 1] == FRIBIDI_TYPE_EN) types[i] = FRIBIDI_TYPE_EN;  // +5 reads like 5
    }
    // A right-to-left language forces the direction; otherwise the first strong letter decides,
    // and FriBidi writes its choice back. It returns 0 on failure, which counts as left to right.
    FriBidiParType direction = The<Texts>().RightToLeft() ? FRIBIDI_PAR_RTL : FRIBIDI_PAR_ON;
    auto highest =
        fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), count, &direction, &levels_[from]);
    return highest > 0 && FRIBIDI_IS_RTL(direction);
  }

  // "foo bar" becomes three pieces: foo, the space, and bar, the only one that may begin a new
  // line. A word in two colours becomes two pieces with no break allowed between them.
  void ShapeParagraph(size_t from, size_t to) {
    for (size_t start = from; start < to;) {
      bool space = IsSpace(codes_[start]);
      size_t end = start + 1;
      while (end < to && Together(end - 1, end)) ++end;
      ShapedText::Piece piece;
      piece.firstGlyph = uint32_t(shaped_.glyphs.size());
      piece.size = MarkOf(start).size;
      piece.level = uint8_t(levels_[start]);
      piece.space = space;
      piece.mayBreakBefore = start > from && MayBreakBefore(start);
      piece.beginsPhrase =
          piece.mayBreakBefore && (IsSpace(codes_[start - 1]) || IsPause(codes_[start - 1], codes_[start]));
      shaped_.longPhrases |= piece.mayBreakBefore && !piece.beginsPhrase;
      if (codes_[start] == MarkedText::pictureLetter) {
        AddPicture(piece, start);
      } else {
        AddGlyphs(piece, start, end);
      }
      piece.glyphs = uint32_t(shaped_.glyphs.size()) - piece.firstGlyph;
      shaped_.pieces.push_back(piece);
      start = end;
    }
  }

  bool Together(size_t a, size_t b) const {
    // Marks are compared by index, so two tags with equal values still split a piece, since
    // GlyphOf and the piece's size rely on one mark.
    return text_.letters[a].mark == text_.letters[b].mark && faces_[a] == faces_[b] && levels_[a] == levels_[b] &&
           IsSpace(codes_[a]) == IsSpace(codes_[b]) && codes_[b] != MarkedText::pictureLetter && !MayBreakBefore(b);
  }

  TextLayout::Glyph GlyphOf(size_t letter) const {
    const MarkedText::Mark& mark = MarkOf(letter);
    TextLayout::Glyph glyph;
    glyph.face = faces_[letter];
    glyph.size = mark.size;
    glyph.letter = text_.letters[letter].byte;
    glyph.bold = mark.bold;
    glyph.coloured = mark.coloured;
    glyph.colour = mark.colour;
    return glyph;
  }

  void AddPicture(ShapedText::Piece& piece, size_t letter) {
    TextLayout::Glyph glyph = GlyphOf(letter);
    glyph.sprite = MarkOf(letter).sprite;
    // The piece remains, with no glyph and no width.
    if (!glyph.sprite) return;
    // At size 40 a square sprite is 46 high with gaps of 2.4, so it advances by 50.8. It is
    // centred on the height of the capitals, which needs the text's size before glyph.size takes
    // the picture's.
    float height = glyph.size * 1.15f, gap = glyph.size * .06f;
    float width = height * glyph.sprite->size.x / glyph.sprite->size.y;
    glyph.at = {gap, (fonts_.CapHeight() * glyph.size - height) / 2};
    glyph.size = height;
    piece.width = glyph.advance = width + 2 * gap;
    shaped_.glyphs.push_back(glyph);
  }

  void AddGlyphs(ShapedText::Piece& piece, size_t from, size_t to) {
    hb_buffer_clear_contents(buffer_);
    // HarfBuzz gets the whole text and the range to shape, so letters at a piece's edge can join
    // with their neighbours outside it, and each cluster is an index into codes_ that GlyphOf can
    // use.
    hb_buffer_add_utf32(buffer_, codes_.data(), int(codes_.size()), unsigned(from), int(to - from));
    hb_buffer_guess_segment_properties(buffer_);
    // Set after the guess, so that the level decides and not the script. Glyphs come back from
    // left to right either way, so the widths simply add up.
    hb_buffer_set_direction(buffer_, piece.level % 2 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_shape(fonts_.Shaper(faces_[from]), buffer_, nullptr, 0);
    unsigned count = 0;
    auto* infos = hb_buffer_get_glyph_infos(buffer_, &count);
    auto* places = hb_buffer_get_glyph_positions(buffer_, &count);
    // From font units to the text's size: 1024 units of 2048 at size 48 become 24.
    float scale = piece.size / fonts_.UnitsPerEm(faces_[from]);
    bool joined = hb_buffer_get_script(buffer_) == HB_SCRIPT_ARABIC;  // a gap would tear its letters apart
    float spacing = joined ? 0 : style_.spacing * piece.size;
    for (unsigned i = 0; i < count; ++i) {
      TextLayout::Glyph glyph = GlyphOf(infos[i].cluster);
      glyph.index = infos[i].codepoint;
      glyph.at = {piece.width + float(places[i].x_offset) * scale, float(places[i].y_offset) * scale};
      glyph.advance = float(places[i].x_advance) * scale;
      // An accent without an advance of its own gets no gap, or it would widen the letter it sits
      // on.
      if (glyph.advance > 0) glyph.advance += spacing;
      piece.width += glyph.advance;
      shaped_.glyphs.push_back(glyph);
    }
  }

  ShapedText& shaped_;
  const MarkedText& text_;
  const TextStyle& style_;
  Fonts& fonts_;
  hb_buffer_t* buffer_;
  std::vector<uint32_t> codes_;
  std::vector<FriBidiLevel> levels_;
  std::vector<int> faces_;
  std::vector<char> breaks_;  // after each letter
};

}  // namespace

ShapedText ShapedText::Shape(const MarkedText& text, const TextStyle& style) {
  ShapedText shaped;
  Shaper(shaped, text, style).Run();
  return shaped;
}

}  // namespace tumbro
