#include "activity/home/Prepare.h"

#include "activity/home/ActivityUITutorial.h"
#include "activity/home/PuzzleActivityHome.h"
#include "activity/jigsaw/PuzzleFinale.h"
#include "activity/jigsaw/PuzzleGameMain.h"
#include "bundles/Bundles.h"
#include "engine/play/GameData.h"
#include "engine/play/GameNews.h"
#include "platform/base/Named.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"
#include "shell/home/HomePlaces.h"

namespace tumbro {

void PreparePictures() {
  Templates& templates = The<Templates>();
  templates.Know<PuzzleActivityHome, PuzzleLevelEntry, ActivityUITutorial>();
  templates
      .Know<PuzzleGameMain, PuzzlePicture, PuzzleBox, PuzzleContainer, PuzzleProcessBar, PuzzleProcessCheckPoint>();
  templates.Know<PuzzleHint, PuzzleFinale>();
  The<HomePlaces>().Add(HomePlace::Pictures, 10, "activity/Pictures"_template);
  The<Scenes>().onLoaded.push_back([] { ActivityUITutorial::CheckHomeTutorial(); });
  The<GameNews>().boardReady.Add([] {
    if (!The<GameData>().board.IsActivity()) The<AssetBundleManager>().UnloadAllPuzzleBundles();
  });
}

}  // namespace tumbro
