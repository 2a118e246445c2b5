/*
 * Connects the activity's levels to the rest of the game. It makes their components and popups
 * known as templates, provides the objects behind three interfaces, and subscribes the main game
 * to the board's news. After that, slides and cleared targets arrive through callbacks that ask
 * for ActivityMainGame at each call.
 */
#include "activity/levels/Prepare.h"

#include "activity/levels/ActivityGameReferences.h"
#include "activity/levels/ActivityGuideDialog.h"
#include "activity/levels/ActivityMainGame.h"
#include "activity/levels/ActivityPopups.h"
#include "activity/levels/EnergyPopups.h"
#include "activity/levels/LevelTargetPopup.h"
#include "activity/levels/ResultPopups.h"
#include "activity/levels/StepPopups.h"
#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"

namespace tumbro {

void PrepareActivityLevels() {
  The<ActivityMainGame>();
  Templates& templates = The<Templates>();
  templates.Know<ActivityGameReferences, QuestUI, StepUI, EnergyBar, ActivityGuideDialog>();
  templates.Know<LevelTargetPopup, TutorialActivity, Plus5StepPopup, PersuadePopup, SuccessPopup, FailPopup,
                 EnergyNotEnoughPopup, PuzzleCollectTipsPopup>();

  // Services takes ownership of these objects. They are registered under their interfaces, so
  // callers need not know the concrete classes.
  Services& services = Services::Current();
  services.Provide<PuzzleActivityMainGame>(std::make_unique<ActivityMainGameOfBoard>());
  services.Provide<ActivityModePopupManager>(std::make_unique<ActivityPopups>());
  services.Provide<PictureLevels>(std::make_unique<LevelsOfPictures>());

  GameNews& news = The<GameNews>();
  // The news carries no mode, so the board is asked first: a slide outside the activity doesn't
  // reach MoveBrick.
  news.brickSlid.Add([] {
    if (The<GameData>().board.IsActivity()) The<ActivityMainGame>().MoveBrick();
  });
  news.targetCleared.Add(
      [](const Brick& brick, Vec2 position) { The<ActivityMainGame>().DestroyBrick(brick, position); });
}

}  // namespace tumbro
