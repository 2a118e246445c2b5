// The older list of reports: milestones, which the services for adverts and phones hear of, and all of the village. It
// passes on to `DORevora` what both report. A report that fails is logged.
#pragma once
#include <atomic>
#include <cstdint>
#include <map>
#include <string>

namespace tumbro {

// The fixed underlying type lets this header name the enum without its definition; both must state
// the same type.
enum class BoosterName : int32_t;
struct RevivalObject;

// One method for each moment of the game, and the caller needn't know which services hear of it.
// The private methods hold the rules that decide whether an event goes out at all.
class GameLog {
 public:
  // The numbers go out in the events' names, so add new steps at the end.
  enum class TribeTutorialStep { STEP_0, STEP_1, STEP_2, STEP_3, STEP_4, STEP_5 };

  // Call it early: what is meant for the phone before the check succeeds is lost.
  void FirebaseInit();
  // Not a mere report: it raises and saves the player's count of loads, so call it once for each.
  void LogHomeScreenLoad();

  void LogGamePlayStart(bool isChallenge);
  void LogGamePlayEnd(bool isChallenge, int32_t currentScore);
  void LogTimedGamePlayStart(bool isChallenge);
  void LogTimedGamePlayEnd(bool isChallenge, int32_t currentScore);
  void LogUseBooster(BoosterName);
  void LogRevival(const RevivalObject&);
  void LogComboMoves(int32_t multiplier);

  void LogRewardedAdShown();
  void LogInterstitialAdShown();
  void LogExtraTimeVideo(int32_t shamanRank, int32_t gameLevel);
  void LogShamoRewardedVideo();

  void LogTutorialStarted();
  void LogTutorialAnimationAcknowledged();
  void LogTutorialFirstActionComplete();
  void LogTutorialPlayed();
  void LogTutorialTribeStep(TribeTutorialStep);

  void LogRankUp(int32_t rank);
  void LogShamanUnlocked();
  // Also raises and saves the player's count of openings.
  void LogMaskSelectionOpened(const std::string& source);
  void LogMaskPurchased(int32_t index);
  void LogChangeSkin(int32_t skinId);
  void LogUnlockWinter();

  void LogGemShopOpened(const std::string& source);
  void LogWelcomePackOpened(const std::string& source);
  // Takes "Rate", "NotNow" or "Never".
  void LogRateAction(const std::string& action);
  void LogFacebookConnected(int32_t friendCount);

  // Of moments that this game hasn't or tells otherwise
  void RewardedGameEndWatched();
  void LogDailyReward(int32_t dayOfReward, const std::string& rewardType);
  void LogDailyRewardChest_Clicked(int32_t dayOfReward);
  void LogRateWindowShow();
  void LogFacebookInvite(int32_t friendCount);
  void LogFacebookInviteFail();

  // Village
  void LogIntoTribe();
  void LogMapEntered(int32_t shamo, int32_t gem, int32_t wisdom, const std::string& source);
  void LogTribe(const std::map<std::string, std::string>& elementInfo, const std::map<std::string, int32_t>& intProps,
                bool sendDataForUserInfo);
  void LogUnlockTribe(int32_t tribeId, int32_t shamo, int32_t gem, int32_t wisdom);
  void LogUpgradeBuilding(int32_t tribeId, const std::string& buildingName, int32_t buildingLevel, int32_t shamo,
                          int32_t gem, int32_t wisdom);
  void LogCollectShamo(int32_t tribeId, const std::string& buildingName, int32_t buildingLevel, int32_t shamoCollected,
                       int32_t gem, int32_t wisdom);

 private:
  // Tells the attribution service and then the phone's, the latter with the name in lower case.
  void Track(const std::string& eventName);
  // False if the deployment has no token for the event; nothing is sent then.
  bool TrackAttribution(const std::string& eventName);
  void LogToPhone(const std::string& eventName);

  // Set by the answer to the dependency check, which may arrive on another thread while the game
  // is reading it.
  std::atomic<bool> firebaseReady_ = false;
};

}  // namespace tumbro
