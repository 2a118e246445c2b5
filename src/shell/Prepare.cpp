#include "shell/Prepare.h"

#include "engine/play/GameNews.h"
#include "hud/Prepare.h"
#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"
#include "shell/account/ButtonDeleteAccount.h"
#include "shell/account/MigrationUI.h"
#include "shell/account/PanelCloudSave.h"
#include "shell/home/HomeBottomMenuHelper.h"
#include "shell/home/HomeFigures.h"
#include "shell/home/HomePlaces.h"
#include "shell/home/HomeStage.h"
#include "shell/home/Intro.h"
#include "shell/home/ThemeSelectorPanel.h"
#include "shell/home/ThemeSwitcher.h"
#include "shell/home/WelcomeGift.h"
#include "shell/masks/MaskSelect.h"
#include "shell/skins/ChosenSkin.h"
#include "shell/skins/SkinSelect.h"
#include "shell/skins/SkinSelectButton.h"
#include "shell/start/LevelLoaderScreen.h"
#include "shell/start/SceneCover.h"
#include "shell/tutorial/TutorialManager.h"

namespace tumbro {

void PrepareShell() {
  PrepareHud();
  Templates& templates = The<Templates>();
  templates.Know<PanelCloudSave, ButtonDeleteAccount>();
  templates.Know<MigrationUI, panelDoubleCheck, MigrationSettingBtn>();
  templates.Know<ThemeSwitcher, ThemeSelectorPanel, ThemeTab, WinterLocker, HomePlaceFiller>();
  templates.Know<HomeStage, HomeMonster, ShamanWinterOnIntro, HomeBottomMenuHelper, BuySkinHelper, WelcomeGift>();
  templates.Know<MaskSelect, MaskSelectItem, MaskCards, MaskSelectConfirmPopup>();
  templates.Know<Intro, LevelLoaderScreen, SceneCover, SkinSelect, SkinSelectButton>();

  Services& services = Services::Current();
  services.Provide<CloudSaveChoice>(std::make_unique<CloudSavePanels>());
  services.Provide<MigrationPanels>(std::make_unique<MigrationScreens>());
  services.Provide<SkinManager>(std::make_unique<ChosenSkin>());

  GameNews& news = The<GameNews>();
  news.hintsReady.Add([](MoveSuggester& hints) { The<TutorialManager>().InitializeTutorial(hints); });
  news.brickSlid.Add([] { The<TutorialManager>().AfterSlideBlocks(); });
  news.levelUp.Add([](auto&) { The<TutorialManager>().MoveSuggesterTutorialHandler_OnLevelUp(); });
  news.tutorialFinished.Add([] { The<TutorialManager>().OnTutorialsFinished(); });
}

}  // namespace tumbro
