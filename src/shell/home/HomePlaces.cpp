/*
 * Keeps the templates meant for the places of the home screen, sorted by order, and makes them in
 * the nodes of those places. A filler asks for them once, when it is created, so a template has to
 * be added before that.
 */
#include "shell/home/HomePlaces.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/scene/Templates.h"

namespace tumbro {

void HomePlaces::Add(HomePlace place, int order, std::string templatePath) {
  // Goes before the first greater order, so equal orders stay as they were added.
  auto after = std::find_if(things_.begin(), things_.end(), [&](const Thing& other) { return other.order > order; });
  things_.insert(after, {place, order, std::move(templatePath)});
}

std::vector<std::string> HomePlaces::At(HomePlace place) const {
  std::vector<std::string> found;
  for (const Thing& thing : things_) {
    if (thing.place == place) found.push_back(thing.path);
  }
  return found;
}

Type HomePlaceFiller::Describe() {
  using F = HomePlaceFiller;
  return Described<F>("HomePlaceFiller", {Field("place", &F::place), Field("longest", &F::longest),
                                          Field("longestOnTall", &F::longestOnTall)});
}

void HomePlaceFiller::Created() {
  for (const std::string& path : The<HomePlaces>().At(place)) The<Templates>().Make(path, *node);
}

void HomePlaceFiller::Update() {
  constexpr float tall = 2100;
  float room = node->Parent()->Extent().y < tall ? longest : longestOnTall;
  // With room for 600, a column of 800 shrinks to .75 and one of 500 stays at 1.
  float share = room > 0 ? room / std::max(room, node->Extent().y) : 1;
  node->place.scale = {share, share};
}

}  // namespace tumbro
