/*
 * Counts moves towards the shaman's power, shows the count as a fill between 0 and 1, and swaps
 * the figure for a button when it is full. Changes of the count go through SetCurrentMovement,
 * which limits it, checks for activation, draws and writes it to GameData, from where Started
 * takes it up again. UsePower hides the button once the figure has accepted the tap, while
 * OnUseShamanPower is what empties the meter.
 */
#include "hud/display/shaman/ShamanMeter.h"

#include <algorithm>
#include <array>

#include "engine/GameNews.h"
#include "engine/outside/RunningSeason.h"
#include "engine/state/GameData.h"
#include "hud/display/shaman/ShamanFigure.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {

Type ShamanMeter::Describe() {
  return Described<ShamanMeter>(
      "ShamanMeter",
      {Field("shaman", &ShamanMeter::shaman), Field("powerBtn", &ShamanMeter::powerBtn),
       Field("scepter", &ShamanMeter::scepter), Field("FillArea", &ShamanMeter::fillArea),
       Field("FillAreaGlow", &ShamanMeter::fillAreaGlow), Field("parts", &ShamanMeter::parts),
       Field("normalScepterSprite", &ShamanMeter::normalScepterSprite),
       Field("goldenScepterSprite", &ShamanMeter::goldenScepterSprite),
       Field("MovementInNeed", &ShamanMeter::movementInNeed), Field("CurrentMovement", &ShamanMeter::currentMovement),
       Field("accelerator", &ShamanMeter::accelerator), Field("ForTest", &ShamanMeter::forTest)},
      {Operation("SetCurrentMovement", &ShamanMeter::SetCurrentMovement),
       Operation("UsePower", &ShamanMeter::UsePower)});
}

int ShamanMeter::FindMovementInNeedToActivePower(int shamanRank) {
  // Rank 10 needs 100 - 20 = 80 moves; from rank 30 on it stays at 40.
  return std::max(40, 100 - 2 * shamanRank);
}

void ShamanMeter::Started() {
  GameData& game = The<GameData>();
  // Cleared first, or a meter restored as full could return early from the activation and show no
  // button.
  game.now.shamanPowerActive = false;
  constexpr int forTests = 20;
  // Must be set before SetCurrentMovement, which limits the count to it and divides by it.
  movementInNeed = forTest ? forTests : FindMovementInNeedToActivePower(Player().shamanRank);
  SetCurrentMovement(game.now.shamanCurrentSkillProgress);
  ChooseScepter(The<RunningSeason>().WhatIsTheScepter());
}

void ShamanMeter::ChooseScepter(ScepterType type) {
  bool golden = type == ScepterType::golden;
  accelerator = golden ? 2 : 1;
  scepter->sprite = golden ? goldenScepterSprite : normalScepterSprite;
}

void ShamanMeter::SetCurrentMovement(int value) {
  // A golden scepter adds 2, so 79 of 80 would become 81 without the limit and miss the equality
  // test below.
  currentMovement = std::min(value, movementInNeed);
  if (currentMovement == movementInNeed) CheckForShamanPowerActivation();
  Draw(float(currentMovement) / float(movementInNeed));
  The<GameData>().now.shamanCurrentSkillProgress = currentMovement;
}

void ShamanMeter::CheckForShamanPowerActivation() {
  if (The<GameData>().now.shamanPowerActive) return;
  shaman->SetShamanPowerActive();
  shaman->node->SetActive(false);
  powerBtn->SetActive(true);
}

void ShamanMeter::UsePower() {
  if (!shaman->TappedForPowerUsage()) return;
  powerBtn->SetActive(false);
  shaman->node->SetActive(true);
}

void ShamanMeter::OnUseShamanPower() {
  The<GameNews>().shamanPowerUsed.Raise();
  iOSHapticFeedback::Instance().Trigger(iOSFeedbackType::ImpactMedium);
  SetCurrentMovement(0);
}

void ShamanMeter::Draw(float value) {
  // Just under the quarters, so that a fill of exactly .25 passes the strict test. At .5 parts 1,
  // 2 and 3 are lit and the glow goes to .5. There may be five parts at most, as many as these
  // arrays hold.
  constexpr std::array from = {.99f, 0.f, .23f, .48f, .73f};
  constexpr std::array glow = {1.f, 0.f, .25f, .5f, .75f};
  fillArea->fill = value;
  fillAreaGlow->fill = 0;
  for (size_t i = 0; i < parts.size(); i++) {
    bool lit = value > from[i];
    parts[i]->SetActive(lit);
    if (lit) fillAreaGlow->fill = std::max(fillAreaGlow->fill, glow[i]);
  }
}

}  // namespace tumbro
