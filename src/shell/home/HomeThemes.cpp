/*
 * Reads and stores the chosen theme and tells which ones this player may enter. Being open and
 * being built are separate questions, and both must be answered with yes before StoreTheme keeps a
 * theme or IsNew calls it new.
 */
#include "shell/home/HomeThemes.h"

#include "hud/results/ModesManager.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

// Indexed by HomeTheme, so both must keep the same order. These names are what the player's record
// holds.
constexpr std::array names{"activity", "", "winter"};

}  // namespace

HomeTheme ActiveTheme() {
  const std::string& active = Player().currentActiveTheme;
  if (active == names[size_t(HomeTheme::Activity)]) return HomeTheme::Activity;
  // A name that isn't known counts as classic.
  return active == names[size_t(HomeTheme::Winter)] ? HomeTheme::Winter : HomeTheme::Classic;
}

void StoreTheme(HomeTheme theme) {
  UserPref& player = Player();
  bool playable = IsOpen(theme) && IsBuilt(theme);
  player.currentActiveTheme = names[size_t(playable ? theme : HomeTheme::Classic)];
  SavePlayer();
}

int32_t RankThatOpens(HomeTheme theme) {
  constexpr std::array ranks{5, 0, 15};
  return ranks[size_t(theme)];
}

bool IsOpen(HomeTheme theme) {
  // Winter has its own rule here; the 15 in RankThatOpens isn't consulted.
  if (theme == HomeTheme::Winter) return ButtonWinter_EndGame::IsOpen();
  return Player().shamanRank >= RankThatOpens(theme);
}

bool IsNew(HomeTheme theme) {
  const UserPref& player = Player();
  if (theme == HomeTheme::Classic || !IsOpen(theme) || !IsBuilt(theme)) return false;
  return theme == HomeTheme::Winter ? !player.winterThemeUsed : !player.activityThemeUsed;
}

bool IsBuilt(HomeTheme theme) {
  return theme != HomeTheme::Activity || The<Templates>().Has("scenes/LevelActivityScene");
}

}  // namespace tumbro
