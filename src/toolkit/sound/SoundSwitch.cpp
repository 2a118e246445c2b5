#include "toolkit/sound/SoundSwitch.h"

#include "persistence/Player.h"
#include "platform/scene/Services.h"
#include "platform/sound/Sounds.h"
#include "platform/widgets/Toggle.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type SoundSwitch::Describe() {
  return Described<SoundSwitch>("SoundSwitch", {Field("of", &SoundSwitch::of)});
}

void SoundSwitch::Created() {
  const UserPref& player = Player();
  auto* toggle = node->Get<Toggle>();
  toggle->sound = "";  // the switched sound itself answers
  toggle->on = of == Of::Music ? player.musicOn : player.soundFXOn;
  toggle->onChange.push_back([this](bool on) { Turn(on); });
}

void SoundSwitch::Turn(bool on) {
  UserPref& player = Player();
  (of == Of::Music ? player.musicOn : player.soundFXOn) = on;
  SavePlayer();
  if (of == Of::Music) {
    The<Sounds>().MuteMusic(!on);
  } else {
    The<Sounds>().MuteEffects(!on);
  }
  The<SoundTrigger>().PlayButtonClick();
}

}  // namespace tumbro
