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
  return name.find('/') == name.npos;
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
  if (log.empty() || !bytes.starts_with(SumOf(log))) return {};
  try {
    Json json = Json::from_cbor(log);
    SaveLog read{json.at("number"), {}, json.at("sums")};
    for (const auto& [name, version] : json.at("versions").items()) {
      SaveLog::Version& each = read.versions[name] = {{}, version.at(1)};
      if (!version.at(0).is_null()) each.bytes = version.at(0);
      if (!LiesBeside(name) || !LiesBeside(each.backup)) return {};
    }
    return read;
  } catch (const Json::exception&) {
    return {};
  }
}

}  // namespace tumbro
