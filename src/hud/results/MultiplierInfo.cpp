/*
 * Shows the info icon whenever the component is enabled, until the stored preference is 1.
 * CompleteTutorial() stores that 1 and hides the icon at once, without waiting for the next
 * enabling.
 */
#include "hud/results/MultiplierInfo.h"

#include "platform/base/Services.h"
#include "platform/files/Preferences.h"

namespace tumbro {
namespace {

constexpr const char* readKey = "multiplier_MessageRead";

}  // namespace

Type GameOverPanelMultiplierDescriptionTutorial::Describe() {
  using T = GameOverPanelMultiplierDescriptionTutorial;
  return Described<T>("GameOverPanelMultiplierDescriptionTutorial", {Field("infoIcon", &T::infoIcon)},
                      {Operation("CompleteTutorial", &T::CompleteTutorial)});
}

void GameOverPanelMultiplierDescriptionTutorial::BecameEnabled() {
  // Any value but 1 counts as unread.
  if (infoIcon) infoIcon->SetActive(The<Preferences>().GetInt(readKey) != 1);
}

void GameOverPanelMultiplierDescriptionTutorial::CompleteTutorial() {
  The<Preferences>().SetInt(readKey, 1);
  The<Preferences>().Save();
  if (infoIcon) infoIcon->SetActive(false);
}

}  // namespace tumbro
