#pragma once
#include <vector>

#include "platform/base/Event.h"
#include "platform/input/Touchable.h"
#include "platform/paint/Groups.h"
#include "shell/home/FlickSpeed.h"
#include "shell/home/HomeThemes.h"

namespace tumbro {

// The home screen's themes lie side by side, each as wide as the screen, and follow the finger. Lengths are counted in
// screen widths here.
class ThemeSwitcher final : public Touchable {
 public:
  static Type Describe();

  std::vector<Ref<Node>> Themes;  // the pages
  Ref<FadeGroup> MyCanvas;        // holds them; their buttons rest while they glide
  Ref<FadeGroup> LevelCircle;     // what only the board's themes have
  Ref<FadeGroup> winter;          // the valley's snow: comes as one swipes

  Event<HomeTheme, HomeTheme> OnThemeSwitched;  // the new one, stored, and the one before, as the glide begins
  Event<HomeTheme> OnThemeChanged;              // it has arrived

  HomeTheme CurrentTheme() const { return currentTheme; }  // the one in sight, though it may be locked
  bool GoToTheme(HomeTheme);                               // false: it is there already, or on the way to another one
  bool GoToNextTheme();
  bool GoToPreviousTheme();

  void Pressed(const Pointer&) override;
  void Dragged(const Pointer&) override;
  void Released(const Pointer&, bool inside) override;
  void Cancelled(const Pointer&) override;
  bool WantsDrag(const Pointer&) const override;
  void Created() override;
  void Update() override;
  void Paused(bool) override;

 private:
  bool GoTo(int theme);
  void EndDrag(const Pointer&);
  void ChangeTheme(int theme);
  void Glide(float seconds, std::function<void()> then);
  void BackToPreviousPosition();
  void Report(HomeTheme before) const;
  void Place();
  void CrossFade(float seconds);

  HomeTheme currentTheme = HomeTheme::Classic;
  float forward_ = 1;          // where the next theme lies: -1 is to the left
  float strip_ = 0;            // the theme that is in the middle; between two while it moves
  float positionOnStart_ = 0;  // of the drag, or of the glide
  float startMouseX_ = 0;      // pixels
  float mouseX_ = 0;
  float wanted_ = 0;  // where the finger pulls it
  float boardShare_ = 1;
  bool ready_ = true;
  bool dragged_ = false;
  FlickSpeed flick_;
};

}  // namespace tumbro
