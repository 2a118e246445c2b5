// The board as dialogs know it.
#pragma once
#include "toolkit/dialogs/BoardBehind.h"

namespace tumbro {

class GameBehind final : public BoardBehind {
 public:
  Node* TouchInputObject() override;
  void PauseTimer() override;
  void ResumeTimer() override;
  void CheckFreeze() override;
};

}  // namespace tumbro
