#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// The monster's teeth bite as long as the bricks stand dangerously high, and now and then as a warning.
class BoardAlarm final : public Component {
 public:
  static Type Describe();

  Ref<Node> imgGameOverDangerTeethTop;
  Ref<Node> imgGameOverDangerTeethBottom;

  void ManageBoardAlarm();  // brings it in line with GameData.DangerZoneList
  void EnableBoardAlarm(bool canProposeBooster);
  void DisableBoardAlarm(bool openMouthWideOpen);
  void EnableBoardAlarmTimed(int howMany);  // dropped while the teeth move
  void SetDangerZoneAnimation();            // marks the bricks of the danger zone, and no others

  void Created() override;

 private:
  void Bite();
  void MoveTeeth(float y);
};

}  // namespace tumbro
