// A row as the queue of coming rows holds it: one number a slot, filling the columns from the left.
#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <string_view>

#include "engine/rules/BrickFeature.h"
#include "engine/rules/Constants.h"

namespace tumbro {

class Random;

// Classic rows: 0 is a gap of one cell, 1 to 4 a brick of that length. Activity rows hold brick codes instead.
struct RowDescription {
  std::array<int32_t, Constants::boardWidth> slots = {};
  int count = 0;

  void Add(int32_t slot) { slots[count++] = slot; }
  void Shuffle(Random&);

  int32_t* begin() { return slots.data(); }
  int32_t* end() { return slots.data() + count; }
  const int32_t* begin() const { return slots.data(); }
  const int32_t* end() const { return slots.data() + count; }
  bool operator==(const RowDescription&) const = default;
};

// feature × 1000 + skin × 100 + (colour id + 1) × 10 + length
struct ActivityBrickCode {
  int feature, skin;
  int colour;  // colour id + 1, or 0 for one of the level's colours
  int length;  // 0 for a gap

  explicit constexpr ActivityBrickCode(int32_t code)
      : feature(code / 1000), skin(code / 100 % 10), colour(code / 10 % 10), length(code % 10) {}

  BrickTypeEnum BrickType() const;
  BrickThemeTypeEnum FeatureType() const;
};

inline constexpr int activityFeatureUnit = 1000;
inline constexpr int skinCount = 3;

enum class RowKind { Classic, Activity };

// Rows come from saved games and downloaded levels too. False, and no row, for one that can't lie on the board.
bool ReadRow(std::span<const int32_t> slots, RowKind kind, RowDescription& row);

// "0024": each digit is a slot.
RowDescription RowFromDigits(std::string_view digits);

}  // namespace tumbro
