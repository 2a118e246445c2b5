/*
 * Invites the player to share the game, at most once per cooldown. When the time is known, the
 * manager checks IsDue and queues with RewardCoordinator; when its turn comes, ShowPanel opens the
 * panel and saves the date. The panel counts presses of the share button, and that count decides
 * how long the next cooldown is.
 */
#include "shell/sharing/ShareWithFriends.h"

#include <chrono>

#include "analytics/DORevora.h"
#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"
#include "toolkit/services/Contact.h"
#include "toolkit/services/RewardCoordinator.h"

namespace tumbro {
namespace {

// Waiting in turn and opening the panel must name the same slot.
constexpr auto slot = RewardCoordinator::State::ShareWithFriends;

}  // namespace

Type ShareWithFriendsPanelManager::Describe() {
  using P = ShareWithFriendsPanelManager;
  return Described<P>("ShareWithFriendsPanelManager", {},
                      {Operation("OnShareNowButtonClick", &P::OnShareNowButtonClick),
                       Operation("OnLaterButtonClick", &P::OnLaterButtonClick)},
                      TypeOf<Dialog>());
}

void ShareWithFriendsPanelManager::Created() {
  // The two flags tell opened and shared: true, false here; false, true for a share; false, false
  // for later.
  The<DORevora>().LogSharePopup(true, false);
}

void ShareWithFriendsPanelManager::OnShareNowButtonClick() {
  Sharing::ShareTheGame();
  // The press itself is counted, whatever comes of the sharing, and the panel stays open.
  ++Player().shareWithFriendsPopupShareNowButtonClickCount;
  SavePlayer();
  The<DORevora>().LogSharePopup(false, true);
}

void ShareWithFriendsPanelManager::OnLaterButtonClick() {
  if (IsHiding()) return;
  The<DORevora>().LogSharePopup(false, false);
  Hide();
}

void ShareWithFriendsManager::Begin() {
  The<World>().Kept().Add("ShareWithFriendsManager").Add<ShareWithFriendsManager>();
}

void ShareWithFriendsManager::Started() {
  DateTime now = The<TimeManager_>().GetCurrentTime(this);
  // A minimum means that the time isn't known yet, and nothing is decided here.
  if (!now.IsMinimum()) SetInternetTime(now);
}

void ShareWithFriendsManager::SetInternetTime(DateTime) {
  if (!IsDue()) return;
  LogInfo("### Share with Friends&Family panel auto show waiting");
  RewardCoordinator::OpenInTurn(*this, slot, [this] {
    LogInfo("### Share with Friends&Family auto show resuming");
    ShowPanel();
  });
}

bool ShareWithFriendsManager::IsDue() const {
  constexpr int rank = 5, manyShares = 3;
  const UserPref& player = Player();
  bool often = player.shareWithFriendsPopupShareNowButtonClickCount >= manyShares;
  std::chrono::days cooldown(often ? cooldownPeriodSinceThreeTimes : cooldownPeriodUntilThreeTimes);
  // Two shares give 14 days, three give 21. A panel opened on 1 March at noon is due again just
  // after noon on the 15th, or on the 22nd, and only from rank 6 on.
  DateTime next = player.shareWithFriendsPopupLastOpenDate + cooldown;
  return player.shamanRank > rank && The<TimeManager_>().GetUtcTime() > next;
}

void ShareWithFriendsManager::ShowPanel() {
  // If the panel doesn't open, the date stays as it was and no new cooldown begins.
  if (!DialogInTurn::Open<ShareWithFriendsPanelManager>("ShareWithFriendsPanel"_template, slot)) return;
  Player().shareWithFriendsPopupLastOpenDate = The<TimeManager_>().GetUtcTime();
  SavePlayer();
}

}  // namespace tumbro
