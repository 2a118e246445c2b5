// Passes on what happens to videos: requests, loads and failures to everybody, the rest only to whoever showed one.
#pragma once
#include <algorithm>
#include <vector>

#include "videos/AdsDriver.h"

namespace tumbro {

// Keeps a list of listeners and, if set, one viewer among them. Tell reaches the whole list;
// TellViewer narrows an event to the viewer. Both look a listener up in the list right before the
// call, so RemoveCallback takes effect even in the middle of an event.
class CallbackRouter final : public CallbackManager, public AdsCallback {
 public:
  void AddCallback(AdsCallback& callback) override { callbacks_.push_back(&callback); }
  void RemoveCallback(AdsCallback& callback) override {
    // Takes away one entry: whoever was added twice still hears once. An unknown callback is
    // ignored.
    auto found = std::find(callbacks_.begin(), callbacks_.end(), &callback);
    if (found != callbacks_.end()) callbacks_.erase(found);
  }
  // The viewer must also be in the list, or TellViewer passes its events to nobody.
  void SetExclusiveCallback(AdsCallback* callback) { exclusiveCallback_ = callback; }  // null: everybody hears all

  void onRequest(AdsDriver& sender, const std::string& text) override { Tell(&AdsCallback::onRequest, sender, text); }
  void onLoad(AdsDriver& sender, const std::string& text) override { Tell(&AdsCallback::onLoad, sender, text); }
  void onFail(AdsDriver& sender, const std::string& text) override { Tell(&AdsCallback::onFail, sender, text); }
  void onOpen(AdsDriver& sender, const std::string& text) override { TellViewer(&AdsCallback::onOpen, sender, text); }
  void onClose(AdsDriver& sender, const std::string& text) override { TellViewer(&AdsCallback::onClose, sender, text); }
  void onClick(AdsDriver& sender, const std::string& text) override { TellViewer(&AdsCallback::onClick, sender, text); }
  void onReward(AdsDriver& sender, const std::string& text) override {
    TellViewer(&AdsCallback::onReward, sender, text);
  }

 private:
  using Event = void (AdsCallback::*)(AdsDriver&, const std::string&);

  // Compares addresses without touching the object, so it may be asked about one that no longer
  // exists.
  bool Hears(const AdsCallback* callback) const {
    return std::find(callbacks_.begin(), callbacks_.end(), callback) != callbacks_.end();
  }
  void Tell(Event event, AdsDriver& sender, const std::string& text) {
    // The copy keeps the loop valid while listeners add or remove entries. One that is added
    // during an event first hears the next.
    for (AdsCallback* callback : std::vector(callbacks_)) {  // one of them may take others away
      if (Hears(callback)) (callback->*event)(sender, text);
    }
  }
  void TellViewer(Event event, AdsDriver& sender, const std::string& text) {
    if (!exclusiveCallback_) return Tell(event, sender, text);
    // RemoveCallback leaves exclusiveCallback_ as it is, so only this check keeps a removed viewer
    // from being called.
    if (Hears(exclusiveCallback_)) (exclusiveCallback_->*event)(sender, text);  // it may be long gone
  }

  // Not owned: a listener has to remove itself before it is destroyed.
  std::vector<AdsCallback*> callbacks_;
  AdsCallback* exclusiveCallback_ = nullptr;
};

}  // namespace tumbro
