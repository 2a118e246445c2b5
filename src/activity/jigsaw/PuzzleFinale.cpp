/*
 * Stages the end of a picture. Tray and bar sink away, the golden frame fades in while a light
 * runs once around it, and then the nodes in arrives appear. When Show is told to do it at once,
 * it skips the movement and the running light and goes straight to the final state.
 */
#include "activity/jigsaw/PuzzleFinale.h"

#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"

namespace tumbro {
namespace {

// Clockwise along the middle of the frame, from above the picture and back.
std::vector<Vec2> RoundFrame(const Place& frame) {
  constexpr float inset = 26, corner = 60;
  // For a frame of 852 x 1052 this gives x = 400 and y = 500, and the first quarter runs from (0,
  // 500) through (385, 485) at the corner to (400, 0).
  float x = frame.size.x / 2 - inset, y = frame.size.y / 2 - inset;
  std::vector<Vec2> round{{0, y},          {x - 2 * corner, y}, {x - corner, y}, {x - corner / 4, y - corner / 4},
                          {x, y - corner}, {x, y - 2 * corner}, {x, 0}};
  // Each pass mirrors the points so far in reverse order, without the last one, which lies on the
  // axis and would come twice. 7 points become 13, then 25, and the last is the first again.
  for (size_t i = round.size() - 1; i-- > 0;) round.push_back({round[i].x, -round[i].y});
  for (size_t i = round.size() - 1; i-- > 0;) round.push_back({-round[i].x, round[i].y});
  for (Vec2& point : round) point += frame.position;
  return round;
}

void LeaveDownwards(Node& what, float way) {
  The<Tweens>().MoveBy(what, {0, -way}, .5f).Eased(ease::InBack).OnComplete([&what] { what.SetActive(false); });
}

}  // namespace

Type PuzzleFinale::Describe() {
  using P = PuzzleFinale;
  return Described<P>("PuzzleFinale",
                      {Field("night", &P::night), Field("tray", &P::tray), Field("bar", &P::bar),
                       Field("goldFrame", &P::goldFrame), Field("light", &P::light), Field("arrives", &P::arrives)});
}

void PuzzleFinale::Show(bool atOnce) {
  constexpr float untilThePraise = untilTheFrameShines + .5f;
  night->SetActive(true);
  if (atOnce) {
    for (auto& gone : {tray, bar}) gone->SetActive(false);
    goldFrame->node->SetActive(true);
  } else {
    LeaveDownwards(*tray, 2 * tray->place.size.y);
    LeaveDownwards(*bar, 300);  // behind the picture
    After(untilTheFrameShines, [this] { LetTheFrameShine(); });
  }
  // The praise comes after .85 seconds, just before the frame has fully faded in at .95.
  After(atOnce ? 0 : untilThePraise, [this] {
    for (auto& shown : arrives) shown->SetActive(true);
  });
}

void PuzzleFinale::LetTheFrameShine() {
  constexpr float seconds = .6f;
  Node& frame = *goldFrame->node;
  frame.SetActive(true);
  goldFrame->colour.a = 0;
  The<Tweens>().FadeTo(frame, 1, seconds);
  std::vector<Vec2> round = RoundFrame(frame.place);
  // Placed before it is shown, so it doesn't flash up elsewhere.
  light->place.position = round.front();
  light->SetActive(true);
  The<Tweens>().MoveAlong(*light, round, seconds).OnComplete([this] { light->Child("head")->SetActive(false); });
}

}  // namespace tumbro
