// Something that the player is given. Those who only hand it on needn't know all kinds: a new one compiles little anew.
#pragma once
#include <cstdint>

namespace tumbro {

enum class RewardKind : int32_t;
enum class GemEarnedSources : int32_t;
struct Type;

struct Reward {
  RewardKind kind{};   // gems
  int32_t amount = 0;  // or which one: of masks and skins there is one each
  GemEarnedSources source{};

  bool operator==(const Reward&) const = default;
  static Type Describe();
};

}  // namespace tumbro
