#include "analytics/DORevora.h"

#include "analytics/ReportedEvents.h"
#include "analytics/Safely.h"
#include "analytics/SocialEvents.h"
#include "engine/play/GameData.h"
#include "engine/play/RevivalObject.h"
#include "persistence/Player.h"
#include "persistence/ShamoManager.h"
#include "platform/files/Preferences.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

// Counted in preferences: a game that goes on another day goes on being counted.
constexpr const char* playTime = "playtime";
constexpr const char* playFrom = "playfrom";
constexpr const char* revivals = "revivalcount";
constexpr std::array used = {"useitem1", "useitem2", "useitem3"};
constexpr std::array bought = {"getitem1", "getitem2", "getitem3"};

int Count(const char* key) {
  return The<Preferences>().GetInt(key);
}

void AddTo(const char* key, int amount) {
  The<Preferences>().SetInt(key, Count(key) + amount);
}

int CounterOf(BoosterName name) {
  return int(name) - int(BoosterName::CleanBoard);
}

void ClearCounters() {
  Preferences& preferences = The<Preferences>();
  for (const char* key : {playTime, revivals}) preferences.SetInt(key, 0);
  for (const char* key : used) preferences.SetInt(key, 0);
  for (const char* key : bought) preferences.SetInt(key, 0);
}

std::string PriceText(RevivalPriceType type, int32_t gems) {
  if (type == RevivalPriceType::Free) return "free";
  return type == RevivalPriceType::RewardedAd ? "video" : std::to_string(gems) + "gems";
}

void LogToSocialNetwork(const char* name, const Properties& parameters) {
  Safely(name, [&] { The<SocialEvents>().LogAppEvent(name, parameters); });
}

}  // namespace

class DORevora::Host : public Component {
 public:
  explicit Host(DORevora& reports) : reports_(reports) {}
  void Started() override {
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

void DORevora::Forget() {
  timePlayed_ = brickCount_ = 0;
  playLoc_.clear();
}

void DORevora::CountSeconds() {
  if (!The<GameData>().gameCanRun) return;
  int second = int(The<World>().clock.realTime);
  if (std::exchange(lastCheckpoint_, second) != second) ++timePlayed_;
}

void DORevora::Resumed() {
  appStartTime_ = The<World>().clock.realTime;
  Report("app_start");
}

void DORevora::Left() {
  The<Preferences>().SetInt(playTime, timePlayed_);
  int seconds = int(The<World>().clock.realTime - appStartTime_);
  Report("app_end", {{"duration", seconds}}, {{"bricks", std::exchange(brickCount_, 0)}});
}

void DORevora::LogGameStart(bool isChallenge) {
  timePlayed_ = 0;
  ClearCounters();
  The<Preferences>().SetText(playFrom, playLoc_);
  Report(
      "game_start",
      {{"is_challenge", isChallenge}, {"source", std::exchange(playLoc_, {})}, {"skin", Skin()}, {"theme", Theme()}});
}

void DORevora::LogGameEnd(GameEndReason reason, int32_t currentScore) {
  ShamoManager& shamo = The<ShamoManager>();
  Report("game_end",
         {{"end_type", reason},
          {"duration", timePlayed_},
          {"score", currentScore},
          {"source", The<Preferences>().GetText(playFrom)},
          {"used_charger_count", Count(used[1])},
          {"used_collector_count", Count(used[2])},
          {"used_smasher_count", Count(used[0])},
          {"exchange_charger_count", Count(bought[1])},
          {"exchange_collector_count", Count(bought[2])},
          {"exchange_smasher_count", Count(bought[0])},
          {"skin", Skin()},
          {"theme", Theme()},
          {"shamo_collected_from_game", shamo.GetTotalShamoDuringGame() + shamo.GetFinalShamoWithMutiplier()}},
         {{"revival_times", Count(revivals)},
          {"has_interstitial", hasInterstitial()},
          {"ig_level", The<GameData>().board.currentLevel}});
}

void DORevora::UseBooster(BoosterName name) {
  AddTo(used[CounterOf(name)], 1);
  Report("usebooster", {{"type", name}, {"type_str", name}}, {{"ig_level", The<GameData>().board.currentLevel}});
}

void DORevora::GetBooster(BoosterName name, int32_t amount) {
  AddTo(bought[CounterOf(name)], amount);
}

void DORevora::LogRevival(bool revived, const RevivalObject& price) {
  const GameData& game = The<GameData>();
  const UserPref& player = Player();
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
  brickCount_ += BrickLengthOf(brickId);
}

void DORevora::SetPlayButtonLocation(PlayButtonLocation source) {
  playLoc_ = TypeOf<PlayButtonLocation>()->Print(&source);
}

void DORevora::LogAchievedLevelEvent(LevelType type, int32_t level) {
  Report("levelup", {{"type", type}, {"type_str", type}, {"skin", Skin()}, {"theme", Theme()}}, {{"level", level}});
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
  int32_t coefficient = player.useNewAlgorithm ? player.baseCoefficient : -10000 - player.baseCoefficient;
  TextProperties texts{{"gems", player.gems},
                       {"high_score", player.userHighScore},
                       {"abtest1", coefficient},
                       {"abtest2", player.shiftCoefficient}};
  using Named = std::pair<const char*, BoosterName>;
  for (auto& [property, name] : {Named{"charger_count", BoosterName::BlowingBrick},
                                 {"collector_count", BoosterName::CleanColor},
                                 {"smasher_count", BoosterName::CleanBoard}}) {
    if (auto* booster = records.gameBoosters.Find(name)) texts.push_back({property, booster->count});
  }
  NumberProperties numbers{{"piggy_count", player.piggyBankAmount},
                           {"rank", player.shamanRank},
                           {"high_score_winter", player.userHighScore_Winter}};
  ShamoManager& shamo = The<ShamoManager>();
  if (shamo.IsInitialized()) numbers.push_back({"shamo", shamo.GetShamoAmount(shamo_type::red)});
  ReportPlayer(std::move(texts), numbers);
}

}  // namespace tumbro
