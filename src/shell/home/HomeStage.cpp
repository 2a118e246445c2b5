/*
 * Places the monsters and the shaman for one of three views and moves them from one to the next.
 * Show stores the view, has Arrange work out positions and sizes, and then fades and scales what
 * else changes. Update calls Arrange without a movement when the node's extent has changed.
 * Arrange reads view_, so the view must be stored first.
 */
#include "shell/home/HomeStage.h"

#include <algorithm>

#include "hud/display/shaman/ShamanFigure.h"
#include "platform/base/Services.h"
#include "platform/motion/Rig.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Screen.h"
#include "shell/home/HomeFigures.h"
#include "shell/home/ThemeSwitcher.h"

namespace tumbro {
namespace {

struct Stand {
  Vec2 position;
  float scale;
};
// The table below is indexed by View, so its rows must stay in the order Whole, Shaman, Monster.
struct Arrangement {
  float valley;
  Stand monster, shaman;
  float shamanShown;
  float widest;  // as large as a narrow screen lets them grow
};

// On the smallest screen, counted from its middle.
constexpr std::array<Arrangement, 3> arrangements{{
    {1, {{24, -338}, .875f}, {{-388, -156}, .55f}, 1, 1.25f},
    {1.3f, {{225, -310}, .92f}, {{-254, 30}, .98f}, 1, 1.2f},
    {1.1f, {{10, -300}, .9f}, {{-388, -156}, .55f}, 0, 1.2f},
}};
constexpr float commonHeight = 1920, ground = -338, ringRadius = 215;

}  // namespace

Type HomeStage::Describe() {
  using S = HomeStage;
  return Described<S>("HomeStage",
                      {Field("valley", &S::valley), Field("monsters", &S::monsters), Field("shaman", &S::shaman),
                       Field("others", &S::others), Field("raised", &S::raised)},
                      {Operation("Show", &S::Show)});
}

void HomeStage::Started() {
  Arrange(0);
}

void HomeStage::Update() {
  if (node->Extent() != extent_) Arrange(0);
}

// They grow with a tall screen. The shaman keeps to his edge.
void HomeStage::Arrange(float seconds) {
  extent_ = node->Extent();
  const Arrangement& next = arrangements[size_t(view_)];
  float spare = std::max(0.f, extent_.y - commonHeight);
  // A height of 2400 has 480 to spare and would give 1.25; the whole view allows that, the other
  // two stop at 1.2.
  float grown = std::min(1 + spare / commonHeight, next.widest);
  // The menu stands on the safe area's lower edge, and they stand on the menu.
  float edge = The<Screen>().safeArea.bottom / node->GetInParents<Canvas>()->PixelsPerUnit();
  // With 480 to spare and raised at .25, the whole view sinks by 120; under a menu it is 240 less
  // the safe area's edge.
  float lower = view_ == View::Whole ? spare * (.5f - raised) : spare / 2 - edge;
  Tweens& tweens = The<Tweens>();
  auto move = [&](Node& who, const Stand& stand, float x) {
    // Heights grow from the ground and not from the middle, so whoever stands at -338 stays on it
    // at any size.
    Vec2 position{x, ground + (stand.position.y - ground) * grown - lower}, scale = Vec2{1, 1} * stand.scale * grown;
    // Also needed without a movement, or a tween still running would overwrite the place set here.
    tweens.Cancel(who);
    if (seconds == 0) {
      who.place.position = position;
      who.place.scale = scale;
      return;
    }
    tweens.MoveTo(who, position, seconds).Eased(ease::OutCubic);
    tweens.ScaleTo(who, scale, seconds).Eased(ease::OutCubic);
  };
  for (auto& monster : monsters) move(*monster, next.monster, next.monster.position.x * grown);
  // Moves him inwards by as much as his ring's radius grows. At scale .55 and grown 1.25 that is
  // .25 * 215 * .55, about 30, and the ring's outer edge stays where it was.
  move(*shaman, next.shaman, next.shaman.position.x + (grown - 1) * ringRadius * next.shaman.scale);
}

void HomeStage::Show(View view) {
  constexpr float seconds = .3f;
  // Stores the new view while comparing it with the old one; the same view again starts nothing.
  if (view == std::exchange(view_, view)) return;
  const Arrangement& next = arrangements[size_t(view)];
  bool whole = view == View::Whole;
  // Comes before the fade, because it cancels the tweens on the shaman's node.
  Arrange(seconds);
  Tweens& tweens = The<Tweens>();
  tweens.FadeTo(*shaman, next.shamanShown, seconds);
  tweens.Cancel(*valley);
  tweens.ScaleTo(*valley, {next.valley, next.valley}, seconds).Eased(ease::OutCubic);
  for (auto& group : others) {
    // Touches stop at once, though the fading takes another .15 seconds.
    group->touchable = whole;
    tweens.Cancel(*group);
    tweens.To(*group, group->alpha, whole ? 1 : 0, seconds / 2);
  }
  auto* figure = shaman->GetBelow<ShamanWinterOnIntro>();
  // In his own view he is without the winter mask even in the winter theme; the other views put it
  // back on.
  figure->Wear(view != View::Shaman && node->Get<ThemeSwitcher>()->CurrentTheme() == HomeTheme::Winter);
}

void HomeStage::CheerShaman(int times) {
  shaman->GetBelow<ShamanWinterOnIntro>()->Cheer(times);
}

}  // namespace tumbro
