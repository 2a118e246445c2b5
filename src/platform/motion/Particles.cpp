/*
 * Keeps a list of short-lived particles, moves them each frame and draws them as tinted quads.
 * Update runs Advance, which first flies and thins out the living and then lets GiveOff bear new
 * ones: the burst once a round, the rest from the fractions gathered in owed_. Particles live in
 * the node's space, or in the world's when `world` is set, and birth, flight and painting follow
 * that choice. Play restarts this emitter and those below it.
 */
#include "platform/motion/Particles.h"

#include <cmath>

#include "platform/base/Services.h"
#include "platform/motion/Whim.h"
#include "platform/paint/Pictures.h"

namespace tumbro {
namespace {

constexpr float radians = .01745329252f;
constexpr float longestStep = .1f;  // in real time too: whoever sleeps for a season doesn't wake in its sparks

template <class T>
T Along(const std::vector<T>& course, float part, T otherwise) {
  if (course.empty()) return otherwise;
  // Three entries at part .75 give place 1.5, halfway between the second and the last; at part 1
  // the min below keeps the next index inside.
  float place = std::clamp(part, 0.f, 1.f) * float(course.size() - 1);
  size_t from = size_t(place);
  return Mix(course[from], course[std::min(from + 1, course.size() - 1)], place - float(from));
}

float Between(Vec2 least, Random& random) {
  return random.Range(least.x, least.y);
}

}  // namespace

Type Particles::Describe() {
  return Described<Particles>(
      "Particles", {Field("sprites", &Particles::sprites),   Field("tones", &Particles::tones),
                    Field("burst", &Particles::burst),       Field("rate", &Particles::rate),
                    Field("uneven", &Particles::uneven),     Field("delay", &Particles::delay),
                    Field("duration", &Particles::duration), Field("loop", &Particles::loop),
                    Field("warm", &Particles::warm),         Field("life", &Particles::life),
                    Field("speed", &Particles::speed),       Field("direction", &Particles::direction),
                    Field("spread", &Particles::spread),     Field("area", &Particles::area),
                    Field("radius", &Particles::radius),     Field("gravity", &Particles::gravity),
                    Field("drag", &Particles::drag),         Field("turn", &Particles::turn),
                    Field("spin", &Particles::spin),         Field("aligned", &Particles::aligned),
                    Field("sway", &Particles::sway),         Field("size", &Particles::size),
                    Field("sizes", &Particles::sizes),       Field("fades", &Particles::fades),
                    Field("glow", &Particles::glow),         Field("unit", &Particles::unit),
                    Field("world", &Particles::world),       Field("realTime", &Particles::realTime),
                    Field("begins", &Particles::begins),     Field("leaves", &Particles::leaves),
                    Field("colour", &Particles::colour)},
      {Operation("Play", &Particles::Play), Operation("Stop", &Particles::Stop), Operation("Clear", &Particles::Clear)},
      TypeOf<Visible>());
}

template <class F>
void Particles::Below(F&& each) {
  for (Particles* emitter : node->AllBelow<Particles>(true)) {
    if (emitter != this) each(*emitter);
  }
}

void Particles::Play() {
  auto begin = [](Particles& emitter) {
    // Particles still flying are kept; only the clocks start over. before_ is dropped so that the
    // first births aren't strewn back to an old position.
    emitter.time_ = emitter.owed_ = 0;
    emitter.giving_ = emitter.burstDue_ = true;
    emitter.before_.reset();
    // Small steps spread births and ages as real frames would; one long step would bear them all
    // at the same age.
    for (float warmed = 0; warmed < emitter.warm; warmed += .05f) emitter.Advance(.05f);
  };
  begin(*this);
  Below(begin);
  played_ = true;
}

void Particles::Stop() {
  giving_ = false;
  Below([](Particles& emitter) { emitter.giving_ = false; });
}

void Particles::Clear() {
  Stop();
  particles_.clear();
  Below([](Particles& emitter) { emitter.particles_.clear(); });
}

void Particles::BecameEnabled() {
  // The Play of an emitter above may have begun this one already; a second start would repeat the
  // burst.
  if (begins && !giving_) Play();
}

void Particles::Update() {
  const Clock& clock = node->world.clock;
  if (Alive()) Advance(realTime ? std::min(clock.realDelta, longestStep) : clock.delta);
  // Set after Advance, which needs the position of the frame before.
  if (world) before_ = node->WorldPosition();
  // An emitter that never played isn't over, so it doesn't take its node along.
  if (!leaves || !played_ || Alive()) return;
  bool others = false;
  Below([&](Particles& emitter) { others |= emitter.Alive(); });
  if (!others) node->world.Destroy(*node);
}

void Particles::Advance(float seconds) {
  Fly(seconds);
  if (giving_) GiveOff(seconds);
}

void Particles::GiveOff(float seconds) {
  time_ += seconds;
  if (time_ < delay) return;
  if (burstDue_) Bear(burst);
  burstDue_ = false;
  owed_ += rate * seconds;
  Bear(Due());
  if (time_ < delay + duration) return;
  // A loop starts its next round past the delay and with a new burst: with delay .5 and duration
  // 1, time_ goes back from 1.5 to .5.
  giving_ = burstDue_ = loop;
  time_ = delay;
}

int Particles::Due() {
  int due = 0;
  // At rate 30 a sixtieth of a second adds .5, so one is due every second frame. An `uneven` of .2
  // makes the next one cost between .8 and 1.2.
  for (; owed_ >= next_; due++) {
    owed_ -= next_;
    if (uneven > 0) next_ = 1 + The<Whim>().Range(-uneven, uneven);
  }
  return due;
}

void Particles::Bear(int count) {
  if (count <= 0) return;
  Random& random = The<Whim>();
  Matrix birthplace = world ? node->ToWorld() : Matrix{};
  Vec2 way = before_ ? *before_ - birthplace * Vec2{} : Vec2{};  // back to where it was: a trail has no gaps
  float grown = world ? birthplace.ScaleY() : 1;
  for (int i = 0; i < count; ++i) {
    float side = (float(i) + random.Unit()) / float(count) - .5f;  // each in its own part of the spread
    float angle = (direction + side * spread) * radians;
    Vec2 ahead{std::cos(angle), std::sin(angle)};
    Vec2 born = ahead * radius + area * Vec2{random.Range(-1.f, 1.f), random.Range(-1.f, 1.f)};
    Vec2 velocity = ahead * Between(speed, random);
    Particle& made = particles_.emplace_back();
    // Five births after a move of 10 lie 0, 2, 4, 6 and 8 back along the way.
    made.at = birthplace * born + way * (float(i) / float(count));
    // Taking off the transformed origin leaves rotation and scale but not the node's position.
    made.velocity = birthplace * velocity - birthplace * Vec2{};
    made.age = 0;
    // Kept above 0, because age is divided by it when painting.
    made.life = std::max(.01f, Between(life, random));
    made.size = Between(size, random) * grown;
    made.turn = Between(turn, random);
    made.spin = Between(spin, random) * (random.Below(2) ? 1.f : -1.f);
    made.phase = random.Unit();
    made.sprite = uint16_t(random.Below(int(sprites.size())));
    made.tone = uint16_t(random.Below(int(tones.size())));
  }
}

void Particles::Fly(float seconds) {
  // Exponential, so two half steps slow as much as a whole one; a drag of 1 leaves about 37
  // percent of the speed after a second.
  float kept = std::exp(-drag * seconds);
  size_t left = 0;
  for (Particle& each : particles_) {
    each.age += seconds;
    if (each.age >= each.life) continue;
    each.velocity = (each.velocity + gravity * seconds) * kept;
    each.at += each.velocity * seconds;
    each.turn += each.spin * seconds;
    particles_[left++] = each;
  }
  particles_.resize(left);
}

Matrix Particles::Pose(const Particle& each) const {
  float rocking = (each.phase + each.age * sway.y) * 360 * radians;
  float turned = aligned ? std::atan2(each.velocity.y, each.velocity.x) / radians : each.turn;
  // The tilt is strongest in the middle of the sway, where it moves aside fastest. The sway is
  // added only to the pose, so `at` keeps the plain path.
  if (sway.x != 0) turned += 35 * std::cos(rocking);
  float grown = each.size * Along(sizes, each.age / each.life, 1.f);
  return Placed(each.at + Vec2{sway.x * std::sin(rocking), 0}, turned, {grown, grown});
}

void Particles::Paint(Painter& painter, const Look& look) {
  if (particles_.empty()) return;
  if (pictures_.empty() || shown_ != sprites) {
    shown_ = sprites;
    pictures_.clear();
    for (const std::string& name : sprites) pictures_.push_back(The<Pictures>().Find(name));
    // At least one entry, or the modulo below would divide by zero.
    if (sprites.empty()) pictures_.push_back(The<Pictures>().Find(""));
  }
  Look there = look;
  // The positions are in the world already; the node's matrix would move them twice.
  if (world) there.placement.toWorld = {};
  float shrink = 1 / (unit > 0 ? unit : look.unit);
  for (const Particle& each : particles_) {
    const Sprite& sprite = *pictures_[each.sprite % pictures_.size()];
    Vec2 half = sprite.size * (shrink / 2);
    Colour tint = colour * Along(fades, each.age / each.life, Colour{});
    if (!tones.empty()) tint = tint * tones[each.tone % tones.size()];
    painter.Quad(there, Pose(each), {-half.x, -half.y, half.x, half.y}, sprite, tint, glow);
  }
}

}  // namespace tumbro
