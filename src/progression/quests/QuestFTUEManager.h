// Teaches quests, once in each season: what they are, before the first string comes down.
#pragma once
#include <array>
#include <cstdint>
#include <functional>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

class QuestFTUECommonStage;
class QuestNodeUI;

class QuestFTUEManager {
 public:
  // New players go from the first to the last. The two between are only found in older records: they still get their
  // hints.
  enum class State : int32_t { Start, ShowIntroductionIsPassed, ShowDescriptionIsPassed, ShowShamanPowerIsPassed };

  State MyState() const;
  void OnShowPanelStart(std::function<void()> showPanel);  // now, or after the introduction
  void OnShowQuestPanelComplete(QuestNodeUI& first);
  void OnShamanPowerGetReady();
  void OnCompleteOneStage();
  void ShowIntroductionManually();  // for whoever wants to see it again

  static Type Describe();

 private:
  static void SetState(State);
  static QuestFTUECommonStage& ShowHint(const char* name, Vec2 target, Vec2 from);
};
inline auto Names(QuestFTUEManager::State*) {
  return std::array{"Start", "ShowIntroductionIsPassed", "ShowDescriptionIsPassed", "ShowShamanPowerIsPassed"};
}

// Its steps pop up one after the other.
class QuestFTUEIntroduction final : public Component {
 public:
  static Type Describe();

  void Created() override;

 private:
  Routine PlaySounds();
};

// The hand that points at something. It goes with the next tap, or by itself.
class QuestFTUECommonStage final : public Component {
 public:
  static Type Describe();

  float durationToGetDeactivate = -1;  // never
  Ref<Node> startPos, endPos;          // of the hand's way
  bool noInputAllowed = false;         // the bricks wait

  void PointAt(Vec2 place, Vec2 from);  // which is seen from there
  void OnClickActivation();

  void Started() override;
};

}  // namespace tumbro
