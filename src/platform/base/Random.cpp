/*
 * Draws numbers from a 128-bit state that `Bits` advances with each call. `Seed` fills the state,
 * and the other draws are built on `Bits`, so the same seed and the same order of calls give the
 * same results.
 */
#include "platform/base/Random.h"

#include <bit>
#include <random>

namespace tumbro {
namespace {

uint64_t Scatter(uint64_t& seed) {
  uint64_t z = seed += 0x9e3779b97f4a7c15;
  z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9;
  z = (z ^ (z >> 27)) * 0x94d049bb133111eb;
  return z ^ (z >> 31);
}

}  // namespace

Random::Random() {
  std::random_device device;
  Seed(uint64_t(device()) << 32 | device());
}

void Random::Seed(uint64_t seed) {
  // Each call also moves `seed` on, and `Scatter` gives different results for different seeds. So
  // the two words can't both be zero, a state that `Bits` would never leave.
  state_[0] = Scatter(seed);
  state_[1] = Scatter(seed);
}

uint64_t Random::Bits() {
  uint64_t first = state_[0];
  uint64_t second = state_[1] ^ first;
  uint64_t result = std::rotl(state_[0] + state_[1], 17) + first;
  state_[0] = std::rotl(first, 49) ^ second ^ (second << 21);
  state_[1] = std::rotl(second, 28);
  return result;
}

int Random::Range(int from, int to) {
  if (to <= from) return from;
  uint32_t span = uint32_t(to) - uint32_t(from);
  // Scales the upper 32 bits to the span instead of taking a remainder: with a span of 6, a draw
  // of 0x80000000 gives 3. Unsigned sums keep even the widest range from overflowing.
  return int(uint32_t(from) + uint32_t(((Bits() >> 32) * span) >> 32));
}

float Random::Range(float from, float to) {
  constexpr uint64_t steps = (1 << 24) - 1;
  // Draws one of 2^24 whole numbers, which a float holds exactly; the highest, 16777215, gives the
  // fraction 1 and thus `to`.
  return from + (to - from) * (float((Bits() >> 32) % (steps + 1)) / float(steps));
}

std::string Random::Guid() {
  static const char digits[] = "0123456789abcdef";
  std::string text = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
  for (char& letter : text) {
    if (letter == 'x') letter = digits[Below(16)];
    // Here only 8, 9, a or b may stand, as in any random UUID.
    if (letter == 'y') letter = digits[8 + Below(4)];
  }
  return text;
}

}  // namespace tumbro
