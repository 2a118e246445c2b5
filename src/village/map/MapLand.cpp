#include "village/map/MapLand.h"

#include <string>

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/paint/Image.h"
#include "village/map/WorldMap.h"

namespace tumbro {
namespace {

constexpr float tile = 1190;        // of the shores; a sheet of ripples is half as high
constexpr float behindTribes = 10;  // z

// A picture whose own origin lies at `position`, counted from the land's lower left corner.
Node& Lay(Node& land, const std::string& sprite, Vec2 position, float z, Vec2 scale = {1, 1}) {
  Node& laid = land.Add("decoration");
  auto& image = laid.Add<Image>();
  image.sprite = sprite;
  const Sprite& picture = image.Picture();
  laid.place.pivot = {-picture.origin.x / picture.size.x, 1 + picture.origin.y / picture.size.y};
  laid.place.anchorMin = laid.place.anchorMax = {0, 0};
  laid.place.position = position;
  laid.place.scale = scale;
  laid.place.z = behindTribes + z;
  return laid;
}

void LayRipples(Node& land, Vec2 size) {
  int sheet = 0;
  for (float top = tile / 2; top < size.y + tile / 2; top += tile / 2) {
    bool mirrored = ++sheet % 2 == 0;
    Lay(land, "village/ripples"_picture, {mirrored ? size.x : 0, top}, 4, {mirrored ? -1.f : 1.f, 1});
  }
}

void LayShores(Node& land, Vec2 size) {
  for (int i = 0; i * tile < size.y; ++i) {
    Lay(land, "village/bank-left-" + std::to_string(i), {0, float(i + 1) * tile}, 3);
  }
  for (int i = 0; (float(i) - .5f) * tile < size.y; ++i) {
    Lay(land, "village/bank-right-" + std::to_string(i), {size.x, (float(i) + .5f) * tile}, 3);
  }
}

// Beside some of the tribes, where the river is free.
void LayLilies(Node& land, float width) {
  constexpr float sideways = 60, size = .95f;
  for (const MapTribe& tribe : The<WorldMap>().tribes) {
    if (tribe.id % 3 == 1) continue;
    bool right = tribe.place.x < width / 2;
    Lay(land, "village/lily"_picture, {width + sideways - tribe.place.x, tribe.place.y - 8}, 2,
        {right ? size : -size, size});
  }
}

}  // namespace

Type MapLand::Describe() {
  return Described<MapLand>("MapLand", {});
}

void MapLand::Created() {
  Vec2 size = node->place.size;
  LayRipples(*node, size);
  LayShores(*node, size);
  LayLilies(*node, size.x);
}

}  // namespace tumbro
