/*
 * Signs the player in at the leaderboard, shows it and hands in the classic high score. A sign-in
 * leads to OnPlayerConnectedSaveThisState, which submits only while the record says that the score
 * hasn't been sent, then marks and saves that, so later calls don't send it again.
 */
#include "persistence/servers/GameCenterUtil.h"

#include "persistence/Player.h"
#include "persistence/servers/DeploymentSettings.h"
#include "persistence/servers/SocialPlatform.h"
#include "platform/application/Browser.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"

namespace tumbro {

void GameCenterUtil::ShowLeaderBoard() {
  LogInfo("Trying to Show Leaderboard..");
  SocialPlatform& platform = The<SocialPlatform>();
  platform.Activate();
  // Whoever is signed in already sees the board at once, and the record isn't touched.
  if (platform.Authenticated()) return platform.ShowLeaderboard();
  // The answer may come later and still uses this object and the platform, so both must live until
  // then.
  platform.Authenticate([this, &platform](bool) {
    platform.ShowLeaderboard();
    OnPlayerConnectedSaveThisState();
  });
}

void GameCenterUtil::OnPlayerConnectedSaveThisState() {
  SocialPlatform& platform = The<SocialPlatform>();
  UserPref& userPref = Player();
  LogInfo("#### SYNC Social Id : " + platform.UserId());
  // Saves only on a change, so repeated sign-ins don't write the record again for this.
  if (userPref.gameCenterAutoConnectStatus != connected) {
    userPref.gameCenterAutoConnectStatus = connected;
    SavePlayer();
  }
  LogInfo(std::string("Checking if highscore already submitted to server..  : ") +
          (userPref.userHighScoreSentToServer ? "True" : "False"));
  if (userPref.userHighScoreSentToServer || !platform.Authenticated()) {
    return LogInfo("Did not submit, Local user state: " + platform.UserState());
  }
  LogInfo("Submitting highscore...");
  SubmitSinglePlayerScore(userPref.userHighScore);
  userPref.userHighScoreSentToServer = true;
  SavePlayer();
}

void GameCenterUtil::SubmitSinglePlayerScore(int32_t score) {
  The<SocialPlatform>().ReportScore(score, The<DeploymentSettings>().LeaderboardGooglePlayID, [](bool success) {
    LogInfo(success ? "the leaderboard has the score" : "the leaderboard doesn't take the score");
  });
}

void GameCenterUtil::RateClicked() {
  const std::string& page = The<DeploymentSettings>().GameRateUrl;
  if (!page.empty()) The<Browser>().Open(page);
}

}  // namespace tumbro
