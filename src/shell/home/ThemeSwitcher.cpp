/*
 * Moves the home screen's pages as one strip, whose position is a theme's number, with fractions
 * in between. A drag sets a wanted position that Update follows frame by frame; letting go either
 * changes the theme or glides back. Taps and swipes meet in ChangeTheme, which stores the theme,
 * tells the listeners and starts the glide. While a glide runs, ready_ is false and neither drags
 * nor calls get through. Place then derives the pages and the snow from the strip, while the
 * board's share fades by time.
 */
#include "shell/home/ThemeSwitcher.h"

#include <algorithm>
#include <cmath>

#include "analytics/DORevora.h"
#include "hud/results/ModesManager.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Mirroring.h"
#include "platform/paint/Screen.h"
#include "platform/scene/Scenes.h"
#include "toolkit/animations/Arrival.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

constexpr float transferThreshold = .5f;             // drags that go further switch
constexpr float impossibleMovementThreshold = .26f;  // how far the ends let themselves be pulled
constexpr float last = homeThemes - 1;

float Widths(float pixels) {
  return pixels / float(The<Screen>().width);
}

// What slides in is there already: only with the scene do its things arrive one by one.
void Show(Node& part, bool seen) {
  // Only a part that was hidden until now skips its arrivals, and not in the moment the scene
  // loads, when they are meant to play.
  bool comes = seen && !part.Active();
  part.SetActive(seen);
  if (!comes || The<Scenes>().SinceLoaded() == 0) return;
  for (Arrival* thing : part.AllBelow<Arrival>()) thing->Skip();
}

}  // namespace

Type ThemeSwitcher::Describe() {
  using S = ThemeSwitcher;
  return Described<S>(
      "ThemeSwitcher",
      {Field("Themes", &S::Themes), Field("MyCanvas", &S::MyCanvas), Field("LevelCircle", &S::LevelCircle),
       Field("winter", &S::winter), Field("CurrentTheme", &S::currentTheme)},
      {Operation("GoToTheme", &S::GoToTheme), Operation("GoToNextTheme", &S::GoToNextTheme),
       Operation("GoToPreviousTheme", &S::GoToPreviousTheme)},
      TypeOf<Touchable>());
}

void ThemeSwitcher::Created() {
  ButtonWinter_EndGame::SettleVersion();
  currentTheme = ActiveTheme();
  StoreTheme(currentTheme);
  strip_ = float(currentTheme);
  forward_ = Mirroring::Sign(*node);
  // Starts at its final value, so that nothing fades when the scene opens.
  boardShare_ = currentTheme != HomeTheme::Activity;
  Place();
  if (LevelCircle) LevelCircle->alpha = boardShare_;  // there for a frame, so that it knows rank and mask when it comes
}

bool ThemeSwitcher::WantsDrag(const Pointer& pointer) const {
  Vec2 way = pointer.position - pointer.start;
  // Mostly vertical movement is left to others, such as a list within a page.
  return ready_ && std::abs(way.x) > std::abs(way.y) && !UILoader::Instance().HasDialogShowing();
}

void ThemeSwitcher::Pressed(const Pointer& pointer) {
  startMouseX_ = pointer.position.x;
  // Wanted and actual position start out equal, so the strip doesn't jump when the finger lands.
  positionOnStart_ = wanted_ = strip_;
  flick_.Begin();
}

void ThemeSwitcher::Dragged(const Pointer& pointer) {
  if (!ready_ || !pointer.travelled) return;
  dragged_ = true;
  mouseX_ = pointer.position.x;
  // Positive means back to the theme before. With forward_ at 1 and a screen 1000 pixels wide, a
  // pull of 300 to the left gives -.3, and the strip is wanted .3 further on.
  float way = forward_ * Widths(mouseX_ - startMouseX_);
  if (currentTheme == HomeTheme::Activity) way = std::min(way, impossibleMovementThreshold);
  if (int(currentTheme) == int(last)) way = std::max(way, -impossibleMovementThreshold);
  wanted_ = positionOnStart_ - way;
}

void ThemeSwitcher::Released(const Pointer& pointer, bool) {
  EndDrag(pointer);
}

void ThemeSwitcher::Cancelled(const Pointer& pointer) {
  EndDrag(pointer);
}

void ThemeSwitcher::EndDrag(const Pointer& pointer) {
  // Lets a drag end only once. After a mere tap, or when GoTo or Update has already ended the
  // drag, there is nothing to do.
  if (!std::exchange(dragged_, false)) return;
  int flick = int(forward_) * flick_.Verdict(pointer.position.x, The<Screen>().width);
  float way = forward_ * Widths(pointer.position.x - startMouseX_);
  int theme = int(currentTheme);
  // A flick is enough however short the way; without one, more than half a screen is needed. At
  // either end the condition fails and the strip glides back.
  if ((flick < 0 || way < -transferThreshold) && theme < int(last)) return ChangeTheme(theme + 1);
  if ((flick > 0 || way > transferThreshold) && theme > 0) return ChangeTheme(theme - 1);
  BackToPreviousPosition();
}

bool ThemeSwitcher::GoToTheme(HomeTheme theme) {
  return theme != currentTheme && GoTo(int(theme));
}

bool ThemeSwitcher::GoToNextTheme() {
  return GoTo(int(currentTheme) + 1);
}

bool ThemeSwitcher::GoToPreviousTheme() {
  return GoTo(int(currentTheme) - 1);
}

bool ThemeSwitcher::GoTo(int theme) {
  if (!ready_ || theme < 0 || theme > int(last)) return false;
  dragged_ = false;
  // The glide starts from here, so the way left equals the whole way and it takes the full time.
  positionOnStart_ = strip_;
  ChangeTheme(theme);
  return true;
}

void ThemeSwitcher::ChangeTheme(int theme) {
  constexpr float wholeWay = .25f;
  HomeTheme before = std::exchange(currentTheme, HomeTheme(theme));
  StoreTheme(currentTheme);
  // The new theme is in place and stored by now, so listeners find it wherever they ask.
  OnThemeSwitched.Raise(currentTheme, before);
  float whole = std::abs(float(theme) - positionOnStart_);
  float left = std::abs(float(theme) - strip_);
  // A drag has already covered part of the way, so the rest takes less time: from 1 dragged to 1.6
  // and on to 2 leaves .4 of the way, which is .1 seconds. A whole way of zero would divide by
  // zero.
  Glide(whole > 0 ? std::min(left / whole, 1.f) * wholeWay : 0, [this] { OnThemeChanged.Raise(currentTheme); });
  if (auto* skins = SingletonManager::Get<SkinThemeHandler>()) skins->DoSkinSetting();
  Report(before);
}

void ThemeSwitcher::BackToPreviousPosition() {
  constexpr float perThreshold = .15f, least = .1f, most = 2;
  float away = std::abs(strip_ - float(currentTheme));
  // Time grows with distance within limits: .4 of a screen takes .12 seconds, while .2 would give
  // .06 and is raised to .1.
  Glide(std::clamp(away / transferThreshold * perThreshold, least, most), {});
}

void ThemeSwitcher::Glide(float seconds, std::function<void()> then) {
  ready_ = false;
  MyCanvas->touchable = false;
  The<Tweens>().To(*this, strip_, float(currentTheme), seconds).Eased(ease::OutQuad).OnComplete([this, then] {
    // Input is free again before the callback runs, so a listener may start the next switch from
    // it.
    ready_ = MyCanvas->touchable = true;
    if (then) then();
  });
}

void ThemeSwitcher::Report(HomeTheme before) const {
  using End = DORevora::EventEndAction;
  if (before != HomeTheme::Activity) return;
  The<DORevora>().LogActivityEventEnd(currentTheme == HomeTheme::Winter ? End::Winter : End::Classic);
}

void ThemeSwitcher::Paused(bool paused) {
  if (paused && currentTheme == HomeTheme::Activity) {
    The<DORevora>().LogActivityEventEnd(DORevora::EventEndAction::AppEnd);
  }
}

void ThemeSwitcher::Update() {
  constexpr float followed = .6f, near = .009f;  // of the way that is left, each sixtieth of a second
  if (dragged_ && UILoader::Instance().HasDialogShowing()) {
    // Cleared before the pointer is let go, so that EndDrag does nothing should it be called for
    // that.
    dragged_ = false;
    The<Pointers>().LetGo(*this);
    BackToPreviousPosition();
  }
  if (dragged_) {
    float frames = FramesIn(node->world.clock.realDelta);
    flick_.Record(mouseX_, frames);  // also while the finger rests
    float way = wanted_ - strip_;
    // Takes a share of what is left that fits the time passed, so the pull feels the same at any
    // frame rate. The last bit is taken whole, or the strip would creep towards its goal.
    strip_ += std::abs(way) < near ? way : way * ShareGone(followed, frames);
  }
  Place();
  CrossFade(node->world.clock.realDelta);
}

void ThemeSwitcher::Place() {
  float width = node->Extent().x;
  for (size_t i = 0; i < Themes.size(); ++i) {
    // With the strip at 1.25, page 1 lies a quarter of a width behind the middle and page 2 three
    // quarters ahead; page 0 is more than a width away and is hidden.
    float away = float(i) - strip_;
    Themes[i]->place.position.x = forward_ * away * width;
    Show(*Themes[i], std::abs(away) < 1);
  }
  if (!winter) return;
  // No snow up to the classic theme, all of it one theme further, and half of it midway.
  winter->alpha = std::clamp(strip_ - float(HomeTheme::Classic), 0.f, 1.f);
  winter->node->SetActive(winter->alpha > 0);
}

void ThemeSwitcher::CrossFade(float seconds) {
  constexpr float speed = 4, unseen = .001f;
  float way = currentTheme == HomeTheme::Activity ? -speed : speed;
  // Goes from nothing to full in a quarter of a second. It follows the chosen theme and not the
  // strip, so a drag alone doesn't fade it.
  boardShare_ = std::clamp(boardShare_ + way * seconds, 0.f, 1.f);
  if (!LevelCircle) return;
  LevelCircle->alpha = boardShare_;
  Show(*LevelCircle->node, boardShare_ >= unseen);
}

}  // namespace tumbro
