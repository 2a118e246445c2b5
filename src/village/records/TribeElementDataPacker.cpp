/*
 * Holds the record's entries for the buildings as pairs of key and text, one list for each
 * DataType. The lists are parsed from the saver on first use and then serve all reading and
 * writing. WriteData changes only these lists; PackAllDataAndSendToTribeDataSaver puts them back
 * into the saver. A reset drops them, so writes that weren't packed before it are lost and the
 * next use parses the saver's texts again.
 */
#include "village/records/TribeElementDataPacker.h"

#include <algorithm>
#include <charconv>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "toolkit/services/CommonTools.h"
#include "village/content/TribesData.h"
#include "village/records/TribedataSaver.h"

namespace tumbro {
namespace {

constexpr std::string_view neverSeen = "FirstTime";

// Must stand in the order of DataType, whose values serve as indexes here. StringDataTypes has
// another order, with the level before the reward.
constexpr std::array slots{StringDataTypes::T_E_Product, StringDataTypes::T_E_Upgrade, StringDataTypes::T_E_Reward,
                           StringDataTypes::T_E_CurrentLevel};

std::string MakeKey(int tribeId, std::string_view tribeElementId) {
  return std::to_string(tribeId) + ',' + std::string(tribeElementId);
}

// Searches from front to back: a list instead of a map keeps the entries in the order in which
// they came.
auto FindIn(TribeElementDataPacker::Entries& entries, const std::string& key) {
  return std::find_if(entries.begin(), entries.end(), [&](const auto& entry) { return entry.first == key; });
}

}  // namespace

auto TribeElementDataPacker::ConvertStringToDictionary(std::string_view text) -> Entries {
  Entries entries;
  while (!text.empty()) {
    std::string_view piece = CommonTools::TakePart(text, ';');
    // Skips the gaps that doubled semicolons leave.
    if (piece.empty()) continue;
    size_t equals = piece.find('=');
    std::string key(piece.substr(0, equals));
    // Of two entries with the same key the first stays: "0,1=3;0,1=5" keeps 3. A piece without an
    // equals sign is logged and dropped too.
    if (equals == piece.npos || FindIn(entries, key) != entries.end()) {
      LogError("an entry of the village's record can't be read: " + std::string(piece));
    } else {
      // Split at the first equals sign, so a value may contain more of them.
      entries.emplace_back(std::move(key), piece.substr(equals + 1));
    }
  }
  return entries;
}

std::string TribeElementDataPacker::ConvertDictionaryToString(const Entries& entries) {
  std::string text;
  // Nothing is escaped, so a value must not contain a semicolon: it would be cut there when read
  // again.
  for (const auto& [key, value] : entries) text += (text.empty() ? "" : ";") + key + '=' + value;
  return text;
}

auto TribeElementDataPacker::Of(DataType type) -> Entries& {
  // The first use of any type parses all four slots.
  if (!data_) {
    data_.emplace();
    for (size_t i = 0; i < slots.size(); ++i) {
      (*data_)[i] = ConvertStringToDictionary(The<TribedataSaver>().GetString(slots[i]));
    }
  }
  return (*data_)[size_t(type)];
}

// The pointer leads into the list, so it must not be kept beyond the next WriteData or reset,
// which may move or drop the entry.
const std::string* TribeElementDataPacker::Find(DataType type, int tribeId, std::string_view tribeElementId) {
  Entries& entries = Of(type);
  auto found = FindIn(entries, MakeKey(tribeId, tribeElementId));
  return found == entries.end() ? nullptr : &found->second;
}

void TribeElementDataPacker::WriteData(DataType type, int tribeId, std::string_view tribeElementId, std::string value) {
  Entries& entries = Of(type);
  std::string key = MakeKey(tribeId, tribeElementId);
  auto found = FindIn(entries, key);
  if (found == entries.end()) {
    entries.emplace_back(std::move(key), std::move(value));
  } else {
    found->second = std::move(value);
  }
}

// Text that isn't wholly a number, such as "3x", is logged and gives 0. A number out of range is
// logged and clamped: "-2" gives 0, and one above lastLevel gives lastLevel. The mark for never
// seen gives 0 without a log entry.
int TribeElementDataPacker::GetLevel(int tribeId, int tribeElementId) {
  const std::string* text = Find(DataType::CurrentLevel, tribeId, std::to_string(tribeElementId));
  if (!text || *text == neverSeen) return 0;
  int level = 0;
  auto [end, error] = std::from_chars(text->data(), text->data() + text->size(), level);
  bool whole = error == std::errc() && end == text->data() + text->size();
  if (!whole || level < 0 || level > lastLevel) {
    LogError("a building has no such level: " + MakeKey(tribeId, std::to_string(tribeElementId)) + "=" + *text);
  }
  return whole ? std::clamp(level, 0, lastLevel) : 0;
}

// Asks only whether element 1 has an entry; its value doesn't matter, so even the mark for never
// seen counts.
bool TribeElementDataPacker::IsOpenedBefore(int tribeId) {
  return Find(DataType::CurrentLevel, tribeId, "1") != nullptr;
}

void TribeElementDataPacker::PackAllDataAndSendToTribeDataSaver() {
  for (size_t i = 0; i < slots.size(); ++i) {
    // Of runs before SetString, so if nothing was parsed yet, all the slots are read before the
    // first is overwritten.
    The<TribedataSaver>().SetString(slots[i], ConvertDictionaryToString(Of(DataType(i))));
  }
}

}  // namespace tumbro
