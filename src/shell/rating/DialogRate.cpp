/*
 * Handles the four answers to the question for a rating, and each of them closes the dialog and
 * has the next scene loaded. Leave does that shared part and lets only the first answer through;
 * the handlers add what is special to theirs once it returns true.
 */
#include "shell/rating/DialogRate.h"

#include "analytics/GameLog.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/Contact.h"

namespace tumbro {
namespace {

// Called for rating and for refusing for good. Not now and writing to support leave the permission
// as it is.
void NeverAskAgain() {
  Player().rateAskingAllowed = false;
  SavePlayer();
}

}  // namespace

Type DialogRate::Describe() {
  using D = DialogRate;
  return Described<D>("DialogRate", {},
                      {Operation("RateClicked", &D::RateClicked), Operation("RateNotNow", &D::RateNotNow),
                       Operation("RateNever", &D::RateNever), Operation("SupportClicked", &D::SupportClicked)},
                      TypeOf<Dialog>());
}

bool DialogRate::Leave() {
  if (IsHiding()) return false;
  Hide();
  auto& command = The<GameData>().next.currentSceneCommand;
  // There may be no command waiting; the loader is called in either case.
  if (command) command->commandReferrer = CommandReferrer::None;
  // What the answer has to say is read first.
  UILoader::Instance().WhenFree(0, [] { The<Scenes>().Load("LevelLoader"); });
  return true;
}

void DialogRate::RateClicked() {
  // Leaving comes first, so a second tap during the closing neither logs nor opens the store
  // again.
  if (!Leave()) return;
  NeverAskAgain();
  The<GameLog>().LogRateAction("Rate");
  OpenStorePage(The<DeploymentSettings>().GameRateUrl);
}

void DialogRate::RateNotNow() {
  if (Leave()) The<GameLog>().LogRateAction("NotNow");
}

void DialogRate::RateNever() {
  if (!Leave()) return;
  NeverAskAgain();
  The<GameLog>().LogRateAction("Never");
}

void DialogRate::SupportClicked() {
  if (Leave()) WriteToSupport("My FeedBack About Tumbro");
}

}  // namespace tumbro
