// Quests and packs of them, as they are counted and as the player's files hold them.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/files/Bytes.h"

namespace tumbro {

// What a quest counts, and which value such an event has. Games keep it by its number: new ones come last.
enum class QuestType : int32_t {
  Color,   // bricks. Their colour, "0" to "4"
  Length,  // bricks. Their length, "1" to "4"
  type,    // nothing counts for it
  levelUp,
  shamoGathering,
  shamanPowerUsage,
  Combo,
  Void  // nothing, either
};
inline auto Names(QuestType*) {
  return std::array{"Color", "Length", "type", "levelUp", "shamoGathering", "shamanPowerUsage", "Combo", "Void"};
}

struct Quest {
  int32_t id = 1;             // its place in the pack
  std::string description;    // for designers
  std::string expectedValue;  // an event must have it; empty: any will do
  int32_t count = 0;
  bool satisfied = false;
  QuestType type = QuestType::Color;
  int32_t threshold = 0;      // as it was defined
  int32_t thresholdTemp = 0;  // as it counts in this pack

  // What it has counted of an event; never more than it still missed.
  int32_t Increase(QuestType, std::string_view value, int32_t amount);
  int32_t Missing() const { return thresholdTemp - count; }
  bool IsAboutToBeSatisfied() const { return float(count) >= .5f * float(thresholdTemp); }
  bool IsPlayable() const;  // it can be shown and counted

  static Type Describe();
};

struct QuestPack {
  std::vector<Quest> items;  // one or two
  bool isSatisfied = false;

  void Restart();  // all from 0
  bool IsAboutToBeSatisfied() const;
  std::optional<int> OpenLength() const;  // bricks of that length are still wanted
  bool HasUnsatisfied(QuestType) const;

  static Type Describe();
};

// What happens in a game, as far as quests ask for it: one thing after the other, or a whole turn at once.
struct QuestTurn {
  struct Brick {
    int length = 0, colour = 0;
  };
  std::vector<Brick> bricks;  // cleared
  int32_t combo = 0;
  int32_t levelUps = 0;
  int32_t shamo = 0;
  int32_t shamanPowers = 0;
};

struct QuestProgress {
  size_t quest;    // its place in the pack
  int32_t amount;  // so many more
};

// Counts all of it for the pack, and tells which of its quests that has brought forward.
std::vector<QuestProgress> CountTurn(QuestPack&, const QuestTurn&);

// The quests of a game, as its file holds them.
struct QuestData {
  std::optional<QuestPack> questPack;
  std::string brickQuestHolderId;  // the brick that brings the next pack; empty: none does
  int32_t numberOfInitializedQuestPack = 0;
  bool listening = true;  // not to the rest of the move that brought the pack
  bool forTest = false;   // these two only keep their place in the file
  bool ready = false;

  static Type Describe();
};

// Nothing when there is none, or none that can be played.
std::optional<QuestPack> ReadQuestPack(const std::optional<Bytes>&);
QuestData ReadQuestData(const std::optional<Bytes>&);

}  // namespace tumbro
