// Picks from a list of numbers, one after another, so that they add up to about a target.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace tumbro {

class Random;

// Works in its own lists: use the same one again and again.
class SumPicks {
 public:
  // What the picks after a number can still make of the sum, less the target.
  struct Reach {
    int32_t lowest, highest;

    int32_t Room() const { return lowest < -highest ? highest : -lowest; }  // to the nearer end
    int32_t Width() const { return highest - lowest; }
  };
  // Of a number that can still lead to the target. `before`: the chances of those before it, together.
  using Chance = float (*)(const Reach&, float before);
  // The greater, the more freely the picks after it can still reach the target.
  static float Freely(const Reach&, float before);

  int32_t target = 0;
  int32_t sum = 0;                    // of what was picked
  int32_t smallest = 0, largest = 0;  // of the numbers

  void Begin(std::span<const int32_t> numbers, int32_t wanted);  // there must be numbers
  // Gives the number's place in the list; nothing when chance leads nowhere.
  std::optional<size_t> Pick(int picksLeft, Random&, Chance = Freely);
  size_t PickNearest(Random&);                                 // the last one
  std::span<const float> Chances() const { return chances_; }  // of the last pick, each with all before it

 private:
  std::span<const int32_t> numbers_;
  std::vector<float> chances_;
  std::vector<size_t> nearest_;
};

}  // namespace tumbro
