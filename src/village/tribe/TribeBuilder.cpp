/*
 * Builds a tribe's nodes from its row in the table: first the land's pictures, then the buildings
 * from the back to the front, which are at last handed to the tribe to be started. The nodes keep
 * pointers into the table, so it must stay in place as long as the tribe stands.
 */
#include "village/tribe/TribeBuilder.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/paint/Image.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Templates.h"
#include "village/tribe/Tribe.h"

namespace tumbro {
namespace {

void ShowLand(Node& node, const std::string& picture) {
  // Not each land has all its pictures; where one is missing, the node is switched off.
  bool there = The<Pictures>().Has(picture);
  node.SetActive(there);
  if (there) node.Get<Image>()->sprite = picture;
}

TribeElements& BuildElement(const BuildingData& data, Node& parent) {
  Node& made = The<Templates>().Make("village/Building", parent, [&](Node& node) {
    node.name = NameOf(data.kind);
    // The table counts y downwards from the upper left corner, the scene upwards: 300 becomes
    // -300.
    node.place.position = {data.place.x, -data.place.y};
    node.Get<TribeElements>()->data = &data;
  });
  return *made.Get<TribeElements>();
}

}  // namespace

Tribe& BuildTribe(const TribeData& data, Node& parent) {
  Node& top = The<Templates>().Make("village/Tribe", parent, [&](Node& node) {
    node.name = "tribe" + std::to_string(data.id);
    node.Get<Tribe>()->data = &data;
    ShowLand(*node.Child("far"), data.LandPicture("far"));
    ShowLand(*node.Child("far")->Child("balloon"), data.LandPicture("balloon"));
    ShowLand(*node.Child("near"), data.LandPicture("near"));
  });
  std::vector<const BuildingData*> fromTheBack;
  for (const BuildingData& building : data.buildings) fromTheBack.push_back(&building);
  std::stable_sort(fromTheBack.begin(), fromTheBack.end(), [](auto* a, auto* b) { return a->place.y < b->place.y; });
  std::vector<TribeElements*> elements(data.buildings.size());
  for (const BuildingData* building : fromTheBack) {
    // The distance from the first row gives back the place in the table, whatever the order of
    // making. With y of 300 and 100 the second building is made first, yet still lands in slot 1.
    elements[size_t(building - data.buildings.data())] = &BuildElement(*building, *top.Child("buildings"));
  }
  Tribe& tribe = *top.Get<Tribe>();
  tribe.InitializeTribeElement(std::move(elements));
  return tribe;
}

}  // namespace tumbro
