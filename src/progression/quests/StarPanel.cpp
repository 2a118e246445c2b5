/*
 * Shows the stars of the current stage and brings together two signals that may come in either
 * order: the manager's starEarned and the landing of the flying star. Whichever comes second runs
 * CountStar, which logs the result, updates the text and, half a second later, reports through
 * `counted`.
 */
#include "progression/quests/StarPanel.h"

#include <utility>

#include "analytics/DORevora.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Mirroring.h"
#include "progression/season/BattlePassManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr const char* closing = "close";
constexpr float away = -170, slides = .3f;

}  // namespace

Type SliderStartBattlePass::Describe() {
  using Panel = SliderStartBattlePass;
  return Described<Panel>("SliderStartBattlePass", {Field("currentStarTxt", &Panel::currentStarTxt),
                                                    Field("star", &Panel::star), Field("glints", &Panel::glints)});
}

void SliderStartBattlePass::Created() {
  // Starts out of view; the sign chooses the side, and Open moves it to 0.
  node->place.position.x = away * Mirroring::Sign(*node);
  BattlePassManager& season = The<BattlePassManager>();
  season.changed.Add(*this, [this] { OnLoad(); });
  season.starEarned.Add(*this, [this](const StarEarned& earned) {
    earned_ = earned;
    if (landed_) CountStar();
  });
  OnLoad();
}

void SliderStartBattlePass::OnLoad() {
  const BattlePassManager& season = The<BattlePassManager>();
  needed_ = season.GetMaxStarForSlider();
  currentStarTxt->SetText(ShownNumber(season.GetCurrentStarForSlider()) + "/" + ShownNumber(needed_));
}

void SliderStartBattlePass::Open() {
  // A close that is still waiting would otherwise slide the panel away again after it was opened.
  CancelCalls(closing);
  The<Tweens>().MoveTo(*node, {0, node->place.position.y}, slides).Eased(ease::OutBack);
}

void SliderStartBattlePass::CloseAfter(float seconds) {
  CancelCalls(closing);
  After(
      seconds,
      [this] {
        The<Tweens>()
            .MoveTo(*node, {away * Mirroring::Sign(*node), node->place.position.y}, slides)
            .Eased(ease::InBack);
      },
      closing);
}

void SliderStartBattlePass::Hop() {
  The<Tweens>().PunchScale(*star, {.35f, .35f}, .4f);
  glints->Play();
  The<SoundTrigger>().PlayQuestStar_Land();
}

void SliderStartBattlePass::OnReceiveStar() {
  landed_ = true;
  Hop();
  if (earned_) CountStar();
}

void SliderStartBattlePass::CountStar() {
  constexpr float isSeen = .5f;
  landed_ = false;
  // Emptying earned_ and landed_ here makes each star count once. earned_ must hold a value, which
  // both callers see to.
  std::optional<int32_t> completed = std::exchange(earned_, {})->completed;
  BattlePassManager& season = The<BattlePassManager>();
  using Result = DORevora::QuestResult;
  The<DORevora>().LogQuest(season.GetId(), season.GetLevel(), DORevora::QuestState::SUCCESS,
                           completed ? Result::STAGE_COMPLETE : Result::QUEST_COMPLETE);
  if (completed) {
    // The manager has already moved on to the next stage, so the full count is written from the
    // old needed_: with 5 it reads 5/5 until OnLoad shows the new stage.
    currentStarTxt->SetText(ShownNumber(needed_) + "/" + ShownNumber(needed_));
  } else {
    OnLoad();
  }
  After(isSeen, [this, completed] {
    OnLoad();
    if (counted) counted(completed);
  });
}

}  // namespace tumbro
