/*
 * Picks a family of closing messages by score, and splits a message into its title and the rest.
 */
#include "hud/flow/GameOverTitle.h"

namespace tumbro {

TitleFamily TitleFamilyOf(int32_t score, int32_t highScore) {
  // Compares in whole numbers, in 64 bits against overflow: 600 against 1000 gives 6000 > 5000 and
  // so passes above(5).
  auto above = [&](int64_t tenths) { return int64_t(score) * 10 > highScore * tenths; };
  constexpr TitleFamily fallBack = {"GameOverFallBack_", 4};
  if (score == 0) return fallBack;
  if (above(10)) return {"GameOverBeatHighScore_", 2};
  if (above(9)) return {"GameOverHighScore90Percent_", 3};
  if (above(5)) return {"GameOverHighScore60Percent_", 4};
  if (above(2)) return {"GameOverHighScore20Percent_", 3};
  return fallBack;
}

std::string TitleOf(std::string_view message) {
  size_t end = 0;
  for (std::string_view mark : {"!", "！", "。"}) {
    size_t at = message.find(mark);
    // The earliest mark wins, and its size in bytes is added, as the wide ones take three in
    // UTF-8.
    if (at != message.npos && (end == 0 || at < end)) end = at + mark.size();
  }
  return std::string(message.substr(0, end));
}

std::string WithLargeTitle(std::string_view title, std::string message) {
  // An empty title would be found again and again without end.
  size_t at = title.empty() ? message.npos : message.find(title);
  for (; at != message.npos; at = message.find(title, at)) message.erase(at, title.size());
  return "<size=46>" + std::string(title) + "</size>" + message;
}

}  // namespace tumbro
