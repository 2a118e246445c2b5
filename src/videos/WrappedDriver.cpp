/*
 * Stands between a driver, which may report on any thread, and its listeners. News goes into the
 * queue and reaches callbacks and loop when the queue is updated. Reward and close may come in
 * either order; two flags and a short wait let listeners hear the reward first where possible.
 */
#include "videos/WrappedDriver.h"

namespace tumbro {

WrappedDriver::WrappedDriver(std::unique_ptr<BaseDriver> driver, MsgQueue& queue, Component& host)
    : driver_(std::move(driver)), queue_(queue), host_(host) {
  // Slots may share a host, so the address keeps one from cancelling another's call.
  closeCheck_ = "close of " + std::to_string(reinterpret_cast<uintptr_t>(this));
  loop.doRequest = [this] { driver_->doRequest(); };
  loop.checkLoaded = [this] { return driver_->isLoaded(); };
  loop.reportError = [this](const std::string& message) { reportError(message); };
}

void WrappedDriver::Start() {
  // Request leaves UNINITIALIZED behind, so a second Start does nothing.
  if (loop.Now() != RequestLoop::Status::UNINITIALIZED) return;
  driver_->Init(*this);
  loop.Request(false);
}

bool WrappedDriver::Show() {
  if (driver_->isLoaded()) loop.onShow();
  return driver_->Show();
}

void WrappedDriver::Later(Handler handler, const std::string& text) {
  // The text is captured as a copy, since the action runs after this call has returned.
  queue_.Run([this, handler, text] { (this->*handler)(text); });
}

void WrappedDriver::onRequest(AdsDriver&, const std::string& network) {
  queue_.Run([this, network] { callbacks.onRequest(*this, network); });
}

void WrappedDriver::onClick(AdsDriver&, const std::string& network) {
  queue_.Run([this, network] { callbacks.onClick(*this, network); });
}

void WrappedDriver::onLoad(AdsDriver&, const std::string& network) {
  Later(&WrappedDriver::Loaded, network);
}

void WrappedDriver::reportError(const std::string& message) {
  Later(&WrappedDriver::Failed, message);
}

void WrappedDriver::onOpen(AdsDriver&, const std::string& network) {
  Later(&WrappedDriver::Opened, network);
}

void WrappedDriver::onClose(AdsDriver&, const std::string& network) {
  Later(&WrappedDriver::Closed, network);
}

void WrappedDriver::onReward(AdsDriver&, const std::string& network) {
  Later(&WrappedDriver::Rewarded, network);
}

void WrappedDriver::Loaded(const std::string& network) {
  callbacks.onLoad(*this, network);
  loop.onLoad();
}

void WrappedDriver::Failed(const std::string& message) {
  callbacks.onFail(*this, message);
  loop.onFail();
}

void WrappedDriver::Opened(const std::string& network) {
  // A reward told more than half a second after its close leaves rewardGot_ set. Without this, the
  // next video's close would pass at once, ahead of its own reward.
  ResetCloseCheck();
  callbacks.onOpen(*this, network);
}

void WrappedDriver::Closed(const std::string& network) {
  constexpr double patience = .5;
  if (std::exchange(rewardGot_, false)) {
    callbacks.onClose(*this, network);
  } else {
    // From here isBusy says true, until the listeners have heard of the close.
    closeGot_ = true;
    host_.CancelCalls(closeCheck_);
    host_.After(
        patience,
        [this, network] {
          closeGot_ = false;
          callbacks.onClose(*this, network);
        },
        closeCheck_);
  }
  // The next video is requested even while the close is held back.
  loop.Request(false);
}

void WrappedDriver::Rewarded(const std::string& network) {
  callbacks.onReward(*this, network);
  // If the reward comes first, it is noted and Closed passes at once. If it comes .2 seconds after
  // the close, the held call is cancelled and the close is told right here, once.
  rewardGot_ = !closeGot_;
  if (!closeGot_) return;
  ResetCloseCheck();
  callbacks.onClose(*this, network);
}

void WrappedDriver::ResetCloseCheck() {
  rewardGot_ = closeGot_ = false;
  host_.CancelCalls(closeCheck_);
}

}  // namespace tumbro
