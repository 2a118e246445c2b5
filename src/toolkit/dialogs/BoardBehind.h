// What dialogs ask of the board behind them. Outside the game scene there is none.
#pragma once
namespace tumbro {

class Node;

class BoardBehind {
 public:
  virtual ~BoardBehind() = default;

  virtual Node* TouchInputObject() { return nullptr; }  // bricks can be dragged while it is active
  virtual void PauseTimer() {}                          // the timed mode's clock; other modes have none
  virtual void ResumeTimer() {}                         // not while the tutorial runs
  virtual void CheckFreeze() {}                         // the last dialog has gone: nothing may stay blocked
};

}  // namespace tumbro
