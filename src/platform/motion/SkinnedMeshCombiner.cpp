/*
 * Gathers the rigs below its node at the start, marks them as combined and paints them itself, one
 * after another, each with its own node's placement.
 */
#include "platform/motion/SkinnedMeshCombiner.h"

#include <algorithm>
#include <stdexcept>

#include "platform/base/Services.h"
#include "platform/paint/Pictures.h"

namespace tumbro {
namespace {

std::set<int> PagesOf(const Rig& rig) {
  std::set<int> pages;
  for (const auto& part : The<Rigs>().Find(rig.rig).parts) {
    if (!part.picture.empty()) pages.insert(The<Pictures>().Find(part.picture)->page);
  }
  return pages;
}

}  // namespace

Type SkinnedMeshCombiner::Describe() {
  return Described<SkinnedMeshCombiner>("SkinnedMeshCombiner", {});
}

void SkinnedMeshCombiner::Started() {
  for (Rig* rig : node->AllBelow<Rig>()) Add(*rig);
}

void SkinnedMeshCombiner::Add(Rig& rig) {
  std::set<int> pages = PagesOf(rig);
  // The first rig sets the pages; later ones may use fewer of them but no others. The comparison
  // needs sorted ranges, which sets are.
  if (rigs_.empty()) pages_ = pages;
  if (!std::ranges::includes(pages_, pages)) {
    throw std::runtime_error("Please add SkinnedMeshRenderer with same material");
  }
  rig.combined = true;
  rigs_.push_back(rig);
}

void SkinnedMeshCombiner::Paint(Painter& painter, const Look& look) {
  for (auto& rig : rigs_) {
    // Rigs that are gone stay in the list as empty references and are passed over.
    if (!rig || !rig->Running()) continue;
    Look there = look;
    there.placement.toWorld = rig->node->ToWorld();
    rig->PaintLayer(painter, there, {});
  }
}

}  // namespace tumbro
