// What a new rank has brought. It has been given; the chest shows it after the game or, if that was cut short, at home.
#pragma once
#include <cstdint>
#include <deque>

#include "hud/results/Congratulation.h"

namespace tumbro {

class Dialog;

class RankChest {
 public:
  void Add(const Gift&);
  void AnnounceWinter(int32_t rank);  // once
  bool IsEmpty() const { return gifts_.empty(); }
  Dialog* Open();  // null when there is no such template

 private:
  std::deque<Gift> gifts_;
};

}  // namespace tumbro
