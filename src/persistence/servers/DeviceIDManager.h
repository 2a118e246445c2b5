// What the game's servers call this device.
#pragma once
#include <string>

#include "platform/application/Device.h"
#include "platform/base/Services.h"

namespace tumbro {

class DeviceIDManager {
 public:
  virtual ~DeviceIDManager() = default;

  static std::string GetDeviceID() {
    std::string id = The<DeviceIDManager>().PublisherId();
    return id.empty() ? The<Device>().UniqueId() : id;
  }

 protected:
  virtual std::string PublisherId() { return {}; }  // phones have one
};

}  // namespace tumbro
