// Small values by key, kept between runs of the game. Changes reach the disk with `Save()`.
#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace tumbro {

class Preferences {
 public:
  void Init();

  // A key that is missing, or holds another kind of value, gives the fallback.
  int GetInt(std::string_view key, int fallback = 0) const { return Get(key, int64_t(fallback)); }
  float GetFloat(std::string_view key, float fallback = 0) const { return Get(key, double(fallback)); }
  bool GetBool(std::string_view key, bool fallback = false) const { return Get(key, fallback); }
  std::string GetText(std::string_view key, std::string_view fallback = {}) const {
    return Get(key, std::string(fallback));
  }

  void SetInt(std::string_view key, int value) { Set(key, int64_t(value)); }
  void SetFloat(std::string_view key, float value) { Set(key, double(value)); }
  void SetBool(std::string_view key, bool value) { Set(key, value); }
  void SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

  bool Has(std::string_view key) const { return values_.find(key) != values_.end(); }
  void Delete(std::string_view key);
  void DeleteAll();  // also on the disk

  // False, and the log says why, when the disk refuses; the file then holds what it held before.
  bool Save();

 private:
  using Stored = std::variant<int64_t, double, bool, std::string>;

  template <class T>
  T Get(std::string_view key, T fallback) const {
    auto found = values_.find(key);
    const T* value = found == values_.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : fallback;
  }
  void Set(std::string_view key, Stored value);
  bool Load(std::string_view bytes);

  std::map<std::string, Stored, std::less<>> values_;
  std::filesystem::path path_;
  std::filesystem::path backup_;
  bool changed_ = false;
};

}  // namespace tumbro
