#include "platform/files/Numbers.h"

#include <gtest/gtest.h>

namespace tumbro {
namespace {

TEST(Numbers, PatternsShapeNumbers) {
  struct Case {
    double number;
    const char* pattern;
    const char* text;
  };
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
  EXPECT_EQ(FormatNumber(.1f), "0.1");
  EXPECT_EQ(FormatNumber(20.f), "20");
  EXPECT_EQ(FormatNumber(INT64_MIN, "N0"), "-9,223,372,036,854,775,808");
}

TEST(Numbers, PlacesInATextAreFilledOrStay) {
  EXPECT_EQ(FormatText("({0:D2}:{1:D2})", {3, 45}), "(03:45)");
  EXPECT_EQ(FormatText("{1} {0:N0} {1}", {1234, "gems"}), "gems 1,234 gems");
  EXPECT_EQ(FormatText("[{0,4}|{0,-3}]", {7}), "[   7|7  ]");
  EXPECT_EQ(FormatText("{{0}} {2} {x} { {0}", {"{1}", "no"}), "{0} {2} {x} { {1}");
}

}  // namespace
}  // namespace tumbro
