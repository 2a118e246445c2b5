// A living character. Its parts and clips are data, see RigData.h.
//
//   orb.Play("dive").At(.5f, [this] { Strike(); }).AtEnd([this] { Leave(); });
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/motion/RigData.h"
#include "platform/paint/Painter.h"
#include "platform/paint/Visible.h"

namespace tumbro {

// One run of a clip. What it was asked to call is forgotten when another clip takes its place.
class Playback {
 public:
  Playback& At(float seconds, std::function<void()>);
  Playback& AtEnd(std::function<void()>);  // a loop has no end

 private:
  friend class Rig;
  struct Moment {
    float time;
    std::function<void()> call;
  };
  const RigData::Clip* clip_ = nullptr;  // null: unknown, ends at once
  std::vector<Moment> moments_;
  uint64_t since_ = 0;  // the frame it began in
  float time_ = 0;
  float overrun_ = 0;
  bool over_ = false;
  bool turned_ = false;  // a loop began anew
};

class Rig : public Visible {
 public:
  // What code changes about a part, on top of what the clips do. Tweens may move it.
  enum class Shown { ByClip, Always, Never };
  struct Part {
    std::string picture;  // empty: none
    Colour colour;
    Shown shown = Shown::ByClip;
    Vec2 move;  // art pixels
    float turn = 0;
    Vec2 scale{1, 1};
  };

  std::string rig;   // content/rigs/NAME.xml
  std::string play;  // begins with this clip whenever it is enabled
  float speed = 1;
  bool realTime = false;         // lives on while game time stands still
  float unit = 0;                // art pixels per local unit; 0: 1 on canvases, 104 on the board
  bool combined = false;         // others paint it together with more of its kind
  std::vector<Action> finished;  // after each clip that has an end

  Rig() = default;
  explicit Rig(std::string name, std::string clip = {}) : rig(std::move(name)), play(std::move(clip)) {}
  static Type Describe();

  Playback& Play(const std::string& clip);     // at once, without blending
  Playback& Queue(const std::string& clip);    // after what plays; after this round of a loop
  Playback& Overlay(const std::string& clip);  // besides what plays; the parts it moves obey it alone
  void Stop();                                 // back to rest
  void Remove();                               // destroys the node, for effects that are over
  void StopOverlay(std::string_view clip);
  bool IsPlaying() const;
  bool IsPlaying(std::string_view clip) const;
  float SecondsOf(std::string_view clip);

  bool HasPart(std::string_view name);
  // Throws when the rig has no such part.
  Part& PartNamed(std::string_view name);
  // A point of the drawing (y up) as it moves with a part, in the world.
  Vec2 ToWorld(std::string_view part, Vec2 drawn);

  void LookAt(Vec2 world);
  void LookAhead() { looking_ = false; }

  void BecameEnabled() override;
  void Update() override;
  void Paint(Painter&, const Look&) override;
  void PaintLayer(Painter&, const Look&, std::string_view layer);

 private:
  struct Pose {
    Vec2 move;
    float turn = 0;
    Vec2 scale{1, 1};
    float fade = 1;
    Matrix matrix;
    std::string shown;
    const Sprite* sprite = nullptr;
  };
  using Playing = std::shared_ptr<Playback>;  // a callback may replace the one it came from

  void Load();
  Playing Begin(const std::string& clip);
  void Advance(Playing, float seconds);
  void AdvanceHabits(float seconds);
  void AdvanceGaze(float seconds);
  void Apply(const Playback&);
  void Arrange();
  Vec2 Wandered(const RigData::Part&) const;
  float Unit() const;

  const RigData* data_ = nullptr;
  std::string loaded_;
  std::vector<Part> parts_;
  std::vector<Pose> poses_;
  Playing playing_;
  std::vector<Playing> queue_;
  std::vector<Playing> overlays_;
  std::vector<float> habits_;  // for each clip: seconds until it plays by itself
  bool looking_ = false;
  Vec2 lookedAt_;
  Vec2 gaze_;         // follows it, in the drawing
  float gazing_ = 0;  // 0 looks ahead, 1 at `gaze_`
};

// Paints some parts of a rig in another place of the tree's order: lips over the bricks, a throat below them.
class RigLayer : public Component {
 public:
  Ref<Rig> rig;
  std::string layer;

  static Type Describe();
  void Paint(Painter&, const Look&) override;
};

}  // namespace tumbro
