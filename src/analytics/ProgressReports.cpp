// The season, cards, activity levels, timed offers and servers.
#include "analytics/ReportedEvents.h"

namespace tumbro {

// State and result are cast to their numbers and go in the number list. In the text list an enum
// would be sent by its printed name instead.
void DORevora::LogQuest(int32_t id, int32_t stage, QuestState state, QuestResult result) {
  Report("season_pass", {}, {{"id", id}, {"stage", stage}, {"step", int32_t(state)}, {"if_success", int32_t(result)}});
}

void DORevora::LogDailyReward(int32_t dayNumber) {
  // The empty braces are the text list. The day has to stand in the second list to arrive as a
  // number.
  Report("daily_reward", {}, {{"day", dayNumber}});
}

void DORevora::LogCardSystemCardSummon(const std::string& cardName, const std::string& setName, CardRarity rarity,
                                       const std::string& source) {
  constexpr CardRarity common{1};
  // Rarity 1 alone counts as common; any other value, 0 included, is reported as golden.
  const char* type = rarity == common ? "common" : "golden";
  Report("card_summon", {{"card_name", cardName}, {"set_name", setName}, {"type", type}, {"source", source}});
}

void DORevora::LogCardSystemWildCardSummon(int32_t count) {
  // The count travels as a number here, unlike the counts in the gem events, which are sent as
  // text.
  Report("wildcard_summon", {}, {{"count", count}});
}

void DORevora::LogCardSystemWildCardUse(const std::string& cardName, const std::string& setName) {
  Report("wildcard_use", {{"card_name", cardName}, {"set_name", setName}});
}

void DORevora::LogCardSystemCardSetComplete(const std::string& setName) {
  Report("cardset_complete", {{"set_name", setName}});
}

void DORevora::LogCardSystemCardSetClick(const std::string& setName) {
  Report("cardset_click", {{"set_name", setName}});
}

void DORevora::LogCardSystemCollectionsPanelOpened() {
  Report("collection_open");
}

void DORevora::LogActivityEventStart(int32_t puzzleId, int32_t chipsNum) {
  // With a single list everything is text: puzzle 7 goes out as "7". The keys keep their capitals,
  // so they differ from `puzzle_id` and `chips` in the puzzle events below.
  Report("event_start", {{"Puzzle_id", puzzleId}, {"Chips", chipsNum}});
}

void DORevora::LogActivityEventEnd(EventEndAction action) {
  Report("event_end", {{"action", action}});
}

// Sends nothing. It stores what `LogActivityLevelPlaying` and `LogActivityLevelEnd` will tell, so
// it has to be called before them for each level played.
void DORevora::SetActivityLevelPlayingValues(int32_t puzzleId, int32_t levelId, LevelPlayingSource source) {
  levelPlayingPuzzleId_ = puzzleId;
  levelPlayingLevelId_ = levelId;
  levelPlayingSource_ = source;
  // Clearing the flag lets the next `LogActivityLevelPlaying` through, even if puzzle and level
  // are the same as before.
  activityLevelPlayingLogged_ = false;
}

void DORevora::LogActivityLevelPlaying() {
  // The exchange sets the flag and gives back its old value: the first call after
  // `SetActivityLevelPlayingValues` reports, and repeated ones return here.
  if (std::exchange(activityLevelPlayingLogged_, true)) return;
  // The ids are only read, because the level's end still needs them. The source is used up and
  // falls back to `HomePage`.
  Report("level_playing", {{"puzzle_id", levelPlayingPuzzleId_},
                           {"level_id", levelPlayingLevelId_},
                           {"source", std::exchange(levelPlayingSource_, LevelPlayingSource::HomePage)}});
}

void DORevora::LogActivityLevelEnd(int32_t levelEndResult, int32_t levelEndLeftStep) {
  // Each stored value is taken and reset in one step, so nothing leaks into the next level. A
  // second end without new playing values would report -1 for both ids and 0 for both counters.
  Report("level_end", {{"puzzle_id", std::exchange(levelPlayingPuzzleId_, -1)},
                       {"level_id", std::exchange(levelPlayingLevelId_, -1)},
                       {"Add5Step1", std::exchange(levelEndAdd5Step1, 0)},
                       {"Add5Step2", std::exchange(levelEndAdd5Step2, 0)},
                       {"result", levelEndResult},
                       {"LeftStep", levelEndLeftStep}});
}

void DORevora::LogActivityPuzzlePlaying(int32_t puzzleId, int32_t step, int32_t chips, const std::string& action) {
  // Step and chips are sent as text too, since they stand in the first list.
  Report("puzzle_playing", {{"puzzle_id", puzzleId}, {"step", step}, {"chips", chips}, {"action", action}});
}

void DORevora::LogActivityPuzzleEnd(int32_t puzzleId, int32_t step, int32_t chips, const std::string& action) {
  Report("puzzle_end", {{"puzzle_id", puzzleId}, {"step", step}, {"chips", chips}, {"action", action}});
}

void DORevora::LogActivityPuzzleFullFill(int32_t puzzleId) {
  Report("puzzle_fulfill", {{"puzzle_id", puzzleId}});
}

void DORevora::LogShamanTreasurePanelOpened(int32_t id, int32_t stage, const std::string& placement,
                                            const std::string& openType) {
  // The opening type fills both `type` and `type_str`, while id and stage stay numbers.
  Report("treasure_show", {{"placement", placement}, {"type", openType}, {"type_str", openType}},
         {{"id", id}, {"stage", stage}});
}

void DORevora::LogShamanTreasureGiftGiven(int32_t id, int32_t stage, const std::string& placement,
                                          const std::string& giftType, const std::string& product) {
  // The action is fixed, as this event is sent only for a claim. The product is sent even when it
  // is empty, because an empty text still counts as a text.
  Report(
      "treasure_claim",
      {{"placement", placement}, {"type", giftType}, {"type_str", giftType}, {"product", product}, {"action", "CLAIM"}},
      {{"id", id}, {"stage", stage}});
}

void DORevora::LogThemedOfferPanelOpened(int32_t id, const std::string& offerName, const std::string& placement,
                                         const std::string& openType, const std::string& segment) {
  // Only the id is a number; the other five are text, with `openType` given twice.
  Report(
      "offer_show",
      {{"name", offerName}, {"placement", placement}, {"type", openType}, {"type_str", openType}, {"segment", segment}},
      {{"id", id}});
}

void DORevora::LogApiCall(ApiType type, bool isSuccess, const std::string& error, float seconds) {
  const char* result = isSuccess ? "SUCCESS" : "FAIL";
  // The enum is printed as SYNC or CONFIG. On success `ApiCalled` passes an empty error, which is
  // still sent, and the duration becomes text through `FormatNumber`.
  Report("api", {{"type", type}, {"type_str", type}, {"result", result}, {"error", error}, {"duration", seconds}});
}

void DORevora::LogPlayerId(const std::string& type, const std::string& id) {
  // The id itself goes under `result`; `type` says which kind of id it is.
  Report("player_id", {{"type", type}, {"type_str", type}, {"result", id}});
}

}  // namespace tumbro
