/*
 * Passes events and player properties on to `TGAnalytics`, wrapped so that an exception ends in
 * the log, and turns stored skins and themes into the names that reports use. The other parts of
 * `DORevora` build on these functions.
 */
#include "analytics/ReportedEvents.h"

#include "analytics/Safely.h"
#include "analytics/TGAnalytics.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"

namespace tumbro {

void Report(const char* event, TextProperties texts, const NumberProperties& numbers) {
  Safely(event, [&] { The<TGAnalytics>().TrackStringDefault(event, std::move(texts), numbers); });
}

void ReportPlayer(TextProperties texts, const NumberProperties& numbers) {
  Safely("the player", [&] { The<TGAnalytics>().UserSetStringDefault(std::move(texts), numbers); });
}

std::optional<std::string> SkinName(int32_t index) {
  static constexpr std::array names = {"CLASSIC", "CAT", "ACTIVITY"};
  // An index outside the list has no name. As a `TextProperty` that means no text, which costs the
  // whole event.
  if (index < 0 || index >= int32_t(names.size())) return {};
  return names[index];
}

std::optional<std::string> Skin() {
  return SkinName(Player().selectedSkinIndex);
}

std::string ThemeName(std::string theme) {
  for (char& letter : theme) {
    // Changes only the letters a to z: "Winter" becomes "WINTER", while digits and other
    // characters stay.
    if (letter >= 'a' && letter <= 'z') letter += 'A' - 'a';
  }
  // No theme chosen counts as the classic one.
  return theme.empty() ? "CLASSIC" : theme;
}

std::string Theme() {
  return ThemeName(Player().currentActiveTheme);
}

}  // namespace tumbro
