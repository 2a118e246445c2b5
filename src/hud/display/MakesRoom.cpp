/*
 * Fades a node's look away once the bricks reach up to it while the player may move. Update notes
 * the moment when that first happens, and Inherit turns the time since then into transparency. The
 * moment is kept until the node is enabled again, so words that have gone don't return when the
 * bricks sink.
 */
#include "hud/display/MakesRoom.h"

#include <algorithm>

#include "engine/rules/Moves.h"
#include "engine/state/GameData.h"
#include "engine/turn/GameEngine.h"
#include "platform/base/Services.h"
#include "platform/scene/Look.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {
namespace {

constexpr double fades = .2;

}  // namespace

Type MakesRoom::Describe() {
  return Described<MakesRoom>("MakesRoom", {Field("lowest", &MakesRoom::lowest)});
}

bool MakesRoom::InTheWay() const {
  Node* bricks = The<GameEngine>().bricks.Get();
  if (!bricks || !The<BoardLock>().MayMove()) return false;
  // Both heights are taken into world space, since the bricks and the words have different parents
  // and scales.
  float top = float(rules::GetTopBlock(The<GameData>().board.boardMatrix)) + .5f;
  return (bricks->ToWorld() * Vec2{0, top}).y > (node->ToWorld() * Vec2{0, lowest}).y;
}

void MakesRoom::BecameEnabled() {
  went_.reset();
  // Set back by the whole fade, so the first look already has the factor 1 - .2 / .2 = 0.
  if (InTheWay()) went_ = node->world.clock.time - fades;  // they don't even come
}

void MakesRoom::Update() {
  if (!went_ && InTheWay()) went_ = node->world.clock.time;
}

void MakesRoom::Inherit(Look& look) {
  // After .05 seconds the factor is .75; from .2 seconds on it is held at 0.
  if (went_) look.tint.a *= std::max(0.f, 1 - float((node->world.clock.time - *went_) / fades));
}

}  // namespace tumbro
