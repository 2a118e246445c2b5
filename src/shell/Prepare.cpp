/*
 * Sets up the screens around the games in one call, and ties them to what happens in a game.
 * PrepareShell first prepares the HUD and the language, then registers the component types,
 * provides the services behind a few interfaces, and last subscribes to GameNews. From then on
 * control comes back through the subscribed lambdas, which pass the news on to the rating, social
 * and tutorial managers.
 */
#include "shell/Prepare.h"

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "hud/Prepare.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "shell/account/ButtonDeleteAccount.h"
#include "shell/account/MigrationUI.h"
#include "shell/account/PanelCloudSave.h"
#include "shell/developer/DeveloperTools.h"
#include "shell/home/ChallengeHome.h"
#include "shell/home/HomeBottomMenuHelper.h"
#include "shell/home/HomeFigures.h"
#include "shell/home/HomePlaces.h"
#include "shell/home/HomeStage.h"
#include "shell/home/Intro.h"
#include "shell/home/ThemeSelectorPanel.h"
#include "shell/home/ThemeSwitcher.h"
#include "shell/home/WelcomeGift.h"
#include "shell/masks/MaskSelect.h"
#include "shell/rating/DialogRate.h"
#include "shell/rating/RateDialogManager.h"
#include "shell/rating/RateDialogs.h"
#include "shell/settings/DialogQASetInternetTime.h"
#include "shell/settings/HangingBoard.h"
#include "shell/settings/LanguageBoard.h"
#include "shell/settings/SettingsScene.h"
#include "shell/sharing/ShareWithFriends.h"
#include "shell/skins/ChosenSkin.h"
#include "shell/skins/SkinSelect.h"
#include "shell/skins/SkinSelectButton.h"
#include "shell/skins/SkinTutorials.h"
#include "shell/social/FriendsBoard.h"
#include "shell/start/LevelLoaderScreen.h"
#include "shell/start/SceneCover.h"
#include "shell/start/ShamanAppLoader.h"
#include "shell/start/TempGoToScene.h"
#include "shell/story/IntroAnimationceneManager.h"
#include "shell/tutorial/TutorialManager.h"
#include "shell/update/HotfixPanel.h"
#include "shell/update/VersionPanel.h"
#include "toolkit/services/ChosenLanguage.h"

namespace tumbro {
namespace {

// The managers are looked up inside the lambdas, when the news arrives, and not while the
// subscriptions are made. The lambdas capture nothing, so they hold no pointer that could go
// stale.
void FollowGames(GameNews& news) {
  news.screenOpened.Add([] { The<RateDialogManager>().LoadData(); });
  news.boardSettled.Add([](int combo) { The<RateDialogManager>().AfterMovement(combo); });
  news.gameEnded.Add([](const GameEnd& end) {
    const GameData& game = The<GameData>();
    // The score is sent only for a game that ended by GameOver, outside winter, with a connected
    // user. The tests run from left to right, so the social service isn't asked at all for other
    // endings or for winter games.
    bool counts = end.reason == GameEnd::Reason::GameOver && !game.IsWinter() && The<SocialFBManager>().IsConnected();
    // Sends the player's stored high score, not the score of the game that has just ended: with a
    // record of 900, a game of 300 points sends 900.
    if (counts) The<SocialFBManager>().SendScore(Player().userHighScore);
  });
}

}  // namespace

void PrepareShell() {
  PrepareHud();
  UseChosenLanguage();
  Templates& templates = The<Templates>();
  templates.Know<PanelCloudSave, ButtonDeleteAccount>();
  templates.Know<MigrationUI, panelDoubleCheck, MigrationSettingBtn>();
  templates.Know<ThemeSwitcher, ThemeSelectorPanel, ThemeTab, WinterLocker, HomePlaceFiller>();
  templates.Know<HomeStage, HomeMonster, ShamanWinterOnIntro, HomeBottomMenuHelper, BuySkinHelper, WelcomeGift>();
  templates.Know<MaskSelect, MaskSelectItem, MaskCards, MaskSelectConfirmPopup>();
  templates.Know<Intro, ChallengeHome, LevelLoaderScreen, SceneCover, ShamanAppLoader, TempGoToScene>();
  templates.Know<SkinSelect, SkinSelectButton, SkinSelectTutorial, PanelTutorialForSkinSelection>();
  templates.Know<SettingsScene, HangingBoard, LanguageBoard, FriendsList, SocialLeaderBoardItemGUI>();
  templates.Know<RateAppFirstDialog, RateAppSecondDialog, DialogRate, ShareWithFriendsPanelManager>();
  templates.Know<VersionPanel, HotfixPanel, DialogQASetInternetTime>();
  templates.Know<IntroAnimationceneManager, StoryMagic>();

  Services& services = Services::Current();
  // Each service is provided under its interface and owned by Services. Code that needs an answer
  // about the cloud save asks for a CloudSaveChoice and never has to include the panel that puts
  // the question.
  services.Provide<CloudSaveChoice>(std::make_unique<CloudSavePanels>());
  services.Provide<MigrationPanels>(std::make_unique<MigrationScreens>());
  services.Provide<SkinManager>(std::make_unique<ChosenSkin>());
  services.Provide<VersionPanelManager>(std::make_unique<VersionReminder>());
  ShareWithFriendsManager::Begin();
  The<HomePlaces>().Add(HomePlace::Friends, 10, "shell/FriendsPanel"_template);
  PrepareDeveloperTools();

  GameNews& news = The<GameNews>();
  FollowGames(news);
  // The hints object comes with the news, as it belongs to the game that is starting to use it;
  // the tutorial gets it by reference.
  news.hintsReady.Add([](MoveSuggester& hints) { The<TutorialManager>().InitializeTutorial(hints); });
  news.brickSlid.Add([] { The<TutorialManager>().AfterSlideBlocks(); });
  // The generic parameter accepts whatever the news carries and ignores it, as the tutorial only
  // needs to hear that a level was gained.
  news.levelUp.Add([](auto&) { The<TutorialManager>().MoveSuggesterTutorialHandler_OnLevelUp(); });
  news.tutorialFinished.Add([] { The<TutorialManager>().OnTutorialsFinished(); });
}

}  // namespace tumbro
