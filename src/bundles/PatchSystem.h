// Moves complete downloads into the place where bundles are loaded from. Stopped at any point, it goes on where it was.
#pragma once
#include <cstdint>

#include "bundles/BundleRecords.h"

namespace tumbro {

enum class PatchResult : uint32_t {
  Unknown,
  Success,
  ResourceNotExist,
  InCompleteResouceInfo,
  MissingBundles,  // or damaged ones: they must be fetched again
  IOException,     // another time, perhaps
  PartiallySuccess
};

PatchResult Patch(const ResourceInfo&);
// While the game plays with some of them: those stay until the next start.
PatchResult PatchOnFly(const ResourceInfo&);

}  // namespace tumbro
