/*
 * Numbers and names the rewards. Other headers declare the enum ahead without including this one,
 * so its underlying type must stay `int32_t` in all of them.
 */
#pragma once
#include <cstdint>

#include "platform/base/Describe.h"

namespace tumbro {

// What a player can be given. The content knows the first ones by their numbers.
enum class RewardKind : int32_t {
  Gem = 0,
  Smasher = 1,
  Collector = 2,
  Shamo = 3,
  Charger = 4,
  Mask = 5,
  Scepter = 6,
  // 7 to 9 are unused. The kinds below count on from 10, up to 15 for `SeasonStar`, so one
  // inserted between them would shift the numbers after it.
  Card = 10,
  WildCard,
  Skin,
  XP,
  Energy,
  SeasonStar,
};
// Pairs instead of a plain array, because with the gap a name's position isn't its number: "Card"
// is eighth but 10.
inline auto Names(RewardKind*) {
  using Kind = RewardKind;
  return EnumNames<Kind>{{"Gem", Kind::Gem},
                         {"Smasher", Kind::Smasher},
                         {"Collector", Kind::Collector},
                         {"Shamo", Kind::Shamo},
                         {"Charger", Kind::Charger},
                         {"Mask", Kind::Mask},
                         {"Scepter", Kind::Scepter},
                         {"Card", Kind::Card},
                         {"WildCard", Kind::WildCard},
                         {"Skin", Kind::Skin},
                         {"XP", Kind::XP},
                         {"Energy", Kind::Energy},
                         {"SeasonStar", Kind::SeasonStar}};
}

}  // namespace tumbro
