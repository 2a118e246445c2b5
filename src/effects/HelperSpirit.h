#pragma once
#include "effects/HelperSpiritCharacter.h"
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "videos/FilmOffer.h"

namespace tumbro {

// Now and then a spirit comes and offers a film. Whoever watches it gets a promise: the monster sleeps, and when the
// board is full, spirits clear its upper half instead of ending the game.
class HelperSpirit final : public Component {
 public:
  static Type Describe();

  Ref<HelperSpiritCharacter> helperSpiritObject;  // the one on the screen
  int32_t helperSpiritCounter = 0;                // how often one came in this game's scene
  float helperSpiritCheckTime = 300;              // seconds until the next may come

  void CheckForAdConditions();
  void CallHelperSpiritCharacter();
  void ShowAd();
  void StunMonster();  // by the spirit who is here; it earns nothing
  void SendHelperSpiritCharacterAway();
  void HelperSpiritRewardActivated();  // the promise is being kept: the monster wakes when the spirits have passed

  void Created() override;
  void Started() override;

 private:
  void WaitForNextCheck(float seconds);
  void OnVideoComplete();
  void FallAsleep();
  void Snore();

  Ref<FilmOffer> film_;
  Ref<Node> snoring_;
};

}  // namespace tumbro
