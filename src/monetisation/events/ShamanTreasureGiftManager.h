#pragma once
#include <array>
#include <functional>

#include "monetisation/events/ShamanTreasureEvent.h"
#include "monetisation/events/UITranformingButton.h"
#include "platform/paint/Image.h"
#include "toolkit/screens/Copies.h"
#include "toolkit/screens/Countdown.h"

namespace tumbro {

// One gift of the shaman's treasure. Where the chain rests, it sleeps, and tells until when.
class ShamanTreasureGiftManager final : public Component {
 public:
  enum class BackgroundColor { Yellow, Orange, Purple };  // the first box, the third and the second

  static Type Describe();
  static constexpr float delayBetweenSpawns = .15f;

  Ref<Image> panelBackground, panelForeground;  // the second fades in over the first
  Ref<Image> box, footerBackground;
  std::string secondBoxFooter, thirdBoxFooter;  // what the event lays on the lower edge; the first has none
  Ref<Copies> items;
  Ref<UITranformingButton> claimButton;
  Ref<Node> lockImage, unlockEffect, claimEffect;
  Ref<Node> rest;
  Ref<Label> restText;
  Ref<Countdown> restTime;

  void Init(const ShamanTreasureGift&, std::function<void()> claim, std::function<void()> askedTooEarly);
  void ShowHint(std::string_view textKey);  // above the button
  void SetBackgroundColor(BackgroundColor);
  void FadeToColor(BackgroundColor, float seconds);
  void SetLocked(bool);
  void Unlock();  // the padlock flies off
  void ClaimAnimation();

 private:
  std::string PictureOf(BackgroundColor) const;
  void ShowBox(BackgroundColor);
  void ShowFooter(BackgroundColor);
  void ShowRest();

  ShamanTreasureGift gift_;
  bool isLocked_ = true;
};
inline auto Names(ShamanTreasureGiftManager::BackgroundColor*) {
  return std::array{"Yellow", "Orange", "Purple"};
}

}  // namespace tumbro
