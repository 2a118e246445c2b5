/*
 * Draws clouds together over the screen and apart again, as a function of the time since Play.
 * Update adds up the frames, and Put turns the sum into a share for each cloud, from 0 out of
 * sight to 1 closed, and into the alpha of the sheet behind. Clouds close one after another but
 * open all at once. When the time of a state is over, Update calls ended once.
 */
#include "village/clouds/CloudCurtain.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/input/Touchable.h"
#include "platform/motion/Ease.h"
#include "platform/scene/World.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr float closing = .6f, sheetCloses = .15f;
constexpr float later = .02f;  // each cloud than the one below it
constexpr float smiling = .1f, opening = .5f, sheetOpens = .12f;
constexpr float longestFrame = .05f;  // the first one of a scene may take longer, and nobody sees it

float Share(float passed, float seconds) {
  return std::clamp(passed / seconds, 0.f, 1.f);
}

// Quick at first; the clouds meet a little too far and give way again.
float Arrive(float share) {
  // The full way is done at 0.7 of the time. Half a sine then carries the cloud to 1.02 at 0.85
  // and back to 1 at the end.
  constexpr float meeting = .7f, depth = .02f;
  if (share < meeting) return ease::OutQuad(share / meeting);
  return 1 + depth * std::sin((share - meeting) / (1 - meeting) * std::numbers::pi_v<float>);
}

}  // namespace

Type Cloud::Describe() {
  return Described<Cloud>("Cloud", {Field("way", &Cloud::way)});
}

void Cloud::Created() {
  // The drawn place is the closed one, and Put reckons from it.
  rest_ = node->place.position;
  face_ = node->Child("face");
  if (face_) asleep_ = face_->Get<Image>()->sprite;
}

void Cloud::Put(float closed, double time) {
  constexpr float drift = 8, breath = .03f;
  // The remainder keeps the float fine enough for smooth motion after hours of play; way sets
  // clouds apart, so that they don't sway in step.
  float phase = float(std::fmod(time, 1000)) * 1.3f + way;
  // With a way of 900, closed 0.5 stands 450 from the rest place, and 1.02 stands 18 beyond it.
  node->place.position = rest_ + Vec2{way * (1 - closed) + drift * std::sin(phase), 0};
  // Taken from x, which stays as it is; taken from y itself, the breath would pile up frame by
  // frame.
  if (face_) face_->place.scale.y = face_->place.scale.x * (1 + breath * std::sin(phase * 2));
}

void Cloud::Smile(bool smiles) {
  if (face_) face_->Get<Image>()->sprite = smiles ? "village/cloud-face-smile"_picture : asleep_;
}

Type CloudCurtain::Describe() {
  return Described<CloudCurtain>("CloudCurtain", {Field("sheet", &CloudCurtain::sheet)});
}

void CloudCurtain::Created() {
  clouds_ = node->AllBelow<Cloud>();
  std::stable_sort(clouds_.begin(), clouds_.end(), [](const Cloud* one, const Cloud* other) {
    return one->node->place.anchorMin.y < other->node->place.anchorMin.y;
  });
}

void CloudCurtain::Play(cloudState state, std::function<void()> ended) {
  state_ = state;
  passed_ = 0;
  // Replaces the callback of a state broken off, which therefore never runs.
  ended_ = std::move(ended);
  if (state == cloudState::close) The<SoundTrigger>().LoadAndPlay("CloudsClose"_sound);
  if (state == cloudState::open) The<SoundTrigger>().LoadAndPlay("CloudsOpen"_sound);
  for (Cloud* cloud : clouds_) cloud->Smile(state == cloudState::open);
  Put();
}

void CloudCurtain::Update() {
  passed_ += std::min(node->world.clock.realDelta, longestFrame);
  Put();
  float seconds = state_ == cloudState::close ? closing : smiling + opening;
  // Put has run before this, so the clouds go on swaying while they wait or stay closed.
  if (state_ == cloudState::wait || passed_ < seconds) return;
  // Emptied before the call, since the callback may call Play and leave a new one here.
  if (auto ended = std::exchange(ended_, nullptr)) ended();
}

void CloudCurtain::Put() {
  double time = node->world.clock.realTime;
  // What remains for one cloud once the last has set off: 11 clouds leave 0.4 seconds, the last
  // going from 0.2 to 0.6. It must stay above 0, so fewer than 31 clouds.
  float travel = closing - later * float(clouds_.size() - 1);
  for (size_t i = 0; i < clouds_.size(); ++i) {
    float closed = 1;
    if (state_ == cloudState::close) closed = Arrive(Share(passed_ - later * float(i), travel));
    if (state_ == cloudState::open) closed = 1 - ease::InQuad(Share(passed_ - smiling, opening));
    clouds_[i]->Put(closed, time);
  }
  float& alpha = sheet->colour.a;
  alpha = 1;
  // The sheet fills in from 0.45 to 0.6 seconds, when the clouds nearly meet; on opening it fades
  // between 0.1 and 0.22.
  if (state_ == cloudState::close) alpha = Share(passed_ - (closing - sheetCloses), sheetCloses);
  if (state_ == cloudState::open) alpha = 1 - Share(passed_ - smiling, sheetOpens);
  node->Get<Touchable>()->SetEnabled(state_ != cloudState::open || alpha > 0);  // what is seen answers
}

}  // namespace tumbro
