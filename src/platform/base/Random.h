// The game's one source of chance. Seeded, it repeats itself: tests, bots and replays rely on that.
#pragma once
#include <cstdint>
#include <iterator>
#include <string>

namespace tumbro {

class Random {
 public:
  Random();  // seeded by the machine
  explicit Random(uint64_t seed) { Seed(seed); }
  void Seed(uint64_t seed);

  uint64_t Bits();
  int Below(int limit) { return Range(0, limit); }
  int Range(int from, int to);              // `to` is never drawn; an empty range gives `from`
  float Range(float from, float to);        // both ends can be drawn
  float Unit() { return Range(0.f, 1.f); }  // 0 to 1, both included
  std::string Guid();                       // 36 characters, lower case

  template <class List>
  auto& Pick(List& list) {  // one of them; there must be any
    return list[size_t(Below(int(std::size(list))))];
  }

 private:
  uint64_t state_[2];
};

}  // namespace tumbro
