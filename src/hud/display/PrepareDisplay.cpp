/*
 * Connects the game screen's display with the rest of the program in two steps. First the
 * templates learn the component types, so that scenes and templates that name them can be built.
 * Then the current Services receive the objects that the engine and other parts ask for by
 * interface.
 */
#include "hud/display/PrepareDisplay.h"

#include "hud/display/BlowingTimeCounter.h"
#include "hud/display/BoardAlarm.h"
#include "hud/display/FlyingIcons.h"
#include "hud/display/GameHud.h"
#include "hud/display/GemCounter.h"
#include "hud/display/LevelBackground.h"
#include "hud/display/NotOpenYet.h"
#include "hud/display/RichTextHelper.h"
#include "hud/display/TopMenu.h"
#include "hud/display/TutorialCanvas.h"
#include "hud/display/WisdomInfo.h"
#include "hud/display/shaman/Shaman.h"
#include "hud/display/shaman/ShamanFigure.h"
#include "hud/display/shaman/ShamanMeter.h"
#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"
#include "seams/IphoneXFixer.h"
#include "toolkit/services/CommonTools.h"

namespace tumbro {
namespace {

// Passes the question about the screen on to CommonTools, so that users of the interface needn't
// depend on the toolkit.
struct TallScreens final : IphoneXFixer {
  bool IsIphoneX() override { return CommonTools::IsIphoneX(); }
};

}  // namespace

void PrepareDisplay(Templates& templates) {
  templates.Know<BoardAlarm, BoosterButton, BlowingTimeCounter, GemCounter, LevelBackground, NotOpenYet, RichTextHelper,
                 TopMenu>();
  templates.Know<ComboScoreIcon, ComboTimeIcon, BonusGemIcon, PresentIcon>();
  templates.Know<TutorialCanvas, TutorialTips, ShamanFigure, ShamanMeter>();
  templates.Know<WisdomInfo, ShamoAmplifierExplanationBubble>();
  Services& services = Services::Current();
  // Each object is registered under its interface and not its own class: The<GUIManager>() finds
  // the GameHud, while asking for GameHud itself wouldn't. The services own these objects from
  // here on.
  services.Provide<GUIManager>(std::make_unique<GameHud>());
  services.Provide<TutorialGameScene>(std::make_unique<TutorialInScene>());
  services.Provide<IphoneXFixer>(std::make_unique<TallScreens>());
  services.Provide<CharacterManager>(std::make_unique<ShamanInGame>());
  services.Provide<ShamanRanking>(std::make_unique<ShamanMasks>());
  services.Provide<ShamanSkillManager>(std::make_unique<ShamanPower>());
}

}  // namespace tumbro
