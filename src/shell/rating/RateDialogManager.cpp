/*
 * Decides when to ask for a rating and carries the player from the question to the review. The
 * state lives in the player's data, so it outlasts a session: LoadData settles it, a splendid move
 * may lead to the first dialog, and SetStateOnShowFirstDialog moves it on. The review token is
 * fetched while that dialog is open, and reply and player may come in either order.
 */
#include "shell/rating/RateDialogManager.h"

#include <algorithm>

#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "shell/rating/RateDialogs.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/Contact.h"

namespace tumbro {
namespace {

// A higher rank counts as some levels more.
int LevelNumber() {
  // Level 5 counts as 9 at rank 2, and level 1 does at rank 3, which is just enough for the first
  // question.
  int bonus = Player().shamanRank >= 3 ? 8 : Player().shamanRank == 2 ? 4 : 0;
  return The<GameData>().board.currentLevel + bonus;
}

bool LongSinceAsked() {
  constexpr double tenDays = 10 * 24 * 3600;
  return Seconds(DateTime::UtcNow() - Player().rateAppLastShowed) > tenDays;
}

}  // namespace

RateDialogManager::States RateDialogManager::State() const {
  return States(Player().rateDialogState);
}

void RateDialogManager::SetState(States state) {
  if (state == State()) return;
  UserPref& player = Player();
  player.rateDialogState = int32_t(state);
  SavePlayer();
}

void RateDialogManager::LoadData() {
  // Only an undecided state is settled. A player who was asked before stays undecided here, and
  // AfterMovement waits for the ten days to pass.
  if (State() != States::Void) return;
  if (!Player().rateAskingAllowed) return SetState(States::Complete);
  if (Player().rateAppLastShowed.IsMinimum()) SetState(States::ReadyToFirstShow);
}

void RateDialogManager::AfterMovement(int ComboCount) {
  constexpr int splendid = 5, firstLevel = 9, secondRank = 10;
  const Board& board = The<GameData>().board;
  if (ComboCount < splendid || board.IsActivity() || board.levelOver) return;
  if (LevelNumber() >= firstLevel) {
    // Goes on to the next line with the new state, so the same move can already bring the
    // question.
    if (State() == States::Void && LongSinceAsked()) SetState(States::ReadyToFirstShow);
    if (State() == States::ReadyToFirstShow) return AskWhenFree(TypeStyle::popup_1);
  }
  // The second question needs rank 11 or more, and a first one that was postponed.
  if (State() == States::postponeShow && Player().shamanRank > secondRank) AskWhenFree(TypeStyle::popup_2);
}

// First the words for that move are read. Another splendid one may have asked meanwhile, or the game have ended.
void RateDialogManager::AskWhenFree(TypeStyle request) {
  UILoader::Instance().WhenFree(0, [this, request, before = State()] {
    // Several moves may have queued a request. Once the first has moved the state on, the others
    // no longer match and drop out.
    if (State() == before && The<BoardLock>().GameStands()) ShowFirstDialog(request);
  });
}

void RateDialogManager::ShowFirstDialog(TypeStyle request) {
  type = request;
  ReportRating("OPEN", -1);
  UILoader::Instance().PushDialog(UIPrefabs::panelRateAppFirst);
  // What an earlier request left behind is cleared before the new one, whose reply could otherwise
  // be overwritten.
  _playReviewInfo.reset();
  requestReviewCompleteFlag = reviewWanted_ = false;
  The<ReviewService>().RequestReview([this](std::optional<std::string> token) {
    _playReviewInfo = std::move(token);
    requestReviewCompleteFlag = true;
    if (std::exchange(reviewWanted_, false)) LaunchReview();
  });
}

void RateDialogManager::SetStateOnShowFirstDialog() {
  bool first = State() == States::ReadyToFirstShow;
  // An unexpected state is logged, yet still ends in NeverShow, so the question doesn't come back.
  if (!first && State() != States::postponeShow) {
    States state = State();
    LogError(" the rateDialogManager is in state " + TypeOf<States>()->Print(&state) +
             " but it recently showed the dialog");
  }
  SetState(first ? States::postponeShow : States::NeverShow);
}

void RateDialogManager::OnSeenDialog(int HeartCount) {
  constexpr int happy = 4;
  auto* dialog = UILoader::Instance().PushDialog<RateAppSecondDialog>(UIPrefabs::panelRateAppSecond);
  if (dialog) dialog->Initialize(HeartCount >= happy, HeartCount);
}

void RateDialogManager::ShowInAppReview() {
  // If the reply isn't there yet, the wish is only noted, and the callback in ShowFirstDialog
  // launches the review when it comes.
  reviewWanted_ = !requestReviewCompleteFlag;
  if (!reviewWanted_) LaunchReview();
}

void RateDialogManager::LaunchReview() {
  auto openStore = [] { OpenStorePage(The<DeploymentSettings>().GameRateDeepLinkAndroid); };
  // Taken out as it is used, so a token serves for one launch. With none, or if the review can't
  // be shown, the store page opens instead.
  auto token = std::exchange(_playReviewInfo, {});
  if (!token) return openStore();
  The<ReviewService>().LaunchReview(*token, [openStore](bool shown) {
    if (!shown) openStore();
  });
}

}  // namespace tumbro
