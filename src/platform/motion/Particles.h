// Many small pictures that fly, shrink and fade: sparks, dust, leaves. Emitters on nodes below play, stop and end
// together with this one.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/paint/Painter.h"
#include "platform/paint/Visible.h"

namespace tumbro {

class Particles : public Visible {
 public:
  // Two numbers are the least and the most: each particle draws its own between them.
  std::vector<std::string> sprites;  // one of them for each
  std::vector<Colour> tones;         // one of them for each; none: the picture's own colours
  int burst = 0;                     // how many at once when it begins, and in each round of a loop
  float rate = 0;                    // how many a second
  float uneven = 0;                  // the time between two varies by up to this share, more or less
  float delay = 0;
  float duration = 1;  // of giving off new ones
  bool loop = false;
  float warm = 0;  // begins as if it had run for so many seconds

  Vec2 life{.5f, .8f};        // seconds
  Vec2 speed{1, 2};           // local units a second
  float direction = 90;       // degrees: 0 right, 90 up
  float spread = 360;         // around the direction
  Vec2 area;                  // born up to here left and right, above and below the node
  float radius = 0;           // born so far out in the direction they fly
  Vec2 gravity;               // local units a second, each second
  float drag = 0;             // share of the speed that is lost each second
  Vec2 turn;                  // degrees at birth
  Vec2 spin;                  // degrees a second, either way round
  bool aligned = false;       // turned the way it flies
  Vec2 sway;                  // how far it rocks aside, and how often a second
  Vec2 size{1, 1};            // times the picture's own size
  std::vector<float> sizes;   // over its life, at even distances: factors
  std::vector<Colour> fades;  // over its life, at even distances: tints
  float glow = 0;
  float unit = 0;  // art pixels per local unit; 0: 1 on canvases, 104 on the board

  bool world = false;     // what is born stays behind when the node moves on
  bool realTime = false;  // goes on while game time stands still
  bool begins = true;     // by itself when enabled
  bool leaves = false;    // destroys its node when all is over

  static Type Describe();

  void Play();   // from the beginning
  void Stop();   // nothing new; what flies flies on
  void Clear();  // and nothing is left
  bool Alive() const { return giving_ || !particles_.empty(); }
  size_t Count() const { return particles_.size(); }

  void BecameEnabled() override;
  void Update() override;
  void Paint(Painter&, const Look&) override;

 private:
  struct Particle {
    Vec2 at, velocity;
    float age, life;
    float size, turn, spin, phase;
    uint16_t sprite, tone;
  };

  void Advance(float seconds);
  void GiveOff(float seconds);
  int Due();
  void Bear(int count);
  void Fly(float seconds);
  Matrix Pose(const Particle&) const;
  template <class F>
  void Below(F&& each);

  std::vector<Particle> particles_;
  std::vector<const Sprite*> pictures_;
  std::vector<std::string> shown_;
  std::optional<Vec2> before_;  // where the node was in the world a frame ago
  float time_ = 0;
  float owed_ = 0;  // parts of particles that `rate` has not given yet
  float next_ = 1;  // of them, until there is another one
  bool played_ = false;
  bool giving_ = false;
  bool burstDue_ = false;
};

}  // namespace tumbro
