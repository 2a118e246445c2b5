/*
 * Lays a tribe's stones as children of its own node, then swaps their pictures between the dry
 * stone and the sunken one. Lay() comes first, as it fills the list the other methods go through.
 */
#include "village/map/LineInMap.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/World.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr float stoneSize = .92f;

}  // namespace

Type LineInMap::Describe() {
  return Described<LineInMap>("LineInMap", {});
}

void LineInMap::Lay(const MapTribe& tribe) {
  for (const MapStone& stone : tribe.path) {
    Node& laid = node->Add("stone");
    // The table counts from the map's origin, the node from the tribe's: a stone at x 300 of a
    // tribe at 200 lies at 100.
    laid.place.position = stone.place - tribe.place;
    laid.place.scale = {stoneSize, stoneSize};
    laid.place.rotation = -stone.turn * .6f;
    lines.push_back({laid.Add<Image>(), "village/stone-" + std::to_string(stone.kind)});
  }
  SetActive(true);
}

void LineInMap::SetActive(bool on) {
  node->SetActive(on);
  // Brings back each stone's own picture, which undoes HideAllLines().
  for (const Part& part : lines) part.stone->sprite = part.picture;
}

void LineInMap::HideAllLines() {
  node->SetActive(true);
  for (const Part& part : lines) part.stone->sprite = "village/stone-sunk"_picture;
}

void LineInMap::ShowAnimation(float duration) {
  if (lines.empty()) return;
  HideAllLines();
  // 11 stones in 1.1 seconds start .1 apart, so their pops of .3 seconds overlap.
  Run(Rise(duration / float(lines.size())));
}

Routine LineInMap::Rise(float pause) {
  for (const Part& part : lines) {
    PopUp(part);
    co_await Seconds(pause);
  }
}

void LineInMap::PopUp(const Part& part) {
  constexpr float seconds = .3f, spread = .6f;
  part.stone->sprite = part.picture;
  Node& stone = *part.stone->node;
  stone.place.scale = {stoneSize * .4f, stoneSize * .4f};
  The<Tweens>().ScaleTo(stone, {stoneSize, stoneSize}, seconds).Eased(ease::OutBack);
  The<SoundTrigger>().PlayMapLineAppear();

  Node& ripple = node->Add("ripple");
  ripple.place.position = stone.place.position;
  ripple.place.scale = {.4f, .25f};
  ripple.Add<Image>().sprite = "ui/ripple"_picture;
  The<Tweens>().ScaleTo(ripple, {1.5f, .9f}, spread).Eased(ease::OutQuad);
  // Each ripple removes its own node once it has faded; otherwise every animation would leave one
  // behind for each stone.
  The<Tweens>().FadeTo(ripple, 0, spread).OnComplete([&ripple] { ripple.world.Destroy(ripple); });
}

}  // namespace tumbro
