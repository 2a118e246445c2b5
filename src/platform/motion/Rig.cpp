/*
 * Plays named clips on a figure made of picture parts. Update advances the main clip and its
 * queue, then the overlays, the habits that start overlays by themselves, and the gaze. Arrange
 * rebuilds the poses from rest whenever a layer is painted or ToWorld is asked: main clip first,
 * overlays over it, then the changes made through PartNamed and the gaze. Load must come before
 * data_ is used, and starts afresh when `rig` has changed. Playbacks are shared, because their
 * callbacks may replace or stop clips while one is being advanced.
 */
#include "platform/motion/Rig.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/motion/Whim.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Pictures.h"

namespace tumbro {

Type Rig::Describe() {
  return Described<Rig>(
      "Rig",
      {Field("rig", &Rig::rig), Field("play", &Rig::play), Field("speed", &Rig::speed),
       Field("realTime", &Rig::realTime), Field("unit", &Rig::unit), Field("finished", &Rig::finished)},
      {Operation("Play", &Rig::Play), Operation("Queue", &Rig::Queue), Operation("Overlay", &Rig::Overlay),
       Operation("Stop", &Rig::Stop), Operation("Remove", &Rig::Remove)},
      TypeOf<Visible>());
}

Type RigLayer::Describe() {
  return Described<RigLayer>("RigLayer", {Field("rig", &RigLayer::rig), Field("layer", &RigLayer::layer)});
}

Playback& Playback::At(float seconds, std::function<void()> call) {
  moments_.push_back({seconds, std::move(call)});
  return *this;
}

Playback& Playback::AtEnd(std::function<void()> call) {
  // A clip that wasn't found counts as 0 seconds long, so its end still comes at the first advance
  // and the call is made.
  return At(clip_ ? clip_->seconds : 0, std::move(call));
}

void Rig::Load() {
  if (data_ && loaded_ == rig) return;
  loaded_ = rig;
  data_ = &The<Rigs>().Find(rig);
  // Everything indexed by part or clip is built anew, which ends the running clips and any
  // reference from PartNamed. A habit of -1 has no wait drawn yet.
  parts_.clear();
  for (auto& part : data_->parts) parts_.emplace_back().picture = part.picture;
  poses_.assign(parts_.size(), {});
  habits_.assign(data_->clips.size(), -1);
  playing_.reset();
  queue_.clear();
  overlays_.clear();
}

Rig::Playing Rig::Begin(const std::string& clip) {
  Load();
  auto playback = std::make_shared<Playback>();
  playback->clip_ = data_->FindClip(clip);
  playback->since_ = node->world.clock.frame;
  if (!playback->clip_) LogWarning("the rig \"" + rig + "\" has no clip \"" + clip + '"');
  return playback;
}

Playback& Rig::Play(const std::string& clip) {
  queue_.clear();
  playing_ = Begin(clip);
  return *playing_;
}

Playback& Rig::Queue(const std::string& clip) {
  if (!IsPlaying()) return Play(clip);
  return *queue_.emplace_back(Begin(clip));
}

Playback& Rig::Overlay(const std::string& clip) {
  return *overlays_.emplace_back(Begin(clip));
}

void Rig::Stop() {
  playing_.reset();
  queue_.clear();
  overlays_.clear();
}

void Rig::Remove() {
  node->world.Destroy(*node);
}

void Rig::StopOverlay(std::string_view clip) {
  std::erase_if(overlays_, [&](const Playing& each) { return each->clip_ && each->clip_->name == clip; });
}

// A finished clip stays in playing_ and holds its last picture until another takes over.
bool Rig::IsPlaying() const {
  return playing_ && !playing_->over_;
}

bool Rig::IsPlaying(std::string_view clip) const {
  auto plays = [&](const Playing& each) { return each && !each->over_ && each->clip_ && each->clip_->name == clip; };
  return plays(playing_) || std::any_of(overlays_.begin(), overlays_.end(), plays);
}

float Rig::SecondsOf(std::string_view clip) {
  Load();
  const RigData::Clip* found = data_->FindClip(clip);
  return found ? found->seconds : 0;
}

bool Rig::HasPart(std::string_view name) {
  Load();
  return data_->FindPart(name) >= 0;
}

Rig::Part& Rig::PartNamed(std::string_view name) {
  Load();
  int part = data_->FindPart(name);
  if (part < 0) throw std::out_of_range("the rig \"" + rig + "\" has no part \"" + std::string(name) + '"');
  return parts_[part];
}

void Rig::BecameEnabled() {
  if (!play.empty()) Play(play);
}

void Rig::Update() {
  const Clock& clock = node->world.clock;
  float seconds = (realTime ? clock.realDelta : clock.delta) * speed;
  Load();
  if (playing_) Advance(playing_, seconds);
  // A loop doesn't end by itself: with something queued it gives way at the end of its round, and
  // `finished` isn't called for it.
  if (IsPlaying() && !queue_.empty() && playing_->turned_) playing_->over_ = true;
  if (playing_ && playing_->over_ && !queue_.empty()) {
    // The next clip starts with what the last one ran over: a clip of 1 second at 1.02 hands on
    // .02. since_ is cleared so that Advance doesn't hold the next one back this frame.
    float overrun = playing_->overrun_;
    playing_ = queue_.front();
    queue_.erase(queue_.begin());
    playing_->since_ = 0;
    Advance(playing_, overrun);
  }
  // By index, because a callback may add overlays or stop them all.
  for (size_t i = 0; i < overlays_.size(); ++i) Advance(overlays_[i], seconds);
  std::erase_if(overlays_, [](const Playing& each) { return each->over_; });
  AdvanceHabits(seconds);
  AdvanceGaze(seconds);
}

// Takes its own share of the playback: a callback may drop the rig's.
void Rig::Advance(Playing playback, float seconds) {
  Playback& run = *playback;
  if (run.over_ || run.since_ == node->world.clock.frame) return;  // the first picture is the clip's beginning
  float length = run.clip_ ? run.clip_->seconds : 0;
  bool loops = run.clip_ && run.clip_->loops;
  run.time_ += seconds;
  // Summed frame times can fall just short of a length or a moment, so a ten-thousandth of a
  // second is forgiven.
  float reached = run.time_ + 1e-4f;
  run.turned_ = loops && reached >= length;
  run.over_ = !loops && reached >= length;
  if (reached >= length) run.overrun_ = std::max(0.f, run.time_ - length);
  if (run.over_) run.time_ = length;
  if (run.turned_) run.time_ = std::fmod(run.time_, length);

  // Due moments leave the list before any call is made, so a call can add new ones to this
  // playback. Each runs once, even in a loop.
  std::vector<Playback::Moment> due;
  std::erase_if(run.moments_, [&](Playback::Moment& moment) {
    if (moment.time > reached) return false;
    due.push_back(std::move(moment));
    return true;
  });
  std::stable_sort(due.begin(), due.end(), [](auto& a, auto& b) { return a.time < b.time; });
  for (auto& moment : due) node->world.Guard(*this, "moment of a clip", moment.call);
  if (!run.over_) return;
  for (const Action& action : std::vector<Action>(finished)) node->world.Guard(*this, "finished", action);
}

void Rig::AdvanceHabits(float seconds) {
  for (size_t i = 0; i < habits_.size(); ++i) {
    const RigData::Clip& clip = data_->clips[i];
    if (clip.every.y <= 0) continue;
    // With `every` 2 to 5, the first pass only draws a wait, say 3; later passes count it down,
    // and below 0 the clip is overlaid and a new wait drawn. Once `during` no longer plays the
    // wait is -1, so its return draws afresh.
    bool time = clip.during.empty() || IsPlaying(clip.during);
    bool waiting = time && habits_[i] >= 0;
    if (waiting) habits_[i] -= seconds;
    if (waiting && habits_[i] < 0) Overlay(clip.name);
    if (!waiting || habits_[i] < 0) habits_[i] = time ? The<Whim>().Range(clip.every.x, clip.every.y) : -1;
  }
}

void Rig::LookAt(Vec2 world) {
  lookedAt_ = world;
  looking_ = true;
}

void Rig::AdvanceGaze(float seconds) {
  if (!looking_ && gazing_ == 0) return;
  float nearer = 1 - std::exp(-14 * seconds);
  if (looking_) {
    Vec2 drawn = node->ToWorld().Inverse() * lookedAt_ * Unit() + data_->origin;
    // A gaze that begins takes its target at once and only its weight fades in, so the parts don't
    // sweep over from a stale point.
    gaze_ = gazing_ == 0 ? drawn : Mix(gaze_, drawn, nearer);
  }
  gazing_ = Mix(gazing_, looking_ ? 1.f : 0.f, nearer);
  if (!looking_ && gazing_ < .01f) gazing_ = 0;
}

float Rig::Unit() const {
  if (unit > 0) return unit;
  return node->GetInParents<Canvas>() ? 1 : 104;
}

void Rig::Apply(const Playback& run) {
  if (!run.clip_) return;
  // Values replace, they don't add: an overlay wins on the channels it has tracks for and leaves
  // the others to the main clip.
  for (const RigData::Track& track : run.clip_->tracks) {
    Pose& pose = poses_[track.part];
    Vec2 value = track.At(run.time_);
    switch (track.channel) {
      case RigData::Channel::Move:
        pose.move = value;
        break;
      case RigData::Channel::Turn:
        pose.turn = value.x;
        break;
      case RigData::Channel::Scale:
        pose.scale = value;
        break;
      case RigData::Channel::Fade:
        pose.fade = value.x;
        break;
    }
  }
}

Vec2 Rig::Wandered(const RigData::Part& part) const {
  if (part.roams == 0 || gazing_ == 0) return {};
  constexpr float far = 260;  // from here on it looks as far aside as it can
  // A gaze 130 aside gives a way of .5, so with roams 10 the part is drawn to 5 from its pivot;
  // past `far` the length stays 1.
  Vec2 way = (gaze_ - part.pivot) / far;
  way = way / std::max(1.f, way.Length());
  return (part.pivot + way * part.roams - part.at) * gazing_;
}

void Rig::Arrange() {
  for (size_t i = 0; i < poses_.size(); ++i) {
    // Apply writes just the channels a clip has, so what the last pose left must go first.
    poses_[i].move = {};
    poses_[i].turn = 0;
    poses_[i].scale = {1, 1};
    poses_[i].fade = data_->parts[i].hidden ? 0 : 1;
  }
  if (playing_) Apply(*playing_);
  for (const Playing& overlay : overlays_) Apply(*overlay);
  // The order has to put a followed part before its followers, whose matrices build on its
  // finished one.
  for (int i : data_->order) {
    const RigData::Part& part = data_->parts[i];
    const Part& changed = parts_[i];
    Pose& pose = poses_[i];
    Vec2 at = part.pivot + pose.move + changed.move + Wandered(part);
    pose.matrix = Placed(at, pose.turn + changed.turn, pose.scale * changed.scale) * Placed(part.pivot * -1, 0, {1, 1});
    if (part.follows >= 0) pose.matrix = poses_[part.follows].matrix * pose.matrix;
  }
}

Vec2 Rig::ToWorld(std::string_view part, Vec2 drawn) {
  // Called for its Load and its throw, so FindPart below can't give -1.
  PartNamed(part);
  Arrange();
  return node->ToWorld() * ((poses_[data_->FindPart(part)].matrix * drawn - data_->origin) / Unit());
}

void Rig::Paint(Painter& painter, const Look& look) {
  if (!combined) PaintLayer(painter, look, {});
}

void Rig::PaintLayer(Painter& painter, const Look& look, std::string_view layer) {
  Load();
  Arrange();
  float shrink = 1 / (unit > 0 ? unit : look.unit);
  Matrix toNode = Placed(data_->origin * -shrink, 0, {shrink, shrink});
  for (size_t i = 0; i < poses_.size(); ++i) {
    const RigData::Part& part = data_->parts[i];
    const Part& changed = parts_[i];
    Pose& pose = poses_[i];
    Colour tint = colour * changed.colour;
    if (changed.shown == Shown::ByClip) tint.a *= pose.fade;
    bool never = changed.shown == Shown::Never || changed.picture.empty();
    if (part.layer != layer || never || tint.a <= 0) continue;
    if (!pose.sprite || pose.shown != changed.picture) {
      pose.shown = changed.picture;
      pose.sprite = The<Pictures>().Find(changed.picture);
    }
    const Sprite& sprite = *pose.sprite;
    float left = sprite.origin.x + part.at.x, right = left + sprite.size.x;
    float top = part.at.y - sprite.origin.y;
    // With mirror 100, 20 to 60 becomes 180 to 140: left now exceeds right, which turns the
    // picture over.
    if (part.mirrored) left = 2 * data_->mirror - left, right = 2 * data_->mirror - right;
    painter.Quad(look, toNode * pose.matrix, {left, top - sprite.size.y, right, top}, sprite, tint);
  }
}

void RigLayer::Paint(Painter& painter, const Look& look) {
  if (!rig || !rig->Running()) return;
  // The place comes from the rig's node, while the rest of the look stays that of this layer.
  Look there = look;
  there.placement.toWorld = rig->node->ToWorld();
  rig->PaintLayer(painter, there, layer);
}

}  // namespace tumbro
