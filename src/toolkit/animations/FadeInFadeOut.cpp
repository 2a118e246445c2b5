/*
 * Fades a node in, holds it and fades it out, with one tween and one delayed call;
 * currentAlphaValue carries the alpha from one fade to the next. Started has to come first, as it
 * makes the tween and hides the node. A toast also enters itself in a map by tag, which all toasts
 * share, to send out the one shown before it.
 */
#include "toolkit/animations/FadeInFadeOut.h"

#include "platform/base/Log.h"
#include "platform/files/Texts.h"
#include "platform/widgets/Button.h"

namespace tumbro {
namespace {

// Marks the delayed fade-out, so that CancelCalls can find it.
constexpr const char* waiting = "fade out";

}  // namespace

Type FadeInFadeOut::Describe() {
  return Described<FadeInFadeOut>(
      "FadeInFadeOut",
      {Field("ShowDuration", &FadeInFadeOut::ShowDuration), Field("FadeInDuration", &FadeInFadeOut::FadeInDuration),
       Field("FadeOutDuration", &FadeInFadeOut::FadeOutDuration), Field("HasButton", &FadeInFadeOut::HasButton)},
      {}, TypeOf<BaseAnimation>());
}

void FadeInFadeOut::Started() {
  Initialize(*node);
  alphaHolder = AlphaHolder(*node);
  currentAlphaValue = 0;
  if (HasButton) {
    auto& button = node->Add<Button>();
    button.sound.clear();
    // A virtual call: on a toast the tap goes through the tag check as well.
    button.onClick.push_back([this] { ShowAnimation(); });
  }
  node->SetActive(false);
}

void FadeInFadeOut::Fade(const char* name, float to, float seconds, OnFinish finished) {
  auto set = [this](Vec3 v) {
    currentAlphaValue = v.x;
    alphaHolder.SetAlpha(v.x);
  };
  // Starts from the present alpha, so a fade that is cut short turns round without a jump.
  tween->Initialize(name, currentAlphaValue, to, seconds, set, Pattern::linear, false, false, 1, std::move(finished));
}

void FadeInFadeOut::ShowAnimation() {
  if (!tween) return;  // not set up yet
  // A hold left from the last showing would otherwise fade this one out too early.
  CancelCalls(waiting);
  node->SetActive(true);
  tween->SetEnabled(true);
  Fade("Fade in", 1, FadeInDuration, [this] {
    After(
        ShowDuration, [this] { FadeOut(FadeOutDuration); }, waiting);
  });
}

void FadeInFadeOut::FadeOut(float seconds) {
  Fade("Fade out", 0, seconds, [this] { node->SetActive(false); });
}

void FadeInFadeOut::ForceFadeOut() {
  // Without this the hold would start a second fade-out later.
  CancelCalls(waiting);
  FadeOut(FadeOutDuration / 3);
}

Type DialogFadeOut::Describe() {
  return Described<DialogFadeOut>("DialogFadeOut",
                                  {Field("tag", &DialogFadeOut::tag), Field("textKey", &DialogFadeOut::textKey),
                                   Field("content", &DialogFadeOut::content), Field("myText", &DialogFadeOut::myText)},
                                  {}, TypeOf<FadeInFadeOut>());
}

void DialogFadeOut::Created() {
  if (!textKey.empty() && !content.empty()) LogError("When you fill textKey it means content will not used!");
}

void DialogFadeOut::Started() {
  FadeInFadeOut::Started();
  SetText(textKey.empty() ? content : textKey, !textKey.empty());
}

// Keeps the text in its field as well, which Started reads; there a filled key wins over content.
void DialogFadeOut::SetText(const std::string& s, bool isKeyLocalization) {
  (isKeyLocalization ? textKey : content) = s;
  if (myText) myText->SetText(isKeyLocalization ? Texts::Get(s) : s);
}

void DialogFadeOut::ShowAnimation() {
  auto& shown = instances[tag];
  // Only another toast that is still active is hurried out; the same one just begins its hold
  // anew. The entry has to be read before it is overwritten.
  if (shown && shown.Get() != this && shown->node->Active()) shown->ForceFadeOut();
  shown = this;
  FadeInFadeOut::ShowAnimation();
}

}  // namespace tumbro
