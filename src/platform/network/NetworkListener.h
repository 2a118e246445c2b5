// Tells when the device gets into a network, and when it loses it. Looks once a second.
#pragma once
#include "platform/base/Event.h"

namespace tumbro {

class NetworkListener {
 public:
  void Init();
  Event<bool> accessChanged;

 private:
  void Update();

  double lastUpdateTime_ = 0;
  bool online_ = false;
};

}  // namespace tumbro
