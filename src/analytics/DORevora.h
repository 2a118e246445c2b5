// What the game reports to its analytics service; the village does so through `GameLog`. Whoever calls need not care: a
// report that fails is logged.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "platform/base/DateTime.h"

namespace tumbro {

enum class ATTStatus { NotDetermined, Restricted, Denied, Authorized };  // whether the player may be followed
enum class BoosterName : int32_t;
enum class GemEarnedSources : int32_t;
enum class GemSinkSources : int32_t;
enum class CardRarity : int32_t;
struct RevivalObject;

class DORevora {
 public:
  // Events carry the members' names.
  enum class PlayButtonLocation { HOME, GAMEOVER };
  enum class GameEndReason { RESTART, EXIT, GAMEOVER };
  enum class TutorialType { FIRST_PLAY, SECOND_PLAY, REVIVAL, REWARD_BLOCK_WATCH };
  enum class LevelType { IN_GAME_LEVEL, RANK };
  enum class VideoAdsAction { REQUEST, IMPRESSION, REWARDED, CLOSE, CLICK };
  enum class VideoAdsPlacement {
    NONE,
    MAIN_SCREEN,
    VIDEO_IN_GAME_1,
    VIDEO_IN_GAME_2,
    VIDEO_IN_GAME_3,
    VIDEO_IN_GAME_4,
    VIDEO_IN_GAME_5,
    VIDEO_IN_GAME_6,
    VIDEO_IN_GAME_7
  };
  enum class InterstitialAdsAction { REQUEST, IMPRESSION, CHANCE, CLOSE, CLICK };
  enum class InterstitialAdsPlacement { NONE, GAME_OVER };
  enum class BoosterType { SMASHER = 1, CHARGER, COLLECTOR };  // the values of BoosterName
  enum class SceneName { HOME, IN_GAME, RESULT_IN_GAME };
  enum class ButtonName {
    ELIXIR_HOME,
    ELIXIR_IN_GAME,
    REVIVE_WATCH,
    PRESENT_BLOCK,
    HELPER_SPIRIT,
    DOUBLE_SHAMO,
    DOUBLE_OFFLINE_REWARD
  };
  enum class ButtonResult { SUCCESS, BUSY, UNAVAILABLE, PENDING };
  enum class VideoBlockAction { SHOW_BLOCK, MATCH_BLOCK, COLLECT, TIMEOUT, POPUP_SHOW, POPUP_CLICK, POPUP_CLOSE };
  enum class PiggyBankSource { GAMEOVER, VIDEO_BLOCK };
  enum class SkinSelectionButton { HOME, TUTORIAL, INGAME, GAMEOVER };
  enum class MaskSelectionButton { HOME };
  enum class ThemeSelectionButton { HOME, AUTO };
  enum class ButtonClick { HOME, SHARE };
  enum class ApiType { SYNC, CONFIG };
  enum class EventEndAction { Puzzle, Playing, AppEnd, Classic, Winter, Other, Activity };
  enum class LevelPlayingSource { HomePage, PuzzleGame };
  enum class RatePopupResult { NONE, GO_TO_STORE, SEND_FEEDBACK, LATER };
  enum class RatePopupCloseType { NONE = -1, FIRST_INTERFACE, INTERFACE_1_3, INTERFACE_4_5 };
  enum class QuestResult { NONE, QUEST_COMPLETE, STAGE_COMPLETE };
  enum class QuestState { OPEN, SUCCESS };

  // Games and boosters
  void LogGameStart(bool isChallenge);
  void LogGameEnd(GameEndReason, int32_t currentScore);
  void UseBooster(BoosterName);
  void GetBooster(BoosterName, int32_t amount);
  void LogRevival(bool revived, const RevivalObject&);
  void RemoveBrick(int32_t brickId);
  void SetPlayButtonLocation(PlayButtonLocation);
  void LogAchievedLevelEvent(LevelType, int32_t level);
  void LogCompletedTutorialEvent(TutorialType, int32_t success);

  // Screens, buttons, looks
  void SetScene(SceneName);
  void LogSetting(const std::string& source);
  void LogButtonClick(ButtonClick, const std::string& source);
  void LogDangerShow(const std::string& type);
  void LogDangerClick(const std::string& type);
  void LogSkinButtonClicked(SkinSelectionButton);
  void LogSkinSelected(int32_t skinIndex);
  void LogSkinSelected(int32_t skinIndex, SkinSelectionButton);
  void LogMaskButtonClicked(MaskSelectionButton);
  void LogMaskSelected(bool buy, int32_t maskIndex);
  void LogThemeSelected(ThemeSelectionButton, const std::string& theme);
  void LogSharePopup(bool isShown, bool share);
  void LogRate(const std::string& step, const std::string& type, int32_t rate, RatePopupResult, int32_t versionId,
               RatePopupCloseType);

  // Gems, shop, offers, piggy bank
  void LogGemsAdd(GemEarnedSources, int32_t count);
  void LogGemsSub(GemSinkSources, int32_t count);
  void LogGemsSub(GemSinkSources, BoosterType, int32_t count);
  void LogGemShopShow(const std::string& source);
  void LogOnSaleShow(const std::string& source);
  void LogPiggyBankCharged();
  void LogPiggyBankAdd(int32_t count, PiggyBankSource);
  void LogPiggyBankTimeout(int32_t count);
  void LogPiggyBankClick(bool opened);

  // Videos and presents. An empty network or reason counts as none.
  void PressButton(ButtonName, ButtonResult);
  void LogVideoAds(VideoAdsPlacement, VideoAdsAction, const std::string& network = {}, const std::string& reason = {},
                   int32_t multiplier = 1);
  void LogInterstitialAds(InterstitialAdsPlacement, InterstitialAdsAction, const std::string& network = {},
                          const std::string& reason = {});
  void LogVideoBlock(VideoBlockAction);

  // Season, daily reward, cards
  void LogQuest(int32_t id, int32_t stage, QuestState, QuestResult);
  void LogDailyReward(int32_t dayNumber);
  void LogCardSystemCardSummon(const std::string& cardName, const std::string& setName, CardRarity,
                               const std::string& source);
  void LogCardSystemWildCardSummon(int32_t count);
  void LogCardSystemWildCardUse(const std::string& cardName, const std::string& setName);
  void LogCardSystemCardSetComplete(const std::string& setName);
  void LogCardSystemCardSetClick(const std::string& setName);
  void LogCardSystemCollectionsPanelOpened();

  // Activity levels and jigsaw
  int32_t levelEndAdd5Step1 = 0;  // extra steps taken in this level: from the offer,
  int32_t levelEndAdd5Step2 = 0;  // and from the last-chance offer
  void LogActivityEventStart(int32_t puzzleId, int32_t chipsNum);
  void LogActivityEventEnd(EventEndAction);
  void SetActivityLevelPlayingValues(int32_t puzzleId, int32_t levelId, LevelPlayingSource);
  void LogActivityLevelPlaying();
  void LogActivityLevelEnd(int32_t levelEndResult, int32_t levelEndLeftStep);
  void LogActivityPuzzlePlaying(int32_t puzzleId, int32_t step, int32_t chips, const std::string& action);
  void LogActivityPuzzleEnd(int32_t puzzleId, int32_t step, int32_t chips, const std::string& action);
  void LogActivityPuzzleFullFill(int32_t puzzleId);

  // Timed offers
  void LogShamanTreasurePanelOpened(int32_t id, int32_t stage, const std::string& placement,
                                    const std::string& openType);
  void LogShamanTreasureGiftGiven(int32_t id, int32_t stage, const std::string& placement, const std::string& giftType,
                                  const std::string& product);
  void LogThemedOfferPanelOpened(int32_t id, const std::string& offerName, const std::string& placement,
                                 const std::string& openType, const std::string& segment);

  // Servers and the player's properties
  void LogApiCall(ApiType, bool isSuccess, const std::string& error, float seconds);
  void LogPlayerId(const std::string& type, const std::string& id);
  void UpdateUserData();
  void LogATTStatus(ATTStatus, const std::string& idfa);

  // For whoever hunts a fault or sets up a network of adverts; the game itself has no use for them.
  void LogVideoBlockChance(int32_t cond1, int32_t cond2, int32_t cond3, int32_t cond4);  // once in two minutes
  struct AdDebug {
    std::string adUnit, event;
    bool isInterstitial = false;
    std::string error;
    int32_t tryCount = 0;
    float duration = 0;
    std::string requestId, networkName, source;
  };
  void LogAdDebug(const AdDebug&);
  void ReportDebug(const std::string& type, const std::string& from);

  // The videos tell whether an advert between screens is at hand.
  std::function<bool()> hasInterstitial = [] { return false; };

  void Prepare();  // from now on it notices when the player comes and goes
  void Forget();   // the player's account is being deleted

 private:
  class Host;

  void CountSeconds();
  void Resumed();
  void Left();
  void LogGems(const std::string& action, int32_t count, const char* type);

  int32_t timePlayed_ = 0;      // seconds in this game
  int32_t lastCheckpoint_ = 0;  // the second last counted into that
  float appStartTime_ = 0;
  int32_t brickCount_ = 0;  // the length of all that have been cleared since the player came
  std::string playLoc_;     // the button that leads into the next game
  SceneName currentScene_ = SceneName::HOME;
  SkinSelectionButton skinSelectionSource_ = SkinSelectionButton::HOME;
  MaskSelectionButton maskSelectionSource_ = MaskSelectionButton::HOME;

  DateTime lastLogTime_;  // of a present's chance

  int32_t levelPlayingPuzzleId_ = 0;
  int32_t levelPlayingLevelId_ = 0;
  LevelPlayingSource levelPlayingSource_ = LevelPlayingSource::HomePage;
  bool activityLevelPlayingLogged_ = false;
};

}  // namespace tumbro
