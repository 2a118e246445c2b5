// What others call the kinds of rewards. Their words end where a letter, a table or a record is read or written:
// further in there is only `Reward`.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

namespace tumbro {

enum class RewardKind : int32_t;

struct RewardWords {
  RewardKind kind;
  std::string_view letter;    // the publisher's
  std::string_view picture;   // in the levels of a jigsaw
  std::string_view treasure;  // a number in the tables of STData

  static std::optional<RewardKind> Find(std::string_view RewardWords::*whose, std::string_view word);

  // What buildings bring, in the order of a record's amounts: "10|0|0|0".
  static std::span<const RewardKind> OfBuildings();
};

}  // namespace tumbro
