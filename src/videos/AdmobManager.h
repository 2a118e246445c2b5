#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "videos/AdsDriver.h"

namespace tumbro {

// The game screen's ear for videos that come between two games. None is ever shown.
class AdmobManager final : public Component, private AdsCallback {
 public:
  static Type Describe() { return Described<AdmobManager>("AdmobManager", {}); }

  void BecameEnabled() override;
  void BecameDisabled() override;

 private:
  void onLoad(AdsDriver&, const std::string& network) override;
  void onFail(AdsDriver&, const std::string& message) override;
};

}  // namespace tumbro
