// Assets that come in bundles: those that ship with the game, and newer ones that were downloaded since.
//
//   Asset levels = The<AssetBundleManager>().LoadAsset("Assets/ActivityGameEditor/PuzzleStages/PuzzleStage_0/…");
//
// What lies in content/bundles/BUNDLE/ is packed by the build: a file's path below that folder is the asset's name. An
// SVG becomes a PNG. `TrelmABSystem` must have been started before.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "bundles/BundleFile.h"
#include "bundles/BundleRecords.h"

namespace tumbro {

class Component;
class ExternalAssetBundleResolver;
class InternalAssetBundleResolver;

using Asset = std::shared_ptr<const std::string>;  // its bytes; null: there is no such asset. Outlives its bundle

struct AssetWithSubAssets {
  struct Cut {  // of a picture, in its pixels
    int32_t left = 0, top = 0, width = 0, height = 0;

    static Type Describe();
  };
  Asset asset;
  std::map<std::string, Cut> subAssets;
};

class AssetBundleManager {
 public:
  AssetBundleManager();
  ~AssetBundleManager();
  void Init();

  // Tells what makes a downloaded bundle useless, or nothing. In place of a useless one the game's own serves, as if it
  // were damaged. Called on other threads too.
  using FindFault = std::function<std::string(const std::string& bundle, const Assets&)>;
  void CheckDownloaded(FindFault);

  // Throws std::logic_error before the start. What is missing or damaged gives null.
  Asset LoadAsset(const std::string& name);
  // A picture with what is cut from it: "glow.png", and the parts that "glow.cuts" lists.
  AssetWithSubAssets LoadAssetWithSubAssets(const std::string& name);
  // Reads the disk on another thread. False: no catalogue knows the asset; else it answers once, on a later frame,
  // unless the one who asked is gone by then.
  bool LoadAssetAsync(Component& asker, const std::string& name, std::function<void(Asset)> onComplete);
  bool LoadAssetWithSubAssetsAsync(Component& asker, const std::string& name,
                                   std::function<void(AssetWithSubAssets)> onComplete);

  // The catalogues, for whoever looks which bundles there are.
  const std::vector<BundleFileInfo>& BuiltinBundles();
  const std::vector<BundleFileInfo>& HotfixBundles();

  bool IsBundleAvailable(const std::string& name);
  bool IsBundleAvailable(const std::string& name, const std::string& hash) const;  // the game plays with this content
  bool IsBundleLoaded(const std::string& name) const;
  size_t LoadedBundleCount() const;
  void UnloadBundle(const std::string& name);
  void UnloadAllBundles();
  void UnloadAllPuzzleBundles();  // when another mode is played

  InternalAssetBundleResolver& InternalAssets() { return *internalAssets_; }
  ExternalAssetBundleResolver& HotfixAssets() { return *externalAssets_; }
  void Update();  // answers what has been loaded meanwhile

 private:
  struct State;
  const AssetInfo* FindInfo(const std::string& asset) const;
  // The bundle of an asset; null when it can't be opened.
  std::shared_ptr<const Assets> Open(const std::string& asset);
  bool OpenLater(Component& asker, const std::string& asset, std::function<void(const Assets*)> onOpen);

  std::unique_ptr<InternalAssetBundleResolver> internalAssets_;
  std::unique_ptr<ExternalAssetBundleResolver> externalAssets_;
  std::unique_ptr<State> state_;
};

}  // namespace tumbro
