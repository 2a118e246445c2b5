/*
 * Draws packs of quests from a table of twelve difficulties. FindFault checks the table, and
 * GetQuestPack relies on what it has checked: with a faulty table, GetQuest could find nothing to
 * pick from. A drawn definition becomes a Quest through ToQuest, and Restart then numbers the
 * pack's quests and sets them to 0.
 */
#include "progression/quests/QuestDefiner.h"

#include <algorithm>
#include <set>

#include "platform/base/Log.h"
#include "platform/base/Random.h"

namespace tumbro {
namespace {

bool CanBeDone(const QuestDefiner_::Definition& quest) {
  bool hasValues = quest.type == QuestType::Color || quest.type == QuestType::Length;
  bool isCounted = quest.type != QuestType::type && quest.type != QuestType::Void;
  // Only bricks are counted with a value, so another type that expects one could not be fulfilled.
  return isCounted && (hasValues || quest.expectedValue.empty()) && quest.ToQuest().IsPlayable();
}

}  // namespace

Type QuestDefiner_::Definition::Describe() {
  return Described<Definition>(
      "Quest", {Field("Type", &Definition::type).Attribute(), Field("Value", &Definition::expectedValue).Attribute(),
                Field("Target", &Definition::threshold).Attribute(),
                Field("Description", &Definition::description).Attribute()});
}

Type QuestDefiner_::Difficulty::Describe() {
  return Described<Difficulty>("Difficulty", {Field("Quest", &Difficulty::quests).Repeated()});
}

Type QuestDefiner_::Describe() {
  return Described<QuestDefiner_>("Quests",
                                  {Field("SignText", &QuestDefiner_::questLengthSymbolDescription).Attribute(),
                                   Field("Difficulty", &QuestDefiner_::difficulties).Repeated()});
}

Quest QuestDefiner_::Definition::ToQuest() const {
  return {.description = description,
          .expectedValue = expectedValue,
          .type = type,
          .threshold = threshold,
          .thresholdTemp = threshold};
}

std::string QuestDefiner_::FindFault() const {
  if (difficulties.size() != size_t(hardest)) return "1: there must be quests of 12 difficulties";
  for (const Difficulty& difficulty : difficulties) {
    std::set<QuestType> kinds;
    for (const Definition& quest : difficulty.quests) {
      if (!CanBeDone(quest)) return std::to_string(quest.sourceLine) + ": a quest that nobody can do";
      if (quest.type != QuestType::shamanPowerUsage) kinds.insert(quest.type);
    }
    // GetQuest may leave out the shaman's quests and the kind of the pack's first quest. With two
    // other kinds, one is still left.
    if (kinds.size() < 2) {
      return std::to_string(difficulty.sourceLine) + ": a difficulty needs two kinds of quests, besides the shaman's";
    }
  }
  return {};
}

QuestPack QuestDefiner_::GetQuestPack(int32_t difficulty, bool hasShamanPower, Random& random) const {
  constexpr int32_t hardestAlone = 6;
  if (difficulty > hardest) LogError("The difficulty is not true " + std::to_string(difficulty));
  difficulty = std::clamp(difficulty, 1, hardest);
  QuestPack pack;
  if (difficulty > hardestAlone || random.Unit() < .5f) {
    // The two difficulties add up to one more than the whole. The lower bound keeps the second at
    // 6 or less: for 12, the first starts at 7, which leaves 6. At difficulty 1 the upper bound is
    // held at 2.
    int32_t first = random.Range(std::max(1, difficulty - hardestAlone + 1), std::max(2, difficulty));
    // No definition that passes FindFault is Void, so this rules out nothing.
    pack.items.push_back(GetQuest(first, QuestType::Void, hasShamanPower, random));
    pack.items.push_back(GetQuest(difficulty - first + 1, pack.items[0].type, hasShamanPower, random));
  } else {
    pack.items.push_back(GetQuest(difficulty, QuestType::Void, hasShamanPower, random));
  }
  pack.Restart();
  return pack;
}

Quest QuestDefiner_::GetQuest(int32_t difficulty, QuestType previous, bool hasShamanPower, Random& random) const {
  const std::vector<Definition>& all = difficulties[size_t(difficulty - 1)].quests;
  std::vector<const Definition*> fitting;
  for (const Definition& quest : all) {
    bool possible = hasShamanPower || quest.type != QuestType::shamanPowerUsage;
    // These pointers lead into the table; ToQuest copies what is needed before the list goes.
    if (possible && quest.type != previous) fitting.push_back(&quest);
  }
  return random.Pick(fitting)->ToQuest();
}

}  // namespace tumbro
