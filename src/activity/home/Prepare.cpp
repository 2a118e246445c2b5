/*
 * Registers the component types, the page and the developers' tools for the pictures, and hooks
 * two pieces of work to game events. After each scene load the bundle manager is asked for and the
 * tutorial gets its chance to appear. When a board is ready, the bundles of the pictures are let
 * go, unless that board is one of the activity's own.
 */
#include "activity/home/Prepare.h"

#include "activity/developer/LevelTools.h"
#include "activity/home/ActivityUITutorial.h"
#include "activity/home/PuzzleActivityHome.h"
#include "activity/home/TumbroBundleManager.h"
#include "activity/jigsaw/PuzzleFinale.h"
#include "activity/jigsaw/PuzzleGameMain.h"
#include "activity/levels/PlayActivityMode.h"
#include "bundles/Bundles.h"
#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "shell/developer/BundleSheet.h"
#include "shell/developer/DeveloperTools.h"
#include "shell/home/HomePlaces.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

// Goes straight to PlayActivityMode, without the home page's test that the chosen picture is
// unlocked and loaded.
void PlayNextLevel() {
  The<TumbroBundleManager>();  // the levels lie in its bundles
  Player().currentActiveTheme = "activity";
  Player().AddEnergy(1);
  PlayActivityMode(DORevora::LevelPlayingSource::HomePage);
}

// Does nothing where no jigsaw is open.
void EmptyPicture() {
  if (auto* picture = SingletonManager::Get<PuzzleGameMain>()) picture->ResetAll();
}

}  // namespace

void PreparePictures() {
  Templates& templates = The<Templates>();
  templates.Know<PuzzleActivityHome, PuzzleLevelEntry, ActivityUITutorial>();
  templates
      .Know<PuzzleGameMain, PuzzlePicture, PuzzleBox, PuzzleContainer, PuzzleProcessBar, PuzzleProcessCheckPoint>();
  templates.Know<PuzzleHint, PuzzleFinale, LayerPurse>();
  The<HomePlaces>().Add(HomePlace::Pictures, 10, "activity/Pictures"_template);
  AddDeveloperTool("Picture level", PlayNextLevel, "Game");
  PrepareLevelTools();
  AddDeveloperTool("Empty the picture", EmptyPicture, "Game");
  AddDeveloperTool("Bundles", ShowBundles, "Services");
  The<Scenes>().onLoaded.Add([] {
    The<TumbroBundleManager>();  // new pictures are looked for whichever page the player is on
    ActivityUITutorial::CheckHomeTutorial();
  });
  The<GameNews>().boardReady.Add([] {
    // An activity board keeps the bundles, because its level comes from them.
    if (!The<GameData>().board.IsActivity()) The<AssetBundleManager>().UnloadAllPuzzleBundles();
  });
}

}  // namespace tumbro
