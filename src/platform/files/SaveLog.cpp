#include "platform/files/SaveLog.h"

#include <nlohmann/json.hpp>

namespace tumbro {
namespace {

using Json = nlohmann::json;

std::string SumOf(std::string_view log) {
  uint64_t sum = Checksum(log);
  return {reinterpret_cast<const char*>(&sum), sizeof sum};
}

bool LiesBeside(const std::string& name) {
  return name != "." && name != ".." && name.find_first_of(std::string_view("/\0", 2)) == name.npos;
}

// Takes an item off, if it has no more levels than that. The parser calls itself for each, and for each part of a text
// that comes in parts: a log has none.
bool TakeItem(std::string_view& log, int levels) {
  constexpr int bytes = 2, text = 3, map = 5;
  if (log.empty() || levels == 0) return false;
  int kind = uint8_t(log[0]) >> 5;
  uint64_t size = log[0] & 31, more = size < 24 ? 0 : 1 << (size - 24);
  if (kind == bytes || more > sizeof size || more >= log.size()) return false;
  if (more > 0) size = 0;
  for (char byte : log.substr(1, more)) size = size << 8 | uint8_t(byte);
  log.remove_prefix(1 + more);
  if (kind < text || kind > map) return true;  // a number, or nothing
  if (size > log.size()) return false;
  if (kind == text) log.remove_prefix(size);
  for (uint64_t items = size * (kind - text); items > 0; --items) {  // a map has two for each name
    if (!TakeItem(log, levels - 1)) return false;
  }
  return true;
}

}  // namespace

uint64_t Checksum(std::string_view bytes) {
  uint64_t sum = 0xcbf29ce484222325;
  for (char byte : bytes) sum = (sum ^ uint8_t(byte)) * 0x100000001b3;
  return sum;
}

std::string WriteSaveLog(const SaveLog& log) {
  Json versions = Json::object();
  for (const auto& [name, version] : log.versions) {
    versions[name] = Json::array({version.bytes ? Json(*version.bytes) : Json(), version.backup});
  }
  std::string bytes;
  Json::to_cbor({{"number", log.number}, {"versions", std::move(versions)}, {"sums", log.sums}}, bytes);
  return SumOf(bytes) + bytes;
}

// A power cut leaves a file short, empty, or full of zeros. None of that reaches the parser.
std::optional<SaveLog> ReadSaveLog(std::string_view bytes) {
  std::string_view log = bytes.substr(std::min(bytes.size(), sizeof(uint64_t)));
  std::string_view items = log;
  if (!bytes.starts_with(SumOf(log)) || !TakeItem(items, 4)) return {};
  try {
    Json json = Json::from_cbor(log);
    SaveLog read{json.at("number"), {}, json.at("sums")};
    for (const auto& [name, version] : json.at("versions").items()) {
      SaveLog::Version& each = read.versions[name] = {{}, version.at(1)};
      if (!version.at(0).is_null()) each.bytes = version.at(0);
      if (name.empty() || !LiesBeside(name) || !LiesBeside(each.backup)) return {};
    }
    return read;
  } catch (const Json::exception&) {
    return {};
  }
}

}  // namespace tumbro
