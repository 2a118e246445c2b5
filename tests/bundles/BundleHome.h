// A device with bundles: some that ship with the game, and those that it fetches.
#pragma once
#include "bundles/BundleFile.h"
#include "bundles/BundleFolders.h"
#include "bundles/Bundles.h"
#include "bundles/TrelmABSystem.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/files/Records.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/World.h"

namespace tumbro {

inline const std::string bundleKey = "a key for tests";

// A bundle with one asset, which is called like it and holds `text`.
inline BundleFileInfo WriteBundle(const std::filesystem::path& folder, const std::string& name, const std::string& text,
                                  BundleEncrypt encrypt = BundleEncrypt::None) {
  std::string file = PackBundle({{"Assets/" + name, std::make_shared<const std::string>(text)}});
  // The hash is taken from the plain file, before encryption, while md5 below covers the bytes
  // that land on the disk. With RC4 the two describe different bytes, so the order of these steps
  // matters.
  BundleFileInfo info{.name = name, .hash = BundleHash(file), .encrypt = int32_t(encrypt)};
  if (info.IsEncrypted()) file = EncryptRC4(file, bundleKey);
  std::filesystem::create_directories(folder);
  // WriteWhole gives something true when it fails, hence the throw on success of the condition.
  if (WriteWhole(folder / name, file)) throw std::runtime_error("the disk refuses");
  info.md5 = MakeMD5(file);
  info.assets.push_back({"Assets/" + name, name});
  return info;
}

// Works for both kinds of list, BuildInfo and ResourceInfo, as long as they have these two fields.
// The folder is made first, so a list can be written before any bundle.
template <class Catalogue>
void WriteCatalogue(const std::filesystem::path& file, int32_t version, std::vector<BundleFileInfo> bundles) {
  Catalogue catalogue{.buildVersion = version, .bundleList = std::move(bundles)};
  std::filesystem::create_directories(file.parent_path());
  if (WriteWhole(file, WriteJson(ValueOf(catalogue)))) throw std::runtime_error("the disk refuses");
}

// The paths are built from scratch, so it has to stay the first member. The services come last and
// are therefore destroyed first, while their folders still exist.
struct BundleHome {
  ScratchFolder scratch;
  std::filesystem::path builtin = scratch.path / "built/bundles/Android", data = scratch.path / "data",
                        hotfix = data / "AssetBundles/Android";
  std::unique_ptr<Services> services;

  void Start() {
    // Starting again stands for closing and reopening the game. The old services must be gone
    // before new ones are made; the assignment alone would build the new ones while the old still
    // live.
    services.reset();
    services = std::make_unique<Services>();
    The<Folders>().data = data;
    The<Folders>().built = scratch.path / "built";
    DeploymentSettings& settings = The<DeploymentSettings>();
    // Folders and key have to be in place before Init, which comes last.
    settings.BundleKey = bundleKey;
    The<World>();
    The<TrelmABSystem>().Init(settings.AssetServerUrl, "cn");
  }
  // Loads at once, without a callback. An asset that can't be had comes back as the word
  // "nothing", so no test bundle should hold that text.
  static std::string Load(const std::string& bundle) {
    Asset asset = The<AssetBundleManager>().LoadAsset("Assets/" + bundle);
    return asset ? *asset : "nothing";
  }
};

}  // namespace tumbro
