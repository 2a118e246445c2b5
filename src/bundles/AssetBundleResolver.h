// One folder of bundles and its catalogue.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "bundles/BundleRecords.h"

namespace tumbro {

class AssetBundleResolver {
 public:
  std::filesystem::path BundleRootPath;
  std::vector<BundleFileInfo> BundleList;

  const BundleFileInfo* GetBundleInfo(const std::string& name) const;
  const AssetInfo* GetAssetInfo(const std::string& name) const;
  bool HasFile(const std::string& name) const;
  bool IsBundleAvailable(const std::string& name, const std::string& hash) const;  // with this very content
};

// What ships with the game.
class InternalAssetBundleResolver : public AssetBundleResolver {
 public:
  std::optional<BuildInfo> BuiltinBundleInfo;  // with an empty list: that is `BundleList`

  void LoadBundleList();
  int32_t BuildVersion() const { return BuiltinBundleInfo ? BuiltinBundleInfo->buildVersion : 0; }
};

// What was downloaded since.
class ExternalAssetBundleResolver : public AssetBundleResolver {
 public:
  void LoadBundleList();
  bool IsEmpty() const { return !hasCatalogue_; }

  // Newer records take the place of older ones with the same name. False, and the log says why, when the disk refuses.
  [[nodiscard]] bool AddBundleList(const std::vector<BundleFileInfo>&);
  [[nodiscard]] bool UpdateBundleList(const ResourceInfo&);

 private:
  bool Save();

  bool hasCatalogue_ = false;
  int32_t type_ = 0;
  int32_t buildVersion_ = 0;
};

void MergeBundles(std::vector<BundleFileInfo>& older, const std::vector<BundleFileInfo>& newer);

}  // namespace tumbro
