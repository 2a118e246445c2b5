/*
 * Runs the loader scene and checks which scene stands after it, and what it leaves in the game's
 * state. The loader's inputs are the command in GameData, the player's record, a saved game and
 * any open dialog, so each test sets these up before the loader gets its frames. Where the loader
 * has to wait, a test gives it 60 frames without result, removes the obstacle and lets it go on.
 */
#include "engine/state/GameData.h"
#include "persistence/Consent.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "platform/paint/Canvas.h"
#include "platform/widgets/Button.h"
#include "shell/ShellTest.h"
#include "shell/skins/SkinTutorials.h"
#include "shell/start/LevelLoaderScreen.h"
#include "shell/tutorial/TutorialManager.h"
#include "toolkit/dialogs/DialogInfo.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "videos/AdsRequestHelper.h"

namespace tumbro {
namespace {

using LevelLoaderTest = ShellTest;

TEST_F(LevelLoaderTest, EveryCommandLeadsSomewhere) {
  GameData& game = The<GameData>();
  using Command = SceneCommandEnum;
  for (auto [command, scene] : {std::pair{Command::LoadHomeScene, "Home"},
                                {Command::LoadGameSingle, "LevelCommonScene"},
                                {Command::None, "Home"},
                                {Command::LoadChallengeScene, "Home"},
                                {Command::LoadChallengeHome, "ChallengeHome"}}) {
    game.next.currentSceneCommand = {command};
    game.gameOverActive = true;
    EXPECT_EQ(Load(), scene) << int(command);
    // The command is used up by the load, so a later load does not repeat it; the mark of a
    // finished game is cleared as well.
    EXPECT_FALSE(game.next.currentSceneCommand);
    EXPECT_FALSE(game.gameOverActive);
  }
}

TEST_F(LevelLoaderTest, WinterPickedAfterATimedGameHasNoClock) {
  GameData& game = The<GameData>();
  // The board starts timed in both rounds: without a theme it stays so, with winter it becomes
  // Normal.
  for (auto [theme, mode] : {std::pair{"", GameModeEnum::TimeBased}, {"winter", GameModeEnum::Normal}}) {
    Player().currentActiveTheme = theme;
    game.board.gameMode = GameModeEnum::TimeBased;
    game.next.currentSceneCommand = {SceneCommandEnum::LoadGameSingle};
    Load();
    EXPECT_EQ(game.board.gameMode, mode) << theme;
  }
}

TEST_F(LevelLoaderTest, AButtonMayLeadToAnyScene) {
  The<Templates>().Put("test/way",
                       "<Node name='way'><TempGoToScene/>"
                       "<Button clicked='TempGoToScene.GoToScene(LevelCommonScene)'/></Node>");
  The<Templates>().Make("test/way", The<World>().Scene()).Get<Button>()->Click();
  EXPECT_EQ(After(2), "LevelCommonScene");
}

TEST_F(LevelLoaderTest, ANewPlayerLearnsFirst) {
  Player().tutorialPlayed = false;
  // The loader turns to the tutorial if it is unplayed, so both fields are set back from what the
  // fixture prepared.
  Player().tutorialStage = TutorialManager::StartOfGameSceneTutorial;
  EXPECT_EQ(Load(), "LevelCommonScene");
  EXPECT_TRUE(The<GameData>().tutorialMode);
}

TEST_F(LevelLoaderTest, ALookCanBeChosenBeforeTheTutorial) {
  The<Scenes>().Load("LevelLoader");
  // A frame of no length brings the loader's screen into the world before it is looked up.
  application.Frame(0);
  The<World>().FindComponent<LevelLoaderScreen>()->LoadTutorialSkinSelect();
  // While the choice of a look is open the loader stays, however many of these 60 frames pass.
  EXPECT_EQ(After(60), "LevelLoader");
  The<World>().FindComponent<SkinSelectTutorial>()->BtnSelectNekoSkin_Clicked();
  EXPECT_EQ(After(60), "LevelCommonScene");
  EXPECT_TRUE(The<GameData>().tutorialMode);
  EXPECT_EQ(The<IOManager>().GetUserPref()->selectedSkinIndex, 1);
}

TEST_F(LevelLoaderTest, AnUnfinishedGameGoesOnAndStaysSafe) {
  GameInProgress saved;
  // The saved board has 10 rows of 8 zeros; score and cache text are odd values that can be
  // recognised after loading.
  saved.boardMatrix.assign(10, std::vector<int32_t>(8));
  saved.currentLevelNo = saved.brickIdCounter = 1;
  saved.currentScore = 70;
  saved.shamoCacheAmount = "3;4";
  ASSERT_TRUE(The<IOManager>().SaveGameProgress(saved));
  // A mode left over from an earlier game must give way to that of the resumed one.
  The<GameData>().board.gameMode = GameModeEnum::TimeBased;
  EXPECT_EQ(Load(), "LevelCommonScene");
  ASSERT_TRUE(The<PlayerRecords>().savedGameInProgress);
  EXPECT_EQ(The<PlayerRecords>().savedGameInProgress->currentScore, 70);
  EXPECT_EQ(The<GameData>().shamoCacheAmount, "3;4");
  EXPECT_EQ(The<GameData>().board.gameMode, GameModeEnum::Normal);
  // The file outlives the loading, so the game can still be resumed if the application ends before
  // the next save.
  EXPECT_TRUE(The<IOManager>().isThereGameInProgressFile());
}

TEST_F(LevelLoaderTest, WaitsForAnOpenDialog) {
  The<Scenes>().Load("LevelLoader");
  application.Frame(0);
  auto* dialog = UILoader::Instance().PushDialog<DialogInfo>(UIPrefabs::panelInfo);
  EXPECT_EQ(After(60), "LevelLoader");
  dialog->HideAndCleanUp();
  EXPECT_EQ(After(10), "Home");
}

TEST_F(LevelLoaderTest, AsksForConsentWhereThatIsDue) {
  AdsRequestHelper& ads = The<AdsRequestHelper>();
  // The value -1 stands for a question not yet answered: outside the area the loader goes on
  // regardless, inside it waits.
  Player().consentGiven = -1;
  The<ConsentArea>().inside = false;
  EXPECT_EQ(Load(), "Home");
  The<ConsentArea>().inside = true;
  The<Scenes>().Load("LevelLoader");
  EXPECT_EQ(After(60), "LevelLoader");
  EXPECT_FALSE(ads.gdprConsentGranted());
  // The loader's cover must lie below the dialogs, or it would hide the question it waits for.
  EXPECT_LT(The<World>().Find("Cover")->Get<Canvas>()->order, The<World>().Find("CanvasDialogs")->Get<Canvas>()->order);
  Button& accept = *The<World>().Find("btnAccept")->Get<Button>();
  accept.Click();
  // A second click on the same button must do no harm while the dialog closes.
  accept.Click();
  EXPECT_EQ(After(60), "Home");
  EXPECT_EQ(The<IOManager>().GetUserPref()->consentGiven, 1);
  EXPECT_TRUE(ads.gdprConsentGranted());
}

}  // namespace
}  // namespace tumbro
