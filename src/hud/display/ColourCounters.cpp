/*
 * Fills the counters in the top menu with the level's colour targets. Begin loads the targets once
 * and again at each new level, and a timer redraws the counters five times a second from the level
 * data, so points show up without any news of their own.
 */
#include "hud/display/ColourCounters.h"

#include <algorithm>

#include "engine/GameNews.h"
#include "engine/levels/LevelFlow.h"
#include "engine/state/GameData.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {

Type ColourCounters::Describe() {
  return Described<ColourCounters>("ColourCounters", {Field("targets", &ColourCounters::targets)});
}

void ColourCounters::Started() {
  After(0, [this] { Begin(); });  // the whole scene has started: the level is known
}

void ColourCounters::Begin() {
  constexpr double beat = .2;
  if (!The<BoardLock>().GameStands() || The<GameData>().board.IsActivity()) return;  // that has goals of its own
  The<GameNews>().levelUp.Add(*this, [this](const LevelUp& up) {
    // Level-up news that brings no new level leaves the targets as they are.
    if (up.newLevel) LoadTargets();
  });
  LoadTargets();
  Every(beat, [this] { SetupTopMenuColorCounters(); });
}

void ColourCounters::LoadTargets() {
  LevelFlow& levels = The<GameData>().Levels();
  levels.LoadLevelTargetData(levels.CurrentLevelItem());
  // Redrawn at once, without waiting for the next beat.
  SetupTopMenuColorCounters();
}

void ColourCounters::SetupTopMenuColorCounters() {
  const auto& wanted = The<GameData>().Levels().currentLevelTargetItemList;
  const Skin& skin = The<SkinManager>().GetCurrentSkin();
  // Counters and targets are walked side by side. With three counters and two targets the third
  // counter is hidden; targets beyond the last counter are not shown.
  auto target = wanted.begin();
  for (auto& counter : targets) {
    counter->SetActive(target != wanted.end());
    if (target == wanted.end()) continue;
    const auto& [colour, item] = *target++;
    counter->Child("imgTarget")->Get<Image>()->sprite = skin.GetNormalIconByColorID(colour);
    // Points above the target are cut off: 1200 of 1000 counts as 1000.
    std::string brought = ShownNumber(std::min(item.currentScore, item.targetScore));
    counter->Child("txtCurrentScore")->Get<Label>()->SetText(brought + " / " + ShownNumber(item.targetScore));
  }
}

}  // namespace tumbro
