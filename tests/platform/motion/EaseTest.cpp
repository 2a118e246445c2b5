/*
 * Compares the easing functions that FindEase looks up by name with a table of known values, and
 * checks which spellings of a name it accepts.
 */
#include "platform/motion/Ease.h"

#include <gtest/gtest.h>

namespace tumbro {
namespace {

// Three inner points tell the curves apart; the ends are left out because they are 0 and 1 for all
// and are checked directly.
struct Curve {
  const char* name;
  float quarter, half, threeQuarters;
};

// From the published formulas, worked out apart from the code.
constexpr Curve curves[] = {
    {"linear", 0.25000f, 0.50000f, 0.75000f},      {"inSine", 0.07612f, 0.29289f, 0.61732f},
    {"outSine", 0.38268f, 0.70711f, 0.92388f},     {"inOutSine", 0.14645f, 0.50000f, 0.85355f},
    {"inQuad", 0.06250f, 0.25000f, 0.56250f},      {"outQuad", 0.43750f, 0.75000f, 0.93750f},
    {"inOutQuad", 0.12500f, 0.50000f, 0.87500f},   {"inCubic", 0.01562f, 0.12500f, 0.42188f},
    {"outCubic", 0.57812f, 0.87500f, 0.98438f},    {"inOutCubic", 0.06250f, 0.50000f, 0.93750f},
    {"inQuart", 0.00391f, 0.06250f, 0.31641f},     {"outQuart", 0.68359f, 0.93750f, 0.99609f},
    {"inOutQuart", 0.03125f, 0.50000f, 0.96875f},  {"inQuint", 0.00098f, 0.03125f, 0.23730f},
    {"outQuint", 0.76270f, 0.96875f, 0.99902f},    {"inOutQuint", 0.01562f, 0.50000f, 0.98438f},
    {"inExpo", 0.00552f, 0.03125f, 0.17678f},      {"outExpo", 0.82322f, 0.96875f, 0.99448f},
    {"inOutExpo", 0.01562f, 0.50000f, 0.98438f},   {"inCirc", 0.03175f, 0.13397f, 0.33856f},
    {"outCirc", 0.66144f, 0.86603f, 0.96825f},     {"inOutCirc", 0.06699f, 0.50000f, 0.93301f},
    {"inBack", -0.06414f, -0.08770f, 0.18259f},    {"outBack", 0.81741f, 1.08770f, 1.06414f},
    {"inOutBack", -0.09968f, 0.50000f, 1.09968f},  {"inElastic", -0.00552f, -0.01563f, 0.08839f},
    {"outElastic", 0.91161f, 1.01562f, 1.00552f},  {"inOutElastic", 0.01197f, 0.50000f, 0.98803f},
    {"inBounce", 0.02734f, 0.23438f, 0.52734f},    {"outBounce", 0.47266f, 0.76562f, 0.97266f},
    {"inOutBounce", 0.11719f, 0.50000f, 0.88281f},
};

TEST(Ease, FollowsTheStandardCurves) {
  for (const Curve& curve : curves) {
    Ease ease = FindEase(curve.name);
    // Has to stop the test here, since an unknown name gives a null pointer and the next line
    // calls it.
    ASSERT_TRUE(ease) << curve.name;
    EXPECT_NEAR(ease(0), 0, 1e-5) << curve.name;
    EXPECT_NEAR(ease(.25f), curve.quarter, 1e-4) << curve.name;
    EXPECT_NEAR(ease(.5f), curve.half, 1e-4) << curve.name;
    EXPECT_NEAR(ease(.75f), curve.threeQuarters, 1e-4) << curve.name;
    EXPECT_NEAR(ease(1), 1, 1e-5) << curve.name;
  }
}

TEST(Ease, HasOneCurveForEverySpelling) {
  // The functions themselves are compared, so the spellings must lead to one and the same. The
  // "ease" in front may be left out and the first letter may be small or large, but "outback"
  // fails for its small b, and anything after the name makes it unknown.
  EXPECT_EQ(FindEase("easeOutBack"), ease::OutBack);
  EXPECT_EQ(FindEase("OutBack"), ease::OutBack);
  EXPECT_EQ(FindEase("Linear"), ease::Linear);
  for (const char* unknown : {"", "ease", "outback", "easeOutBackwards"})
    EXPECT_EQ(FindEase(unknown), nullptr) << unknown;
}

}  // namespace
}  // namespace tumbro
