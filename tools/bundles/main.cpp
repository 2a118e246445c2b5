// Packs bundles and writes their catalogue:  tumbro-bundles PROJECT SOURCES RESULT
//
// Each folder of SOURCES is a bundle; a file's path in it is the asset's name. An SVG becomes a PNG; one that has an
// ending of its own isn't drawn but taken as it is. SOURCES/Bundles.xml tells the version, and which bundles are
// enciphered.
//
// The game's own bundles are PROJECT/content/bundles, with what the scripts there draw, each picture by a name that
// begins with its bundle's. SOURCES elsewhere needs only what changes: the rest of a bundle is the game's own.
//
// RESULT/Android then is what the game ships with, or what an asset server hands out.
#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <future>
#include <iostream>
#include <memory>
#include <set>

#include "../atlas/Drawing.h"
#include "../atlas/Fingerprint.h"
#include "../atlas/Scripts.h"
#include "../atlas/Sources.h"
#include "activity/jigsaw/PuzzleStage.h"
#include "bundles/BundleFile.h"
#include "bundles/BundleRecords.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/application/Device.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/Records.h"

namespace fs = std::filesystem;
using namespace tumbro;

namespace {

// How one bundle is to be packed, from the attributes of a Bundle element. The defaults serve for
// bundles that no Bundles.xml names.
struct BundleOrder {
  std::string name;
  BundleEncrypt encrypt = BundleEncrypt::None;
  BundleGroup group = BundleGroup::TumbroPuzzleActivity;

  static Type Describe() {
    return Described<BundleOrder>(
        "Bundle", {Field("name", &BundleOrder::name).Attribute(), Field("encrypt", &BundleOrder::encrypt).Attribute(),
                   Field("group", &BundleOrder::group).Attribute()});
  }
};

struct Orders {
  int32_t version = 1;
  std::vector<BundleOrder> special;

  static Type Describe() {
    return Described<Orders>(
        "Bundles", {Field("version", &Orders::version).Attribute(), Field("Bundle", &Orders::special).Repeated()});
  }
  // The first order of that name wins. PackAll relies on it: the orders of SOURCES stand before
  // the game's own and so override them.
  BundleOrder Find(const std::string& bundle) const {
    for (const BundleOrder& order : special) {
      if (order.name == bundle) return order;
    }
    return {.name = bundle};
  }
};

Orders ReadOrders(const fs::path& sources) {
  fs::path path = sources / "Bundles.xml";
  if (!fs::exists(path)) {
    throw std::runtime_error(path.string() + R"( is missing. It tells the version: <Bundles version="2"/>)");
  }
  return RecordFromXml<Orders>(ReadFile(path), path.string());
}

using SourceFiles = std::map<std::string, fs::path>;  // by the asset's name
using SourceBundles = std::map<std::string, SourceFiles>;

// "tree.svg" is drawn. "tree.prefab.svg" isn't, since its stem "tree.prefab" still has an ending.
bool IsToBeDrawn(const fs::path& file) {
  return file.extension() == ".svg" && !file.stem().has_extension();
}

// Renders an SVG at its own size in pixels and returns the bytes of the PNG. The name serves just
// for error messages.
std::string Drawn(const std::string& svg, const std::string& name) {
  GError* error = nullptr;
  auto data = reinterpret_cast<const guint8*>(svg.data());
  std::unique_ptr<RsvgHandle, void (*)(gpointer)> handle(rsvg_handle_new_from_data(data, svg.size(), &error),
                                                         g_object_unref);
  double width = 0, height = 0;
  // Asking for the size sets no error. So when the handle is there and this fails, the message has
  // to be our own.
  if (!handle || !rsvg_handle_get_intrinsic_size_in_pixels(handle.get(), &width, &height)) {
    throw std::runtime_error(name + ": " + (error ? error->message : "an SVG needs a width and a height"));
  }
  // A width of 100.5 gets 101 pixels, so nothing is cut off at the edge. The window below keeps
  // 100.5, so the picture isn't stretched.
  std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
      cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(std::ceil(width)), int(std::ceil(height))),
      cairo_surface_destroy);
  std::unique_ptr<cairo_t, void (*)(cairo_t*)> cairo(cairo_create(surface.get()), cairo_destroy);
  RsvgRectangle window{0, 0, width, height};
  if (!rsvg_handle_render_document(handle.get(), cairo.get(), &window, &error)) {
    throw std::runtime_error(name + ": " + error->message);
  }
  std::string png;
  // Cairo hands the PNG over piece by piece. The lambda captures nothing, as it must become a
  // plain function pointer; the string comes in through the void pointer.
  auto add = [](void* to, const unsigned char* bytes, unsigned count) {
    static_cast<std::string*>(to)->append(reinterpret_cast<const char*>(bytes), count);
    return CAIRO_STATUS_SUCCESS;
  };
  cairo_surface_write_to_png_stream(surface.get(), add, &png);
  return png;
}

// Adds the files of each folder, at any depth, to the bundle of the folder's name. It can be
// called several times for the same bundles, which is how drawn pictures join the files that lie
// in the project.
void AddFolders(SourceBundles& bundles, const fs::path& sources) {
  for (const auto& folder : fs::directory_iterator(sources)) {
    const std::string bundle = folder.path().filename();
    // This passes over loose files such as Bundles.xml and the scripts, and folders such as
    // __pycache__.
    if (!folder.is_directory() || bundle.starts_with("__") || bundle.starts_with('.')) continue;
    for (const auto& file : fs::recursive_directory_iterator(folder)) {
      if (!file.is_regular_file()) continue;
      fs::path asset = fs::relative(file, folder);
      // "a/tree.svg" becomes "a/tree.png", and "a/tree.prefab.svg" becomes "a/tree.prefab". The
      // asset's name is what the game looks for, while the path in the map still leads to the
      // source.
      if (asset.extension() == ".svg") asset.replace_extension(IsToBeDrawn(asset) ? ".png" : "");
      // emplace doesn't replace an entry, so a second file for the same name is noticed:
      // "tree.svg" beside "tree.png", for example, or a drawn picture that lies in the project
      // too.
      if (!bundles[bundle].emplace(asset, file).second) throw std::runtime_error("two files make " + asset.string());
    }
  }
}

// Gathers the game's own bundles first, files and drawn pictures alike, then lays the changed
// files over them. The result has just the bundles that SOURCES has folders for, each of them
// whole.
SourceBundles FindSources(const fs::path& project, const fs::path& sources, const fs::path& result) {
  const fs::path shipped = project / "content/bundles";
  SourceBundles own, changed;
  AddFolders(own, shipped);
  std::vector<fs::path> scripts;
  for (const auto& entry : fs::directory_iterator(shipped)) {
    if (entry.path().extension() == ".py") scripts.push_back(entry);
  }
  for (const fs::path& drawn : RunScripts(scripts, project, project, result / "drawn")) AddFolders(own, drawn);
  // The game's own bundles are complete by now, and there is nothing to lay over them.
  if (fs::equivalent(shipped, sources)) return own;

  AddFolders(changed, sources);
  if (changed.empty()) throw std::runtime_error(sources.string() + " has no folder: each would be a bundle");
  for (auto& [bundle, files] : changed) {
    // For a bundle that the game doesn't have, this makes an empty entry. The check below lets
    // such a new bundle pass.
    const SourceFiles& rest = own[bundle];
    auto isKnown = [&](const auto& file) { return rest.contains(file.first); };
    // A bundle that the game has must replace at least one file of the same name. Otherwise its
    // files probably lie a folder too high or too low, and would be packed beside the old ones
    // without any effect.
    if (!rest.empty() && std::ranges::none_of(files, isKnown)) {
      throw std::runtime_error((sources / bundle).string() +
                               " changes nothing. Its files lie in the same folders as in " +
                               (shipped / bundle).string());
    }
    // insert leaves names that are there already alone, so the changed files win and the game's
    // own fill the gaps.
    files.insert(rest.begin(), rest.end());
  }
  return changed;
}

Assets ReadAssets(const SourceFiles& files) {
  Assets assets;
  for (const auto& [name, path] : files) {
    std::string bytes = ReadFile(path);
    if (IsToBeDrawn(path)) bytes = Drawn(bytes, path.string());
    assets[name] = std::make_shared<const std::string>(std::move(bytes));
  }
  return assets;
}

// The ending alone decides, and a name without a known one is Bin. Pack calls this from several
// threads: the table is set up once, under the language's own lock, and is then just read.
AssetType TypeOfAsset(const fs::path& name) {
  static const std::map<std::string, AssetType> types = {
      {".png", AssetType::Texture}, {".prefab", AssetType::Prefab}, {".asset", AssetType::Text}};
  auto found = types.find(name.extension());
  return found == types.end() ? AssetType::Bin : found->second;
}

// A bundle held in memory until all are packed. file has the bytes as they are delivered,
// enciphered or not, and fingerprint stands for all that they were made from.
struct Packed {
  BundleFileInfo info;
  std::string file, fingerprint;
  bool isNew = false;
};

// Packs it only when it isn't there as it would be. Writes nothing yet: one bad bundle stops all.
Packed Pack(const BundleOrder& order, const SourceFiles& files, const fs::path& result, const std::string& tool,
            const std::string& bundleKey) {
  const bool enciphered = order.encrypt == BundleEncrypt::RC4;
  const std::string key = enciphered ? bundleKey : "";
  if (enciphered && key.empty()) throw std::runtime_error(order.name + " needs a BundleKey in DeploymentSettings.xml");
  // The fingerprint takes in the tool's source, the key, and the name and bytes of each source
  // file, so a change to one of them packs the bundle again. SVGs count undrawn, which spares the
  // drawing when nothing changed. The map gives the files in the order of their names, so equal
  // sources give equal fingerprints.
  Fingerprint fingerprint;
  fingerprint.Add(tool + key);
  for (const auto& [name, path] : files) {
    fingerprint.Add(name);
    fingerprint.Add(ReadFile(path));
  }
  Packed packed{.fingerprint = fingerprint.Text()};
  const fs::path target = result / "Android" / order.name, made = result / "made" / order.name;
  // A bundle without its fingerprint in "made" counts as new, even if its file is there.
  packed.isNew = !fs::exists(target) || !fs::exists(made) || ReadFile(made) != packed.fingerprint;
  std::string plain = packed.isNew ? PackBundle(ReadAssets(files)) : ReadFile(target);
  // RC4 deciphers with the same step that enciphers. What lies in the result is turned back into
  // plain bytes here, and the next line makes the delivered form from them again.
  if (!packed.isNew && enciphered) plain = EncryptRC4(plain, key);
  packed.file = enciphered ? EncryptRC4(plain, key) : plain;

  // Unpacks even what was packed just now, so the check for faults and the list of assets rest on
  // what the bundle really holds.
  const Assets assets = UnpackBundle(plain);
  std::string fault = FindStageFault(order.name, assets);
  if (!fault.empty()) {
    throw std::runtime_error("nobody could play with " + order.name + ": " + fault +
                             ". Its levels lie in its folder, all else comes from content/pictures");
  }
  // The hash is of the plain bundle, while md5 and size are of the delivered file. For an
  // enciphered bundle these differ, so keep them apart.
  packed.info = {.name = order.name,
                 .hash = BundleHash(plain),
                 .md5 = MakeMD5(packed.file),
                 .group = int32_t(order.group),
                 .size = int32_t(packed.file.size()),
                 .encrypt = int32_t(order.encrypt)};
  for (const auto& [name, bytes] : assets) {
    packed.info.assets.push_back({name, order.name, int32_t(TypeOfAsset(name))});
  }
  return packed;
}

// Turns an error code into an exception, which ends the run before later steps build on a file
// that isn't there.
void Write(const fs::path& path, const std::string& bytes) {
  if (auto error = WriteWhole(path, bytes)) throw std::system_error(error, path.string());
}

// A catalogue that is missing or can't be understood counts as an empty one. Other errors, such as
// a file that can't be read, go on to the caller.
BuildInfo ReadCatalogue(const fs::path& folder) {
  fs::path path = folder / "Android/BuildInfo.json";
  try {
    return fs::exists(path) ? RecordFromJson<BuildInfo>(ReadFile(path), path.string()) : BuildInfo{};
  } catch (const BadRecord&) {
    return {};
  }
}

// Whoever installs the game now gets only what is offered now, so what earlier deliveries brought stays. Somebody may
// have deleted its file.
void KeepEarlier(const BuildInfo& before, const fs::path& result, BuildInfo& packed, std::set<std::string>& names) {
  for (const BundleFileInfo& earlier : before.bundleList) {
    // The file is looked for first, so a lost bundle doesn't get into names. insert fails for a
    // bundle that was packed now, and so the new one wins. A name that gets in also keeps PackAll
    // from deleting its file.
    if (!fs::exists(result / "Android" / earlier.name) || !names.insert(earlier.name).second) continue;
    packed.bundleList.push_back(earlier);
    std::cout << "Kept from an earlier delivery: " << earlier.name << '\n';
  }
  std::ranges::sort(packed.bundleList, {}, &BundleFileInfo::name);
}

// Compares pair by pair, so both lists must be in the same order. That is why KeepEarlier sorts by
// name.
bool HaveSameBundles(const BuildInfo& one, const BuildInfo& other) {
  return std::ranges::equal(one.bundleList, other.bundleList, {}, &BundleFileInfo::md5, &BundleFileInfo::md5);
}

// A game takes only what has a higher version than all that it had before.
void TellWhoTakesThem(const BuildInfo& packed, const BuildInfo& before, const BuildInfo& shipped) {
  std::cout << "Version " << packed.buildVersion << ", for games with a lower one:";
  for (const BundleFileInfo& bundle : packed.bundleList) std::cout << ' ' << bundle.name;
  std::cout << std::endl;
  // An equal version is too low as well: 5 against a shipped 5 warns. The second warning is for a
  // version that wasn't raised though the bundles differ; packing the same ones again is silent.
  if (packed.buildVersion <= shipped.buildVersion) {
    std::cerr << "warning: the game in build/ has version " << shipped.buildVersion
              << " itself, and takes only higher ones. Raise the version in Bundles.xml, unless all players have older "
                 "games.\n";
  } else if (packed.buildVersion <= before.buildVersion && !HaveSameBundles(packed, before)) {
    std::cerr << "warning: version " << before.buildVersion
              << " lay here with other bundles, and whoever has those doesn't take these. Raise the version in "
                 "Bundles.xml.\n";
  }
}

// Packs all bundles in memory, on threads, and checks them before the first one is written. Then
// come the bundles, the removal of stray files, and the catalogue. Keep this order: a fault in one
// bundle leaves the earlier delivery as it was.
void PackAll(const fs::path& project, const fs::path& sources, const fs::path& result) {
  const fs::path shipped = project / "build/content/bundles";
  Orders orders = ReadOrders(sources);
  // From SOURCES "/a/b", a result "/a/b/out" is "out" and is refused, while "/a/out" is "../out"
  // and passes. A result inside would be taken for a bundle at the next call. This has to come
  // before the folders are made.
  if (!fs::relative(result, sources).string().starts_with(".."))
    throw std::runtime_error("the result lies in its sources");
  for (const char* folder : {"Android", "made"}) fs::create_directories(result / folder);
  // These two sources decide what a packed bundle looks like, so changing either of them packs all
  // bundles again.
  const std::string tool =
      ReadFile(project / "tools/bundles/main.cpp") + ReadFile(project / "src/bundles/BundleFile.cpp");
  // A game that can't read its settings goes on without any: better there is none.
  const fs::path file = project / "content/data/DeploymentSettings.xml";
  const auto settings = RecordFromXml<DeploymentSettings>(ReadFile(file), file.string(), Blanks::Skipped);

  // What may stay in the Android folder. Whatever isn't in here by the end is deleted.
  std::set<std::string> names{"BuildInfo.json"};
  const auto bundles = FindSources(project, sources, result);
  // Must run before the game's own orders are added, as it looks for wrong names in the
  // Bundles.xml of SOURCES. A bundle of the game that SOURCES doesn't change may be named there.
  for (const BundleOrder& order : orders.special) {
    if (!bundles.count(order.name) && !fs::exists(project / "content/bundles" / order.name))
      throw std::runtime_error("Bundles.xml names a bundle that isn't there: " + order.name);
  }
  for (const BundleOrder& order : ReadOrders(project / "content/bundles").special) orders.special.push_back(order);
  std::vector<std::future<Packed>> packing;  // waits for its threads before what they read goes
  for (const auto& [name, files] : bundles) {
    names.insert(name);
    // async copies its arguments; cref spares copying the files, which stay in bundles until the
    // threads are done.
    packing.push_back(
        std::async(std::launch::async, Pack, orders.Find(name), std::cref(files), result, tool, settings.BundleKey));
  }
  BuildInfo catalogue{.appVersion = Device::version, .buildVersion = orders.version, .platform = "Android"};
  std::vector<Packed> all;
  // get throws here what went wrong in Pack. The futures are in the order of bundles, so the
  // catalogue is sorted by name.
  for (auto& bundle : packing) catalogue.bundleList.push_back(all.emplace_back(bundle.get()).info);
  DropUnsafeBundles(catalogue.bundleList);
  if (catalogue.bundleList.size() < bundles.size()) throw std::runtime_error("games wouldn't take all of these names");

  // Has to be read before the new catalogue takes its place.
  const BuildInfo before = ReadCatalogue(result);
  std::error_code isMissing;
  // With the error code, a shipped folder that doesn't exist gives false instead of an exception,
  // and the result counts as a delivery. The result's own folder was made above, so the game's
  // build is recognised even the first time.
  const bool isDelivery = !fs::equivalent(result, shipped, isMissing);
  if (isDelivery) KeepEarlier(before, result, catalogue, names);
  for (const Packed& bundle : all) {
    if (!bundle.isNew) continue;
    fs::path made = result / "made" / bundle.info.name;
    fs::remove(made);  // a build stopped from here on has nothing to show
    Write(result / "Android" / bundle.info.name, bundle.file);
    std::ofstream(made) << bundle.fingerprint;
  }
  // Runs after KeepEarlier has added its names, or the earlier bundles would be deleted here.
  for (const auto& file : fs::directory_iterator(result / "Android")) {
    if (!names.count(file.path().filename())) fs::remove(file);
  }
  // Comes last, so the catalogue doesn't name a new bundle before its file is written.
  Write(result / "Android/BuildInfo.json", WriteJson(ValueOf(catalogue)));
  // The game's own ones may have been built already, to look at them: that tells nothing of what players have.
  const bool isOwn = fs::equivalent(sources, project / "content/bundles");
  if (isDelivery) TellWhoTakesThem(catalogue, before, isOwn ? BuildInfo{} : ReadCatalogue(shipped));
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 4) {
    std::cerr << "usage: tumbro-bundles PROJECT SOURCES RESULT\n";
    return 2;
  }
  PrepareToDraw();
  try {
    Services services;
    The<Folders>().content = fs::path(arguments[1]) / "content";
    // The project must exist for canonical. The result needn't yet, so absolute has to do for it.
    PackAll(fs::canonical(arguments[1]), fs::absolute(arguments[2]), fs::absolute(arguments[3]));
  } catch (const std::exception& error) {
    std::cerr << "tumbro-bundles: " << error.what() << '\n';
    return 1;
  }
}
