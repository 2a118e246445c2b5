/*
 * Checks how numbers become text, alone by a pattern or inside a text with places for arguments.
 * FormatNumber shapes one number, and FormatText finds the places and fills them. SpeakNumbers
 * sets the language's marks and plural forms for later FormatText calls, so tests that change it
 * have to put English back.
 */
#include "platform/files/Numbers.h"

#include <gtest/gtest.h>

#include "platform/files/Languages.h"

namespace tumbro {
namespace {

TEST(Numbers, PatternsShapeNumbers) {
  struct Case {
    double number;
    const char* pattern;
    const char* text;
  };
  // Halves round away from zero, and they do so by the decimal digits: 1.005 is stored slightly
  // below its name, yet gives 1.01. A number that rounds to zero loses its minus, as -.4 does. The
  // pattern "##,#" shows nothing for 0, while "#,##0" keeps one digit.
  for (const Case& c : std::initializer_list<Case>{{1234567, "N0", "1,234,567"},
                                                   {999.5, "N0", "1,000"},
                                                   {-1234.5, "N2", "-1,234.50"},
                                                   {123, "n0", "123"},
                                                   {0, "##,#", ""},
                                                   {1234, "##,#", "1,234"},
                                                   {1234, "#,##0", "1,234"},
                                                   {0, "#,##0", "0"},
                                                   {2.5, "f0", "3"},
                                                   {-.4, "f0", "0"},
                                                   {1.005, "f2", "1.01"},
                                                   {9.996, "F2", "10.00"},
                                                   {3, "F", "3.00"},
                                                   {7, "D2", "07"},
                                                   {-7, "D2", "-07"},
                                                   {5.2, "00.0", "05.2"},
                                                   {19.96, "00.0", "20.0"},
                                                   {1.5, "0.##", "1.5"},
                                                   {2, "x0", "x2"},
                                                   {1e20, "N0", "100,000,000,000,000,000,000"}}) {
    EXPECT_EQ(FormatNumber(c.number, c.pattern), c.text) << c.number << ' ' << c.pattern;
  }
  // Widened to double, .1f would show as 0.10000000149011612, so the float's own shortest digits
  // have to be used.
  EXPECT_EQ(FormatNumber(.1f), "0.1");
  EXPECT_EQ(FormatNumber(20.f), "20");
  // This number has no positive counterpart in 64 signed bits, so the sign can't be taken off by
  // negating it.
  EXPECT_EQ(FormatNumber(INT64_MIN, "N0"), "-9,223,372,036,854,775,808");
}

TEST(Numbers, PlacesInATextAreFilledOrStay) {
  EXPECT_EQ(FormatText("({0:D2}:{1:D2})", {3, 45}), "(03:45)");
  EXPECT_EQ(FormatText("{1} {0:N0} {1}", {1234, "gems"}), "gems 1,234 gems");
  EXPECT_EQ(FormatText("[{0,4}|{0,-3}]", {7}), "[   7|7  ]");
  // Doubled braces give single ones, places without an argument stay as written, and an argument
  // that looks like a place isn't filled again.
  EXPECT_EQ(FormatText("{{0}} {2} {x} { {0}", {"{1}", "no"}), "{0} {2} {x} { {1}");
}

struct SpokenNumbers : testing::Test {
  // The language outlives the test, and later ones expect English marks.
  ~SpokenNumbers() override { SpeakNumbers(RulesOf("English")); }
};

TEST_F(SpokenNumbers, HaveTheMarksAndFormsOfTheirLanguage) {
  // Each form gives one character, so the results for many counts can be joined and compared as
  // one word.
  constexpr const char* pattern = "{0|zero=0|one=1|two=2|few=f|many=m|other=o}";
  struct Case {
    const char* language;
    const char* number;
    const char* forms;  // beside 0, 1, 2, 3, 5, 11, 21, 22, 100, 103 and 111
  };
  // Spanish leaves four digits ungrouped but groups five. Russian goes by the last digits: 21
  // takes "one" like 1, 22 takes "few" like 2, but 11 and 111 take "many".
  for (const Case& c : std::initializer_list<Case>{{"English", "1,234 12,345.5", "o1ooooooooo"},
                                                   {"German", "1.234 12.345,5", "o1ooooooooo"},
                                                   {"French", "1\u202f234 12\u202f345,5", "11ooooooooo"},
                                                   {"Spanish", "1234 12.345,5", "o1ooooooooo"},
                                                   {"Russian", "1\u00a0234 12\u00a0345,5", "m1ffmm1fmfm"},
                                                   {"Arabic", "1,234 12,345.5", "012ffmmmofm"},
                                                   {"Japanese", "1,234 12,345.5", "ooooooooooo"}}) {
    SpeakNumbers(RulesOf(c.language));
    EXPECT_EQ(FormatText("{0} {1}", {1234, 12345.5}), c.number) << c.language;
    std::string forms;
    for (int count : {0, 1, 2, 3, 5, 11, 21, 22, 100, 103, 111}) forms += FormatText(pattern, {count});
    EXPECT_EQ(forms, c.forms) << c.language;
    EXPECT_EQ(FormatNumber(1234.5), "1234.5") << "in a record";
  }
}

TEST(Numbers, AFormMayHoldPlacesAndTheLastOneServesForMissingOnes) {
  constexpr const char* pattern = "{1}: {0|one=a gem|other={0} gems}!";
  EXPECT_EQ(FormatText(pattern, {1, "x"}), "x: a gem!");
  EXPECT_EQ(FormatText(pattern, {1200, "x"}), "x: 1,200 gems!");
  // English asks for "one" here, which is missing, so the last form, "few", serves.
  EXPECT_EQ(FormatText("{0|few={0} gems}", {1}), "1 gems");
  EXPECT_EQ(FormatText("{2|one=a}", {1}), "{2|one=a}");
}

}  // namespace
}  // namespace tumbro
