/*
 * Tells the Guide on its node whether to invite into the village, once at the start and again
 * after each change the ShamoManager reports.
 */
#include "village/guide/TribeFTUECheck.h"

#include "persistence/Player.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Services.h"
#include "toolkit/dialogs/Guide.h"

namespace tumbro {

Type TribeFTUECheck::Describe() {
  return Described<TribeFTUECheck>("TribeFTUECheck", {});
}

void TribeFTUECheck::Started() {
  The<ShamoManager>().changed.Add(*this, [this] { Show(); });
  Show();
}

void TribeFTUECheck::Show() {
  // 100 red shamo are not enough after a single finished game.
  const UserPref& player = Player();
  bool invites = player.count_TotalGameEnd >= 2 && !player.tribeTutorialShown &&
                 The<ShamoManager>().GetShamoAmount(shamo_type::red) >= 100;
  node->Get<Guide>()->Want(invites);
}

}  // namespace tumbro
