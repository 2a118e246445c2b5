// Several slots behind one placement: which of the loaded ones plays, and whose events these are.
//
// No list: all slots. They are written "H,J,K": the first that is loaded plays. With numbers, "H20,J30", chance decides
// by these weights, and a slot without one doesn't play.
#pragma once
#include <map>
#include <memory>
#include <vector>

#include "videos/WrappedDriver.h"

namespace tumbro {

using SlotDrivers = std::map<char, std::unique_ptr<WrappedDriver>>;

class CombinedDriver final : public AdsDriver, private AdsCallback {
 public:
  CombinedDriver(const SlotDrivers& slots, const std::string& config);

  void updateConfig(const std::string& config);
  void Init(AdsCallback&);  // starts those slots that nobody has started yet

  bool isLoaded() override;
  bool isBusy() override;
  bool isPlaying() override;
  bool Show() override;
  bool rewardMayCome() override { return !shown_ || shown_->rewardMayCome(); }

 private:
  enum class Strategy { PRIORITIZED, RANDOM };
  struct Slot {
    WrappedDriver* driver;
    int32_t rate;
  };

  WrappedDriver* Choose() const;
  bool IsMine(const AdsDriver&) const;

  void onRequest(AdsDriver&, const std::string& network) override;
  void onLoad(AdsDriver&, const std::string& network) override;
  void onFail(AdsDriver&, const std::string& message) override;
  void onOpen(AdsDriver&, const std::string& network) override { callback_->onOpen(*this, network); }
  void onClose(AdsDriver&, const std::string& network) override { callback_->onClose(*this, network); }
  void onClick(AdsDriver&, const std::string& network) override { callback_->onClick(*this, network); }
  void onReward(AdsDriver&, const std::string& network) override { callback_->onReward(*this, network); }

  const SlotDrivers& slots_;
  std::vector<Slot> drivers_;
  Strategy strategy_ = Strategy::PRIORITIZED;
  AdsCallback* callback_ = nullptr;
  WrappedDriver* shown_ = nullptr;
};

}  // namespace tumbro
