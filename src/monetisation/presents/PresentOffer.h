#pragma once
#include "hud/display/PresentBlockPanel.h"
#include "persistence/records/PresentObject.h"
#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"
#include "videos/FilmOffer.h"

namespace tumbro {

struct Reward;

// Slides in when a present has been cleared: for some seconds the player may get it with a video. What he lets go falls
// into the piggy bank.
class PresentOffer final : public Component {
 public:
  static Type Describe();

  Ref<Node> container;
  Ref<Node> hem;  // the panel's lower edge
  Ref<Node> pnlGemPresent, pnlBoosterCharger, pnlBoosterCollector, pnlBoosterSmasher;
  Ref<Label> txtGemPresentAmount;
  Ref<Label> countDownText, countDownTextMiliSeconds;
  Ref<Node> pnlFinger;
  float CountDownFrom = 20;

  static void GoOn();      // with a saved game in which a present had been cleared
  static void GameEnds();  // it waits no longer

  void InitiateBlockPanel();
  void ShowPresentBlockContainer();
  void InitiateCountDown();
  void Btn_ShowAdClicked();

  void Created() override;
  void Update() override;
  void Inherit(Look&) override;

 private:
  void ShowPrize(const Reward&);
  void ShowFinger();
  void WriteTimeToPanel();
  void AddPresentToPlayerBalance();
  void AddPresentToPiggyBank();
  void ResetPanel();
  void HidePresentBlockContainer();
  void MakeRoom(bool covers) const;

  Ref<FilmOffer> film_;
  bool offered_ = false;  // cleared, and neither taken nor let go
  bool countDownActive_ = false;
  bool videoRequested_ = false;
  float timeLeft_ = 0;
};

// For whoever sends presents there.
class PresentOfferInScene final : public PresentBlockPanel {
 public:
  void InitiateBlockPanel() override;
  void ShowPresentBlockContainer() override;
  void InitiateCountDown() override;
  Vec2 Position() override;
};

}  // namespace tumbro
