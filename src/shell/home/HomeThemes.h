// The home screen's themes. The player's record keeps the chosen one's name; empty is the classic one.
#pragma once
#include <array>
#include <cstdint>

namespace tumbro {

enum class HomeTheme : int32_t { Activity, Classic, Winter };  // as they stand side by side
inline auto Names(HomeTheme*) {
  return std::array{"Activity", "Classic", "Winter"};
}
inline constexpr int homeThemes = 3;

HomeTheme ActiveTheme();
void StoreTheme(HomeTheme);        // one that isn't open leaves the classic one
int32_t RankThatOpens(HomeTheme);  // 0: always open
bool IsOpen(HomeTheme);            // to this player
bool IsNew(HomeTheme);             // open, and never played
bool IsBuilt(HomeTheme);           // false: there is nothing to play in it yet

}  // namespace tumbro
