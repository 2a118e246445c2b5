/*
 * Ties a toggle to one of three flags in the player's record. Created copies the flag into the
 * toggle, and Turn writes changes back, saves them and applies them at once. Both reach the flag
 * through the reference that Setting returns.
 */
#include "toolkit/sound/SoundSwitch.h"

#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/sound/Sounds.h"
#include "platform/widgets/Toggle.h"
#include "toolkit/sound/SoundTrigger.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {

Type SoundSwitch::Describe() {
  return Described<SoundSwitch>("SoundSwitch", {Field("of", &SoundSwitch::of)});
}

bool& SoundSwitch::Setting() const {
  UserPref& player = Player();
  return of == Of::Music ? player.musicOn : of == Of::Effects ? player.soundFXOn : player.vibrationOn;
}

void SoundSwitch::Created() {
  auto* toggle = node->Get<Toggle>();
  toggle->sound = "";  // the switched sound itself answers
  // Set before the handler is attached, so taking over the stored value isn't treated as a change.
  toggle->on = Setting();
  if (of == Of::Vibration) node->SetActive(iOSHapticFeedback::Instance().IsSupported());
  toggle->onChange.push_back([this](bool on) { Turn(on); });
}

void SoundSwitch::Turn(bool on) {
  Setting() = on;
  SavePlayer();
  if (of == Of::Music) The<Sounds>().MuteMusic(!on);
  if (of == Of::Effects) The<Sounds>().MuteEffects(!on);
  // Trigger reads the flag stored above, so only switching on is answered with a tick.
  if (of == Of::Vibration) iOSHapticFeedback::Instance().Trigger(iOSFeedbackType::SelectionChange);
  The<SoundTrigger>().PlayButtonClick();
}

}  // namespace tumbro
