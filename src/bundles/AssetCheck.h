// What game and asset server tell each other.
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "bundles/BundleRecords.h"

namespace tumbro {

class Component;

struct AssetClientData {
  std::string appVersion, osVersion, appLanguage, systemLanguage, appBundle, deviceModel, deviceId;

  static AssetClientData Create(const std::string& appLanguage);
  static Type Describe();
};

struct CheckAssetRequest {
  int32_t buildVersion = 0;  // that the game has
  int32_t group = 0;         // BundleGroup; 0: one bundle only
  std::optional<std::string> bundleName;
  AssetClientData clientData;

  static Type Describe();
};

struct CheckAssetResponse {
  static constexpr int32_t success = 0;

  int32_t code = 0;
  std::optional<ResourceInfo> data;

  static Type Describe();
};

// Nothing: no answer, or none that can be read; the log says why.
void AskAssetServer(Component& asker, const std::string& address, const CheckAssetRequest&,
                    std::function<void(std::optional<CheckAssetResponse>)> answered);

}  // namespace tumbro
