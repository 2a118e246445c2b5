#include "platform/files/SaveLog.h"

#include <cstring>

namespace tumbro {
namespace {

enum Mark : char { isDeleted = 1, hasBackup = 2, knowsPlace = 4, isOrigin = 8, isUnread = 16 };  // once there were two

// A power cut leaves a file short, empty, or full of zeros.
uint64_t Checksum(std::string_view bytes) {
  uint64_t sum = 0xcbf29ce484222325;
  for (char byte : bytes) sum = (sum ^ uint8_t(byte)) * 0x100000001b3;
  return sum;
}

template <class T>
void Append(std::string& log, T number) {
  log.append(reinterpret_cast<const char*>(&number), sizeof number);
}

void Append(std::string& log, const std::string& text) {
  Append(log, uint64_t(text.size()));
  log += text;
}

template <class T>
bool Take(std::string_view& log, T& number) {
  if (log.size() < sizeof number) return false;
  std::memcpy(&number, log.data(), sizeof number);
  log.remove_prefix(sizeof number);
  return true;
}

bool Take(std::string_view& log, std::string& text) {
  uint64_t size = 0;
  if (!Take(log, size) || size > log.size()) return false;
  text = log.substr(0, size);
  log.remove_prefix(size);
  return true;
}

bool Take(std::string_view& log, KnownPlace& place) {
  uint64_t count = 0, print = 0;
  if (!Take(log, place.before.emplace()) || !Take(log, count)) return false;
  for (; count > 0 && Take(log, print); --count) place.since.insert(print);
  return count == 0;
}

bool LiesInFolder(const std::string& name) {
  return !name.empty() && name != "." && name != ".." && name.find_first_of(std::string_view("/\0", 2)) == name.npos;
}

}  // namespace

uint64_t Fingerprint(const std::optional<std::string>& bytes) {
  return bytes ? Checksum(*bytes) : 0;
}

std::string WriteSaveLog(const std::vector<LoggedSave>& saves, SaveLog::Origin origin) {
  std::string log;
  Append(log, char(isOrigin));
  Append(log, origin.folder);
  Append(log, origin.time);
  for (const LoggedSave& save : saves) {
    const auto& [before, since] = save.place;
    Append(log, char((save.bytes ? 0 : isDeleted) | (save.keepsBackup ? hasBackup : 0) | (before ? knowsPlace : 0) |
                     (save.isUnread ? isUnread : 0)));
    Append(log, save.name);
    Append(log, save.bytes.value_or(""));
    if (!before) continue;
    Append(log, *before);
    Append(log, uint64_t(since.size()));
    for (uint64_t print : since) Append(log, print);
  }
  std::string sum;
  Append(sum, Checksum(log));
  return sum + log;
}

std::optional<SaveLog> ReadSaveLog(std::string_view log) {
  SaveLog read;
  uint64_t sum = 0;
  if (!Take(log, sum) || sum != Checksum(log)) return {};
  while (!log.empty()) {
    char marks = 0;
    LoggedSave save;
    std::string bytes;
    if (!Take(log, marks)) return {};
    if (marks & isOrigin) {
      if (!Take(log, read.origin.folder) || !Take(log, read.origin.time)) return {};
      continue;
    }
    if (!Take(log, save.name) || !Take(log, bytes) || !LiesInFolder(save.name)) return {};
    if (marks & knowsPlace && !Take(log, save.place)) return {};
    if (!(marks & isDeleted)) save.bytes = std::move(bytes);
    save.keepsBackup = marks & hasBackup;
    save.isUnread = marks & isUnread;
    read.saves.push_back(std::move(save));
  }
  return read;
}

}  // namespace tumbro
