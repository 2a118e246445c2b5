#pragma once
#include <vector>

#include "engine/outside/RunningSeason.h"
#include "platform/paint/Image.h"
#include "platform/scene/Node.h"

namespace tumbro {

class ShamanFigure;

// The shaman's scepter fills with every move. Once it is full he turns into a button, and a tap removes a brick.
class ShamanMeter final : public Component {
 public:
  static Type Describe();

  Ref<ShamanFigure> shaman;
  Ref<Node> powerBtn;
  Ref<Image> scepter;
  Ref<Image> fillArea, fillAreaGlow;
  std::vector<Ref<Node>> parts;  // lights along it; the first is that of a full one
  std::string normalScepterSprite, goldenScepterSprite;

  int movementInNeed = 0;
  int currentMovement = 0;
  int accelerator = 1;   // what a move counts
  bool forTest = false;  // few moves fill it

  static int FindMovementInNeedToActivePower(int shamanRank);

  void SetCurrentMovement(int value);
  void OnMovementEnd() { SetCurrentMovement(currentMovement + accelerator); }
  void OnUseShamanPower();
  void ChooseScepter(ScepterType);
  bool IsPowerReadyToUse() const { return movementInNeed > 0 && currentMovement == movementInNeed; }
  void UsePower();  // the button

  void Started() override;

 private:
  void CheckForShamanPowerActivation();
  void Draw(float value);
};

}  // namespace tumbro
