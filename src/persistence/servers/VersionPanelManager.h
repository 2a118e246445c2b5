// Tells the player of a newer version when a fitting screen is open.
#pragma once
#include <string_view>

#include "platform/base/WallClock.h"

namespace tumbro {

class VersionPanelManager {
 public:
  virtual ~VersionPanelManager() = default;

  virtual void Init(bool /*isForced*/, std::string_view /*upgradeUri*/, Moment /*now*/, bool /*presentPopup*/) {}
};

}  // namespace tumbro
