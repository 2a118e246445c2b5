// What the parts of `DORevora` share: how an event is sent, and the names of what it tells.
#pragma once
#include <array>
#include <optional>
#include <string>

#include "analytics/DORevora.h"
#include "analytics/Properties.h"

namespace tumbro {

// A failure is logged and reaches nobody.
void Report(const char* event, TextProperties = {}, const NumberProperties& = {});
// Describes the player instead of an event, so it takes no event name. Neither list has a default
// here.
void ReportPlayer(TextProperties, const NumberProperties&);

// Empty for an index without a name; handed on as a property, that drops the event.
std::optional<std::string> SkinName(int32_t index);
std::optional<std::string> Skin();  // the chosen one
// Takes a copy because it changes the letters in place.
std::string ThemeName(std::string theme);
std::string Theme();

// The pointer only picks the overload and is never read. A plain array holds no values, so a
// name's position stands for the enumerator: one added in the middle of an enum needs its name at
// the same place here.
inline auto Names(ATTStatus*) {
  return std::array{"NotDetermined", "Restricted", "Denied", "Authorized"};
}
inline auto Names(DORevora::PlayButtonLocation*) {
  return std::array{"HOME", "GAMEOVER"};
}
// `GameEnded` uses the first two; a game over is reported through `GameLog` there.
inline auto Names(DORevora::GameEndReason*) {
  return std::array{"RESTART", "EXIT", "GAMEOVER"};
}
inline auto Names(DORevora::TutorialType*) {
  return std::array{"FIRST_PLAY", "SECOND_PLAY", "REVIVAL", "REWARD_BLOCK_WATCH"};
}
inline auto Names(DORevora::LevelType*) {
  return std::array{"IN_GAME_LEVEL", "RANK"};
}
// REQUEST has a name, but `LogVideoAds` returns before it would be sent.
inline auto Names(DORevora::VideoAdsAction*) {
  return std::array{"REQUEST", "IMPRESSION", "REWARDED", "CLOSE", "CLICK"};
}
// `LogVideoAds` leaves the placement out for NONE, so that text isn't sent from there.
inline auto Names(DORevora::VideoAdsPlacement*) {
  return std::array{"NONE",
                    "MAIN_SCREEN",
                    "VIDEO_IN_GAME_1",
                    "VIDEO_IN_GAME_2",
                    "VIDEO_IN_GAME_3",
                    "VIDEO_IN_GAME_4",
                    "VIDEO_IN_GAME_5",
                    "VIDEO_IN_GAME_6",
                    "VIDEO_IN_GAME_7"};
}
// As with videos, a REQUEST isn't reported by `LogInterstitialAds`.
inline auto Names(DORevora::InterstitialAdsAction*) {
  return std::array{"REQUEST", "IMPRESSION", "CHANCE", "CLOSE", "CLICK"};
}
inline auto Names(DORevora::InterstitialAdsPlacement*) {
  return std::array{"NONE", "GAME_OVER"};
}
inline auto Names(DORevora::BoosterType*) {
  using Type = DORevora::BoosterType;
  // Each name is tied to its value, so the order here doesn't matter. `BoosterBought` casts a
  // `BoosterName` to this type, which makes the values the thing to keep right.
  return EnumNames<Type>{{"SMASHER", Type::SMASHER}, {"CHARGER", Type::CHARGER}, {"COLLECTOR", Type::COLLECTOR}};
}
// Sent as `page_name` when a scene is shown, and as `placement` by most piggy bank events.
inline auto Names(DORevora::SceneName*) {
  return std::array{"HOME", "IN_GAME", "RESULT_IN_GAME"};
}
inline auto Names(DORevora::ButtonName*) {
  return std::array{"ELIXIR_HOME",   "ELIXIR_IN_GAME", "REVIVE_WATCH",         "PRESENT_BLOCK",
                    "HELPER_SPIRIT", "DOUBLE_SHAMO",   "DOUBLE_OFFLINE_REWARD"};
}
inline auto Names(DORevora::ButtonResult*) {
  return std::array{"SUCCESS", "BUSY", "UNAVAILABLE", "PENDING"};
}
// Sent as the `step` of `video_block`. Clearing a present gives MATCH_BLOCK, taking it COLLECT.
inline auto Names(DORevora::VideoBlockAction*) {
  return std::array{"SHOW_BLOCK", "MATCH_BLOCK", "COLLECT", "TIMEOUT", "POPUP_SHOW", "POPUP_CLICK", "POPUP_CLOSE"};
}
inline auto Names(DORevora::PiggyBankSource*) {
  return std::array{"GAMEOVER", "VIDEO_BLOCK"};
}
// Kept after a click as well, so that a later selection can name the button it came from.
inline auto Names(DORevora::SkinSelectionButton*) {
  return std::array{"HOME", "TUTORIAL", "INGAME", "GAMEOVER"};
}
inline auto Names(DORevora::MaskSelectionButton*) {
  return std::array{"HOME"};
}
inline auto Names(DORevora::ThemeSelectionButton*) {
  return std::array{"HOME", "AUTO"};
}
inline auto Names(DORevora::ButtonClick*) {
  return std::array{"HOME", "SHARE"};
}
// `ApiCalled` tells a sync as SYNC and every other call as CONFIG.
inline auto Names(DORevora::ApiType*) {
  return std::array{"SYNC", "CONFIG"};
}
// These names are in mixed case, unlike most lists here, and are sent exactly so.
inline auto Names(DORevora::EventEndAction*) {
  return std::array{"Puzzle", "Playing", "AppEnd", "Classic", "Winter", "Other", "Activity"};
}
// `HomePage` is also what the stored source returns to after each `level_playing` report.
inline auto Names(DORevora::LevelPlayingSource*) {
  return std::array{"HomePage", "PuzzleGame"};
}

}  // namespace tumbro
