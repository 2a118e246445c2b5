// What is known of a brick besides its cells: its kind, colour and feature.
#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/rules/Constants.h"
#include "persistence/records/BrickKinds.h"

namespace tumbro {

// A brick's length is part of its id, which is counter × 4 + length.
constexpr int BrickLengthOf(int32_t brickId) {
  return ((brickId - 1) & 3) + 1;
}

struct BrickFeature {
  int32_t brickId = 0;
  BrickTypeEnum brickType = BrickTypeEnum::Normal;
  int32_t brickColorId = 0;
  BrickThemeTypeEnum brickThemeType = BrickThemeTypeEnum::Normal;
  int32_t skinId = 0;  // the skin an activity brick is drawn from

  const Colour& BrickColor() const { return Constants::colorList[brickColorId]; }
  bool HasFeature() const { return brickThemeType != BrickThemeTypeEnum::Normal; }
  // A feature that can go while the brick stays. A bird is what it is.
  bool HasCover() const { return HasFeature() && brickThemeType != BrickThemeTypeEnum::Bird; }
  bool operator==(const BrickFeature&) const = default;
};

// The records of a game's bricks in order of their ids, which is the order the bricks came in.
// A pointer to a record holds until the next `Add` or `Remove`.
class BrickFeatureList {
 public:
  BrickFeature* Find(int32_t brickId) {
    auto place = Place(brickId);
    return place != records_.end() && place->brickId == brickId ? &*place : nullptr;
  }
  const BrickFeature* Find(int32_t brickId) const { return const_cast<BrickFeatureList*>(this)->Find(brickId); }

  // Takes the place of a record with the same id.
  void Add(const BrickFeature& record) {
    auto place = Place(record.brickId);
    if (place != records_.end() && place->brickId == record.brickId) {
      *place = record;
    } else {
      records_.insert(place, record);
    }
  }

  void Remove(int32_t brickId) {
    auto place = Place(brickId);
    if (place != records_.end() && place->brickId == brickId) records_.erase(place);
  }

  void Clear() { records_.clear(); }
  size_t Count() const { return records_.size(); }
  auto begin() const { return records_.begin(); }
  auto end() const { return records_.end(); }
  bool operator==(const BrickFeatureList&) const = default;

 private:
  std::vector<BrickFeature>::iterator Place(int32_t brickId) {
    if (records_.empty() || records_.back().brickId < brickId) return records_.end();
    return std::lower_bound(records_.begin(), records_.end(), brickId,
                            [](const BrickFeature& record, int32_t id) { return record.brickId < id; });
  }

  std::vector<BrickFeature> records_;
};

}  // namespace tumbro
