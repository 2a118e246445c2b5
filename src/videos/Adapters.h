// What the game holds of a placement.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "videos/CombinedDriver.h"

namespace tumbro {

// Joins a driver with the router that receives its events. Questions go straight to the driver,
// listeners to the router, and only Show touches both.
class WrappedAdapter final : public AdsAdapter {
 public:
  // `source` is where the adapter notes what the last video was shown for.
  WrappedAdapter(const SlotDrivers& slots, const std::string& config, std::string& source);

  bool isLoaded() override { return driver_.isLoaded(); }
  bool isBusy() override { return driver_.isBusy(); }
  bool isPlaying() override { return driver_.isPlaying(); }
  bool rewardMayCome() override { return driver_.rewardMayCome(); }
  bool Show() override { return Show(nullptr, ""); }
  bool Show(AdsCallback& callback, const std::string& source) override { return Show(&callback, source); }
  void UpdateConfig(const std::string& slots) override { driver_.updateConfig(slots); }
  void AddCallback(AdsCallback& callback) override { callbacks_.AddCallback(callback); }
  void RemoveCallback(AdsCallback& callback) override { callbacks_.RemoveCallback(callback); }

 private:
  // Both public forms end here; the one without arguments passes null and an empty source.
  bool Show(AdsCallback* callback, const std::string& source);

  // Must stay declared before driver_, which is given it in Init: members are destroyed in reverse
  // order, so the router outlives the driver.
  CallbackRouter callbacks_;
  CombinedDriver driver_;
  // Belongs to the caller and must outlive this adapter.
  std::string& source_;
};

// Stands in before there are any videos; whoever keeps it reaches the real adapter later.
class DummyAdapter final : public AdsAdapter {
 public:
  // Passes on what was collected, then forwards everything. The adapter isn't owned and must
  // outlive this object.
  void SetAdapter(AdsAdapter&);

  bool isLoaded() override { return adapter_ && adapter_->isLoaded(); }
  bool isBusy() override { return adapter_ && adapter_->isBusy(); }
  bool isPlaying() override { return adapter_ && adapter_->isPlaying(); }
  bool rewardMayCome() override { return adapter_ && adapter_->rewardMayCome(); }
  bool Show() override { return adapter_ && adapter_->Show(); }
  bool Show(AdsCallback& callback, const std::string& source) override {
    // Before there is an adapter this answers false and keeps neither callback nor source.
    return adapter_ && adapter_->Show(callback, source);
  }
  void UpdateConfig(const std::string& slots) override;
  void AddCallback(AdsCallback&) override;
  void RemoveCallback(AdsCallback&) override;

 private:
  // Filled only until SetAdapter, and not owned: whoever goes away earlier must call
  // RemoveCallback.
  std::vector<AdsCallback*> callbacks_;
  // Only the latest settings are kept; empty means there is nothing to pass on.
  std::string config_;
  AdsAdapter* adapter_ = nullptr;
};

}  // namespace tumbro
