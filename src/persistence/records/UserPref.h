// All that is known of the player between games. Saved files and the cloud know the fields by name, in this order.
#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "persistence/records/PuzzleSaveData.h"
#include "platform/base/DateTime.h"
#include "platform/files/Bytes.h"

namespace tumbro {

enum class ActivityTutorialStep : int32_t {  // flags
  None = 0,
  GuideInHome = 1,
  GuidePuzzlePiece1 = 2,
  GuidePuzzlePiece2 = 4,
  All = -1,
};
inline auto Names(ActivityTutorialStep*) {
  using Step = ActivityTutorialStep;
  return EnumNames<Step>{{"None", Step::None},
                         {"GuideInHome", Step::GuideInHome},
                         {"GuidePuzzlePiece1", Step::GuidePuzzlePiece1},
                         {"GuidePuzzlePiece2", Step::GuidePuzzlePiece2},
                         {"All", Step::All}};
}

struct UserPref {
  // Scores
  int32_t levelToLoad = 0;  // where a classic game starts
  int32_t userHighScore = 0;
  bool userHighScoreSentToServer = false;  // to the leaderboard
  DateTime userHighScoreLastBeaten;
  int32_t userTimedHighScore = 0;
  int32_t userMoveBasedHighScore = 0;  // not used

  // Settings
  bool soundFXOn = true;
  bool musicOn = true;
  bool vibrationOn = true;

  // Gems
  int32_t gems = 0;

  // Social ids
  bool facebookConnected = false;
  std::optional<std::string> userFacebookId;
  std::optional<std::string> userGSName;  // shown name

  // Rank and masks
  int32_t shamanRank = 1;
  int32_t currentXP = 0;
  int32_t shamanMaskIndex = 0;
  std::vector<int32_t> shamanMaskIndexesUnlocked = {0};
  bool shamanUnlockedInGame = false;  // from rank 4 on
  int32_t maskWindowShownCount = 0;

  // Tutorials
  bool tutorialPlayed = false;
  bool gameEndShown = false;           // not used
  bool boosterSmasherShown = false;    // not used
  bool boosterCollectorShown = false;  // not used

  // Boosters
  DateTime dateBoosterSuggestionLastShown;     // while the board was in danger
  std::array<int32_t, 16> boosterUsedTimes{};  // by the booster's number
  bool bonusInfoShown = false;                 // not used

  // Gifts, sign-in
  bool welcomeGiftGiven = false;
  int32_t gameCenterAutoConnectStatus = 0;  // 0 never tried, 2 tried by itself, 1 connected
  int32_t dR_LastDayGiven = -1;             // these are an earlier daily gift's
  DateTime dR_LastRewardDate;
  bool dR_ChargerGiven = false;
  bool dR_CollectorGiven = false;
  bool dR_SmasherGiven = false;

  // Counters
  DateTime firstGameOpen;
  DateTime lastTimeGameOpened;
  int32_t count_HomeScreenLoad = 0;
  int32_t count_TotalGameStart = 0;
  int32_t count_TotalGameEnd = 0;
  int32_t avg_Score = 0;

  // Rating the game
  DateTime rateAppLastShowed;
  bool rateAskingAllowed = true;

  // Welcome offer
  DateTime welcomeOfferStartDate;
  DateTime welcomeOfferEndDate;
  bool welcomeOfferCountDownStarted = false;
  bool welcomeOfferCountDownEnded = true;
  DateTime welcomeOfferPopupLastShown;
  std::string activeOfferPack = "None";
  int32_t welcomeOfferPackNo = 0;
  int32_t gemSpent = 0;

  // Rewarded videos
  DateTime watchRewardedLastTime;
  bool watchRewardedInGame = false;  // the last one

  // Data protection: -1 not known yet
  int32_t isGDPRArea = -1;                         // 0 no, 1 yes
  int32_t consentGiven = -1;                       // 1 yes
  int32_t consentInformationReportedToMopub = -1;  // 0 yes

  // Revival, piggy bank, presents
  int32_t tutorialRevivalCount = 0;  // free ones used
  int32_t piggyBankAmount = 0;
  DateTime piggyBankOfferEndDate;
  int32_t cancelledGemRevivalCount = 0;  // declined
  DateTime lastRewardDay_PiggyBank;
  int32_t amountLastRewardDay_PiggyBank = 0;  // gems from presents on that day
  int32_t tutorialPresentBlockCount = 0;
  DateTime watchRewardedAdLastTimeForPresent;
  DateTime lastDisplayDay_PresentPopup;

  // Winter, skins and themes
  int32_t userHighScore_Winter = 0;
  int32_t selectedSkinIndex = 0;  // 0 classic, 1 cat, 2 activity
  bool changeSkinButtonClicked = false;
  std::string currentActiveTheme;                   // empty for the normal one, "winter", "activity"
  int32_t selectedSkinIndex_PreviousSelection = 0;  // before the game last changed it
  bool winterThemeUsed = false;
  bool winterThemePresentedToPlayer = false;
  bool inGameSkinTutorialWatched = false;
  int32_t winterVersionUnlocked_BackwardCompatibility = 0;  // 0 undecided, 1 rank was below 3, 2 it was not

  // Cloud
  int32_t saveCount = 0;   // how often this record has been saved for the cloud
  std::string saveDataId;  // which line of saves this is: a GUID, made with a fresh record

  // Difficulty
  bool useNewAlgorithm = false;
  int32_t baseCoefficient = 1;
  int32_t shiftCoefficient = 0;  // the game server makes rows easier below 0, harder above

  // Popups, village
  DateTime piggyPopupLastShown;
  int32_t piggyPopupPromptState = 0;
  bool helperSpiritSeenBefore = false;
  bool tribeTutorialShown = false;
  std::string shamoAmountStorage;  // red and green, with ";" between

  // Daily reward
  int32_t currentRewardDay = -1;
  std::string rewardTypesMemorised;  // with ";" between
  std::string rewardAmounMemorised;  // with ";" between
  DateTime lastTimeGameOpenedandRewardsClaimed;

  // Dialogs, tutorial
  int32_t rateDialogState = -1;  // -1 none, 0 ready, 1 done, 2 never again, 3 later
  DateTime exitApp_offlineReward;
  int32_t tutorialStage = -1;

  // Season
  int32_t currentStar = 0;
  int32_t currentLevel = -1;  // the season's stage, not the game's
  int32_t battlePassId = -1;
  std::optional<Bytes> lastQuestPack;  // the quests read and write it
  DateTime lastDateOfSeasonAds;
  std::string newTribeRewardClaimed;
  int32_t questFTUEData = -1;

  // Developers, migration
  DateTime qA_DateTime;
  bool dataMigrationEnabled_ForChinese = false;
  bool isDone = false;    // the move from another edition
  bool inReview = false;  // not used

  // Offers and events
  DateTime lastTimeShowNoAdsNdayPanel;
  std::string trelmGMUserId;
  int32_t shamansTreasureEventId = -1;
  int32_t shamansTreasureEventCurrentGiftIndex = 0;
  DateTime shamansTreasurePopupLastOpenDate;
  DateTime themedOfferPopupLastOpenDate;
  DateTime shareWithFriendsPopupLastOpenDate;
  int32_t shareWithFriendsPopupShareNowButtonClickCount = 0;

  // Activity mode
  bool activityThemeUsed = false;
  bool activityTutorialPlayed_Ice = false;
  bool activityTutorialPlayed_Vine = false;
  bool activityTutorialPlayed_Stone = false;
  bool activityTutorialPlayed_Owl = false;
  std::optional<std::vector<std::optional<PuzzleSaveData>>> puzzleSaveDatas;  // by picture; none for one never opened
  int32_t currentSelectingPuzzleID = 0;
  int32_t numConsumableEnergy = 0;   // above what recharges by itself
  DateTime rechargeEnergyStartTime;  // the energy since then, up to the limit; never: full
  ActivityTutorialStep activityTutorialStep = ActivityTutorialStep::None;
  int32_t activityGuideShownCount = 0;
  DateTime activityGuideLastShownTime;
  int32_t currentHotUpdatedPuzzleStageNum = 0;  // downloaded ones

  static constexpr int MaxRechargeableEnergy = 5;
  static constexpr int SecondsPerEnergyRecharge = 900;
  static constexpr int ActivityGuideShownCountMax = 3;

  // The activity mode's energy. Whoever changes it saves the record.
  float NumRechargeableEnergy();
  float NumEnergy() { return float(numConsumableEnergy) + NumRechargeableEnergy(); }
  void SetEnergy(float energyNum);
  void AddEnergy(float energyNum) { SetEnergy(NumEnergy() + energyNum); }
  bool UseEnergy(const std::function<void()>& OnSuccess = {}, const std::function<void()>& OnNotEnough = {});
  std::string GetCurrentEnergyNumString();  // "3/5"
  std::string GetRechargeTimerString();     // "(07:30)" until the next one, empty when full

  bool AllPuzzleCleared() const;
  DateTime CurrentTime();  // in UTC; energy that recharges since a later moment begins now
  // So that each time means the same wherever it's read: moments in UTC, days as the calendar on the wall showed them.
  // Moments that were kept as local times count in today's zone.
  void FitEveryZone();

  static Type Describe();
};

}  // namespace tumbro
