#include "videos/Adapters.h"

#include <algorithm>

namespace tumbro {

WrappedAdapter::WrappedAdapter(const SlotDrivers& slots, const std::string& config, std::string& source)
    : driver_(slots, config), source_(source) {
  driver_.Init(callbacks_);
}

bool WrappedAdapter::Show(AdsCallback* callback, const std::string& source) {
  // Noted before the driver starts, so it is already right for callbacks during Show.
  source_ = source;
  callbacks_.SetExclusiveCallback(callback);
  return driver_.Show();
}

void DummyAdapter::SetAdapter(AdsAdapter& adapter) {
  adapter_ = &adapter;
  // adapter_ is set and the list emptied first, so a callback added meanwhile goes straight to the
  // real adapter.
  for (AdsCallback* callback : std::exchange(callbacks_, {})) adapter.AddCallback(*callback);
  if (!config_.empty()) adapter.UpdateConfig(std::exchange(config_, {}));
}

void DummyAdapter::UpdateConfig(const std::string& slots) {
  // The cast gives both branches the type void.
  adapter_ ? adapter_->UpdateConfig(slots) : void(config_ = slots);
}

void DummyAdapter::AddCallback(AdsCallback& callback) {
  adapter_ ? adapter_->AddCallback(callback) : callbacks_.push_back(&callback);
}

void DummyAdapter::RemoveCallback(AdsCallback& callback) {
  if (adapter_) return adapter_->RemoveCallback(callback);
  auto found = std::find(callbacks_.begin(), callbacks_.end(), &callback);
  if (found != callbacks_.end()) callbacks_.erase(found);
}

}  // namespace tumbro
