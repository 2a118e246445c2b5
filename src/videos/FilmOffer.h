// A button that plays a film, and what it says while none can be had. Each panel with such an offer has one.
//
//   film = node->Get<FilmOffer>();
//   film->Offer(DORevora::VideoAdsPlacement::VIDEO_IN_GAME_7, DORevora::ButtonName::DOUBLE_OFFLINE_REWARD);
//   film->ended = [this](RewardedVideo::Outcome outcome) { if (outcome == RewardedVideo::Outcome::Rewarded) … };
#pragma once
#include <functional>
#include <string>

#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "toolkit/dialogs/Dialog.h"
#include "videos/RewardedVideo.h"

namespace tumbro {

class FilmOffer final : public Component {
 public:
  static Type Describe();

  Ref<Label> message;     // why there is no film yet
  Ref<Node> words;        // in its place otherwise
  Ref<Node> icon, wheel;  // while it is ready, and while it is loaded

  std::function<void()> begins;
  std::function<void(RewardedVideo::Outcome)> ended;  // once for each film that began
  std::function<void(const std::string&)> tell;       // in place of the message

  void Offer(DORevora::VideoAdsPlacement, DORevora::ButtonName);
  DORevora::ButtonResult Watch(int32_t multiplier = 1);  // of the reward, for reports
  void Forget() { video_->Forget(); }
  bool Shows() const { return video_->Shows(); }
  void Say(const std::string& text);  // for some seconds

  void BecameEnabled() override { Show(State::Open); }
  void Update() override;

 private:
  enum class State { Open, Awaited, Missing };
  void Show(State);
  void Write(const std::string& text);

  Ref<RewardedVideo> video_;
  Ref<Dialog> dialog_;
  State state_ = State::Open;
};

}  // namespace tumbro
