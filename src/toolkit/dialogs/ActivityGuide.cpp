/*
 * Decides whether the activity guide is due and opens it at a quiet moment. A request passes the
 * conditions and sets a waiting flag; a check in the tween phase then pushes the panel once no
 * game stands, nothing claims the player's attention and the scene allows it.
 */
#include "toolkit/dialogs/ActivityGuide.h"

#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {

void ActivityGuide::Init() {
  The<World>().During(Phase::Tweens, [this] { ShowDue(); });
}

bool ActivityGuide::IsDue() const {
  constexpr double day = 24 * 60 * 60;
  if (!The<Templates>().Has(panel)) return false;
  auto& player = Player();
  if (player.AllPuzzleCleared() || waits_ || player.shamanRank <= 4) return false;
  if (The<Scenes>().Active() == "Home" && player.currentActiveTheme == "activity") return false;
  // Both must hold: shown 23 hours ago gives 82800 seconds, less than 86400, so it isn't due yet.
  return player.activityGuideShownCount < UserPref::ActivityGuideShownCountMax &&
         Seconds(DateTime::UtcNow() - player.activityGuideLastShownTime) >= day;
}

bool ActivityGuide::ShowWhenFree() {
  if (!IsDue()) return false;
  auto& player = Player();
  waits_ = true;
  // Counted on reserving, not on opening: a guide that still waits has already used up its turn.
  player.activityGuideLastShownTime = DateTime::UtcNow();
  ++player.activityGuideShownCount;
  return true;
}

void ActivityGuide::ShowDue() {
  if (!waits_ || The<BoardLock>().GameStands() || !The<Attention>().PanelMayOpen()) return;
  const std::string& scene = The<Scenes>().Active();
  if (scene == "LevelLoader" || scene == "Settings" || scene == "IntroAnimation" || scene.starts_with("Tribe")) return;
  waits_ = false;
  if (!shown_) shown_ = UILoader::Instance().PushDialog(panel);
}

}  // namespace tumbro
