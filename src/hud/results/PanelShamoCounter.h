// The shamo that a game has earned for the village, with the village's bonus. A video may multiply it; then it flies to
// the map button.
#pragma once
#include <cstdint>
#include <functional>

#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/widgets/Button.h"
#include "toolkit/motion/TWEEN.h"
#include "toolkit/screens/MultiplierMeter.h"
#include "videos/FilmOffer.h"

namespace tumbro {

class PanelShamoCounter final : public Component {
 public:
  static Type Describe();

  Ref<Button> mapButton;
  Ref<Image> shamoIcon;
  Ref<Label> counter;
  Ref<Button> watchDoubleShamoAdButton, getShamosButton;
  Ref<Label> txtClaim;
  Ref<Node> multiplierArea, backgroundPanel, pnlMiniGame;
  Ref<Node> offer;  // room for the video's part, if there will be one
  Ref<Label> multiplier;
  Ref<MultiplierMeter> sliderMiniGame;
  Ref<Label> txtGetDoubleReward;
  bool proposesFirst = false;  // a film that doubles it, in place of the slider
  bool countsBonus = false;    // counts up to earned and bonus together, instead of writing "120+30"
  int32_t expenses = 0;        // what such a count leaves out
  std::function<void()> whenLeaving;

  // Shows itself after the pause; until then it only keeps taps from what lies below.
  void Init(Button* map, float pause = 0);

  void ShowAd();
  void ActWithAdResult(bool useAdMultiplier);
  void OnClickClaimButton();
  void Anything();  // nudges the icon to the right

  void Created() override;
  void BecameEnabled() override;
  void BecameDisabled() override;
  void Update() override;

 private:
  Routine ShowOnlyAddition(float pause);
  Routine ShowMultiplierWithDelay();
  void UpdateCounterAndFinish(int32_t amount);
  int32_t SubstractExpensesAtTheEnd(int32_t shamo) const { return shamo - expenses; }
  void Finish();  // offers the video, or lets the shamo fly
  void ShowVideoAdArea(bool show);
  void ShowAdProposalBeforeMultiplier();
  void ShowAdProposalAfterMultiplier();
  void OfferAgain();
  void ShowCounted(int32_t amount);
  void CountTo(int32_t amount, float seconds, OnFinish then);
  void MoveIconToMapButton();

  Ref<TWEEN> tween;
  Ref<FilmOffer> film;
  int32_t shamoAmount = 0;  // earned
  int32_t bonus = 0;        // the village's, on top
  int32_t counted = 0;      // what the counter shows
  int32_t miniGameBonus = 1;
  bool offersVideo = false;
  bool flag = false;     // the video has paid
  bool leaving = false;  // the icon flies
};

}  // namespace tumbro
