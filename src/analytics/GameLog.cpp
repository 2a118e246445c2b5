/*
 * Turns the game's milestones into reports, each passed to those services that should hear of it:
 * the engine's, the attribution's, the phone's, the social network's and `DORevora`. `Track` is
 * the common way for milestones: the deployment must have a token for the event, and only then
 * does the phone's service hear of it too. Calls to the first four services run inside `Safely`,
 * while `DORevora` is called directly. Some methods also change the player's record or `GameData`,
 * so they do more than report.
 */
#include "analytics/GameLog.h"

#include "analytics/Attribution.h"
#include "analytics/DORevora.h"
#include "analytics/EngineAnalytics.h"
#include "analytics/MobileAnalytics.h"
#include "analytics/Safely.h"
#include "analytics/SocialEvents.h"
#include "engine/rules/RevivalObject.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/Log.h"

namespace tumbro {
namespace {

constexpr int tutorialVersion = 5;

void LogToEngine(const std::string& name, const Properties& values = {}) {
  Safely(name, [&] { The<EngineAnalytics>().CustomEvent(name, values); });
}

void LogToSocialNetwork(const std::string& name) {
  Safely(name, [&] { The<SocialEvents>().LogAppEvent(name); });
}

std::string LevelText() {
  return std::to_string(The<GameData>().board.currentLevel);
}

std::string PlayedGames() {
  return std::to_string(Player().count_TotalGameEnd);
}

// Tested from the top, as the first match wins: 50000 gives "af_Score50000", 49999 gives
// "af_Score10000" and 2000 gives "af_Score2000". Below 2000 there is no band, and the caller must
// expect null.
const char* ScoreBand(int32_t score) {
  if (score > 49999) return "af_Score50000";
  if (score > 9999) return "af_Score10000";
  if (score > 4999) return "af_Score5000";
  return score >= 2000 ? "af_Score2000" : nullptr;
}

}  // namespace

// An event that the deployment has no token for isn't sent.
bool GameLog::TrackAttribution(const std::string& eventName) {
  for (const auto& [name, token] : The<DeploymentSettings>().AttributionEvents) {
    // An entry without a token is passed over, not taken as the end of the search, so a later
    // entry of the same name can still count.
    if (name != eventName || token.empty()) continue;
    Safely(eventName, [&] { The<Attribution>().TrackEvent(eventName, token); });
    // True says that the event has a token, not that the service took the report.
    return true;
  }
  return false;
}

void GameLog::Track(const std::string& eventName) {
  // The token gates the phone's report as well: an event missing from the deployment's list
  // reaches neither service.
  if (!TrackAttribution(eventName)) return;
  std::string name = eventName;
  for (char& letter : name) {
    // The phone's service gets lower-case names, "af_Score2000" as "af_score2000". Only the
    // letters A to Z change, whatever the locale.
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  }
  LogToPhone(name);
}

void GameLog::LogToPhone(const std::string& name) {
  // Until the check in `FirebaseInit` has succeeded, events are dropped, not kept for later.
  if (firebaseReady_) Safely(name, [&] { The<MobileAnalytics>().LogEvent(name); });
}

void GameLog::FirebaseInit() {
  // The answer may come later and on another thread, which is why the flag is atomic. It captures
  // `this`, so the `GameLog` must still exist by then.
  auto checked = [this](const std::string& problem) {
    if (!problem.empty()) return LogError("Could not resolve all Firebase dependencies: " + problem);
    firebaseReady_ = true;
  };
  Safely("phones", [&] { The<MobileAnalytics>().CheckDependencies(checked); });
}

void GameLog::LogHomeScreenLoad() {
  UserPref& player = Player();
  DateTime now = DateTime::UtcNow();
  constexpr double day = 24 * 3600;
  // The count is raised only further down, so zero here marks the very first load. On later loads
  // a minimum date means that no earlier visit is known, and the days are left as they were.
  if (player.count_HomeScreenLoad == 0) {
    player.firstGameOpen = now;
  } else if (!player.lastTimeGameOpened.IsMinimum()) {
    // Dividing by a double keeps parts of a day: 129600 seconds give 1.5 before the value is
    // stored.
    The<GameData>().lastTimePlayedInDays = tumbro::Seconds(now - player.lastTimeGameOpened) / day;
  }
  ++player.count_HomeScreenLoad;
  // Saved before the report, so the count holds even if the report fails.
  SavePlayer();
  LogToEngine("HomeScreenLoad", {{"allTimeCount", player.count_HomeScreenLoad}});
}

void GameLog::LogGamePlayStart(bool isChallenge) {
  The<DORevora>().LogGameStart(isChallenge);
  LogToPhone("level_start");
  LogToEngine("GameStart", {{"isChallenge", false}});
}

void GameLog::LogGamePlayEnd(bool /*isChallenge*/, int32_t currentScore) {
  Track("af_GameEnd");
  // The band comes on top of "af_GameEnd": a game of 12000 points tracks that and "af_Score10000".
  if (const char* band = ScoreBand(currentScore)) Track(band);
  The<DORevora>().LogGameEnd(DORevora::GameEndReason::GAMEOVER, currentScore);
  LogToEngine("GameEnd", {{"levelno", LevelText()}, {"score", currentScore}});
}

void GameLog::LogTimedGamePlayStart(bool /*isChallenge*/) {
  LogToEngine("GameStartTimed", {{"isChallenge", false}});
}

// Timed games are told to the engine's service alone; they reach neither `Track` nor `DORevora`.
void GameLog::LogTimedGamePlayEnd(bool /*isChallenge*/, int32_t currentScore) {
  LogToEngine("GameEndTimed", {{"levelno", LevelText()}, {"score", currentScore}});
}

void GameLog::LogUseBooster(BoosterName name) {
  Track("af_Booster");
  // Each use counts twice: once for boosters as a whole and once under the word that
  // `BoosterKinds` has for this one.
  Track(std::string("af_") + BoosterKinds::Of(name).word);
  The<DORevora>().UseBooster(name);
}

void GameLog::LogRevival(const RevivalObject& price) {
  Track("af_Revival");
  // The way of paying adds a second event beside "af_Revival"; a price of another type leaves it
  // at the first.
  if (price.revivalOfferPriceType == RevivalPriceType::IAP) Track("af_Revival_P");
  if (price.revivalOfferPriceType == RevivalPriceType::RewardedAd) Track("af_Revival_V");
  The<DORevora>().LogRevival(true, price);
}

void GameLog::LogComboMoves(int32_t /*multiplier*/) {}

void GameLog::LogRewardedAdShown() {
  // `TrackAttribution` is called directly, so unlike with `Track` the phone's service doesn't hear
  // of adverts.
  TrackAttribution("af_rewarded");
  LogToEngine("rewarded");
  LogToSocialNetwork("af_rewarded");
}

void GameLog::LogInterstitialAdShown() {
  TrackAttribution("af_interstitial");
  LogToEngine("af_interstitial");
  LogToSocialNetwork("af_interstitial");
}

void GameLog::LogExtraTimeVideo(int32_t shamanRank, int32_t gameLevel) {
  LogToEngine("ExtraTimeVideo", {{"rank", shamanRank}, {"gameLevel", gameLevel}});
  // This already counts the video as a rewarded advert; a caller that also calls
  // `LogRewardedAdShown` would count it twice.
  LogRewardedAdShown();
}

void GameLog::LogShamoRewardedVideo() {
  LogInfo("### LogShamoRewardedVideo");
  Track("af_ShamoRV");
}

void GameLog::LogTutorialStarted() {
  LogToEngine("StartTutorial", {{"tutorialVersion", tutorialVersion}});
  LogToPhone("tutorial_begin");
}

void GameLog::LogTutorialAnimationAcknowledged() {
  LogToEngine("TutorialAnimAck", {{"tutorialVersion", tutorialVersion}});
}

void GameLog::LogTutorialFirstActionComplete() {
  LogToEngine("TutorialFirstAction", {{"tutorialVersion", tutorialVersion}});
}

void GameLog::LogTutorialPlayed() {
  Track("af_FTUE");
  LogToEngine("TutorialPlayed", {{"finished", true}});
  The<DORevora>().LogCompletedTutorialEvent(DORevora::TutorialType::FIRST_PLAY, 1);
  LogToPhone("tutorial_complete");
}

void GameLog::LogTutorialTribeStep(TribeTutorialStep step) {
  // The step's number becomes part of the event's name, so the third step after `STEP_0` is told
  // as "STEP_3".
  LogToEngine("STEP_" + std::to_string(int(step)), {{"tutorialVersion", tutorialVersion}});
}

void GameLog::LogRankUp(int32_t rank) {
  constexpr int32_t lastReported = 400;
  // Beyond rank 400 nobody is told, `DORevora` included.
  if (rank > lastReported) return;
  // Two digits keep the names alike: rank 7 is "af_Rank07" and rank 10 is "af_Rank10". Ranks
  // outside 2 to 10 skip only this event.
  if (rank >= 2 && rank <= 10) Track("af_Rank" + FormatNumber(rank, "D2"));
  LogToEngine("Rank_" + std::to_string(rank), {{"GamesPlayed", Player().count_TotalGameEnd}});
  The<DORevora>().LogAchievedLevelEvent(DORevora::LevelType::RANK, rank);
}

void GameLog::LogShamanUnlocked() {
  LogToEngine("ShamanUnlocked", {{"GamesPlayed", Player().count_TotalGameEnd}});
}

void GameLog::LogMaskSelectionOpened(const std::string& source) {
  ++Player().maskWindowShownCount;
  SavePlayer();
  LogToEngine("MaskWindowOpened", {{"sourcePage", source}});
}

void GameLog::LogMaskPurchased(int32_t index) {
  std::string rank = std::to_string(Player().shamanRank);
  LogToEngine("MaskBuy_" + std::to_string(index), {{"rank", rank}, {"playedGames", PlayedGames()}});
}

void GameLog::LogChangeSkin(int32_t skinId) {
  // Skin 1 is the one choice reported here; others pass without a trace.
  if (skinId == 1) Track("af_CatSkin");
}

void GameLog::LogUnlockWinter() {
  Track("af_UnlockWinter");
}

void GameLog::LogGemShopOpened(const std::string& source) {
  // The source is also remembered in `GameData`, where the next opening of the shop overwrites it.
  The<GameData>().buyGemOpenedSource = source;
  LogToEngine("ViewShop",
              {{"source", source}, {"gemSpentLifeTime", Player().gemSpent}, {"playedGames", PlayedGames()}});
  The<DORevora>().LogGemShopShow(source);
}

void GameLog::LogWelcomePackOpened(const std::string& source) {
  The<GameData>().buyPackOpenedSource = source;
  // The name follows the offer that is active at this moment, so call this before
  // `activeOfferPack` changes.
  LogToEngine(Player().activeOfferPack == "WelcomeOffer" ? "ViewPack_S" : "ViewPack_M",
              {{"source", source}, {"gemSpentLifeTime", Player().gemSpent}, {"playedGames", PlayedGames()}});
  The<DORevora>().LogOnSaleShow(source);
}

void GameLog::LogRateAction(const std::string& action) {
  const char* name = action == "Rate"     ? "RateWindowRated"
                     : action == "NotNow" ? "RateWindowNotNow"
                     : action == "Never"  ? "RateWindowNever"
                                          : nullptr;
  // Only the three actions above are known, spelled exactly so; another text reports nothing.
  if (!name) return;
  // Minutes with their fraction: a high score beaten 90 seconds ago gives 1.5. The stored time
  // must be in UTC for this to hold.
  double minutes = tumbro::Seconds(DateTime::UtcNow() - Player().userHighScoreLastBeaten) / 60;
  LogToEngine(name, {{"GameNoOfSession", The<GameData>().gameNoOfSession}, {"BeatHighScrFromMinutes", minutes}});
}

void GameLog::LogFacebookConnected(int32_t friendCount) {
  LogToEngine("FbLogin", {{"FriendCount", friendCount}});
}

void GameLog::RewardedGameEndWatched() {
  LogToEngine("VideoWatchedGameEnd", {{"source", "GameOver"}});
  // Besides its own event, this tells everything that a rewarded advert tells, so the caller
  // needn't.
  LogRewardedAdShown();
}

void GameLog::LogDailyReward(int32_t dayOfReward, const std::string& rewardType) {
  // The day is part of the event's name, and only some days get one: up to 30, and 61 to 79. Days
  // 31 to 60, and 80 onwards, are not told.
  bool told = dayOfReward <= 30 || (dayOfReward > 60 && dayOfReward < 80);
  if (!told) return;
  LogToEngine("DailyRew_" + std::to_string(dayOfReward),
              {{"GamesPlayed", Player().count_TotalGameEnd}, {"type", rewardType}});
}

void GameLog::LogDailyRewardChest_Clicked(int32_t dayOfReward) {
  LogToEngine("DR_Chest_Clicked", {{"DayOfReward", dayOfReward}});
}

void GameLog::LogRateWindowShow() {
  LogToEngine("RateWindowShow", {{"GameNoOfSession", The<GameData>().gameNoOfSession}});
}

void GameLog::LogFacebookInvite(int32_t friendCount) {
  LogToEngine("FbInvite", {{"FriendCount", friendCount}});
}

void GameLog::LogFacebookInviteFail() {
  LogToEngine("FbInviteFail");
}

}  // namespace tumbro
