/*
 * Keeps the list of playable stages, fed from the built-in bundles, the downloaded ones and the
 * list of a download that has just begun. All names go through GetExistPuzzleStage into a set,
 * from which the gapless list grows. When a download has finished, the player's record is brought
 * up to the new number of stages.
 */
#include "activity/home/TumbroBundleManager.h"

#include <algorithm>
#include <charconv>
#include <set>

#include "activity/jigsaw/PuzzleStage.h"
#include "bundles/Bundles.h"
#include "bundles/TrelmABSystem.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"

namespace tumbro {

void TumbroBundleManager::Init() {
  TrelmABSystem& bundles = The<TrelmABSystem>();
  // The check for stage files is handed over before the bundle system is started.
  The<AssetBundleManager>().CheckDownloaded(FindStageFault);
  bundles.Init(The<DeploymentSettings>().AssetServerUrl, "cn");
  bundles.OnHotfixDownloadStarted.Add([this](const ResourceInfo& list) { OnHotfixDownloadStarted(list); });
  bundles.OnHotfixDownloadFinished.Add([this](const ResourceInfo&) { OnHotfixDownloadFinished(); });
  bundles.FetchGroup(BundleGroup::TumbroPuzzleActivity);
  Add(The<AssetBundleManager>().BuiltinBundles());
  Add(The<AssetBundleManager>().HotfixBundles());
  // A download that the last run has finished was put in its place by this start, and nobody heard of its end.
  if (!The<AssetBundleManager>().HotfixBundles().empty()) OnHotfixDownloadFinished();
}

std::vector<int32_t> TumbroBundleManager::GetExistPuzzleStage(const std::vector<BundleFileInfo>& bundles) {
  std::vector<int32_t> stages;
  std::set<int32_t> known;
  for (const BundleFileInfo& bundle : bundles) {
    const std::string& name = bundle.name;
    if (name.find("puzzlestage") == name.npos) continue;
    // In "puzzlestage_7" the number runs from 12 to 13. A further underscore would end it; without
    // any underscore the range is empty and the name is refused.
    size_t start = std::min(name.find('_'), name.size() - 1) + 1, end = std::min(name.find('_', start), name.size());
    int32_t stage = -1;
    auto read = std::from_chars(name.data() + start, name.data() + end, stage);
    if (read.ec != std::errc{} || read.ptr != name.data() + end || stage < 0) {
      LogWarning("no stage has the name " + name);
    } else if (known.insert(stage).second) {
      stages.push_back(stage);
    }
  }
  return stages;
}

void TumbroBundleManager::Add(const std::vector<BundleFileInfo>& bundles) {
  // If 0, 1 and 3 are found, the list holds 0 and 1; once 2 arrives, both 2 and 3 join it.
  for (int32_t stage : GetExistPuzzleStage(bundles)) found_.insert(stage);
  while (found_.contains(int32_t(stages_.size()))) stages_.push_back(int32_t(stages_.size()));
}

void TumbroBundleManager::OnHotfixDownloadStarted(const ResourceInfo& list) {
  // Stages are listed as soon as their download begins, so their entries can already wait on the
  // page.
  Add(list.bundleList);
}

// The guide may invite to new pictures again.
void TumbroBundleManager::OnHotfixDownloadFinished() {
  UserPref& player = Player();
  int32_t count = int32_t(stages_.size());
  // Repeated calls with no more stages than recorded leave the guide's count alone.
  if (player.currentHotUpdatedPuzzleStageNum >= count) return;
  player.currentHotUpdatedPuzzleStageNum = count;
  player.activityGuideShownCount = 0;
  for (int32_t stage : stages_) The<GameData>().GetPuzzleSaveDataByID(stage);  // else all seem to be finished
}

}  // namespace tumbro
