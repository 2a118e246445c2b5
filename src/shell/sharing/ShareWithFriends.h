// Now and then a panel invites the player to bring friends along.
#pragma once
#include "persistence/time/TimeRequester.h"
#include "platform/base/Describe.h"
#include "toolkit/dialogs/DialogInTurn.h"

namespace tumbro {

class ShareWithFriendsPanelManager final : public DialogInTurn {
 public:
  static Type Describe();

  void OnShareNowButtonClick();
  void OnLaterButtonClick();

  void Created() override;
};

// Lives through all scenes, and decides once in each visit, as soon as the trusted time is known.
class ShareWithFriendsManager final : public TimeRequester {
 public:
  static void Begin();

  int cooldownPeriodUntilThreeTimes = 14;  // days
  int cooldownPeriodSinceThreeTimes = 21;

  void SetInternetTime(DateTime) override;
  void Started() override;

 private:
  bool IsDue() const;
  void ShowPanel();
};

}  // namespace tumbro
