// What the record holds of every building of every tribe: "0,1=3;0,2=0", in the order in which they came.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace tumbro {

enum class DataType { Product, Upgrade, Reward, CurrentLevel, length };

class TribeElementDataPacker {
 public:
  using Entries = std::vector<std::pair<std::string, std::string>>;

  const std::string* Find(DataType, int tribeId, std::string_view tribeElementId);  // null when there is none
  void WriteData(DataType, int tribeId, std::string_view tribeElementId, std::string value);

  int GetLevel(int tribeId, int tribeElementId);  // 0 when it was never seen, or can't be read
  bool IsOpenedBefore(int tribeId);

  void PackAllDataAndSendToTribeDataSaver();
  void ResetDataAfterReadFromCloud() { data_.reset(); }

  static Entries ConvertStringToDictionary(std::string_view);
  static std::string ConvertDictionaryToString(const Entries&);

 private:
  Entries& Of(DataType);

  std::optional<std::array<Entries, size_t(DataType::length)>> data_;
};

}  // namespace tumbro
