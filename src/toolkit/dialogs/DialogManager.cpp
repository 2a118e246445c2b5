/*
 * Keeps a request for the activity guide until a moment comes when a panel may open.
 * ShowActivityGuideDialog checks the limits and sets a flag, and the step that Init hooks into the
 * world's Tweens phase polls that flag and pushes the panel.
 */
#include "toolkit/dialogs/DialogManager.h"

#include "persistence/Player.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {

void DialogManager::Init() {
  The<World>().During(Phase::Tweens, [this] { ShowDueGuide(); });
}

bool DialogManager::ActivityGuideNeedShow() const {
  constexpr double day = 24 * 60 * 60;
  if (!The<Templates>().Has(panelActivityGuide)) return false;
  auto& player = Player();
  // A request that still waits blocks a second one, so it isn't counted twice. Rank 5 is the first
  // that passes.
  if (player.AllPuzzleCleared() || _activityGuideNeedShow || player.shamanRank <= 4) return false;
  if (The<Scenes>().Active() == "Home" && player.currentActiveTheme == "activity") return false;
  return player.activityGuideShownCount < UserPref::ActivityGuideShownCountMax &&
         Seconds(DateTime::Now() - player.activityGuideLastShownTime) >= day;
}

bool DialogManager::ShowActivityGuideDialog() {
  if (!ActivityGuideNeedShow()) return false;
  auto& player = Player();
  _activityGuideNeedShow = true;
  // Time and count are written when the guide is requested, not when it opens.
  player.activityGuideLastShownTime = DateTime::Now();
  ++player.activityGuideShownCount;
  return true;
}

void DialogManager::ShowDueGuide() {
  if (!_activityGuideNeedShow || The<Scenes>().Active() == "LevelLoader") return;
  // Returning here leaves the flag set, so the next pass tries again.
  if (The<BoardLock>().GameStands() || !The<Attention>().PanelMayOpen()) return;
  _activityGuideNeedShow = false;
  if (!_pnlActivityGuide) _pnlActivityGuide = UILoader::Instance().PushDialog(panelActivityGuide);
}

}  // namespace tumbro
