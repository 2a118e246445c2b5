/*
 * Names the fields by which a stage's JSON fills motions and effects, and checks a filled set
 * against the picture it is meant for. ReadPuzzleLife reads into a copy, asks Fault about it and
 * keeps the copy only when the answer is empty.
 */
#include "activity/jigsaw/PuzzleLife.h"

namespace tumbro {

Type PuzzleLife::Motion::Describe() {
  using M = Motion;
  return Described<M>("Motion", {Field("piece", &M::piece), Field("move", &M::move), Field("by", &M::by),
                                 Field("seconds", &M::seconds), Field("pivot", &M::pivot), Field("after", &M::after)});
}

Type PuzzleLife::Effect::Describe() {
  using E = Effect;
  return Described<E>("Effect", {Field("picture", &E::picture), Field("at", &E::at), Field("move", &E::move),
                                 Field("every", &E::every), Field("spread", &E::spread), Field("tint", &E::tint)});
}

Type PuzzleLife::Describe() {
  using L = PuzzleLife;
  return Described<L>("PuzzleLife", {Field("alive", &L::alive), Field("effects", &L::effects)});
}

std::string PuzzleLife::Fault(const PuzzleArt& art) const {
  for (const Motion& motion : alive) {
    if (!art.places.contains(motion.piece)) return "there is no " + motion.piece + " to move";
    // No pivot is allowed and stands for the piece's middle; anything else must be exactly an x
    // and a y.
    if (!motion.pivot.empty() && motion.pivot.size() != 2) return motion.piece + " turns around no point";
    // PieceMotion::Inherit divides by seconds, and Fly divides by every, so neither may be 0.
    if (motion.seconds <= 0) return motion.piece + " moves in no time";
  }
  for (const Effect& effect : effects) {
    if (effect.at.size() != 2 || effect.every <= 0) return "an effect has no place or no time";
  }
  return {};
}

}  // namespace tumbro
