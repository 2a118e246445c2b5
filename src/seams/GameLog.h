// The older list of reports: play statistics and milestones. It passes on to DORevora what both report.
#pragma once
#include <cstdint>
#include <map>
#include <string>

namespace tumbro {

enum class BoosterName : int32_t;
struct RevivalObject;

class GameLog {
 public:
  enum class TribeTutorialStep { STEP_0, STEP_1, STEP_2, STEP_3, STEP_4, STEP_5 };

  virtual ~GameLog() = default;

  virtual void FirebaseInit() {}
  virtual void LogHomeScreenLoad() {}

  virtual void LogGamePlayStart(bool /*isChallenge*/) {}
  virtual void LogGamePlayEnd(bool /*isChallenge*/, int32_t /*currentScore*/) {}
  virtual void LogTimedGamePlayStart(bool /*isChallenge*/) {}
  virtual void LogTimedGamePlayEnd(bool /*isChallenge*/, int32_t /*currentScore*/) {}
  virtual void LogUseBooster(BoosterName) {}
  virtual void LogRevival(const RevivalObject&) {}
  virtual void LogComboMoves(int32_t /*multiplier*/) {}

  virtual void LogRewardedAdShown() {}
  virtual void LogInterstitialAdShown() {}
  virtual void LogExtraTimeVideo(int32_t /*shamanRank*/, int32_t /*gameLevel*/) {}
  virtual void LogShamoRewardedVideo() {}

  virtual void LogTutorialStarted() {}
  virtual void LogTutorialAnimationAcknowledged() {}
  virtual void LogTutorialFirstActionComplete() {}
  virtual void LogTutorialPlayed() {}
  virtual void LogTutorialTribeStep(TribeTutorialStep) {}

  virtual void LogRankUp(int32_t /*rank*/) {}
  virtual void LogShamanUnlocked() {}
  virtual void LogMaskSelectionOpened(const std::string& /*source*/) {}
  virtual void LogMaskPurchased(int32_t /*index*/) {}
  virtual void LogChangeSkin(int32_t /*skinId*/) {}
  virtual void LogUnlockWinter() {}

  virtual void LogGemShopOpened(const std::string& /*source*/) {}
  virtual void LogWelcomePackOpened(const std::string& /*source*/) {}
  virtual void LogRateAction(const std::string& /*action*/) {}
  virtual void LogFacebookConnected(int32_t /*friendCount*/) {}

  virtual void LogIntoTribe() {}
  virtual void LogMapEntered(int32_t /*shamo*/, int32_t /*gem*/, int32_t /*wisdom*/, const std::string& /*source*/) {}
  virtual void LogTribe(const std::map<std::string, std::string>& /*elementInfo*/,
                        const std::map<std::string, int32_t>& /*intProps*/, bool /*sendDataForUserInfo*/) {}
  virtual void LogUnlockTribe(int32_t /*tribeId*/, int32_t /*shamo*/, int32_t /*gem*/, int32_t /*wisdom*/) {}
  virtual void LogUpgradeBuilding(int32_t /*tribeId*/, const std::string& /*buildingName*/, int32_t /*buildingLevel*/,
                                  int32_t /*shamo*/, int32_t /*gem*/, int32_t /*wisdom*/) {}
  virtual void LogCollectShamo(int32_t /*tribeId*/, const std::string& /*buildingName*/, int32_t /*buildingLevel*/,
                               int32_t /*shamoCollected*/, int32_t /*gem*/, int32_t /*wisdom*/) {}
};

}  // namespace tumbro
