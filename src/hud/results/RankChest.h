// What a new rank has brought. It has been given; the chest shows it after the game or, if that was cut short, at home.
#pragma once
#include <cstdint>
#include <vector>

#include "hud/results/Congratulation.h"

namespace tumbro {

class Dialog;

class RankChest {
 public:
  void Init();  // with what the player hadn't seen when the game was killed
  void Put(int32_t rank, const std::vector<Gift>&);
  bool IsEmpty() const { return gifts_.empty(); }
  Dialog* Open();  // null when there is no such template

 private:
  void Keep() const;

  std::vector<Gift> gifts_;
};

}  // namespace tumbro
