// Things that come, stay a while and go again.
#pragma once
#include <map>
#include <string>

#include "platform/paint/Label.h"
#include "toolkit/animations/AlphaHolder.h"
#include "toolkit/animations/BaseAnimation.h"

namespace tumbro {

class FadeInFadeOut : public BaseAnimation {
 public:
  static Type Describe();

  float ShowDuration = 3;
  float FadeInDuration = .1f;
  float FadeOutDuration = .4f;
  bool HasButton = false;  // a tap shows it anew

  void ShowAnimation() override;  // from whatever alpha it has; the hold begins again
  void Started() override;

 protected:
  void ForceFadeOut();  // soon

 private:
  void Fade(const char* name, float to, float seconds, OnFinish);
  void FadeOut(float seconds);

  AlphaHolder alphaHolder;
  float currentAlphaValue = 0;
};

// A toast. Of each tag one is visible: a new one pushes the older one out.
class DialogFadeOut final : public FadeInFadeOut {
 public:
  static Type Describe();

  std::string tag;
  std::string textKey;  // instead of `content`
  std::string content;
  Ref<Label> myText;

  void SetText(const std::string& s, bool isKeyLocalization);
  void ShowAnimation() override;
  void Created() override;
  void Started() override;

 private:
  static inline std::map<std::string, Ref<DialogFadeOut>> instances;
};

}  // namespace tumbro
