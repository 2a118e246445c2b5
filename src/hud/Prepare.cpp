/*
 * Connects the HUD with the rest of the game in three steps. Component types are made known to the
 * templates, HUD classes are provided as the services that other code asks for by a more general
 * type, and listeners are hung on the game's news. Through that news the engine's events reach the
 * HUD: a grown combo or a cleared gem, for instance, ends in FlyIns, which sends out icons.
 */
#include "hud/Prepare.h"

#include "effects/Prepare.h"
#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "hud/display/BlowingTimeCounter.h"
#include "hud/display/BoardAlarm.h"
#include "hud/display/BoardCreatures.h"
#include "hud/display/ColourCounters.h"
#include "hud/display/FlyIns.h"
#include "hud/display/FlyingIcons.h"
#include "hud/display/GameHud.h"
#include "hud/display/GemCounter.h"
#include "hud/display/LevelBackground.h"
#include "hud/display/MakesRoom.h"
#include "hud/display/RichTextHelper.h"
#include "hud/display/RisingPointMultiplier.h"
#include "hud/display/SceneryAhead.h"
#include "hud/display/ShamoExplanationPicture.h"
#include "hud/display/TopMenu.h"
#include "hud/display/TutorialCanvas.h"
#include "hud/display/WisdomInfo.h"
#include "hud/display/shaman/Shaman.h"
#include "hud/display/shaman/ShamanFigure.h"
#include "hud/display/shaman/ShamanMeter.h"
#include "hud/display/shaman/ShowTongueAnimation.h"
#include "hud/flow/ButtonHandlers.h"
#include "hud/flow/ChallengePlayers.h"
#include "hud/flow/ExtraTimeProposal.h"
#include "hud/flow/GameCanvas.h"
#include "hud/flow/GameModals.h"
#include "hud/flow/PauseMenu.h"
#include "hud/flow/RevivalManager.h"
#include "hud/flow/StartBanner.h"
#include "hud/results/DialogChestBox.h"
#include "hud/results/DialogCongratulations.h"
#include "hud/results/DialogDoubleShamoProposal.h"
#include "hud/results/DialogXPRank.h"
#include "hud/results/LateResultsAtStart.h"
#include "hud/results/ModesManager.h"
#include "hud/results/MultiplierInfo.h"
#include "hud/results/Nightfall.h"
#include "hud/results/PanelGameOver.h"
#include "hud/results/PanelShamoCounter.h"
#include "hud/results/ShamoFlight.h"
#include "hud/results/SharedPicture.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

// A type need not have a header of its own name: BoosterButton comes with BlowingTimeCounter,
// FoxObject and LittleMonsterObject with BoardCreatures.
void KnowDisplay(Templates& templates) {
  templates.Know<BoardAlarm, BoosterButton, BlowingTimeCounter, GemCounter, LevelBackground, RichTextHelper, TopMenu>();
  templates.Know<MakesRoom>();
  templates.Know<ComboScoreIcon, ComboTimeIcon, AnimatedGem, BonusGemIcon, PresentIcon>();
  templates.Know<FoxObject, LittleMonsterObject>();
  templates.Know<TutorialCanvas, TutorialTips, ShamanFigure, ShamanMeter>();
  templates.Know<WisdomInfo, ShamoAmplifierExplanationBubble, shamoExplanationLanguageHandler>();
  templates.Know<ColourCounters, RisingPointMultiplier, SceneryAhead, ShowTongueAnimation>();
}

void KnowResults(Templates& templates) {
  templates.Know<PanelGameOver, XPRankCircle, ModesManager, ModesButton, ButtonWinter_EndGame, SkinThemeHandler>();
  templates.Know<DialogXPRank, DialogChestBox, DialogCongratulations, DialogDoubleShamoProposal, PanelShamoCounter,
                 Nightfall>();
  templates.Know<SharedPicture, ShamoIconMover, MapButtonReceiveHit, GameOverPanelMultiplierDescriptionTutorial>();
}

}  // namespace

// Meant to run once for a given GameNews: each call adds the listeners below again, and with two
// sets of them one cleared gem brick would send out two icons.
void PrepareHud() {
  PrepareEffects();
  Templates& templates = The<Templates>();
  KnowDisplay(templates);
  templates.Know<GameButtons, PauseMenu, RevivalManager, StartBanner>();
  templates.Know<ChallengePlayers, LevelStartModal, GameOverModal, ExtraTimeProposal>();
  KnowResults(templates);

  Services& services = Services::Current();
  // The type in angle brackets is the one to ask for with The<...>(), the other is the class that
  // does the work. The unique_ptr hands its ownership to the services.
  services.Provide<GUIManager>(std::make_unique<GameHud>());
  services.Provide<TutorialGameScene>(std::make_unique<TutorialInScene>());
  services.Provide<LateResults>(std::make_unique<LateResultsAtStart>());
  services.Provide<CanvasManager>(std::make_unique<GameCanvas>());
  services.Provide<GUIEventListener>(std::make_unique<ButtonHandlers>());

  // None of these listeners captures anything. Each looks its service up when the news arrives, so
  // the order in which services are provided above does not matter to them. They are also added
  // without an owner, unlike the listeners of components, which pass *this.
  GameNews& news = The<GameNews>();
  news.boardReady.Add([] {
    // On an activity board no character is loaded.
    if (!The<GameData>().board.IsActivity()) The<CharacterManager>().LoadCharacterInGame();
  });
  news.brickSlid.Add([] { The<ShamanSkillManager>().OnMovementEnd(); });
  news.comboGrown.Add([](int combo) { The<FlyIns>().PopComboIcons(combo); });
  // Only the id travels with the news. FlyIns looks the brick up itself and has a fallback place
  // for one that is no longer found.
  news.gemsCleared.Add([](int32_t brickId) { The<FlyIns>().PopGemAnimationFromBlock(brickId); });
  news.presentCleared.Add([](int32_t brickId) { The<FlyIns>().PopPresentFromBlock(brickId); });
  news.presentTaken.Add(
      [](auto& present, auto from) { The<FlyIns>().PopPresentGemAnimationFromPresentPanel(present, from); });
}

}  // namespace tumbro
