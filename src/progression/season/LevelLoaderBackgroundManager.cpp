/*
 * After a scene is loaded, swaps the sky on the loading scene's cover for a season's landscape, if
 * language and time fit. The usual sky is only switched off, and stays whenever a condition fails.
 */
#include "progression/season/LevelLoaderBackgroundManager.h"

#include "persistence/time/TimeManager.h"
#include "platform/base/Named.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "progression/season/BattlePassSchedule.h"
#include "progression/season/SeasonLook.h"

namespace tumbro {

void LevelLoaderBackgroundManager::Init() {
  The<Scenes>().onLoaded.Add([] {
    if (The<Scenes>().Active() == "LevelLoader" && DeviceLanguage() == "ChineseSimplified") ShowBackground();
  });
}

void LevelLoaderBackgroundManager::ShowBackground() {
  constexpr size_t celebrated = 2;
  const auto& seasons = The<BattlePassSchedule_>().items;
  DateTime now = The<TimeManager_>().GetCurrentTime();
  Node* cover = The<World>().Find("Cover");
  Node* usual = cover ? cover->Child("sky") : nullptr;
  // The index 2 needs at least three seasons. A minimum time is no time to compare with.
  if (now.IsMinimum() || !usual || seasons.size() <= celebrated) return;
  const BattlePassScheduleItem& season = seasons[celebrated];
  if (!season.Runs(now) && !season.IsAdvertised(now)) return;
  usual->SetActive(false);
  Node& background = The<Templates>().Make("progression/levelLoaderBG"_template, *cover);
  background.name = "ChineseBG";
  // First among the siblings, so the cover's other children are painted over it.
  background.SetSiblingIndex(0);
  background.Get<SeasonLook>()->Show(season);
}

}  // namespace tumbro
