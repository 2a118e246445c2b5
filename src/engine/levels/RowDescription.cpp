/*
 * Checks, decodes and shuffles rows of slot numbers. ReadRow is the way in for rows from outside
 * and hands one over only when all its slots are valid and fit the width together. RowFromDigits
 * checks nothing and needs digits that fit the array.
 */
#include "engine/levels/RowDescription.h"

#include <algorithm>
#include <utility>

#include "platform/base/Random.h"

namespace tumbro {
namespace {

constexpr int longestBrick = 4;

bool IsValid(int32_t slot, RowKind kind) {
  if (slot < 0) return false;
  if (kind == RowKind::Classic) return slot <= longestBrick;
  ActivityBrickCode code(slot);
  return code.length <= longestBrick && code.colour <= int(Constants::colorList.size()) && code.skin < skinCount;
}

}  // namespace

void RowDescription::Shuffle(Random& random) {
  // Each place swaps with itself or a later one; slots past count stay out of it.
  for (int i = 0; i < count; i++) std::swap(slots[i], slots[random.Range(i, count)]);
}

BrickTypeEnum ActivityBrickCode::BrickType() const {
  if (length == 0) return BrickTypeEnum::Empty;
  return feature == 1 ? BrickTypeEnum::Blowing : BrickTypeEnum::Normal;
}

BrickThemeTypeEnum ActivityBrickCode::FeatureType() const {
  switch (feature) {
    case 2:
      return BrickThemeTypeEnum::Frozen;
    case 3:
      return BrickThemeTypeEnum::Stone;
    case 4:
      return BrickThemeTypeEnum::Vine;
    case 5:
      return BrickThemeTypeEnum::Ice;
    case 6:
      return BrickThemeTypeEnum::Bird;
    default:
      return BrickThemeTypeEnum::Normal;
  }
}

bool ReadRow(std::span<const int32_t> slots, RowKind kind, RowDescription& row) {
  if (slots.empty()) return false;
  RowDescription read;
  int columns = 0;
  for (int32_t slot : slots) {
    if (!IsValid(slot, kind)) return false;
    // The last digit is the length in both kinds, and a gap still takes one column. Code 1023 is a
    // blowing brick of colour id 1 that takes 3.
    columns += std::max(1, slot % 10);
    // Each slot takes at least one column, so this also keeps Add within the array.
    if (columns > Constants::boardWidth) return false;
    read.Add(slot);
  }
  row = read;
  return true;
}

RowDescription RowFromDigits(std::string_view digits) {
  RowDescription row;
  for (char digit : digits) row.Add(digit - '0');
  return row;
}

}  // namespace tumbro
