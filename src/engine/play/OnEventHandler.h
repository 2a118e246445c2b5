// Tells the features around the board what happens on it: quests, hints, the village, the shaman.
#pragma once

namespace tumbro {

class OnEventHandler {
 public:
  void Begin();  // a game scene starts
  void Watch();  // once a frame, after everything has moved

  void AfterSlideBeforeAnimations();
  void OnSaveTheGameInProgress();
  void OnLevelUp();
  void OnGettingShamo(int amount);
  void OnUseShamanPower();
  void OnRedrawBricks();
  void OnShamanPowerGetReady();
  void OnRevival();

 private:
  void OnMovementEnabled();   // the board has come to rest
  void OnMovementDisabled();
  void AfterSlideAndAllAnimation();

  bool haveMovement_ = false;  // a slide's consequences are still playing
  bool ready_ = true;          // the next time moves are allowed is news
};

}  // namespace tumbro
