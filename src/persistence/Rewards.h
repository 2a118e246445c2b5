// Whatever the player is given, for whatever reason, goes through `Grant`: at the moment in which it is earned. Screens
// only show what has been granted. Whatever is sold for gems goes through `Pay`.
#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <vector>

#include "persistence/Reward.h"

namespace tumbro {

enum class GemSinkSources : int32_t;

class Rewards {
 public:
  // Changes the record that a kind lies in, and says which one is to be saved.
  enum class Record { Player, Boosters, Cards, SavedByPayer };
  using Payer = std::function<Record(const Reward&)>;

  Rewards();
  // Each folder brings the payers of its own kinds.
  void Know(RewardKind kind, Payer payer) { payers_[kind] = std::move(payer); }

  bool CanPay(RewardKind kind) const { return payers_.contains(kind); }

  // A kill leaves all of it or nothing.
  void Grant(const std::vector<Reward>&);

 private:
  std::map<RewardKind, Payer> payers_;
};

void Grant(const std::vector<Reward>&);

// False, and nothing happens, when the player hasn't got that many gems. Else `goods` hands over and saves what they
// are for: a kill leaves both or neither.
[[nodiscard]] bool Pay(int32_t price, GemSinkSources, const std::function<void()>& goods);

}  // namespace tumbro
