/*
 * Once started, collects the still images at and below its node, copies each into a group node for
 * its atlas page and destroys the originals. A copy's place is stored relative to its group, and
 * Paint sets the group's current Look on top of it. Copies thus move and fade with the combiner,
 * but no longer follow the nodes they came from.
 */
#include "platform/paint/MeshCombiner.h"

#include <string>
#include <typeinfo>

#include "platform/paint/Canvas.h"

namespace tumbro {
namespace {

struct Source {
  Image* image;
  Look look;
};

std::unique_ptr<Image> CopyOf(Image& image) {
  auto copy = std::make_unique<Image>();
  for (const Field& field : TypeOf<Image>()->fields) {
    const Type& type = *field.type();
    type.Parse(field.In(copy.get()), type.Print(field.In(&image)));
  }
  copy->node = image.node;
  copy->Picture();  // now: its node tells whether it is turned round, and may go
  return copy;
}

// What a ClipBox below the combiner cuts stays by itself, and so do bars that fill: they are not still.
void Gather(std::vector<Source>& sources, Node& node, const Look& look) {
  auto* image = node.Get<Image>();
  // The exact type is asked for because a copy is a plain Image and would lose what a derived
  // class adds.
  bool still = image && typeid(*image) == typeid(Image) && image->Running() && image->fill == 1;
  if (still && look.clip == Look{}.clip) sources.push_back({image, look});
}

}  // namespace

void MeshCombineItem::Paint(Painter& painter, const Look& look) {
  for (const CombineInstance& instance : combineInstances) {
    Look there = instance.place;
    there.placement.toWorld = look.placement.toWorld * there.placement.toWorld;
    there.placement.z += look.placement.z;
    there.tint = there.tint * look.tint;
    // Can be replaced outright, since only pictures without a clip of their own were gathered.
    there.clip = look.clip;
    there.canvas += look.canvas;
    there.layer += look.layer;
    instance.picture->Paint(painter, there);
  }
}

Type MeshCombiner::Describe() {
  return Described<MeshCombiner>("MeshCombiner", {});
}

MeshCombineItem& MeshCombiner::CreateIfNotExists(int page, int layer) {
  Ref<MeshCombineItem>& item = meshCombineItems[page];
  if (!item) {
    Node& group = node->Add(std::to_string(page));
    // The first picture of a page decides the layer for the whole group.
    group.layer = layer;
    item = group.Add<MeshCombineItem>();
  }
  return *item;
}

void MeshCombiner::Combine() {
  // Starts from an empty Look, without the tint or clip from above the combiner; Paint adds those,
  // and they would otherwise count twice.
  Look own;
  own.placement = node->Placed();
  own.pivot = node->place.pivot;
  own.unit = node->GetInParents<Canvas>() ? 1 : own.unit;
  std::vector<Source> sources;
  Gather(sources, *node, own);
  for (auto& child : node->Children()) {
    TreeWalk::From(*child, own, [&](Node& each, const Look& look) { Gather(sources, each, look); });
  }
  // Runs after the walk has ended, because it adds children to this node.
  for (auto& [image, look] : sources) {
    MeshCombineItem& item = CreateIfNotExists(image->Picture().page, image->node->layer);
    Placement group = item.node->Placed();
    // With the group at x 2 and the picture at 5, 3 is kept; when the group moves to 10, the
    // picture shows at 13.
    look.placement.toWorld = group.toWorld.Inverse() * look.placement.toWorld;
    look.placement.z -= group.z;
    item.combineInstances.push_back({CopyOf(*image), look});
    node->world.Destroy(*image);
  }
}

}  // namespace tumbro
