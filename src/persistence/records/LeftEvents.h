// How far the player had come in seasons and treasures that gave way to others. It was for good if their time was over;
// if only a clock was wrong, each is found again as it was left, and pays nothing twice.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/files/Bytes.h"

namespace tumbro {

struct LeftEvent {
  enum class Kind { Season, Treasure };

  Kind kind = Kind::Season;
  int32_t id = -1;
  int32_t step = 0;  // the stage, or the gift
  int32_t stars = 0;
  int32_t questTutorial = -1;
  std::optional<Bytes> quests;

  static Type Describe();
};
inline auto Names(LeftEvent::Kind*) {
  return std::array{"Season", "Treasure"};
}

class LeftEvents {
 public:
  void Init();
  void Keep(LeftEvent);
  LeftEvent Find(LeftEvent::Kind, int32_t id) const;  // one that was never left is at its beginning

  static Type Describe();

 private:
  std::string player_;
  std::vector<LeftEvent> events_;  // the latest last
};

}  // namespace tumbro
