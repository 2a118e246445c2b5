// One slot: its driver, kept supplied, and its news brought to the main thread.
#pragma once
#include <memory>

#include "platform/scene/Component.h"
#include "videos/CallbackRouter.h"
#include "videos/MsgQueue.h"
#include "videos/RequestLoop.h"

namespace tumbro {

// Speaks to a network about one of its places for videos.
class BaseDriver : public AdsDriver {
 public:
  virtual void Init(AdsCallback&) = 0;  // who hears of everything, on any thread
  virtual void doRequest() = 0;
};

class WrappedDriver final : public AdsDriver, private AdsCallback {
 public:
  CallbackRouter callbacks;
  RequestLoop loop;

  // `host` counts the time; it and the queue outlive this.
  WrappedDriver(std::unique_ptr<BaseDriver>, MsgQueue&, Component& host);
  void Start();

  bool isLoaded() override { return driver_->isLoaded(); }
  bool isBusy() override { return driver_->isBusy() || closeGot_; }  // its viewer hasn't heard the end yet
  bool isPlaying() override { return driver_->isPlaying(); }
  bool Show() override;
  bool rewardMayCome() override { return driver_->rewardMayCome(); }

 private:
  using Handler = void (WrappedDriver::*)(const std::string&);

  void onRequest(AdsDriver&, const std::string& network) override;
  void onLoad(AdsDriver&, const std::string& network) override;
  void onFail(AdsDriver&, const std::string& message) override { reportError(message); }
  void onOpen(AdsDriver&, const std::string& network) override;
  void onClose(AdsDriver&, const std::string& network) override;
  void onClick(AdsDriver&, const std::string& network) override;
  void onReward(AdsDriver&, const std::string& network) override;
  void reportError(const std::string& message);

  void Later(Handler, const std::string&);
  void Loaded(const std::string& network);
  void Failed(const std::string& message);
  void Opened(const std::string& network);
  void Closed(const std::string& network);
  void Rewarded(const std::string& network);
  void ResetCloseCheck();

  std::unique_ptr<BaseDriver> driver_;
  MsgQueue& queue_;
  Component& host_;
  std::string closeCheck_;  // the name of the held close's call
  bool rewardGot_ = false;  // and no close yet
  bool closeGot_ = false;   // but held back: the reward may come right after it
};

}  // namespace tumbro
