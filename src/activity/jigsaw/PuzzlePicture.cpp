/*
 * Builds the nodes of the picture, lets outlines appear, and sets the finished picture moving.
 * CreatePuzzleArt must come first: it fills pictures_, life_ and images_, on which the other
 * methods rely. While pieces are missing, Unlock works through the outlines of one layer and
 * LetNeighboursHop nudges the pieces around a given one. ComeAlive hides the outlines and hands
 * life_ out, as PieceMotion components on the pieces and as particle sources made by Fly.
 * PieceMotion then bends the look alone, so a piece's place stays what it was.
 */
#include "activity/jigsaw/PuzzlePicture.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/base/Services.h"
#include "platform/motion/Particles.h"
#include "platform/motion/Tweens.h"

namespace tumbro {
namespace {

// What holds for all kinds is set first, and the cases override it, so the switch has to stay
// last. An effect with an every of .25 gets a rate of 4.
void Fly(Particles& particles, const PuzzleLife::Effect& effect) {
  using Kind = PuzzleLife::Effect::Kind;
  particles.sprites = {effect.picture};
  particles.tones = effect.tint;
  particles.rate = 1 / effect.every;
  particles.loop = true;
  particles.warm = 4;
  // Transparent at both ends, so particles fade in and out; Rain takes this back.
  particles.fades = {Tone(0xFFFFFF).WithAlpha(0), {}, {}, Tone(0xFFFFFF).WithAlpha(0)};
  particles.area = {effect.spread, 0};
  switch (effect.move) {
    case Kind::Rain:
      particles.fades = {};
      particles.life = {7, 9};
      particles.speed = {150, 230};
      particles.direction = 270;
      particles.spread = 14;
      particles.turn = {0, 360};
      particles.spin = {40, 200};
      particles.sway = {24, .4f};
      break;
    case Kind::Wander:
      // Half as high as it is wide: a spread of 200 gives an area of 200 by 100.
      particles.area.y = effect.spread / 2;
      particles.life = {3, 5};
      particles.speed = {12, 34};
      particles.sway = {20, .3f};
      particles.size = {.3f, .6f};
      particles.glow = .6f;
      break;
    case Kind::Twinkle:
      particles.area.y = effect.spread / 2;
      particles.life = {.9f, 1.6f};
      particles.speed = {0, 0};
      particles.sizes = {0, 1, .8f, 0};
      particles.glow = .5f;
      break;
    case Kind::Rise:
      particles.life = {2.2f, 3};
      particles.speed = {46, 74};
      particles.spread = 20;
      particles.sway = {12, .4f};
      particles.sizes = {.4f, .8f, 1};
      break;
    case Kind::Wind:
      // Replaces the flat line set above by an upright one, as this kind moves sideways.
      particles.area = {0, effect.spread};
      particles.life = {6, 8};
      particles.speed = {150, 220};
      particles.direction = 0;
      particles.spread = 16;
      particles.spin = {30, 120};
      particles.sway = {30, .4f};
      break;
  }
}

}  // namespace

Type PuzzlePicture::Describe() {
  using P = PuzzlePicture;
  return Described<P>("PuzzlePicture", {Field("pieces", &P::pieces), Field("outlines", &P::outlines)});
}

Image& PuzzlePicture::AddPicture(Node& parent, const std::string& name, const std::string& sprite, Vec2 size) {
  Node& made = parent.Add(name);
  made.place.size = size;
  Image& image = made.Add<Image>();
  image.sprite = sprite;
  return image;
}

std::string PuzzlePicture::SpriteOf(const std::string& piece, bool grey) {
  return pictures_->Load((grey ? "Pieces/grey/" : "Pieces/") + piece);
}

void PuzzlePicture::CreatePuzzleArt(const PuzzleProgress& progress) {
  constexpr Vec2 aroundGlow{64, 64};
  const PuzzleArt& art = progress.Art();
  // Has to stand before the first Load or NameOf, since they all go through pictures_.
  pictures_.emplace(art.puzzleArtID);
  life_ = ReadPuzzleLife(art);
  // Only missing pieces use these two sheets, and in a completed picture the loop below treats
  // none as missing.
  if (!progress.IsCompleted()) {
    for (const char* sheet : {"Pieces/glow", "Pieces/sketch"}) pictures_->LoadCuts(sheet);
  }
  AddPicture(*pieces, "backdrop", pictures_->Load("Pieces/backdrop"), {art.size[0], art.size[1]});
  // Paint order is back to front and differs from the order in which pieces are numbered, so the
  // next loop finds each piece by its name.
  for (const std::string& name : art.paint) {
    AddPicture(*pieces, name, SpriteOf(name, false), art.SizeOf(name)).node->place.position = art.MiddleOf(name);
  }
  // Runs by piece number, so that images_[i] is piece i; At, Unlock and LetNeighboursHop index it
  // that way.
  for (int i = 0; i < art.PieceNum(); ++i) {
    const std::string& name = progress.NameOf(i);
    Node& place = outlines->Add(name);
    place.place.position = art.MiddleOf(name);
    PuzzleImage& image = place.Add<PuzzleImage>();
    image.puzzleId = i;
    image.piece = pieces->Child(name)->Get<Image>();
    bool there = progress.IsCompleted() || progress.IsPlaced(i);  // a finished picture may have grown since
    image.piece->node->SetActive(there);
    images_.push_back(image);
    place.SetActive(false);
    // A placed piece keeps its entry in images_, because its position is still needed for the
    // hops, but its glow and sketch stay unset.
    if (there) continue;
    // The glow is 64 larger in both directions: a piece of 100 by 80 gets one of 164 by 144.
    image.glow = AddPicture(place, "glow", pictures_->NameOf("Pieces/glow/" + name), art.SizeOf(name) + aroundGlow);
    image.sketch = AddPicture(place, "sketch", pictures_->NameOf("Pieces/sketch/" + name), art.SizeOf(name));
  }
}

// The layer must exist, as FirstOf(layer + 1) reads its size. Placed pieces take no turn: of
// pieces 3, 4 and 5 with 4 placed, 3 starts at once and 5 after .4 seconds.
void PuzzlePicture::Unlock(const PuzzleProgress& progress, int layer) {
  constexpr float apart = .4f;
  float delay = 0;
  for (int i = progress.FirstOf(layer); i < progress.FirstOf(layer + 1); ++i) {
    if (progress.IsPlaced(i)) continue;
    images_[i]->UnlockPuzzle(delay);
    delay += apart;
  }
}

void PuzzlePicture::LetNeighboursHop(int piece) const {
  constexpr float near = 320, height = 6, seconds = .3f;
  for (const Ref<PuzzleImage>& other : images_) {
    Node& shown = *other->piece->node;
    float away = (other->node->place.position - images_[piece]->node->place.position).Length();
    // A distance of 0 is the piece itself, and an inactive node is a piece that is still missing.
    if (away == 0 || away > near || !shown.Active()) continue;
    // The hop spreads outwards like a wave: a neighbour 160 away starts after .15 seconds, one at
    // the limit of 320 after .3.
    The<Tweens>().PunchPosition(shown, {0, height}, seconds).Delayed(away / near * seconds);
  }
}

void PuzzlePicture::ComeAlive(const PuzzleArt& art, bool atOnce) {
  constexpr float settles = .35f, apart = .08f;
  outlines->SetActive(false);
  for (size_t i = 0; i < art.paint.size(); ++i) {
    Node& piece = *pieces->Child(art.paint[i]);
    // The piece at index 5 wakes after .35 + 5 * .08 = .75 seconds. At once means no delay and no
    // punch either.
    float wakes = atOnce ? 0 : settles + apart * float(i);
    if (!atOnce) The<Tweens>().PunchScale(piece, {.05f, .05f}, .4f).Delayed(wakes);
    // Several motions may name the same piece; each gets its own component, and their matrices
    // multiply in Inherit.
    for (const PuzzleLife::Motion& motion : life_.alive) {
      if (motion.piece != art.paint[i]) continue;
      PieceMotion& moves = piece.Add<PieceMotion>();
      moves.motion = motion;
      moves.wakes = wakes;
      // Turns a point in the picture into an offset from the piece's middle. Without one the pivot
      // stays at zero, which is the middle.
      if (!motion.pivot.empty()) moves.pivot = art.FromMiddle(motion.pivot) - piece.place.position;
    }
  }
  for (const PuzzleLife::Effect& effect : life_.effects) {
    Node& source = node->Add("effect");
    source.place.position = art.FromMiddle(effect.at);
    Fly(source.Add<Particles>(), effect);
  }
}

void PieceMotion::BecameEnabled() {
  begin_ = node->world.clock.time + motion.after;
}

// All keep the same time, whenever they wake: what sits in one boat rocks together.
void PieceMotion::Inherit(Look& look) {
  using Kind = PuzzleLife::Motion::Kind;
  constexpr float round = 2 * std::numbers::pi_v<float>;
  double passed = node->world.clock.time - begin_;
  // Grows from 0 to 1 in the second after wakes, so the movement swells instead of jumping in.
  // With wakes at .75 and 1.25 seconds passed it is .5, and the piece moves half as far.
  float awake = std::clamp(float(passed) - wakes, 0.f, 1.f);
  if (awake == 0) return;
  float by = motion.by * awake;
  // The remainder is taken in double and only then cut to float, so the movement stays smooth when
  // the clock has run long. With 5 seconds passed and 2 to a round, turn is .5.
  float turn = float(std::fmod(passed / motion.seconds, 1));
  // At a quarter of the round these are 1 and .5, at half of it 0 and 1: one swings around the
  // rest position, the other leaves it to one side only.
  float toBothSides = std::sin(round * turn), thereAndBack = (1 - std::cos(round * turn)) / 2;
  Vec2 way;
  float degrees = 0, size = 1;
  switch (motion.move) {
    case Kind::Breathe:
      size += thereAndBack * by;
      break;
    case Kind::Sway:
    case Kind::Rock:
      degrees = toBothSides * by;
      break;
    case Kind::Hop:
      // A parabola: 0 at both ends and the full height at half time, 4 * .5 * .5 = 1. Unlike Bob
      // it meets the ground at speed, so it looks like a jump.
      way.y = 4 * turn * (1 - turn) * by;
      break;
    case Kind::Bob:
      way.y = thereAndBack * by;
      break;
    case Kind::Drift:
      way.x = toBothSides * by;
      break;
  }
  // Read from the right: the pivot goes to the origin, the piece is turned and sized there, then
  // goes back with the way added. Multiplying on the right of toWorld keeps all this in the
  // piece's own coordinates.
  Matrix around = Placed(pivot + way, degrees, {size, size}) * Placed(pivot * -1, 0, {1, 1});
  look.placement.toWorld = look.placement.toWorld * around;
}

}  // namespace tumbro
