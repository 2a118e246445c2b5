#include "shell/home/HomeStage.h"

#include <algorithm>

#include "hud/display/shaman/ShamanFigure.h"
#include "platform/motion/Rig.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Screen.h"
#include "platform/scene/Services.h"
#include "shell/home/HomeFigures.h"
#include "shell/home/HomeThemes.h"

namespace tumbro {
namespace {

struct Stand {
  Vec2 position;
  float scale;
};
struct Arrangement {
  float valley;
  Stand monster, shaman;
  float shamanShown;
};

// Counted from the middle of the part that all screens show.
constexpr std::array<Arrangement, 3> arrangements{{
    {1, {{24, -338}, .875f}, {{-388, -156}, .55f}, 1},
    {1.3f, {{225, -310}, .92f}, {{-254, 30}, .98f}, 1},
    {1.1f, {{10, -300}, .9f}, {{-388, -156}, .55f}, 0},
}};

}  // namespace

Type HomeStage::Describe() {
  using S = HomeStage;
  return Described<S>("HomeStage",
                      {Field("valley", &S::valley), Field("monsters", &S::monsters), Field("shaman", &S::shaman),
                       Field("others", &S::others)},
                      {Operation("Show", &S::Show)});
}

void HomeStage::Show(View view) {
  constexpr float seconds = .3f, commonHeight = 1920;
  if (view == std::exchange(view_, view)) return;
  const Arrangement& next = arrangements[size_t(view)];
  bool whole = view == View::Whole;
  // The menu stands on the safe area's lower edge, and they stand on the menu.
  float edge = The<Screen>().safeArea.bottom / node->GetInParents<Canvas>()->PixelsPerUnit();
  float lower = whole ? 0 : std::max(0.f, node->Extent().y - commonHeight) / 2 - edge;
  Tweens& tweens = The<Tweens>();
  auto move = [&](Node& who, const Stand& stand) {
    tweens.Cancel(who);
    tweens.MoveTo(who, {stand.position.x, stand.position.y - lower}, seconds).Eased(ease::OutCubic);
    tweens.ScaleTo(who, {stand.scale, stand.scale}, seconds).Eased(ease::OutCubic);
  };
  for (auto& monster : monsters) move(*monster, next.monster);
  move(*shaman, next.shaman);
  tweens.FadeTo(*shaman, next.shamanShown, seconds);
  tweens.Cancel(*valley);
  tweens.ScaleTo(*valley, {next.valley, next.valley}, seconds).Eased(ease::OutCubic);
  for (auto& group : others) {
    group->touchable = whole;
    tweens.Cancel(*group);
    tweens.To(*group, group->alpha, whole ? 1 : 0, seconds / 2);
  }
  auto* figure = shaman->GetBelow<ShamanWinterOnIntro>();
  figure->Wear(view != View::Shaman && ActiveTheme() == HomeTheme::Winter);
}

void HomeStage::CheerShaman(int times) {
  shaman->GetBelow<ShamanWinterOnIntro>()->Cheer(times);
}

}  // namespace tumbro
