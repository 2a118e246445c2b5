// The game's fixed values, gathered in one place.
#pragma once
#include <array>
#include <string>

#include "platform/base/Geometry.h"

namespace tumbro::Constants {

constexpr Colour Bytes(int red, int green, int blue) {
  return {red / 255.f, green / 255.f, blue / 255.f, 1};
}

inline constexpr int boardWidth = 8;
inline constexpr int boardHeight = 10;

// A brick's colour id is an index into this list.
inline constexpr Colour colorB = Bytes(91, 164, 239);
inline constexpr Colour colorY = Bytes(232, 143, 205);
inline constexpr Colour colorP = Bytes(255, 96, 96);
inline constexpr Colour colorL = Bytes(255, 206, 0);
inline constexpr Colour colorG = Bytes(88, 201, 178);
inline constexpr std::array colorList = {colorB, colorY, colorP, colorL, colorG};

// Shadow and outline of big texts, by the background they are drawn on.
inline constexpr Colour colorShadowLevel1 = {1, .41f, .345f, .372f};
inline constexpr Colour colorOutlineLevel1 = {.67f, .294f, .25f, .654f};
inline constexpr Colour colorShadowLevel3 = {.27f, .858f, 1, .372f};
inline constexpr Colour colorOutlineLevel3 = {.067f, .2313f, .443f, .654f};
inline constexpr Colour colorShadowLevel4 = {.329f, .3686f, .8745f, .372f};
inline constexpr Colour colorOutlineLevel4 = {.1137f, .1294f, .4f, .654f};
inline constexpr Colour colorShadowLevel5 = {.905f, .372f, .807f, .372f};
inline constexpr Colour colorOutlineLevel5 = {.415f, .086f, .682f, .725f};

inline constexpr int GamePlayTimeForTimeMode = 180;  // seconds

inline constexpr int PiggyBankThresholdMin = 450;  // gems that open its offer
inline constexpr int PiggyBankThresholdMax = 600;  // gems it can hold
inline constexpr int PiggyBankOfferActiveHours = 120;

// Experience that completes a shaman rank.
int XpRankMapping(int rank);

}  // namespace tumbro::Constants
