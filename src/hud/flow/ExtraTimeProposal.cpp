/*
 * Leads a dialog through three steps: the offer of a film, the reward after it, or going on
 * without a film. GoTo sets title and buttons for a step, the video's ended callback chooses the
 * next one, and earned_ remembers a reward until it is taken. Taking it closes the dialog and adds
 * time to the clock; declining through the end button leads to the game over screen.
 */
#include "hud/flow/ExtraTimeProposal.h"

#include "analytics/GameLog.h"
#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "hud/display/FlyIns.h"
#include "hud/flow/LevelEnd.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

Type ExtraTimeProposal::Describe() {
  using P = ExtraTimeProposal;
  return Described<P>("ExtraTimeProposal",
                      {Field("txtTitleContinueMoreTime", &P::txtTitleContinueMoreTime),
                       Field("btnEndGame_MoreTime", &P::btnEndGame_MoreTime),
                       Field("btnWatchVideo_MoreTime", &P::btnWatchVideo_MoreTime),
                       Field("btnPlayAfterVideo_MoreTime", &P::btnPlayAfterVideo_MoreTime)},
                      {Operation("ExtraTimeWithVideoAgreed", &P::ExtraTimeWithVideoAgreed),
                       Operation("ProceedToGamePlayExtraTime", &P::ProceedToGamePlayExtraTime),
                       Operation("ProceedToGameEnd", &P::ProceedToGameEnd)},
                      TypeOf<Dialog>());
}

void ExtraTimeProposal::Created() {
  using Outcome = RewardedVideo::Outcome;
  video_ = node->Add<RewardedVideo>(DORevora::VideoAdsPlacement::VIDEO_IN_GAME_1, DORevora::ButtonName::ELIXIR_IN_GAME);
  video_->ended = [this](Outcome outcome) {
    earned_ = outcome == Outcome::Rewarded;
    // Leaving the film early brings the offer back; an outcome other than this and Rewarded takes
    // the offer away.
    GoTo(earned_ ? Step::Earned : outcome == Outcome::Left ? Step::Proposal : Step::NoVideo);
  };
  The<GameNews>().clockChanged.Add(*this, [this](int) { Hide(); });  // seconds were still on their way
}

void ExtraTimeProposal::OnDialogEnabled() {
  The<BoardLock>().Hold(*this, BoardLock::Play);
  GoTo(Step::Proposal);
}

void ExtraTimeProposal::GoTo(Step step) {
  const char* title = step == Step::Proposal ? "txt_ExtraTimeContinue"
                      : step == Step::Earned ? "txt_ExtraTime"
                                             : "btn_TutorialContinue";
  txtTitleContinueMoreTime->SetText(Texts::Get(title));
  // With a reward in hand the way to the game's end is hidden, and the play button is shown
  // instead.
  btnEndGame_MoreTime->SetActive(step != Step::Earned);
  btnWatchVideo_MoreTime->SetActive(step == Step::Proposal);
  btnPlayAfterVideo_MoreTime->SetActive(step == Step::Earned);
}

void ExtraTimeProposal::ExtraTimeWithVideoAgreed() {
  // Further taps while the film shows are neither logged nor start it again.
  if (isHiding || video_->Shows()) return;
  The<GameLog>().LogExtraTimeVideo(Player().shamanRank, The<GameData>().board.currentLevel);
  if (video_->Watch() == DORevora::ButtonResult::SUCCESS) return;
  video_->Forget();
  GoTo(Step::NoVideo);
}

void ExtraTimeProposal::ProceedToGamePlayExtraTime() {
  constexpr float seconds = 15;
  constexpr int icons = 16;  // each of them brings a second more
  // The exchange clears earned_ as it reads it, so a second tap is not paid again. isHiding is
  // tested first and leaves earned_ as it is.
  if (isHiding || !std::exchange(earned_, false)) return;
  Hide();
  if (auto* clock = SingletonManager::Get<GameEngineTimeBased>()) {
    clock->ClearMidBoardCounter();
    clock->AddTime(seconds);
  }
  The<FlyIns>().PopExtraTimeIcon(icons);
}

void ExtraTimeProposal::Back() {
  // Going back with a reward takes it rather than losing it; otherwise the dialog just closes,
  // without the call that ends the game.
  earned_ ? ProceedToGamePlayExtraTime() : Hide();
}

void ExtraTimeProposal::ProceedToGameEnd() {
  if (isHiding) return;
  HideAndCleanUp();
  The<LevelEnd>().ShowGameOverFull();
}

}  // namespace tumbro
