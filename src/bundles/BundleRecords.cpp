/*
 * Lists which members of the bundle records are stored and under what names, and cleans lists of
 * bundles before their names are used as file names. Each Describe pairs a type's name with its
 * fields. DropUnsafeBundles edits a list in place and keeps the order of what stays.
 */
#include "bundles/BundleRecords.h"

#include <algorithm>
#include <set>

#include "platform/base/Log.h"

namespace tumbro {

Type AssetInfo::Describe() {
  return Described<AssetInfo>(
      "Trelm.Plivex.Model.AssetInfo",
      {Field("name", &AssetInfo::name), Field("bundle", &AssetInfo::bundle), Field("type", &AssetInfo::type)});
}

Type BundleFileInfo::Describe() {
  using Info = BundleFileInfo;
  // A member that isn't listed here is neither read nor written through the description. Group and
  // encrypt are plain int32_t, so a number that the enums don't have can stand in a record.
  return Described<Info>(
      "Trelm.Plivex.Model.BundleFileInfo",
      {Field("name", &Info::name), Field("hash", &Info::hash), Field("url", &Info::url), Field("md5", &Info::md5),
       Field("group", &Info::group), Field("size", &Info::size), Field("encrypt", &Info::encrypt),
       Field("assets", &Info::assets), Field("allDependencies", &Info::allDependencies).Array()});
}

Type BuildInfo::Describe() {
  return Described<BuildInfo>(
      "Trelm.Plivex.Model.BuildInfo",
      {Field("appVersion", &BuildInfo::appVersion), Field("buildVersion", &BuildInfo::buildVersion),
       Field("platform", &BuildInfo::platform), Field("bundleList", &BuildInfo::bundleList)});
}

Type ResourceInfo::Describe() {
  return Described<ResourceInfo>("Trelm.Plivex.Model.ResourceInfo", {Field("type", &ResourceInfo::type),
                                                                     Field("buildVersion", &ResourceInfo::buildVersion),
                                                                     Field("bundleList", &ResourceInfo::bundleList)});
}

namespace {

// Without slashes a name can't lead out of its folder, and without a leading dot it can't be "."
// or "..". The catalogue's and the marker's names are kept free, so that no bundle can pass for
// either: "puzzlestage_0" is plain, "../a" and "AssetMapping.json" aren't.
bool IsPlainFileName(std::string_view name) {
  constexpr size_t longest = 200;
  bool plain = std::all_of(name.begin(), name.end(), [](unsigned char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == '-' ||
           c == '.';
  });
  return plain && !name.empty() && name.size() <= longest && name.front() != '.' && name != catalogueFile &&
         name != completionMarker;
}

}  // namespace

void DropUnsafeBundles(std::vector<BundleFileInfo>& bundles) {
  std::set<std::string> names;
  std::erase_if(bundles, [&](const BundleFileInfo& bundle) {
    // The name is noted only after both checks have passed, so an entry with a bad hash doesn't
    // use up its name for a good one further on. Of two good entries with one name the first
    // stays.
    bool sound = IsPlainFileName(bundle.name) && IsPlainFileName(bundle.hash) && names.insert(bundle.name).second;
    if (!sound) LogWarning("a list of bundles has one that isn't safe to store: \"" + bundle.name + '"');
    return !sound;
  });
}

}  // namespace tumbro
