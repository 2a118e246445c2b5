// The game's story: seven pictures that live, and tell on when the player taps.
#pragma once
#include <string>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/motion/Rig.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"

namespace tumbro {

struct StoryWay {
  std::string destinationScene = "Settings";  // when the story is over
};

class IntroAnimationceneManager final : public Component {
 public:
  static Type Describe();

  std::vector<Ref<Rig>> frames;  // in the story's order
  Ref<Label> skipText;           // "Tap to go on": comes when a frame has told all

  void SkipFrame();
  void EndAnimation();

  void Started() override;
  void LateUpdate() override;

 private:
  void ShowFrame();
  void FadeInText();

  int currentFrame = 0;
};

// Darkens the music while the shaman works his magic, as long as his frame is seen.
class StoryMagic final : public Component {
 public:
  static Type Describe();
  void BecameEnabled() override { Run(ActivateMagic()); }
  void BecameDisabled() override;

 private:
  Routine ActivateMagic();
};

}  // namespace tumbro
