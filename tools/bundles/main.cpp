// Packs bundles and writes their catalogue:  tumbro-bundles PROJECT SOURCES RESULT
//
// Each folder of SOURCES is a bundle; a file's path in it is the asset's name. An SVG becomes a PNG. What the scripts
// of SOURCES draw goes along, each picture by a name that begins with its bundle's; one that has an ending of its own
// isn't drawn but taken as it is. SOURCES/Bundles.xml tells the version, and which bundles are enciphered.
//
// RESULT/Android then is what the game ships with, or what an asset server hands out.
#include <librsvg/rsvg.h>

#include <cmath>
#include <fstream>
#include <future>
#include <iostream>
#include <memory>
#include <set>

#include "../atlas/Fingerprint.h"
#include "../atlas/Scripts.h"
#include "../atlas/Sources.h"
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
  BundleOrder Find(const std::string& bundle) const {
    for (const BundleOrder& order : special) {
      if (order.name == bundle) return order;
    }
    return {.name = bundle};
  }
};

using SourceFiles = std::map<std::string, fs::path>;  // by the asset's name

std::string Drawn(const std::string& svg, const std::string& name) {
  GError* error = nullptr;
  auto data = reinterpret_cast<const guint8*>(svg.data());
  std::unique_ptr<RsvgHandle, void (*)(gpointer)> handle(rsvg_handle_new_from_data(data, svg.size(), &error),
                                                         g_object_unref);
  double width = 0, height = 0;
  if (!handle || !rsvg_handle_get_intrinsic_size_in_pixels(handle.get(), &width, &height)) {
    throw std::runtime_error(name + ": " + (error ? error->message : "an SVG needs a width and a height"));
  }
  std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
      cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(std::ceil(width)), int(std::ceil(height))),
      cairo_surface_destroy);
  std::unique_ptr<cairo_t, void (*)(cairo_t*)> cairo(cairo_create(surface.get()), cairo_destroy);
  RsvgRectangle window{0, 0, width, height};
  if (!rsvg_handle_render_document(handle.get(), cairo.get(), &window, &error)) {
    throw std::runtime_error(name + ": " + error->message);
  }
  std::string png;
  auto add = [](void* to, const unsigned char* bytes, unsigned count) {
    static_cast<std::string*>(to)->append(reinterpret_cast<const char*>(bytes), count);
    return CAIRO_STATUS_SUCCESS;
  };
  cairo_surface_write_to_png_stream(surface.get(), add, &png);
  return png;
}

std::map<std::string, SourceFiles> FindSources(const fs::path& project, const fs::path& sources,
                                               const fs::path& result) {
  std::map<std::string, SourceFiles> bundles;
  auto addFolder = [&](const fs::path& folder, const std::string& bundle) {
    for (const auto& file : fs::recursive_directory_iterator(folder)) {
      if (file.is_regular_file()) bundles[bundle][fs::relative(file, folder).string()] = file;
    }
  };
  std::vector<fs::path> scripts;
  for (const auto& entry : fs::directory_iterator(sources)) {
    std::string name = entry.path().filename().string();
    if (entry.is_directory() && !name.starts_with("__")) addFolder(entry, name);
    if (entry.path().extension() == ".py") scripts.push_back(entry);
  }
  for (const fs::path& drawn : RunScripts(scripts, project, project, result / "drawn")) {
    for (const auto& entry : fs::directory_iterator(drawn)) {
      if (entry.is_directory()) addFolder(entry, entry.path().filename().string());
    }
  }
  return bundles;
}

Assets ReadAssets(const SourceFiles& files) {
  Assets assets;
  for (const auto& [name, path] : files) {
    std::string bytes = ReadFile(path);
    fs::path asset = name;
    if (asset.extension() == ".svg") {
      asset.replace_extension();
      if (!asset.has_extension()) {
        bytes = Drawn(bytes, name);
        asset += ".png";
      }
    }
    auto packed = std::make_shared<const std::string>(std::move(bytes));
    if (!assets.emplace(asset, packed).second) throw std::runtime_error("two files make " + asset.string());
  }
  return assets;
}

AssetType TypeOfAsset(const fs::path& name) {
  static const std::map<std::string, AssetType> types = {
      {".png", AssetType::Texture}, {".prefab", AssetType::Prefab}, {".asset", AssetType::Text}};
  auto found = types.find(name.extension());
  return found == types.end() ? AssetType::Bin : found->second;
}

// Packs it only when it isn't there as it would be.
BundleFileInfo Pack(const BundleOrder& order, const SourceFiles& files, const fs::path& result,
                    const std::string& tool) {
  const bool enciphered = order.encrypt == BundleEncrypt::RC4;
  const std::string key = enciphered ? The<DeploymentSettings>().BundleKey : "";
  Fingerprint fingerprint;
  fingerprint.Add(tool + key);
  for (const auto& [name, path] : files) {
    fingerprint.Add(name);
    fingerprint.Add(ReadFile(path));
  }
  const fs::path target = result / "Android" / order.name, made = result / "made" / order.name;
  if (!fs::exists(target) || !fs::exists(made) || ReadFile(made) != fingerprint.Text()) {
    fs::remove(made);  // a build stopped from here on has nothing to show
    std::string file = PackBundle(ReadAssets(files));
    if (enciphered) file = EncryptRC4(file, key);
    if (auto error = WriteWhole(target, file)) throw std::system_error(error, target.string());
    std::ofstream(made) << fingerprint.Text();
  }

  std::string file = ReadFile(target);
  BundleFileInfo info{.name = order.name,
                      .md5 = MakeMD5(file),
                      .group = int32_t(order.group),
                      .size = int32_t(file.size()),
                      .encrypt = int32_t(order.encrypt)};
  if (enciphered) file = EncryptRC4(file, key);
  info.hash = BundleHash(file);
  for (const auto& [name, bytes] : UnpackBundle(file)) {
    info.assets.push_back({name, order.name, int32_t(TypeOfAsset(name))});
  }
  return info;
}

void PackAll(const fs::path& project, const fs::path& sources, const fs::path& result) {
  for (const char* folder : {"Android", "made"}) fs::create_directories(result / folder);
  const auto orders = RecordFromXml<Orders>(ReadFile(sources / "Bundles.xml"), "Bundles.xml");
  const std::string tool =
      ReadFile(project / "tools/bundles/main.cpp") + ReadFile(project / "src/bundles/BundleFile.cpp");
  The<DeploymentSettings>();  // before the threads

  std::set<std::string> names{"BuildInfo.json"};
  const auto bundles = FindSources(project, sources, result);
  for (const BundleOrder& order : orders.special) {
    if (!bundles.count(order.name))
      throw std::runtime_error("Bundles.xml names a bundle that isn't there: " + order.name);
  }
  std::vector<std::future<BundleFileInfo>> packing;  // waits for its threads before what they read goes
  for (const auto& [name, files] : bundles) {
    names.insert(name);
    packing.push_back(std::async(std::launch::async, Pack, orders.Find(name), std::cref(files), result, tool));
  }
  BuildInfo catalogue{.appVersion = Device::version, .buildVersion = orders.version, .platform = "Android"};
  for (auto& bundle : packing) catalogue.bundleList.push_back(bundle.get());
  DropUnsafeBundles(catalogue.bundleList);
  if (catalogue.bundleList.size() < bundles.size()) throw std::runtime_error("games wouldn't take all of these names");
  for (const auto& file : fs::directory_iterator(result / "Android")) {
    if (!names.count(file.path().filename())) fs::remove(file);
  }
  auto path = result / "Android/BuildInfo.json";
  if (auto error = WriteWhole(path, WriteJson(ValueOf(catalogue)))) throw std::system_error(error, path.string());
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 4) {
    std::cerr << "usage: tumbro-bundles PROJECT SOURCES RESULT\n";
    return 2;
  }
  try {
    Services services;
    The<Folders>().content = fs::path(arguments[1]) / "content";
    PackAll(fs::absolute(arguments[1]), fs::absolute(arguments[2]), fs::absolute(arguments[3]));
  } catch (const std::exception& error) {
    std::cerr << "tumbro-bundles: " << error.what() << '\n';
    return 1;
  }
}
