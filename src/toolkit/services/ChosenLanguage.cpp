/*
 * Keeps the player's language in the preferences and hands it to the texts. Choosing saves it at
 * once; UseChosenLanguage brings it back, and changes nothing when none is stored.
 */
#include "toolkit/services/ChosenLanguage.h"

#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/files/Texts.h"

namespace tumbro {
namespace {

constexpr const char* chosenKey = "language";

}  // namespace

void UseChosenLanguage() {
  std::string chosen = The<Preferences>().GetText(chosenKey);
  if (!chosen.empty()) The<Texts>().SetLanguage(chosen);
}

void ChooseLanguage(const std::string& language) {
  The<Preferences>().SetText(chosenKey, language);
  The<Preferences>().Save();
  The<Texts>().SetLanguage(language);
}

std::string PlayersLanguage() {
  return The<Preferences>().GetText(chosenKey, DeviceLanguage());
}

}  // namespace tumbro
