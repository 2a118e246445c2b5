/*
 * Gathers what happens in play and turns it into reports. A Host component passes on the frame and
 * pause events, which drive the played seconds and the app_start and app_end reports. Counters for
 * a single game live in the preferences: LogGameStart clears them, boosters and revivals raise
 * them, and LogGameEnd reads them. Level and tutorial events also go to the social network.
 */
#include "analytics/DORevora.h"

#include "analytics/ReportedEvents.h"
#include "analytics/Safely.h"
#include "analytics/SocialEvents.h"
#include "engine/rules/RevivalObject.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/ShamoManager.h"
#include "persistence/records/BoosterKinds.h"
#include "platform/files/Preferences.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

// Counted in preferences: a game that goes on another day goes on being counted.
constexpr const char* playTime = "playtime";
constexpr const char* playFrom = "playfrom";
constexpr const char* revivals = "revivalcount";
constexpr const char* used = "useitem";  // and the booster's number
constexpr const char* bought = "getitem";

int Count(const std::string& key) {
  return The<Preferences>().GetInt(key);
}

void AddTo(const std::string& key, int amount) {
  The<Preferences>().SetInt(key, Count(key) + amount);
}

// Name and number joined: booster 3 is counted under "useitem3" when used and "getitem3" when
// obtained.
std::string CounterOf(const char* counted, BoosterName name) {
  return counted + std::to_string(int(name));
}

// "used_charger_count" and so on
void TellCounts(TextProperties& game, const char* before, const char* counted) {
  for (const BoosterKind& kind : BoosterKinds::All()) {
    game.push_back({before + std::string(kind.tag) + "_count", Count(CounterOf(counted, kind.name))});
  }
}

// The play source isn't cleared here, because LogGameStart overwrites it right afterwards.
void ClearCounters() {
  Preferences& preferences = The<Preferences>();
  for (const char* key : {playTime, revivals}) preferences.SetInt(key, 0);
  for (const BoosterKind& kind : BoosterKinds::All()) {
    for (const char* counted : {used, bought}) preferences.SetInt(CounterOf(counted, kind.name), 0);
  }
}

// Gems matter only for the last kind: 5 gives "5gems", whereas free and video offers ignore the
// number.
std::string PriceText(RevivalPriceType type, int32_t gems) {
  if (type == RevivalPriceType::Free) return "free";
  return type == RevivalPriceType::RewardedAd ? "video" : std::to_string(gems) + "gems";
}

void LogToSocialNetwork(const char* name, const Properties& parameters) {
  Safely(name, [&] { The<SocialEvents>().LogAppEvent(name, parameters); });
}

}  // namespace

// Gives the reports a component's life cycle. It holds a plain reference, so the reports must
// outlive it.
class DORevora::Host : public Component {
 public:
  explicit Host(DORevora& reports) : reports_(reports) {}
  void Started() override {
    // Picks up the seconds stored by Left, so a game continued after a restart keeps its duration.
    reports_.timePlayed_ = Count(playTime);
    After(0, [this] { reports_.Resumed(); });
  }
  void Update() override { reports_.CountSeconds(); }
  void Paused(bool paused) override { paused ? reports_.Left() : reports_.Resumed(); }
  void Quitting() override { reports_.Left(); }

 private:
  DORevora& reports_;
};

void DORevora::Prepare() {
  The<World>().Kept().Add("DORevora").Add<Host>(*this);
}

// Resets only what is held in memory; the counters in the preferences stay.
void DORevora::Forget() {
  timePlayed_ = brickCount_ = 0;
  playLoc_.clear();
}

void DORevora::CountSeconds() {
  if (!The<GameData>().gameCanRun) return;
  int second = int(The<World>().clock.realTime);
  // Counts changes of the whole second. Frames at 10.2, 10.7 and 11.1 add one, at 11.1; a single
  // long frame from 11.1 to 14.0 also adds just one.
  if (std::exchange(lastCheckpoint_, second) != second) ++timePlayed_;
}

void DORevora::Resumed() {
  // Taken anew at each return, so app_end measures the latest stretch and not the time since
  // launch.
  appStartTime_ = The<World>().clock.realTime;
  Report("app_start");
}

void DORevora::Left() {
  // Stored on pausing as well as on quitting, since a paused app may not come back.
  The<Preferences>().SetInt(playTime, timePlayed_);
  int seconds = int(The<World>().clock.realTime - appStartTime_);
  // The exchange empties the brick count, so the next app_end starts from 0.
  Report("app_end", {{"duration", seconds}}, {{"bricks", std::exchange(brickCount_, 0)}});
}

void DORevora::LogGameStart(bool isChallenge) {
  timePlayed_ = 0;
  ClearCounters();
  // Must come before the report, which empties playLoc_. LogGameEnd reads the stored copy, even
  // after a restart.
  The<Preferences>().SetText(playFrom, playLoc_);
  Report(
      "game_start",
      {{"is_challenge", isChallenge}, {"source", std::exchange(playLoc_, {})}, {"skin", Skin()}, {"theme", Theme()}});
}

// Reads the counters without clearing them; the next LogGameStart does that.
void DORevora::LogGameEnd(GameEndReason reason, int32_t currentScore) {
  ShamoManager& shamo = The<ShamoManager>();
  TextProperties game{{"end_type", reason},
                      {"duration", timePlayed_},
                      {"score", currentScore},
                      {"source", The<Preferences>().GetText(playFrom)}};
  TellCounts(game, "used_", used);
  TellCounts(game, "exchange_", bought);
  game.push_back({"skin", Skin()});
  game.push_back({"theme", Theme()});
  game.push_back({"shamo_collected_from_game", shamo.GetTotalShamoDuringGame() + shamo.GetFinalShamoWithMutiplier()});
  Report("game_end", std::move(game),
         {{"revival_times", Count(revivals)},
          {"has_interstitial", hasInterstitial()},
          {"ig_level", The<GameData>().board.currentLevel}});
}

void DORevora::UseBooster(BoosterName name) {
  AddTo(CounterOf(used, name), 1);
  Report("usebooster", {{"type", name}, {"type_str", name}}, {{"ig_level", The<GameData>().board.currentLevel}});
}

void DORevora::GetBooster(BoosterName name, int32_t amount) {
  // No report of its own: the amount appears in game_end as an "exchange_" count.
  AddTo(CounterOf(bought, name), amount);
}

void DORevora::LogRevival(bool revived, const RevivalObject& price) {
  const GameData& game = The<GameData>();
  const UserPref& player = Player();
  // Read before the counter goes up, so it numbers the current offer: after two revivals both
  // accepting and declining report 3. Only accepting raises the stored count.
  int32_t times = Count(revivals) + 1;
  if (revived) AddTo(revivals, 1);
  Report("revival",
         {{"revival", revived ? "yes" : "no"},
          {"price", PriceText(price.revivalOfferPriceType, price.revivalIAPPrice)},
          {"plan_price", PriceText(price.assumedPriceType, price.assumedIAPPrice)},
          {"score", game.board.currentScore}},
         {{"times", times},
          {"best_score", player.userHighScore},
          {"best_score_winter", player.userHighScore_Winter},
          {"gem_times", player.cancelledGemRevivalCount},
          {"ig_level", game.board.currentLevel}});
}

void DORevora::RemoveBrick(int32_t brickId) {
  // Adds the brick's length, not 1, so "bricks" in app_end is a sum of lengths.
  brickCount_ += BrickLengthOf(brickId);
}

void DORevora::SetPlayButtonLocation(PlayButtonLocation source) {
  // Kept as text until the next LogGameStart uses it up; a game begun without a new location
  // reports an empty source.
  playLoc_ = TypeOf<PlayButtonLocation>()->Print(&source);
}

void DORevora::LogAchievedLevelEvent(LevelType type, int32_t level) {
  Report("levelup", {{"type", type}, {"type_str", type}, {"skin", Skin()}, {"theme", Theme()}}, {{"level", level}});
  // The social network gets type and level as one text, the printed type followed directly by the
  // number.
  std::string reached = TypeOf<LevelType>()->Print(&type) + std::to_string(level);
  LogToSocialNetwork("fb_mobile_level_achieved", {{"fb_level", reached}});
}

void DORevora::LogCompletedTutorialEvent(TutorialType type, int32_t success) {
  LogToSocialNetwork("fb_mobile_tutorial_completion",
                     {{"fb_content_id", TypeOf<TutorialType>()->Print(&type)}, {"fb_success", success}});
}

void DORevora::UpdateUserData() {
  const PlayerRecords& records = The<PlayerRecords>();
  const UserPref& player = Player();
  // One number carries both the coefficient and the algorithm: 5 is sent as 5 with the new one and
  // as -10005 with the other.
  int32_t coefficient = player.useNewAlgorithm ? player.baseCoefficient : -10000 - player.baseCoefficient;
  TextProperties texts{{"gems", player.gems},
                       {"high_score", player.userHighScore},
                       {"abtest1", coefficient},
                       {"abtest2", player.shiftCoefficient}};
  for (const BoosterKind& kind : BoosterKinds::All()) {
    auto* booster = records.gameBoosters.Find(kind.name);
    // A booster without a record is left out and not sent as 0.
    if (booster) texts.push_back({std::string(kind.tag) + "_count", booster->count});
  }
  NumberProperties numbers{{"piggy_count", player.piggyBankAmount},
                           {"rank", player.shamanRank},
                           {"high_score_winter", player.userHighScore_Winter}};
  ShamoManager& shamo = The<ShamoManager>();
  // The amount is added only once the manager is initialized; until then the property is missing
  // from the report.
  if (shamo.IsInitialized()) numbers.push_back({"shamo", shamo.GetShamoAmount(shamo_type::red)});
  ReportPlayer(std::move(texts), numbers);
}

}  // namespace tumbro
