/*
 * Checks how texts are broken into lines, fitted into a box, marked up and ordered from right to
 * left, and then how labels look when painted. The layout tests need no renderer: they call
 * Arrange() or Fit() and look at the glyphs, whose `letter` is a byte offset into the plain text.
 * Widths are measured from sample texts, not written as numbers, so the cases don't hang on the
 * measures of one font. The last two tests use the painting fixture.
 */
#include <algorithm>

#include "PaintTest.h"
#include "platform/paint/Fonts.h"
#include "platform/paint/Label.h"
#include "platform/paint/TextLayout.h"

namespace tumbro {
namespace {

class TextTest : public testing::Test {
 protected:
  // The lines as they are read, of a text whose letters stand one byte each or are looked up by their place.
  static std::vector<std::string> Lines(const TextLayout& layout) {
    std::vector<std::string> lines;
    // Must differ from the height of the first glyph, or no line would be opened and back() would
    // be called on an empty vector.
    float last = 1;
    std::vector<TextLayout::Glyph> glyphs = layout.glyphs;
    // Glyphs of a text from the right don't stand in reading order, so they are sorted by their
    // place in the text.
    std::stable_sort(glyphs.begin(), glyphs.end(), [](auto& a, auto& b) { return a.letter < b.letter; });
    for (size_t i = 0; i < glyphs.size(); ++i) {
      if (glyphs[i].at.y != last) lines.emplace_back();
      last = glyphs[i].at.y;
      // A glyph stands for the text up to the next one's letter, the last for all the rest. So
      // characters without a glyph, and blanks at a line's end, stay with the line they follow.
      size_t end = i + 1 < glyphs.size() ? glyphs[i + 1].letter : layout.plain.size();
      lines.back() += layout.plain.substr(glyphs[i].letter, end - glyphs[i].letter);
    }
    return lines;
  }

  Services services;
  TextStyle style{.size = 40};
};

using Texts = std::vector<std::string>;

TEST_F(TextTest, BreaksWhereItMay) {
  float word = TextLayout::Arrange("monster", style).size.x;
  EXPECT_EQ(Lines(TextLayout::Arrange("hungry monster eats", style, word * 1.2f)),
            (Texts{"hungry ", "monster ", "eats"}));
  EXPECT_EQ(Lines(TextLayout::Arrange("one\ntwo", style)), (Texts{"one\n", "two"}));
  struct Case {
    const char* room;
    const char* text;
    Texts lines;
  };
  // The room is as wide as the first text. In the first case five characters would be needed for
  // the mark, which may not begin a line, so the break comes two characters earlier. An opening
  // bracket may not end a line, small kana may not begin one, Korean breaks at blanks and a number
  // stays whole.
  for (const Case& c : std::initializer_list<Case>{{"長い文章", "長い文章。長い", {"長い", "文章。", "長い"}},
                                                   {"怪兽今天", "怪兽今天「饿」了", {"怪兽今天", "「饿」了"}},
                                                   {"列を全部消し", "同じ色の列を消そう", {"同じ色の", "列を消そう"}},
                                                   {"怪兽最爱吃", "怪兽最爱的方块", {"怪兽最爱的", "方块"}},
                                                   {"キャッチ", "モンチャック", {"モン", "チャック"}},
                                                   {"배가 고파", "몬스터가 고파요", {"몬스터가 ", "고파요"}},
                                                   {"10,000", "10,000 gems", {"10,000 ", "gems"}}}) {
    float room = TextLayout::Arrange(c.room, style).size.x;
    EXPECT_EQ(Lines(TextLayout::Arrange(c.text, style, room)), c.lines);
  }
}

TEST_F(TextTest, LinesAreOfMuchTheSameLength) {
  const char* text = "The monster eats every row\nof one colour";
  // Filling each line to the brim would leave "row" alone on the second. The break moves forward
  // to even them out, while the line after the given break is left as it is.
  float room = TextLayout::Arrange("The monster eats every", style).size.x;
  EXPECT_EQ(Lines(TextLayout::Arrange(text, style, room)),
            (Texts{"The monster ", "eats every row\n", "of one colour"}));
}

// Letters shrink to four fifths first, 32 of 40, before a line is broken. So .85 of the width
// still gives one line, and .6 gives two at size 32. A box only 30 high has no room for two lines,
// so there the single line shrinks on to .6.
TEST_F(TextTest, ShrinksThenBreaksThenShrinksOn) {
  TextLayout natural = TextLayout::Arrange("Play again", style);
  TextLayout slightly = TextLayout::Fit("Play again", style, {natural.size.x * .85f, 100}, false);
  EXPECT_EQ(slightly.lines, 1);
  EXPECT_NEAR(slightly.size.x, natural.size.x * .85f, .1f);
  TextLayout half = TextLayout::Fit("Play again", style, {natural.size.x * .6f, 100}, false);
  EXPECT_EQ(half.lines, 2);
  EXPECT_NEAR(half.glyphs[0].size, 32, .01f);
  TextLayout tiny = TextLayout::Fit("Play again", style, {natural.size.x * .6f, 30}, false);
  EXPECT_EQ(tiny.lines, 1);
  EXPECT_LE(tiny.size.x, natural.size.x * .6f + .1f);
}

TEST_F(TextTest, LinesMoveTogetherBeforeLettersShrink) {
  TextLayout natural = TextLayout::Arrange("Play\nagain", style);
  // Just enough for the text at its usual line spacing, so at 1.5 it is too high and the lines
  // have to close up again. With twice the room they stay apart, and the last baseline, counted
  // upwards, lies lower.
  Vec2 room{natural.size.x + 1, natural.capTop - natural.lastBaseline + 1};
  style.lineSpacing = 1.5f;
  TextLayout close = TextLayout::Fit("Play\nagain", style, room, true);
  EXPECT_EQ(close.shrunk, 1);
  EXPECT_NEAR(close.lastBaseline, natural.lastBaseline, .1f);
  TextLayout airy = TextLayout::Fit("Play\nagain", style, room * 2, true);
  EXPECT_LT(airy.lastBaseline, natural.lastBaseline - 10);
}

TEST_F(TextTest, MarkupColoursResizesAndShowsPictures) {
  // Markup may name a picture by its place in this list or by its own name; both tags below must
  // give the same one.
  style.sprites = {"gem"};
  The<Pictures>().Add("gem", 2, 1, {~0u, ~0u});
  TextLayout layout =
      TextLayout::Arrange("a<color=#FF0000>b<size=50%>c</size></color><b>d</b><sprite=0><sprite=gem>e", style);
  ASSERT_EQ(layout.glyphs.size(), 7u);
  auto& glyphs = layout.glyphs;
  EXPECT_FALSE(glyphs[0].coloured);
  EXPECT_TRUE(glyphs[1].coloured && glyphs[2].coloured && !glyphs[3].coloured);
  EXPECT_EQ(glyphs[1].colour, (Colour{1, 0, 0, 1}));
  // Half of the style's 40; the colour around the size tag still holds.
  EXPECT_EQ(glyphs[2].size, 20);
  EXPECT_TRUE(glyphs[3].bold && !glyphs[2].bold);
  EXPECT_TRUE(glyphs[4].sprite && glyphs[4].sprite == glyphs[5].sprite);
  EXPECT_GT(glyphs[5].at.x, glyphs[4].at.x + glyphs[4].size * 2);  // twice as wide as high
}

// Tags that are broken, empty, closed without being opened or given a bad value stay in the text
// letter for letter.
TEST_F(TextTest, WhatIsNoMarkupIsShown) {
  for (std::string text : {"1 < 2 > 0", "<color=red?>", "</b>", "<b", "<size=-3>", "a<>b", "<3"}) {
    EXPECT_EQ(TextLayout::Arrange(text, style).plain, text);
  }
}

TEST_F(TextTest, ArabicRunsFromTheRightAndNumbersDoNot) {
  TextLayout layout = TextLayout::Arrange("مرحبا 12", style);
  EXPECT_TRUE(layout.rightToLeft);
  // Caret() takes a byte offset, and these Arabic letters take two bytes each: 2 is the second
  // letter and 8 the fifth and last.
  auto at = [&](size_t letter) { return layout.Caret(letter).x; };
  EXPECT_GT(at(0), at(2));                       // the first letter is the rightmost
  EXPECT_LT(at(layout.plain.find('1')), at(8));  // the number comes after the word, on its left
  EXPECT_LT(at(layout.plain.find('1')), at(layout.plain.find('2')));
  TextLayout gained = TextLayout::Arrange("+12 مرحبا", style);
  EXPECT_LT(gained.Caret(0).x, gained.Caret(1).x) << "a sign stands before its number";
  // Joined letters are other glyphs than single ones.
  EXPECT_NE(TextLayout::Arrange("ببب", style).glyphs[1].index, TextLayout::Arrange("ب", style).glyphs[0].index);
}

// Cut or invalid UTF-8, nothing at all and bare white space. The results aren't looked at: the
// calls only have to return, in a fair box and in one that holds nothing.
TEST_F(TextTest, SurvivesDamagedText) {
  for (std::string text : {"\xff\xfe", "ab\xe3\x81", "\xf0\x9f", "", "\n\n", "   "}) {
    TextLayout::Fit(text, style, {100, 50}, true);
    TextLayout::Fit(text, style, {1, 1}, false);
  }
}

TEST_F(PaintTest, LabelsStayInTheirBoxAndShowTheirColours) {
  Node& node = world.Scene().Add("label");
  // At 10 to the unit the box is 80 by 30 pixels, from 10 to 90 across and 85 to 115 down. The
  // check below leaves 5 pixels more on each side.
  node.place.size = {8, 3};
  Label& label = node.Add<Label>();
  label.text = "IIIIIIIIIIII";  // a little too long
  label.unit = 10;
  label.size = 30;
  label.colour = {1, 0, 0, 1};
  label.line = {0, 0, 1, 1};
  Show();
  bool sawFace = false, sawLine = false;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      std::string shown = At(float(x - width / 2) / 10, float(height / 2 - y) / 10);
      // Only pure colours count; blended pixels at the edges are passed over.
      if (shown == "#FF0000" || shown == "#0000FF") {
        EXPECT_TRUE(x > 5 && x < 95 && y > 80 && y < 120) << x << ' ' << y;
      }
      sawFace |= shown == "#FF0000";
      sawLine |= shown == "#0000FF";
    }
  }
  EXPECT_TRUE(sawFace && sawLine);
}

TEST_F(PaintTest, ATextOfManySizesDoesNotFillEverMorePages) {
  Label& label = world.Scene().Add("score").Add<Label>();
  label.unit = 10;
  label.text = "0123456789 combo";
  // Tells how many low page numbers are taken, by asking for one and giving it back at once.
  auto pages = [] {
    int next = The<Pictures>().AddPage(1, 1);  // takes the first free number
    The<Pictures>().FreePage(next);
    return next;
  };
  int before = pages(), most = 0;
  // Two hundred sizes from 30 to 129.5. If the glyphs of each were kept, the first free number
  // would climb with them.
  for (int i = 0; i < 200; ++i) {
    label.size = 30 + float(i) / 2;
    Show();
    most = std::max(most, pages());
  }
  EXPECT_LE(most, before + 4);
}

}  // namespace
}  // namespace tumbro
