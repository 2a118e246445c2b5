/*
 * Counts what happens in a game towards a pack's quests, and reads packs back from stored bytes.
 * CountTurn offers the events of a turn to the quests through Increase, which takes no more than a
 * quest still misses, and then settles isSatisfied for the whole pack. Stored packs go through
 * Playable before they are handed out, and OpenLength leans on what that has checked.
 */
#include "progression/quests/Quest.h"

#include <algorithm>

#include "persistence/codec/BinaryRecords.h"
#include "platform/base/Log.h"

namespace tumbro {
namespace {

constexpr size_t mostQuests = 2;

template <class Record>
std::optional<Record> Read(const std::optional<Bytes>& stored) {
  // Missing, empty and damaged bytes all come back as nothing, so callers need one fallback for
  // the three. Only BadRecord is caught here; another exception passes through.
  if (!stored || stored->data.empty()) return {};
  try {
    return RecordFromBinary<Record>(stored->data);
  } catch (const BadRecord& bad) {
    LogWarning(std::string("stored quests are damaged, new ones will come: ") + bad.what());
    return {};
  }
}

bool IsDigit(const std::string& text, char least, char most) {
  return text.size() == 1 && text[0] >= least && text[0] <= most;
}

bool Playable(const QuestPack& pack) {
  return !pack.items.empty() && pack.items.size() <= mostQuests &&
         std::all_of(pack.items.begin(), pack.items.end(), [](const Quest& quest) { return quest.IsPlayable(); });
}

}  // namespace

int32_t Quest::Increase(QuestType event, std::string_view value, int32_t amount) {
  if (satisfied || event != type || amount <= 0) return 0;
  // Events without a value of their own arrive with an empty one, so a Combo quest that expects
  // some value would stay at 0.
  if (!expectedValue.empty() && expectedValue != value) return 0;
  // With a target of 10, a count of 8 and an amount of 5, 2 are counted, Missing falls to 0 and
  // the quest is satisfied. The surplus is dropped.
  int32_t counted = std::min(amount, Missing());
  count += counted;
  satisfied = Missing() <= 0;
  return counted;
}

bool Quest::IsPlayable() const {
  // A negative number becomes a huge size_t, so this one comparison refuses both ends.
  bool known = size_t(type) < Names(static_cast<QuestType*>(nullptr)).size();
  bool length = type != QuestType::Length || IsDigit(expectedValue, '1', '4');
  bool colour = type != QuestType::Color || expectedValue.empty() || IsDigit(expectedValue, '0', '4');
  return known && length && colour && thresholdTemp > 0 && count >= 0 && count <= thresholdTemp;
}

std::vector<QuestProgress> CountTurn(QuestPack& pack, const QuestTurn& turn) {
  std::vector<QuestProgress> progress;
  auto count = [&](QuestType type, int32_t amount, std::string_view value = {}) {
    for (size_t i = 0; i < pack.items.size(); i++) {
      // One entry for each increase: three fitting bricks give three entries of 1 for the same
      // quest.
      if (int32_t more = pack.items[i].Increase(type, value, amount); more > 0) progress.push_back({i, more});
    }
  };
  for (const QuestTurn::Brick& brick : turn.bricks) {
    count(QuestType::Length, 1, std::to_string(brick.length));
    count(QuestType::Color, 1, std::to_string(brick.colour));
  }
  count(QuestType::levelUp, turn.levelUps);
  count(QuestType::shamoGathering, turn.shamo);
  count(QuestType::shamanPowerUsage, turn.shamanPowers);
  count(QuestType::Combo, turn.combo);
  pack.isSatisfied =
      std::all_of(pack.items.begin(), pack.items.end(), [](const Quest& quest) { return quest.satisfied; });
  return progress;
}

void QuestPack::Restart() {
  isSatisfied = false;
  for (size_t i = 0; i < items.size(); i++) {
    Quest& quest = items[i];
    // The id is the index in items, and tags are looked up by it.
    quest.id = int32_t(i);
    quest.thresholdTemp = quest.threshold;
    quest.count = 0;
    quest.satisfied = false;
  }
}

bool QuestPack::IsAboutToBeSatisfied() const {
  // The half is not rounded: with a target of 5, a count of 2 is too few and 3 will do.
  return std::all_of(items.begin(), items.end(), [](const Quest& quest) { return quest.IsAboutToBeSatisfied(); });
}

std::optional<int> QuestPack::OpenLength() const {
  for (const Quest& quest : items) {
    // The first open one wins. IsPlayable lets a Length quest through only with a single digit, so
    // there is a character to read: "3" gives 3.
    if (quest.type == QuestType::Length && !quest.satisfied) return quest.expectedValue[0] - '0';
  }
  return {};
}

bool QuestPack::HasUnsatisfied(QuestType type) const {
  return std::any_of(items.begin(), items.end(),
                     [type](const Quest& quest) { return quest.type == type && !quest.satisfied; });
}

Type Quest::Describe() {
  // These strings are spelled apart from the members, so renaming a member leaves them as they
  // are.
  return Described<Quest>("Quest.Quest",
                          {Field("id", &Quest::id), Field("description", &Quest::description),
                           Field("expectedValue", &Quest::expectedValue), Field("count", &Quest::count),
                           Field("satisfied", &Quest::satisfied), Field("type", &Quest::type),
                           Field("ThreShold", &Quest::threshold), Field("threShold_temp", &Quest::thresholdTemp)});
}

Type QuestPack::Describe() {
  return Described<QuestPack>(
      "QuestPack", {Field("items", &QuestPack::items).Array(), Field("isSatisfied", &QuestPack::isSatisfied)});
}

Type QuestData::Describe() {
  return Described<QuestData>(
      "QuestData",
      {Field("questPack", &QuestData::questPack), Field("brickQuestHolderId", &QuestData::brickQuestHolderId),
       Field("NumberOfInitializedQuestPack", &QuestData::numberOfInitializedQuestPack),
       Field("listening", &QuestData::listening), Field("for_test", &QuestData::forTest),
       Field("ready", &QuestData::ready)});
}

std::optional<QuestPack> ReadQuestPack(const std::optional<Bytes>& stored) {
  auto pack = Read<QuestPack>(stored);
  return pack && Playable(*pack) ? pack : std::nullopt;
}

QuestData ReadQuestData(const std::optional<Bytes>& stored) {
  QuestData data = Read<QuestData>(stored).value_or(QuestData());
  // Only the pack is dropped; the holder's id and the number of packs so far are kept.
  if (data.questPack && !Playable(*data.questPack)) data.questPack.reset();
  // Nine digits at most, so the number fits an int32_t. An empty id passes and stays empty.
  bool named =
      data.brickQuestHolderId.size() < 10 && std::all_of(data.brickQuestHolderId.begin(), data.brickQuestHolderId.end(),
                                                         [](char digit) { return digit >= '0' && digit <= '9'; });
  if (!named) data.brickQuestHolderId.clear();
  // Set whatever the record says, so a game stored with false counts again once it is loaded.
  data.listening = true;
  return data;
}

}  // namespace tumbro
