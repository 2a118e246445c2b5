// What tells one booster from another. A new one also needs an effect, a button, pictures and texts.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "persistence/records/GameBoosters.h"

namespace tumbro {

enum class RewardKind : int32_t;

struct BoosterKind {
  BoosterName name;
  const char* word;     // in keys of texts, names of templates and messages to players: "Smasher"
  const char* tag;      // in names of pictures and of what is reported: "smasher"
  const char* message;  // by which the game's messages know it
  RewardKind reward;
  const char* button;  // below the board
  int32_t rank;        // the shaman's, that unlocks it

  // What a new player has
  int32_t count;
  double refreshSeconds;
  int32_t gems;  // that one is worth

  int32_t tips;           // for whoever has used it less often than that
  const char* usedTimes;  // the field of the player's record that counts its uses
};

struct BoosterKinds {
  static std::span<const BoosterKind> All();    // the better, the later
  static const BoosterKind* Find(BoosterName);  // null for a number that is none
  static const BoosterKind& Of(BoosterName);    // throws then
};

RewardKind KindOf(BoosterName);
std::optional<BoosterName> BoosterOf(RewardKind);

}  // namespace tumbro
