#include "platform/application/Device.h"

#include <SDL2/SDL.h>
#include <sys/utsname.h>

#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/files/Folders.h"
#include "platform/scene/Services.h"

namespace tumbro {
namespace {

std::string FirstLine(const std::filesystem::path& path) {
  std::string text;
  if (ReadFile(path, text)) return {};
  return text.substr(0, text.find('\n'));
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
    if (!error || IsMissing(error)) error = WriteWhole(path, id_ + '\n');
    if (error) LogWarning("can't keep the device id: " + error.message());
  }
  return id_;
}

std::string Device::Platform() { return SDL_GetPlatform(); }

std::string Device::Model() {
  std::string model = FirstLine("/sys/class/dmi/id/product_name");
  return model.empty() ? "computer" : model;
}

std::string Device::System() {
  utsname system;
  if (::uname(&system) != 0) return Platform();
  return std::string(system.sysname) + ' ' + system.release + ' ' + system.machine;
}

}  // namespace tumbro
