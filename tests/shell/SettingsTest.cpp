// The settings, with the boards that hang behind them.
#include "hud/GameScreen.h"
#include "persistence/IOManager.h"
#include "persistence/servers/DeploymentSettings.h"
#include "persistence/time/TimeManager.h"
#include "platform/application/Browser.h"
#include "platform/application/Clipboard.h"
#include "platform/files/Preferences.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "platform/sound/Sounds.h"
#include "platform/widgets/Toggle.h"
#include "shell/settings/DialogQASetInternetTime.h"
#include "shell/settings/SettingsScene.h"
#include "shell/social/SocialFBManager.h"
#include "toolkit/dialogs/DialogInfo.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/Contact.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

// Notes the address instead of opening it. When broken, it reports the failure before Open
// returns.
struct Pages final : Browser {
  std::string opened;
  bool broken = false;
  void Open(const std::string& address, Failed failed) override {
    opened = address;
    if (broken) failed();
  }
};

struct SettingsTest : GameScreen {
  SettingsTest() : GameScreen(GameModeEnum::Normal, "Settings") { Pass(1); }

  // Bound before the constructor's body runs, so the notes are in place when the first second
  // passes.
  Pages& pages = static_cast<Pages&>(Services::Current().Replace<Browser>(std::make_unique<Pages>()));

  void Tap(const std::string& name) {
    driver.Do("tap " + name);
    Pass(.6);
  }
  void TapAndClose(const std::string& name) {
    Tap(name);
    // A failed ASSERT_TRUE leaves just this method, which therefore returns nothing; the test
    // itself goes on.
    ASSERT_TRUE(The<World>().FindComponent<DialogInfo>()) << name;
    Tap("btnOkay");
  }
  UserPref Saved() { return *The<IOManager>().GetUserPref(); }
};

TEST_F(SettingsTest, SwitchesAreKept) {
  Tap("btnMusic");
  Tap("btnSoundFX");
  EXPECT_TRUE(The<Sounds>().MusicMuted() && The<Sounds>().EffectsMuted());
  EXPECT_FALSE(Saved().musicOn || Saved().soundFXOn);
  // Music alone comes back, which shows that the two switches do not share a state.
  Tap("btnMusic");
  EXPECT_FALSE(The<Sounds>().MusicMuted());
  EXPECT_TRUE(Saved().musicOn);
}

TEST_F(SettingsTest, TremblingIsSwitchedWhereTheDeviceCan) {
  const char* path = "test/vibration";
  The<Templates>().Put(path, "<Node name='btnVibration'><Toggle/><SoundSwitch of='Vibration'/><Image/></Node>");
  // No generator is set yet, so the switch hides itself when it is made.
  EXPECT_FALSE(The<Templates>().Make(path, The<World>().Scene()).Active());
  int felt = 0;
  // Has to be set before the second switch is made, as the first one stayed hidden without it.
  iOSHapticFeedback::Instance().generator = [&](iOSFeedbackType) { ++felt; };
  auto* toggle = The<Templates>().Make(path, The<World>().Scene()).Get<Toggle>();
  // Switching off must not be felt; switching on answers with one tremble.
  toggle->Flip();
  EXPECT_FALSE(Saved().vibrationOn);
  EXPECT_EQ(felt, 0);
  toggle->Flip();
  EXPECT_EQ(felt, 1);
}

TEST_F(SettingsTest, TheTrustedClockCanBeTurned) {
  UILoader::Instance().PushDialog(UIPrefabs::panelQASetInternetTime);
  Pass(1);
  auto& dialog = *The<World>().FindComponent<DialogQASetInternetTime>();
  dialog.inputTextDate->text = "2030-02-30";
  Tap("btnSet");
  EXPECT_TRUE(dialog.btn->Active()) << "there is no such day";
  dialog.inputTextDate->text = "2030-02-28";
  dialog.inputTextTime->text = "23:59";
  Tap("btnSet");
  EXPECT_FALSE(dialog.btn->Active());
  EXPECT_EQ(Saved().qA_DateTime, DateTime::Of(2030, 2, 28, 23, 59));
  // From 23:59 on 28 February sixty seconds reach midnight, and 2030 is no leap year: the clock
  // that was set goes on running.
  Pass(60);
  EXPECT_EQ(The<TimeManager_>().GetCurrentTime().Midnight(), DateTime::Of(2030, 3, 1));
}

TEST_F(SettingsTest, EveryWayOutAnswers) {
  DeploymentSettings& publisher = The<DeploymentSettings>();
  publisher.SupportEmailTrelm = "help@publisher.test";
  publisher.PrivacyPolicyUrl = "https://publisher.test/privacy";
  publisher.TermsOfServiceUrl = "https://publisher.test/terms";
  // Only the support address is known so far, so the letter goes there.
  Tap("btnContactUs");
  EXPECT_TRUE(pages.opened.starts_with("mailto:help@publisher.test?")) << pages.opened;
  EXPECT_NE(pages.opened.find("?subject=My%20FeedBack%20About%20Tumbro&body="), std::string::npos) << pages.opened;
  publisher.ContactEmailAddress = "hello@publisher.test";
  // ContactEmailAddress is now filled and goes before the support address.
  WriteFeedback("7");
  EXPECT_TRUE(pages.opened.starts_with("mailto:hello@publisher.test?subject=My%20FeedBack%20About%20Tumbro&body=Dear"));
  // The given text ends the letter, behind a colon and line breaks in their encoded form.
  EXPECT_TRUE(pages.opened.ends_with("%3A%0D%0A%0D%0A%0D%0A%0D%0A%0D%0A%0D%0A7")) << pages.opened;
  Tap("btnPrivacyPolicy");
  EXPECT_EQ(pages.opened, publisher.PrivacyPolicyUrl);
  Tap("btnTerms");
  EXPECT_EQ(pages.opened, publisher.TermsOfServiceUrl);
  publisher.GameRateUrl.clear();
  TapAndClose("btnRate");  // there is no store here
  // From here on no page opens, and each button has to say so instead of staying silent.
  pages.broken = true;
  for (const char* button : {"btnContactUs", "btnPrivacyPolicy", "btnTerms"}) TapAndClose(button);
  Tap("device/btnCopy");
  EXPECT_TRUE(The<Clipboard>().Text().ends_with("-- N --0")) << The<Clipboard>().Text();
  EXPECT_FALSE(The<World>().FindComponent<SettingsScene>()->userId->Active());  // no server has given one
}

TEST_F(SettingsTest, ALanguageIsChosenForGood) {
  Tap("btnLanguage");
  Tap("German");
  EXPECT_EQ(The<Preferences>().GetText("language"), "German");
  driver.Do("key back");
  Pass(.5);
  // The title has changed without a restart, as soon as the player is back in the settings.
  EXPECT_EQ(TextOf("title"), "Einstellungen");
}

TEST_F(SettingsTest, OnThisDeviceThePlayerJoinsTheBoardAlone) {
  SocialFBManager& friends = The<SocialFBManager>();
  player.userHighScore = 1500;
  Tap("btnFriends");
  // Before the login nobody is on the board, not even the player.
  EXPECT_TRUE(friends.friendsList.empty());
  Tap("btnLogin");
  EXPECT_TRUE(Saved().facebookConnected);
  EXPECT_EQ(TextOf("score"), "1,500");
  The<DeploymentSettings>().FBInviteUrl = "https://publisher.test/come";
  // The invitation goes to the clipboard, and a dialog tells of it. The link stands last, after a
  // space.
  TapAndClose("btnInvite");
  EXPECT_TRUE(The<Clipboard>().Text().ends_with(" https://publisher.test/come"));
  game.now.currentGameExtraRevivalPresented = true;
  Tap("btnLogOut");
  EXPECT_FALSE(friends.IsConnected());
  EXPECT_FALSE(game.now.currentGameExtraRevivalPresented);  // nothing of a game that ended before goes on
}

// Answers at once and keeps the callback for covering, so the test itself can hide and show the
// game.
struct Network final : SocialNetwork {
  std::function<void(bool)> shown;
  int activations = 0;
  void ActivateApp() override { ++activations; }
  void Init(std::function<void()> done, std::function<void(bool)> covers) override {
    shown = std::move(covers);
    done();
  }
  void GetProfile(People answer) override { answer({}, {{"7", "Ada L"}}); }
  void GetFriends(People answer) override { answer({}, {{"8", "Bo"}, {"9", "Cy"}}); }
};

TEST_F(SettingsTest, ANetworkTellsWhoPlaysAndCoversTheGame) {
  auto& network = static_cast<Network&>(Services::Current().Replace<SocialNetwork>(std::make_unique<Network>()));
  // A manager of the test's own, made after the network was replaced, so nothing of an earlier
  // login is in it.
  SocialFBManager friends;
  friends.CallFBInit();
  // Starting twice must not report the app to the network twice.
  friends.CallFBInit();
  EXPECT_EQ(network.activations, 1);
  // False means that the network covers the game: the clock stands still until true comes.
  network.shown(false);
  EXPECT_EQ(The<World>().clock.scale, 0);
  network.shown(true);
  EXPECT_EQ(The<World>().clock.scale, 1);
  friends.GetProfile();
  EXPECT_EQ(friends.playerName, "Ada L");
  // The profile does more than name the player: its id is stored in the record.
  EXPECT_EQ(Saved().userFacebookId, "7");
  friends.GetFriends();
  EXPECT_EQ(friends.friendsList.size(), 2u);
}

TEST_F(SettingsTest, LeadsToTheTutorialAndTheStoryAndBack) {
  Tap("btnStory");
  Pass(2);
  EXPECT_EQ(The<Scenes>().Active(), "IntroAnimation");
  // One tap for each of the seven frames; the last leads back to the scene the story was called
  // from.
  for (int frame = 0; frame < 7; ++frame) Tap("skipFrame");
  Pass(2);
  EXPECT_EQ(The<Scenes>().Active(), "Settings");
  EXPECT_EQ(The<Preferences>().GetInt("introAnimPlayed"), 1);
  Tap("btnHowToPlay");
  Pass(1);
  EXPECT_EQ(The<Scenes>().Active(), "LevelCommonScene");
  EXPECT_TRUE(game.tutorialMode);
}

TEST_F(SettingsTest, ChallengesBeginInASceneOfTheirOwn) {
  // The loader reads this command to choose its scene, so it has to be set before the load.
  game.next.currentSceneCommand = {SceneCommandEnum::LoadChallengeHome};
  The<Scenes>().Load("LevelLoader");
  Pass(2);
  Tap("btnSettings");
  Pass(2);
  EXPECT_EQ(The<Scenes>().Active(), "Settings");
  driver.Do("key back");
  Pass(2);
  EXPECT_EQ(The<Scenes>().Active(), "ChallengeHome");
  // Entering the challenges alone begins no match.
  EXPECT_FALSE(game.next.currentChallengeData);
  // The same scene with a second command: the loader goes on to the board, and the challenge data
  // is filled by then.
  game.next.currentSceneCommand = {SceneCommandEnum::LoadChallengeHome, ChallengeCommand::LoadNewAutoMatch};
  The<Scenes>().Load("LevelLoader");
  Pass(3);
  EXPECT_EQ(The<Scenes>().Active(), "LevelCommonScene") << "a new match was wanted";
  EXPECT_TRUE(game.next.currentChallengeData);
}

// Whenever the player taps on.
TEST_F(SettingsTest, TheStoryLeavesTheMusicAsLoudAsItWas) {
  // Each tap already takes .6 seconds, so the volume is read 1.1, 2.6 and 6.6 seconds after the
  // second one: before, during and after the quiet part.
  for (double stays : {.5, 2., 6.}) {
    The<Scenes>().Load("IntroAnimation");
    Pass(.5);
    Tap("skipFrame");
    Tap("skipFrame");
    Pass(stays);
    EXPECT_EQ(The<Sounds>().MusicVolume(), stays == 2 ? .5f : 1);
    Tap("skipFrame");
    Pass(2);
    // Leaving in the middle of the quiet part must bring back the full volume too.
    EXPECT_EQ(The<Sounds>().MusicVolume(), 1);
  }
}

}  // namespace
}  // namespace tumbro
