/*
 * Lets templates play sounds without code of their own: Describe publishes three methods as
 * operations under fixed names, and each passes its request to the shared SoundTrigger.
 */
#pragma once
#include "platform/base/Describe.h"
#include "platform/base/Services.h"
#include "platform/scene/Component.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

// Sounds that a template's actions can make.
class SoundTriggerLite final : public Component {
 public:
  // These strings are the names by which the field and operations are known outside the code, so
  // renaming a member must leave them alone.
  static Type Describe() {
    return Described<SoundTriggerLite>("SoundTriggerLite", {Field("waitTime", &SoundTriggerLite::waitTime)},
                                       {Operation("PlayButtonClick", &SoundTriggerLite::PlayButtonClick),
                                        Operation("PlayDelayed", &SoundTriggerLite::PlayDelayed),
                                        Operation("PlayPopping", &SoundTriggerLite::PlayPopping)});
  }

  // Used by PlayDelayed only.
  float waitTime = 0;

  void PlayButtonClick() { The<SoundTrigger>().PlayButtonClick(); }
  void PlayDelayed(std::string clipName) {
    // The name is copied, since the parameter is gone when the wait ends.
    After(waitTime, [clipName] { The<SoundTrigger>().LoadAndPlay(clipName); });
  }
  void PlayPopping() { The<SoundTrigger>().LoadAndPlay(SoundTrigger::randomPopping()); }
};

}  // namespace tumbro
