/*
 * Gathers what identifies this machine from SDL, uname, the environment and small system files,
 * with an empty or plainer answer where a source gives none. Countries joins two independent
 * guesses, while UniqueId reads its file once and then answers from id_.
 */
#include "platform/application/Device.h"

#include <SDL2/SDL.h>
#include <sys/utsname.h>

#include <cstdlib>

#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"

namespace tumbro {
namespace {

std::string FirstLine(const std::filesystem::path& path) {
  std::string text;
  if (ReadFile(path, text)) return {};
  return text.substr(0, text.find('\n'));
}

// "Europe/Berlin" of the file that describes it.
std::string ZoneOf(const std::string& path) {
  constexpr std::string_view folder = "/zoneinfo/";
  size_t found = path.rfind(folder);
  return found == path.npos ? "" : path.substr(found + folder.size());
}

// A line begins "DE\t+5230+01322\tEurope/Berlin".
std::string CountryOfZone(const std::string& table, const std::string& zone) {
  if (zone.empty()) return {};
  // In zone.tab a name ends its line or is followed by a tab and remarks. Searching with both the
  // leading tab and this end matches whole names only.
  for (char end : {'\n', '\t'}) {
    size_t found = table.find('\t' + zone + end);
    if (found != table.npos) return table.substr(table.rfind('\n', found) + 1, 2);
  }
  return {};
}

std::string CountryOfClock() {
  const std::filesystem::path zones = "/usr/share/zoneinfo/";
  std::error_code error;
  // A relative link such as ../usr/share/zoneinfo/Europe/Berlin is joined to /etc, while an
  // absolute one replaces it. If the link can't be read, no zone is found in what remains.
  std::filesystem::path file = "/etc" / std::filesystem::read_symlink("/etc/localtime", error);
  if (const char* chosen = std::getenv("TZ"); chosen && *chosen) file = zones / (chosen + (*chosen == ':'));
  std::string table;
  if (ReadFile(zones / "zone.tab", table)) return {};
  std::string country = CountryOfZone(table, ZoneOf(file));
  if (!country.empty()) return country;
  return CountryOfZone(table, ZoneOf(std::filesystem::canonical(file, error)));  // an old name leads to the new one
}

// "DE" of "de_DE.UTF-8"
std::string CountryOfNumbers() {
  for (const char* variable : {"LC_ALL", "LC_MONETARY", "LANG"}) {
    const char* value = std::getenv(variable);
    // Unset and empty variables are passed over, but the first filled one decides: with LC_ALL=C
    // the answer is empty, whatever LANG says.
    if (!value || !*value) continue;
    std::string locale = value;
    size_t mark = locale.find('_');
    return mark == locale.npos ? "" : locale.substr(mark + 1, 2);
  }
  return {};
}

}  // namespace

std::string Device::UniqueId() {
  if (!id_.empty()) return id_;
  auto path = The<Folders>().data / "device-id";
  std::string text;
  std::error_code error = ReadFile(path, text);
  id_ = text.substr(0, text.find('\n'));
  if (id_.empty()) {
    id_ = The<Random>().Guid();
    // Written only if the file was missing or its first line empty. After another read error the
    // file stays untouched, and the new id lasts for this run alone.
    if (!error || IsMissing(error)) error = WriteWhole(path, id_ + '\n');
    if (error) LogWarning("can't keep the device id: " + error.message());
  }
  return id_;
}

std::string Device::Platform() {
  return SDL_GetPlatform();
}

std::string Device::Model() {
  std::string model = FirstLine("/sys/class/dmi/id/product_name");
  return model.empty() ? "computer" : model;
}

std::vector<std::string> Device::Countries() {
  std::string here = CountryOfClock(), home = CountryOfNumbers();
  if (here.empty()) return {};
  return home.empty() ? std::vector{here} : std::vector{here, home};
}

std::string Device::System() {
  utsname system;
  if (::uname(&system) != 0) return Platform();
  return std::string(system.sysname) + ' ' + system.release + ' ' + system.machine;
}

}  // namespace tumbro
