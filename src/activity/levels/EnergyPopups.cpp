/*
 * Shows the player's energy and leads into a level when there is at least one unit. The energy
 * popup sells units for gems; the jigsaw's popup starts a level or, without energy, passes on to
 * the energy popup. Both act in the callbacks that run after the hiding and ask for the energy
 * there, as it may have changed since they opened. The energy popup and the bar keep themselves up
 * to date with a repeated call.
 */
#include "activity/levels/EnergyPopups.h"

#include <algorithm>

#include "activity/jigsaw/PuzzleArt.h"
#include "activity/levels/ActivityPopups.h"
#include "activity/levels/ActivityRules.h"
#include "activity/levels/PlayActivityMode.h"
#include "engine/outside/CanvasManager.h"
#include "engine/state/GameData.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/GUIEventListener.h"

namespace tumbro {
namespace {

// "(07:30)" without its brackets
std::string TimeToNextEnergy() {
  std::string time = Player().GetRechargeTimerString();
  // "(07:30)" has 7 characters, so 5 are taken from place 1. Two characters or fewer give an empty
  // text, on which EnergyBar hides its label.
  return time.size() > 2 ? time.substr(1, time.size() - 2) : "";
}

void ReportPuzzleLeft(const GameData& game) {
  int32_t picture = game.activity.currentPuzzleArtId;
  const PuzzleSaveData& progress = game.GetPuzzleSaveDataByID(picture);
  // The number of free pieces comes from the picture, so without one nothing is logged.
  if (!The<CurrentPuzzle>().art) return;
  const auto& states = progress.puzzlePieceStates;
  int32_t placed = int32_t(std::count(states.begin(), states.end(), PuzzlePieceState::Placed));
  // Pieces that the player has but hasn't placed: 4 free ones and 3 won, with 5 placed, leave 2.
  int32_t waiting = The<CurrentPuzzle>().art->freePieceNum + progress.unlockedPieceNum - placed;
  The<DORevora>().LogActivityPuzzleEnd(picture, placed, waiting, "enter_level");
}

}  // namespace

Type EnergyNotEnoughPopup::Describe() {
  using P = EnergyNotEnoughPopup;
  return Described<P>("EnergyNotEnoughPopup",
                      {Field("DiamondNumText", &P::DiamondNumText), Field("RechargeTimerText", &P::RechargeTimerText)},
                      {}, TypeOf<ActivityPopup>());
}

void EnergyNotEnoughPopup::OnDialogEnabled() {
  ActivityPopup::OnDialogEnabled();
  DiamondNumText->SetText(ShownNumber(PuzzleActivityConst::EnergyPrice));
  TellWaitingTime();
  Every(1, [this] { TellWaitingTime(); });
}

void EnergyNotEnoughPopup::TellWaitingTime() {
  bool overALevel = The<Scenes>().Active() == "LevelActivityScene";
  // Over a level the popup stays, even when a unit has come back: hiding it unconfirmed would run
  // OnCloseAnimComplete, which goes home from there.
  if (Player().NumEnergy() >= 1 && !overALevel) return Hide();  // whoever has waited can play
  RechargeTimerText->SetText(Texts::Format("txt_NextEnergyIn", TimeToNextEnergy()));
}

void EnergyNotEnoughPopup::Confirm() {
  // Leave has the same check, but it comes after the payment. Without this one, a second tap
  // during the hiding would pay again.
  if (isHiding) return;
  constexpr int32_t price = PuzzleActivityConst::EnergyPrice;
  bool paid = Pay(price, GemSinkSources::Energy, [] {
    Grant({{RewardKind::Energy, PuzzleActivityConst::EnergyBought, GemEarnedSources::Purchase}});
  });
  // Without payment this popup isn't hidden, so it can be confirmed again once there are enough
  // gems.
  if (!paid) return The<CanvasManager>().ShowBuyGemModal("Home", price);
  ActivityPopup::Confirm();
}

void EnergyNotEnoughPopup::OnConfirmAnimComplete() {
  if (Player().NumEnergy() >= 1) PlayActivityMode(DORevora::LevelPlayingSource::PuzzleGame);
}

void EnergyNotEnoughPopup::OnCloseAnimComplete() {
  if (The<Scenes>().Active() == "LevelActivityScene") The<GUIEventListener>().GoHome();  // its level can't begin
}

Type PuzzleCollectTipsPopup::Describe() {
  return Described<PuzzleCollectTipsPopup>("PuzzleCollectTipsPopup", {}, {}, TypeOf<ActivityPopup>());
}

void PuzzleCollectTipsPopup::OnConfirmAnimComplete() {
  if (Player().NumEnergy() < 1) return OpenEnergyNotEnoughPopup();
  // Comes after the check of the energy, so that leaving the puzzle is reported only when a level
  // is about to follow.
  ReportPuzzleLeft(The<GameData>());
  PlayActivityMode(DORevora::LevelPlayingSource::PuzzleGame);
}

Type EnergyBar::Describe() {
  using E = EnergyBar;
  return Described<E>("EnergyBar",
                      {Field("CurrentNumText", &E::CurrentNumText), Field("RechargeTimerText", &E::RechargeTimerText),
                       Field("berry", &E::berry), Field("sleepingBerry", &E::sleepingBerry)});
}

void EnergyBar::BecameEnabled() {
  // A repeated call left from an earlier enabling would go on beside the new one.
  CancelAllCalls();
  Show();
  Every(1, [this] { Show(); });
}

void EnergyBar::Show() {
  std::string time = TimeToNextEnergy();
  CurrentNumText->SetText(Player().GetCurrentEnergyNumString());
  RechargeTimerText->SetText(time);
  RechargeTimerText->node->SetActive(!time.empty());
  int32_t energy = int32_t(Player().NumEnergy());
  berry->SetActive(energy > 0);
  sleepingBerry->SetActive(energy == 0);
  // shown_ is -1 before the first Show, so the berry doesn't jump merely because the bar appears.
  // It jumps when 2 becomes 3, not when 3 becomes 2.
  if (shown_ >= 0 && energy > shown_) The<Tweens>().PunchPosition(*berry, {0, 18}, .5f);
  shown_ = energy;
}

}  // namespace tumbro
