/*
 * Shows the number of placed pieces as a bar, with a check point where each layer ends. Init takes
 * the state from the progress and is meant for one call, since it appends to the lists. After that
 * CurrentValue is the target and _animatedValue runs after it in Update. Show goes by the animated
 * value, so a check point lights up when the bar gets there and not when the piece is placed.
 */
#include "activity/jigsaw/PuzzleProcessBar.h"

#include <algorithm>

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Mirroring.h"
#include "platform/scene/Templates.h"
#include "progression/gifts/BasicRewardItem.h"

namespace tumbro {

Type PuzzleProcessCheckPoint::Describe() {
  using P = PuzzleProcessCheckPoint;
  return Described<P>("PuzzleProcessCheckPoint",
                      {Field("On", &P::On), Field("Off", &P::Off), Field("RewardIcon", &P::RewardIcon),
                       Field("RewardNumText", &P::RewardNumText)});
}

void PuzzleProcessCheckPoint::Init(const Reward& reward) {
  RewardIcon->sprite = PictureOf(reward.kind);
  RewardNumText->SetText("X " + ShownNumber(reward.amount));
  // An amount of 0 leaves a bare mark without icon or number.
  RewardIcon->node->SetActive(reward.amount > 0);
  RewardNumText->node->SetActive(reward.amount > 0);
}

void PuzzleProcessCheckPoint::Reach(bool animate) {
  // Show asks for this before it calls Reach, so the animation isn't started anew in every frame.
  _value = true;
  On->SetActive(true);
  Off->SetActive(false);
  if (!animate) return;
  On->place.scale = {};
  The<Tweens>().ScaleTo(*On, {1, 1}, .2f).Eased(ease::OutBack);
}

Type PuzzleProcessBar::Describe() {
  using P = PuzzleProcessBar;
  return Described<P>("PuzzleProcessBar",
                      {Field("ProcessBar", &P::ProcessBar), Field("CheckPointContainer", &P::CheckPointContainer)});
}

void PuzzleProcessBar::Init(const PuzzleProgress& progress) {
  const PuzzleArt& art = progress.Art();
  CurrentValue = progress.CompletedPieceNum();
  _animatedValue = float(CurrentValue);
  _totalNeedValue = art.PieceNum();
  // Prizes are shown only if there is one for each layer, which also keeps the index below within
  // the list.
  bool eachHasOne = art.prizes.size() == art.layers.size();
  for (int layer = 0; layer < int(art.layers.size()); ++layer) {
    // A running total: layers of 4, 6 and 10 pieces need 4, 10 and 20, and stand at .2, .5 and 1
    // of the bar.
    int need = progress.FirstOf(layer + 1);
    Node& made = The<Templates>().Make("activity/CheckPoint"_template, *CheckPointContainer);
    float share = float(need) / float(_totalNeedValue);
    // In a mirrored layout the point at .2 goes to .8.
    made.place.anchorMin.x = made.place.anchorMax.x = Mirroring::Concerns(made) ? 1 - share : share;
    _checkPointShowNeedValues.push_back(need);
    _checkPointList.push_back(made.Get<PuzzleProcessCheckPoint>());
    _checkPointList.back()->Init(eachHasOne ? art.prizes[layer] : Reward{});
  }
  // What was reached earlier is simply there, without animation.
  Show(false);
}

void PuzzleProcessBar::Update() {
  constexpr float speed = 10;
  if (_animatedValue + .001f >= float(CurrentValue)) return;
  // Covers a share of what is left, a sixth at 60 frames a second. The limit of 1 keeps a long
  // frame from overshooting the target.
  _animatedValue = Mix(_animatedValue, float(CurrentValue), std::min(speed * node->world.clock.realDelta, 1.f));
  Show(true);
}

void PuzzleProcessBar::Show(bool animate) {
  ProcessBar->value = _animatedValue / float(_totalNeedValue);
  for (size_t i = 0; i < _checkPointList.size(); ++i) {
    // The slack must stay larger than the .001 at which Update stops, or the bar could come to
    // rest just short of a point and never reach it.
    bool there = _animatedValue + .01f >= float(_checkPointShowNeedValues[i]);
    if (there && !_checkPointList[i]->Reached()) _checkPointList[i]->Reach(animate);
  }
}

}  // namespace tumbro
