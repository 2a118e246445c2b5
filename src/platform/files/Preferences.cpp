/*
 * Keeps the preferences in a map and on the disk as one JSON object, with the save before as a
 * backup. Init fills the map from the first file that can be read and parsed; Set and Delete
 * change the map and mark it in `changed_`, and Save writes only when that is set.
 */
#include "platform/files/Preferences.h"

#include <nlohmann/json.hpp>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Folders.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;
using Json = nlohmann::json;

}  // namespace

void Preferences::Init() {
  path_ = The<Folders>().data / "preferences.json";
  backup_ = The<Folders>().data / "preferences.backup.json";
  for (const fs::path& path : {path_, backup_}) {
    std::string bytes;
    if (The<FileSaver>().Read(path, bytes)) continue;
    if (!Load(bytes)) {
      The<FileSaver>().PutAside(path, "is damaged");
      continue;
    }
    // Without this, Save would see no change and leave the main file missing.
    changed_ = path == backup_;  // the next save brings it into its place
    if (changed_) LogWarning("the preferences of the save before are back, from " + path.string());
    return;
  }
}

// Parses without exceptions: broken JSON gives a value that is no object. Nulls, lists and objects
// inside are passed over, so the next save drops them.
bool Preferences::Load(std::string_view bytes) {
  Json json = Json::parse(bytes, nullptr, false);
  if (!json.is_object()) return false;
  for (auto& [key, value] : json.items()) {
    if (value.is_boolean()) values_[key] = value.get<bool>();
    if (value.is_number_integer()) values_[key] = value.get<int64_t>();
    if (value.is_number_float()) values_[key] = value.get<double>();
    if (value.is_string()) values_[key] = value.get<std::string>();
  }
  return true;
}

void Preferences::Set(std::string_view key, Stored value) {
  auto [place, fresh] = values_.try_emplace(std::string(key));
  // A fresh entry already holds the integer 0. Without `fresh`, setting 0 for a new key would pass
  // for no change and never be saved.
  if (!fresh && place->second == value) return;
  place->second = std::move(value);
  changed_ = true;
}

void Preferences::Delete(std::string_view key) {
  auto found = values_.find(key);
  if (found == values_.end()) return;
  values_.erase(found);
  changed_ = true;
}

void Preferences::DeleteAll() {
  values_.clear();
  changed_ = false;
  // The backup has to go too, or the next Init would bring the old values back.
  for (const fs::path& path : {path_, backup_}) (void)The<FileSaver>().Delete(path);  // `FileSaver::Fails` tells
}

bool Preferences::Save() {
  if (!changed_) return true;
  Json json = Json::object();
  for (auto& [key, value] : values_) {
    std::visit([&](const auto& held) { json[key] = held; }, value);
  }
  // `replace` puts a substitute for bytes that aren't UTF-8, where dump would otherwise throw.
  std::string bytes = json.dump(1, ' ', false, Json::error_handler_t::replace);
  if (std::error_code error = The<FileSaver>().Save(path_, bytes, backup_)) {
    LogError("the preferences can't be saved: " + error.message());
    // `changed_` stays set, so a later Save tries again.
    return false;
  }
  changed_ = false;
  return true;
}

}  // namespace tumbro
