/*
 * Runs the home screen: it shows rank, best score and theme, brings up gifts and offers in turn,
 * and starts whatever the player chooses. Started first hands over to LevelLoader if a tutorial or
 * a game is unfinished; otherwise it restores high scores, fills the screen and queues the
 * dialogs. The play buttons go through Play, which leaves mode and command in GameData for the
 * scene that loads next. ThemeSwitcher tells which theme is in view, and ShowTheme follows each
 * switch.
 */
#include "shell/home/Intro.h"

#include <algorithm>

#include "analytics/DORevora.h"
#include "analytics/GameLog.h"
#include "engine/outside/CanvasManager.h"
#include "engine/state/GameData.h"
#include "hud/flow/UpSellDecisionMaker.h"
#include "hud/results/ModesManager.h"
#include "hud/results/RankChest.h"
#include "hud/results/XPRankCircle.h"
#include "persistence/CardSystemManager.h"
#include "persistence/FileNames.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/servers/DeploymentSettings.h"
#include "persistence/time/TimeManager.h"
#include "platform/application/Session.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Preferences.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "shell/home/HomeBottomMenuHelper.h"
#include "shell/home/HomeFigures.h"
#include "shell/home/HomeStage.h"
#include "shell/home/ThemeSwitcher.h"
#include "shell/home/WelcomeGift.h"
#include "shell/settings/SettingsScene.h"
#include "shell/tutorial/TutorialManager.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/dialogs/DialogInTurn.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/services/ChosenLanguage.h"
#include "toolkit/services/Contact.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/BackgroundMusic.h"

namespace tumbro {
namespace {

// The welcome gift and the offers share this one state, so they take their turns in the same
// place.
constexpr auto slot = RewardCoordinator::State::SpecialOffer;

void Play(GameModeEnum mode, SceneCommandEnum way = SceneCommandEnum::LoadGameSingle) {
  GameData& game = The<GameData>();
  game.next.currentSceneCommand = {way};
  game.board.gameMode = mode;
  // Challenge data left from earlier would otherwise go along into this game.
  game.next.currentChallengeData.reset();
  The<DORevora>().SetPlayButtonLocation(DORevora::PlayButtonLocation::HOME);
  The<Scenes>().Load("LevelLoader");
}

// A score beaten in a game that never came to its end.
void RestoreHighScore(const char* key, int32_t& highScore) {
  Preferences& preferences = The<Preferences>();
  int beaten = preferences.GetInt(key);
  // With a record of 700, a kept 900 replaces it; a kept 600 changes nothing and stays in the
  // preferences.
  if (beaten <= highScore) return;
  highScore = beaten;
  SavePlayer();
  // Deleted only after the player has been saved: if the app ends in between, the score is still
  // there at the next start.
  preferences.Delete(key);
  preferences.Save();
}

void RestoreHighScores() {
  UserPref& player = Player();
  RestoreHighScore(Constants::PlayerPrefKey::TempHighScore_Winter, player.userHighScore_Winter);
  RestoreHighScore(Constants::PlayerPrefKey::TempHighScore_Classic, player.userHighScore);
}

}  // namespace

Type Intro::Describe() {
  return Described<Intro>(
      "Intro",
      {Field("txtHighScore", &Intro::txtHighScore), Field("btnSettings", &Intro::btnSettings),
       Field("shaman", &Intro::shaman)},
      {Operation("BtnPlay_Clicked", &Intro::BtnPlay_Clicked),
       Operation("BtnPlayWinter_Clicked", &Intro::BtnPlayWinter_Clicked),
       Operation("BtnPlayTimeBased_Clicked", &Intro::BtnPlayTimeBased_Clicked),
       Operation("BtnPlayMoveBased_Clicked", &Intro::BtnPlayMoveBased_Clicked),
       Operation("BtnPlayChallengeLevels_Clicked", &Intro::BtnPlayChallengeLevels_Clicked),
       Operation("BtnChallenge_Clicked", &Intro::BtnChallenge_Clicked),
       Operation("BtnPlayTutorial_Clicked", &Intro::BtnPlayTutorial_Clicked),
       Operation("BtnSettingsClicked", &Intro::BtnSettingsClicked),
       Operation("ContactUs_Clicked", &Intro::ContactUs_Clicked), Operation("RateNow_Clicked", &Intro::RateNow_Clicked),
       Operation("ChangeLanguage", &Intro::ChangeLanguage), Operation("OpenMenu", &Intro::OpenMenu),
       Operation("OpenNews", &Intro::OpenNews), Operation("btnBuyGem_Clicked", &Intro::btnBuyGem_Clicked)});
}

void Intro::Started() {
  The<GameLog>().LogHomeScreenLoad();
  // The loader knows the way into an unfinished tutorial or game.
  bool learning = !The<TutorialManager>().DetermineNextScene(false).empty();
  // Leaves before the high scores are restored, so a score kept by the unfinished game waits until
  // home is shown without one.
  if (learning || The<IOManager>().LoadGameInProgress()) return The<Scenes>().Load("LevelLoader");
  // Must come before ShowTheme, which prints the best score.
  RestoreHighScores();
  BackButtonAction::SingleInstance().SetDefaultAction(*this, [] {
    auto* themes = SingletonManager::Get<ThemeSwitcher>();
    // From a theme that is still closed, the first press goes back to the classic one; the
    // question about quitting comes with the next.
    if (themes && !IsOpen(themes->CurrentTheme())) return void(themes->GoToTheme(HomeTheme::Classic));
    Ask(Texts::Get("txt_QuitGameTitle"), Texts::Get("txt_QuitGame"), Texts::Get("btn_Quit"),
        [] { The<Session>().End(); });
  });
  if (auto* skins = SingletonManager::Get<SkinThemeHandler>()) skins->DoSkinSetting();  // winter and tutorials hide it
  btnSettings->SetActive(The<Templates>().Has("scenes/Settings"));
  ShowRank();
  ShowTheme();
  if (auto* themes = SingletonManager::Get<ThemeSwitcher>()) {
    // The call above has shown the first theme; from here on each switch repeats it, for score,
    // mask and music.
    themes->OnThemeSwitched.Add(*this, [this](HomeTheme, HomeTheme) { ShowTheme(); });
  }
  // Comes before ShowWhatWaits, whose dialogs wait until the others have had their turn.
  Welcome();
  ShowWhatWaits();
  // A new visit brings offers only; the gift is looked at just when the screen starts.
  The<TimeManager_>().newVisit.Add(*this, [this] { ShowOffers(); });
}

void Intro::Welcome() {
  constexpr double untilHomeIsSeen = .7;
  if (WelcomeGift::IsDue()) {
    // The turn is asked for at once, though the gift opens .7 seconds later. This path skips
    // ShowOffers, so the gift isn't followed by an offer straight away.
    RewardCoordinator::AskForShowPanel(slot);
    return After(untilHomeIsSeen, [] { DialogInTurn::Open<WelcomeGift>("shell/WelcomeGift"_template, slot); });
  }
  ShowOffers();
}

// A game that was cut short may have brought a new rank, or cards that nobody has turned over.
void Intro::ShowWhatWaits() {
  constexpr float untilOtherPanelsAreOpen = 1;
  UILoader& dialogs = UILoader::Instance();
  // Whether the chest holds anything is decided now and not when its turn comes.
  if (!The<RankChest>().IsEmpty()) dialogs.WhenFree(untilOtherPanelsAreOpen, [] { The<RankChest>().Open(); });
  dialogs.WhenFree(untilOtherPanelsAreOpen, [] { The<CardSystemManager>().StartEarnedCardsAnimation({}); });
}

void Intro::ShowOffers() {
  constexpr double untilAnOfferOpens = .2;
  RewardCoordinator::OpenInTurn(*this, slot, [this] {
    UpSellDecisionMaker& offers = The<UpSellDecisionMaker>();
    // One offer at most: the piggy bank is considered only if the welcome pack was turned down.
    if (!offers.DecideToShowWelcomePackPopup_OnHomeScreen()) offers.DecideToShowPiggyPopup_OnHomeScreen();
    // The turn is given back whether or not an offer came, or whoever waits behind it would be
    // held up.
    After(untilAnOfferOpens, [] { RewardCoordinator::OnClosePanel(slot); });
  });
}

void Intro::ShowRank() {
  const UserPref& player = Player();
  auto* circle = SingletonManager::Get<XPRankCircle>();
  bool seen = ActiveTheme() != HomeTheme::Activity;
  // A rank below 1 is shown as 1. In the activity theme the circle is still set up, but told that
  // it isn't seen.
  if (circle) circle->InitiateHome(0, player.currentXP, std::max(player.shamanRank, 1), seen);
  if (auto* stage = SingletonManager::Get<HomeStage>()) stage->CheerShaman(3);
}

void Intro::ShowTheme() {
  const UserPref& player = Player();
  auto* themes = SingletonManager::Get<ThemeSwitcher>();
  // Goes by the theme in view, which can differ from the stored one. Without a switcher the
  // classic score is shown.
  bool winter = themes && themes->CurrentTheme() == HomeTheme::Winter;
  int32_t best = winter ? player.userHighScore_Winter : player.userHighScore;
  txtHighScore->SetText(Texts::Format("txt_BestScoreIs", best));
  bool pictures = themes && themes->CurrentTheme() == HomeTheme::Activity;
  // The parent is hidden, and so everything around the text goes with it, when there is no score
  // yet or the activity theme is in view.
  txtHighScore->node->Parent()->SetActive(best > 0 && !pictures);
  shaman->Get<ShamanWinterOnIntro>()->Wear(winter);
  node->Get<BackgroundMusic>()->Play();
}

void Intro::BtnPlay_Clicked() {
  Play(GameModeEnum::Normal);
}

void Intro::BtnPlayWinter_Clicked() {
  // The theme can be in view while it is still closed; then the button does nothing.
  if (!IsOpen(HomeTheme::Winter)) return;
  UserPref& player = Player();
  // From the first game on, IsNew no longer holds for winter. It is saved before the scene
  // changes.
  if (!player.winterThemeUsed) {
    player.winterThemeUsed = true;
    SavePlayer();
  }
  Play(GameModeEnum::Normal);
}

void Intro::BtnPlayTimeBased_Clicked() {
  Play(GameModeEnum::TimeBased);
}

void Intro::BtnPlayMoveBased_Clicked() {
  Play(GameModeEnum::MoveBased);
}

void Intro::BtnPlayChallengeLevels_Clicked() {
  Play(GameModeEnum::Normal, SceneCommandEnum::LoadLevelChallenge);
}

void Intro::BtnChallenge_Clicked() {
  The<GameData>().next.currentSceneCommand = {SceneCommandEnum::LoadChallengeHome};
  The<Scenes>().Load("LevelLoader");
}

void Intro::BtnPlayTutorial_Clicked() {
  The<TutorialManager>().PlayGame();
}

void Intro::ContactUs_Clicked() {
  // Without an account the feedback goes out with an empty id.
  WriteFeedback(Player().userFacebookId.value_or(""));
}

void Intro::RateNow_Clicked() {
  OpenStorePage(The<DeploymentSettings>().GameRateUrl);
}

void Intro::ChangeLanguage(std::string language) {
  ChooseLanguage(language);
  // Loading home again runs Started anew, which fetches its texts in the chosen language.
  The<Scenes>().Load("Home");
  The<DORevora>().SetScene(DORevora::SceneName::HOME);
}

void Intro::BtnSettingsClicked() {
  SettingsScene::Open("Home");
}

void Intro::OpenMenu() {
  // A second touch finds the open menu and doesn't lay another one over it.
  if (!node->world.FindComponent<HomeBottomMenuHelper>()) {
    UILoader::Instance().PushDialog("shell/HomeMenu"_template);
  }
}

void Intro::OpenNews() {
  // Asked before the menu opens, so nothing that happens on opening can change the answer.
  bool skinsAreNew = !Player().changeSkinButtonClicked;
  OpenMenu();
  // Looked up after OpenMenu, so it is found whether it was open before or has just been made.
  auto* menu = node->world.FindComponent<HomeBottomMenuHelper>();
  if (menu && skinsAreNew) menu->ShowChangeSkin();
}

void Intro::btnBuyGem_Clicked() {
  The<CanvasManager>().ShowBuyGemModal("Home");
}

}  // namespace tumbro
