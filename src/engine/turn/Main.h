#pragma once
#include <optional>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"
#include "toolkit/time/Every.h"

namespace tumbro {

// The game scene's driver. Sets the board up, then takes one step of the turn in each frame in which nothing moves any
// more: bricks fall, full rows clear, a new row rises, the game ends or rests.
class Main final : public Component {
 public:
  static Type Describe();

  Ref<Node> bricks;            // holds them: a cell is one unit
  Ref<Node> boardMonster;      // shows the next row
  Ref<Node> touchInputObject;  // off while anything keeps fingers from the board

  bool gameIdle = false;  // the board rests: boosters and the like may act

  void Started() override;
  void Update() override;
  void LateUpdate() override;
  void Quitting() override;

  // For a game that is being left: all that the last slide has set off happens now.
  void FinishTurn();

  // For developers
  void BtnLevelIp_Clicked();
  void QABtn_Add1000Score();  // 5000 in truth

 private:
  void BeginGame();
  bool TakeTurn();          // true: the turn is over
  bool Settle();            // true: it changed something
  bool CheckEnd();          // true: nothing more happens in this frame
  bool EndActivityLevel();  // true: a screen takes over
  bool EndOverflow();
  void SaveFullBoard();
  void CheckOnceASecond();
  void Rest();
  void SaveTurn();
  void WearSkin();
  void RedrawBricks();

  std::optional<tumbro::Every> checkDominantColor_;
  float idleTimeCounter_ = 0;
  bool turnIsOver_ = false;
  bool saveIsDue_ = false;  // at the end of this frame
};

}  // namespace tumbro
