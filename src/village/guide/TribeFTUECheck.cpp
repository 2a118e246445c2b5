#include "village/guide/TribeFTUECheck.h"

#include "persistence/Player.h"
#include "persistence/ShamoManager.h"
#include "platform/scene/Services.h"

namespace tumbro {

Type TribeFTUECheck::Describe() {
  return Described<TribeFTUECheck>("TribeFTUECheck", {Field("animatedArrow", &TribeFTUECheck::animatedArrow),
                                                      Field("others", &TribeFTUECheck::others)});
}

void TribeFTUECheck::Started() {
  The<ShamoManager>().changed.Add(*this, [this] { Show(); });
  Show();
}

void TribeFTUECheck::Show() {
  const UserPref& player = Player();
  bool invites = player.count_TotalGameEnd >= 2 && !player.tribeTutorialShown &&
                 The<ShamoManager>().GetShamoAmount(shamo_type::red) >= 100;
  animatedArrow->SetActive(invites);
  others->SetActive(!invites);
}

}  // namespace tumbro
