/*
 * Plays the story frame by frame and then loads the destination scene. ShowFrame starts a frame
 * and has the skip text fade in once it is told; SkipFrame puts the next in its place, or ends the
 * story after the last. Both rely on `currentFrame`, as does LateUpdate, which fits the backs to
 * the screen. StoryMagic works apart from them and only times sound and music.
 */
#include "shell/story/IntroAnimationceneManager.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/motion/Tweens.h"
#include "shell/story/ScenesBehindClouds.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr const char* playedKey = "introAnimPlayed";
constexpr Vec2 backSize{1080, 2400};
constexpr const char* backs[] = {"back", "sky", "ls1", "ls2", "ls3"};  // as the frames call theirs

void Remember(bool played) {
  The<Preferences>().SetInt(playedKey, played);
  The<Preferences>().Save();
}

}  // namespace

Type IntroAnimationceneManager::Describe() {
  using M = IntroAnimationceneManager;
  return Described<M>("IntroAnimationceneManager", {Field("frames", &M::frames), Field("skipText", &M::skipText)},
                      {Operation("SkipFrame", &M::SkipFrame), Operation("EndAnimation", &M::EndAnimation)});
}

void IntroAnimationceneManager::Started() {
  // Counts as unseen until EndAnimation, so a story that is broken off isn't remembered as played.
  Remember(false);
  BackButtonAction::SingleInstance().SetDefaultAction(*this, [this] { EndAnimation(); });
  ShowFrame();
}

void IntroAnimationceneManager::SkipFrame() {
  if (currentFrame + 1 == int(frames.size())) return EndAnimation();  // the last one stays until clouds cover it
  frames[currentFrame]->node->SetActive(false);
  ++currentFrame;
  ShowFrame();
}

void IntroAnimationceneManager::ShowFrame() {
  // A fade still running from the frame before would raise the alpha again after it is set to 0.
  The<Tweens>().Cancel(*skipText);
  skipText->colour.a = 0;
  Rig& frame = *frames[currentFrame];
  frame.node->SetActive(true);
  for (const char* habit : {"live", "turn"}) {
    if (frame.SecondsOf(habit) > 0) frame.Overlay(habit);
  }
  // `frame` refers to the rig itself, so the callback can use it after this method has returned.
  frame.Play("tell").AtEnd([this, &frame] {
    if (frame.SecondsOf("rest") > 0) frame.Overlay("rest");
    FadeInText();
  });
}

void IntroAnimationceneManager::FadeInText() {
  The<Tweens>().To(*skipText, skipText->colour.a, 1, 1);
}

void IntroAnimationceneManager::EndAnimation() {
  Remember(true);
  The<ScenesBehindClouds>().Load(The<StoryWay>().destinationScene);
}

// On wide screens only what lies at the back grows.
void IntroAnimationceneManager::LateUpdate() {
  Rig& frame = *frames[currentFrame];
  Vec2 screen = frame.node->Parent()->Extent();
  // The larger ratio wins, so both sides are covered: 1620 x 2400 gives 1.5, and a screen within
  // 1080 x 2400 stays at 1.
  float cover = std::max({1.f, screen.x / backSize.x, screen.y / backSize.y});
  for (const char* back : backs) {
    if (frame.HasPart(back)) frame.PartNamed(back).scale = {cover, cover};
  }
}

Type StoryMagic::Describe() {
  return Described<StoryMagic>("StoryMagic", {});
}

Routine StoryMagic::ActivateMagic() {
  co_await Seconds(1.2);
  The<SoundTrigger>().PlayShamanPower(true);
  co_await Seconds(4);
  The<SoundTrigger>().SetMusicOn();
}

// The routine may not have come to its last step when the frame goes, so the music is set on here
// too.
void StoryMagic::BecameDisabled() {
  The<SoundTrigger>().SetMusicOn();
}

}  // namespace tumbro
