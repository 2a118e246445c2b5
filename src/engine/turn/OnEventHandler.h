#pragma once

namespace tumbro {

// Notices when the board has come to rest and accepts a move again, and tells it.
class OnEventHandler {
 public:
  void Begin();                 // a game scene starts
  void Watch(bool turnIsOver);  // once a frame, after everything has moved
  void AfterSlideBeforeAnimations() { haveMovement_ = true; }

 private:
  void OnMovementEnabled();
  void OnMovementDisabled();

  bool haveMovement_ = false;  // a slide's consequences are still playing
  bool ready_ = true;          // the next time moves are allowed is news
};

}  // namespace tumbro
