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

bool IsSound(std::string_view bytes) {
  return Json::parse(bytes, nullptr, false).is_object();
}

}  // namespace

void Preferences::Init() {
  path_ = The<Folders>().data / "preferences.json";
  backup_ = The<Folders>().data / "preferences.backup.json";
  Find();
  The<FileSaver>().OnceReadable(path_, [this, before = values_] { Join(before); });
}

void Preferences::Find() {
  FileSaver& saver = The<FileSaver>();
  for (const fs::path& path : {path_, backup_}) {
    std::string bytes;
    std::error_code error = saver.Read(path, bytes);
    if (IsMissing(error)) continue;
    if (error) {
      saver.LeaveAlone(path_, error);
    } else if (Load(bytes)) {
      changed_ = path == backup_;  // the next save brings it into its place
      saver.Resume(path_, {backup_, IsSound});
      if (path == backup_) LogWarning("the preferences of the save before are back, from " + path.string());
      return;
    } else {
      LogError(path.string() + " is damaged and passed over");
    }
  }
}

// What lies in the file counts again, except for what was set since.
void Preferences::Join(const Values& before) {
  Values now = values_;
  std::string bytes;
  if (!The<FileSaver>().Read(path_, bytes) && Load(bytes)) {
    for (const auto& [key, value] : before) {
      if (!now.contains(key)) values_.erase(key);
    }
    for (const auto& [key, value] : now) {
      auto old = before.find(key);
      if (old == before.end() || old->second != value) values_[key] = value;
    }
  }
  changed_ = true;
  Save();
}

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
  changed_ = true;  // a copy may remain where none is known
  values_.clear();
}

bool Preferences::Save() {
  if (!changed_) return true;
  Json json = Json::object();
  for (auto& [key, value] : values_) {
    std::visit([&](const auto& held) { json[key] = held; }, value);
  }
  FileSaver& saver = The<FileSaver>();
  std::string bytes = json.dump(1, ' ', false, Json::error_handler_t::replace);
  std::error_code error = saver.Save(path_, bytes, {backup_, IsSound});
  if (!error && values_.empty()) error = saver.Delete(backup_);  // who deletes all wants no copy
  if (error) {
    LogError("the preferences can't be saved: " + error.message());
    return false;
  }
  changed_ = false;
  return true;
}

}  // namespace tumbro
