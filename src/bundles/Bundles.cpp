/*
 * Finds the bundle of an asset through the catalogues, opens it from the downloaded or the
 * built-in files and hands out the asset. LoadAsset does it all at once on the caller's thread;
 * the Async calls put the reading on a worker and leave a wish, which Update answers once the
 * worker is done. Both ways meet in State, where a bundle moves from `opening` to `open`. Workers
 * get copies of the paths and keys and never touch State, so the maps need no lock as long as the
 * manager is used from one thread.
 */
#include "bundles/Bundles.h"

#include <map>
#include <set>

#include "bundles/AssetBundleResolver.h"
#include "bundles/BundleFolders.h"
#include "bundles/TrelmABSystem.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/FirstOf.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/base/Workers.h"
#include "platform/files/Folders.h"
#include "platform/files/Records.h"
#include "platform/scene/Component.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

using Bundle = std::shared_ptr<const Assets>;  // null: it can't be opened

// A file that may hold a bundle.
struct SealedFile {
  std::filesystem::path path;
  std::string key;                          // empty: it isn't enciphered
  AssetBundleManager::FindFault findFault;  // empty: it's taken as it is
};

// Tries the places in turn and returns the first bundle that reads, unpacks and has no fault, or
// null when none does. It uses nothing but its argument, so it can run on a worker. Only BadBundle
// and read errors lead on to the next place; other exceptions leave the function.
Bundle OpenFirst(const std::vector<SealedFile>& places) {
  for (const SealedFile& place : places) {
    std::string file;
    if (auto error = ReadFile(place.path, file)) {
      LogWarning("can't read " + place.path.string() + ": " + error.message());
      continue;
    }
    try {
      if (!place.key.empty()) file = EncryptRC4(std::move(file), place.key);
      auto assets = std::make_shared<const Assets>(UnpackBundle(file));
      std::string fault = place.findFault ? place.findFault(place.path.filename(), *assets) : "";
      // Caught just below, so a useless bundle takes the same path as a damaged one: it's logged
      // and the next place is tried.
      if (!fault.empty()) throw BadBundle("the game can't use what was downloaded: " + fault);
      return assets;
    } catch (const BadBundle& error) {
      LogError(place.path.string() + ": " + error.what());
    }
  }
  return nullptr;
}

Asset FindAsset(const Assets* bundle, const std::string& name) {
  if (!bundle) return nullptr;
  auto found = bundle->find(name);
  return found == bundle->end() ? nullptr : found->second;
}

// The list of cuts is looked up in the same bundle under the picture's name: "a/glow.png" has
// "a/glow.cuts". Without a list there are no sub-assets, and a list that can't be read is logged
// while the picture is still given.
AssetWithSubAssets FindWithSubAssets(const Assets* bundle, const std::string& name) {
  AssetWithSubAssets found{.asset = FindAsset(bundle, name)};
  std::string list = std::filesystem::path(name).replace_extension(".cuts");
  Asset cuts = found.asset ? FindAsset(bundle, list) : nullptr;
  try {
    if (cuts) ReadJson(*cuts, list, ValueOf(found.subAssets));
  } catch (const BadRecord& error) {
    LogError(error.what());
  }
  return found;
}

}  // namespace

Type AssetWithSubAssets::Cut::Describe() {
  return Described<Cut>("Cut", {Field("left", &Cut::left), Field("top", &Cut::top), Field("width", &Cut::width),
                                Field("height", &Cut::height)});
}

// `open` holds only bundles that could be opened, `opening` the jobs whose result nobody has taken
// yet. A name is never in both: Open takes it out of one before it goes into the other, and
// OpenLater starts a job only when it's in neither.
struct AssetBundleManager::State {
  struct Wish {
    Ref<Component> asker;
    std::string bundle;
    std::function<void(const Assets*)> onOpen;
  };

  std::vector<const AssetBundleResolver*> sides;
  FindFault findFault;
  std::map<std::string, Bundle> open;
  std::map<std::string, Promised<Bundle>> opening;
  std::vector<Wish> wishes;

  std::vector<SealedFile> PlacesOf(const std::string& bundle) const;
  bool IsReady(const std::string& bundle) const {
    auto found = opening.find(bundle);
    // A bundle without a job counts as ready: it's open already, or a direct Open took the job's
    // result before Update came to it.
    return found == opening.end() || found->second.IsReady();
  }

  // Waits for it when another thread has begun to open it.
  Bundle Open(const std::string& name) {
    if (auto found = open.find(name); found != open.end()) return found->second;
    Bundle bundle;
    if (auto found = opening.find(name); found != opening.end()) {
      bundle = found->second.Take();
      opening.erase(found);
    } else {
      bundle = OpenFirst(PlacesOf(name));
    }
    // A failure isn't kept, so the next call looks at the disk again.
    if (bundle) open[name] = bundle;
    return bundle;
  }
};

AssetBundleManager::AssetBundleManager() : state_(std::make_unique<State>()) {}
AssetBundleManager::~AssetBundleManager() = default;

void AssetBundleManager::Init() {
  // Done before either side reads its list, so that both lists are read from the folder as this
  // leaves it.
  RemoveLinks(AssetRootPath());
  internalAssets_ = std::make_unique<InternalAssetBundleResolver>();
  internalAssets_->LoadBundleList();
  externalAssets_ = std::make_unique<ExternalAssetBundleResolver>();
  externalAssets_->LoadBundleList();
  // The order is a rule: PlacesOf takes the first side for the downloaded one and tries the sides
  // in this order.
  state_->sides = {externalAssets_.get(), internalAssets_.get()};
}

// Counts for bundles opened from now on. Those already open aren't checked again, and jobs under
// way keep the check they were given.
void AssetBundleManager::CheckDownloaded(FindFault findFault) {
  state_->findFault = std::move(findFault);
}

static void ExpectStart() {
  if (!The<TrelmABSystem>().IsInited()) throw std::logic_error("Not init TrelmSystem");
}

// A downloaded bundle goes before one that ships with the game. When it's missing or damaged, the other one serves.
auto AssetBundleManager::State::PlacesOf(const std::string& bundle) const -> std::vector<SealedFile> {
  std::vector<SealedFile> places;
  for (const AssetBundleResolver* side : sides) {
    const BundleFileInfo* info = side->GetBundleInfo(bundle);
    // A side serves only when its catalogue has the bundle and the file is there too.
    if (!info || !side->HasFile(bundle)) continue;
    bool downloaded = side == sides.front();
    // The key is left empty for a plain bundle, which tells OpenFirst not to decipher it. Only
    // downloaded bundles get the check; those of the game are the last resort.
    places.push_back({side->BundleRootPath / bundle, info->IsEncrypted() ? The<DeploymentSettings>().BundleKey : "",
                      downloaded ? findFault : nullptr});
  }
  return places;
}

// The downloaded catalogue is asked first, so it can move an asset to another bundle than the one
// it shipped in.
const AssetInfo* AssetBundleManager::FindInfo(const std::string& asset) const {
  const AssetInfo* info = externalAssets_->GetAssetInfo(asset);
  return info ? info : internalAssets_->GetAssetInfo(asset);
}

// The catalogue entry that wins decides on the dependencies. When the downloaded file then fails
// and the built-in one serves, an asset that only the newer bundle has comes out as null.
Bundle AssetBundleManager::Open(const std::string& name) {
  ExpectStart();
  const AssetInfo* found = FindInfo(name);
  if (!found) return nullptr;
  const std::string& bundle = found->bundle;
  const BundleFileInfo* info = externalAssets_->GetBundleInfo(bundle);
  if (!info) info = internalAssets_->GetBundleInfo(bundle);
  if (!info) return nullptr;
  // Results are ignored on purpose of the flow: a dependency that can't be opened is logged by
  // OpenFirst and doesn't stop the bundle itself. Only this list is opened, not the dependencies
  // of the dependencies.
  for (const std::string& other : info->allDependencies) state_->Open(other);
  return state_->Open(bundle);
}

Asset AssetBundleManager::LoadAsset(const std::string& name) {
  // The bundle that Open returns lives until the end of this statement. The asset shares ownership
  // of its own bytes and so needs no bundle afterwards.
  return FindAsset(Open(name).get(), name);
}

AssetWithSubAssets AssetBundleManager::LoadAssetWithSubAssets(const std::string& name) {
  return FindWithSubAssets(Open(name).get(), name);
}

bool AssetBundleManager::LoadAssetAsync(Component& asker, const std::string& name,
                                        std::function<void(Asset)> onComplete) {
  return OpenLater(asker, name, [=](const Assets* bundle) { onComplete(FindAsset(bundle, name)); });
}

bool AssetBundleManager::LoadAssetWithSubAssetsAsync(Component& asker, const std::string& name,
                                                     std::function<void(AssetWithSubAssets)> onComplete) {
  return OpenLater(asker, name, [=](const Assets* bundle) { onComplete(FindWithSubAssets(bundle, name)); });
}

// Even when the bundle is open already, the answer waits for Update, so onOpen never runs inside
// this call. The pointer it gets is good only during the callback.
bool AssetBundleManager::OpenLater(Component& asker, const std::string& name,
                                   std::function<void(const Assets*)> onOpen) {
  ExpectStart();
  const AssetInfo* info = FindInfo(name);
  if (!info) return false;
  const std::string& bundle = info->bundle;
  if (!state_->open.count(bundle) && !state_->opening.count(bundle)) {
    // The places are worked out here, on the caller's thread, and the job gets a copy. Further
    // wishes for the same bundle find this entry and share its one job.
    state_->opening[bundle] = {The<Workers>(), [places = state_->PlacesOf(bundle)] { return OpenFirst(places); }};
  }
  state_->wishes.push_back({asker, bundle, std::move(onOpen)});
  return true;
}

// Works in three steps: take the ready wishes out, open their bundles, then call back. A callback
// may ask for more assets and so add to the list of wishes, which nothing walks through any more
// by then.
void AssetBundleManager::Update() {
  std::vector<State::Wish> ready;
  std::erase_if(state_->wishes, [&](State::Wish& wish) {
    if (!state_->IsReady(wish.bundle)) return false;
    ready.push_back(std::move(wish));
    return true;
  });
  std::set<std::string> wanted;  // who asked may have gone with its scene: what nobody wants any more isn't kept
  for (const State::Wish& wish : ready) {
    if (wish.asker) wanted.insert(wish.bundle);
  }
  std::map<std::string, Bundle> opened;  // also those that can't be: they aren't tried again for each wish
  for (const State::Wish& wish : ready) {
    if (!wanted.count(wish.bundle)) {
      // Drops only the job's result. If the bundle was opened in another way it stays open.
      state_->opening.erase(wish.bundle);
      continue;
    }
    // Opened once for each name, also when the result is null: three wishes for a broken bundle
    // make one call of Open. The first call uses up the job, so a second would read the disk again
    // on this thread.
    auto [bundle, isNew] = opened.try_emplace(wish.bundle);
    if (isNew) bundle->second = state_->Open(wish.bundle);
  }
  for (const State::Wish& wish : ready) {
    // Asked again, because a callback just before may have removed this asker. `opened` shares
    // ownership, so a callback that unloads the bundle doesn't take it from those after it.
    if (!wish.asker) continue;
    The<World>().Guard(*wish.asker, "LoadAssetAsync", [&] { wish.onOpen(opened[wish.bundle].get()); });
  }
}

const std::vector<BundleFileInfo>& AssetBundleManager::BuiltinBundles() {
  return internalAssets_->BundleList;
}

const std::vector<BundleFileInfo>& AssetBundleManager::HotfixBundles() {
  return externalAssets_->BundleList;
}

// Looks only at catalogues and files and opens nothing, so a damaged bundle still counts as
// available.
bool AssetBundleManager::IsBundleAvailable(const std::string& name) {
  return !state_->PlacesOf(name).empty();
}

bool AssetBundleManager::IsBundleAvailable(const std::string& name, const std::string& hash) const {
  // Only the first side that has the bundle is asked about the hash, as that is the side whose
  // file is tried first. If the downloaded one has another content, the built-in one isn't
  // consulted.
  auto* first = FirstOf(state_->sides, [&](auto* side) { return side->GetBundleInfo(name) && side->HasFile(name); });
  return first && (*first)->IsBundleAvailable(name, hash);
}

bool AssetBundleManager::IsBundleLoaded(const std::string& name) const {
  return state_->open.count(name);
}

size_t AssetBundleManager::LoadedBundleCount() const {
  return state_->open.size();
}

// Gives up the manager's share only: assets already handed out keep their bytes. A job still in
// `opening` goes on, and its result can bring the bundle back.
void AssetBundleManager::UnloadBundle(const std::string& name) {
  state_->open.erase(name);
}

void AssetBundleManager::UnloadAllBundles() {
  state_->open.clear();
}

void AssetBundleManager::UnloadAllPuzzleBundles() {
  std::erase_if(state_->open, [](const auto& bundle) { return bundle.first.starts_with("puzzlestage_"); });
}

}  // namespace tumbro
