// Films that are watched for a reward, over the real game screen.
#include "engine/turn/Main.h"
#include "hud/GameScreen.h"
#include "hud/flow/PauseMenu.h"
#include "platform/paint/Screen.h"
#include "platform/scene/Scenes.h"
#include "platform/sound/Sounds.h"
#include "videos/AdsRequestHelper.h"
#include "videos/FilmDriver.h"
#include "videos/FilmHouse.h"
#include "videos/RewardedVideo.h"

namespace tumbro {
namespace {

using Outcome = RewardedVideo::Outcome;
using Result = DORevora::ButtonResult;
using Trouble = FilmNetwork::Trouble;

// The tests measure their waits from this: less than 7 seconds finds the film still running, and a
// wait past its end adds a margin.
constexpr double filmSeconds = 7;

// Runs the game with one rewarded offer and keeps each outcome in the order it comes. Comparing
// the list with a single entry therefore checks two things, the kind of end and that it was told
// once.
struct Video : GameScreen {
  FilmNetwork& network = The<FilmNetwork>();
  Ref<RewardedVideo> video;
  std::vector<Outcome> outcomes;

  Video() {
    // Set before Init, so that the films loaded in the next seconds already come under it.
    network.shareWithoutFilm = 0;
    The<AdsRequestHelper>().Init([] {});
    Pass(4);  // the game begins, films are loaded
    video = The<World>().Scene().Add("offer").Add<RewardedVideo>(DORevora::VideoAdsPlacement::MAIN_SCREEN,
                                                                 DORevora::ButtonName::ELIXIR_HOME);
    video->ended = [this](Outcome outcome) { outcomes.push_back(outcome); };
  }
  // The scene ends with the driver, after this fixture's own fields, and a film that still runs ends with it.
  ~Video() override {
    // A test may have loaded another scene, which can take the offer with it, so the reference is
    // checked first. The callback writes to outcomes, which is gone by the time the scene ends.
    if (video) video->ended = nullptr;
  }

  // Besides answering, it checks at each call that a standing house keeps the display awake. The
  // opposite, a watched screen without a house, is checked in ExpectTheGameBack.
  bool HouseStands() {
    bool stands = The<World>().FindComponent<FilmHouse>();
    EXPECT_TRUE(!stands || The<Screen>().watched);
    return stands;
  }
  // Music, time, fingers and the screen are the game's again.
  void ExpectTheGameBack() {
    EXPECT_EQ(The<Sounds>().MusicVolume(), 1);
    EXPECT_EQ(The<World>().clock.scale, 1);
    EXPECT_TRUE(Part<Main>().touchInputObject->ActiveInTree());
    EXPECT_FALSE(The<World>().Find("CanvasLoading"));
    EXPECT_FALSE(HouseStands());
    EXPECT_FALSE(The<Screen>().watched) << "the display may go dark again";
    EXPECT_FALSE(video->Shows());
    // Opening and closing the pause menu proves that taps and the back key reach the game. It also
    // leaves the game running for the next case.
    driver.Do("tap btnPause");
    Pass(.5);
    driver.Do("key back");
    Pass(.5);
    EXPECT_TRUE(game.gameCanRun);
  }
};

// All cases share one offer, and the first comes again as the last, so a failure that left
// something behind would show there. A reward that is 3 seconds late still counts, one that is 7
// seconds late doesn't.
TEST_F(Video, EachEndsOnceAndGivesTheGameBackWhateverTheNetworkDoes) {
  struct Case {
    Trouble trouble;
    float rewardSeconds;
    Outcome outcome;
  };
  const Case cases[] = {
      {Trouble::None, 0, Outcome::Rewarded},       {Trouble::DisplayFailure, 0, Outcome::Failed},
      {Trouble::NoReward, 0, Outcome::Left},       {Trouble::LateReward, .3f, Outcome::Rewarded},
      {Trouble::LateReward, 3, Outcome::Rewarded}, {Trouble::LateReward, 7, Outcome::Left},
      {Trouble::None, 0, Outcome::Rewarded},
  };
  for (auto [trouble, rewardSeconds, outcome] : cases) {
    SCOPED_TRACE(int(trouble));
    network.trouble = trouble;
    network.rewardSeconds = rewardSeconds;
    outcomes.clear();
    ASSERT_EQ(video->Watch(), Result::SUCCESS);
    EXPECT_EQ(The<Sounds>().MusicVolume(), 0);
    // The refused second call mustn't add an outcome either, as the list has to hold exactly one.
    EXPECT_EQ(video->Watch(), Result::BUSY);
    // 16 seconds in all: the latest reward would come about 7 seconds after a film of 7, so it too
    // has had its chance before the outcomes are compared.
    Pass(filmSeconds + 9);
    EXPECT_EQ(outcomes, std::vector{outcome});
    ExpectTheGameBack();
  }
}

TEST_F(Video, AKillAfterItsEndTakesNoReward) {
  AdsAdapter& videos = The<AdsRequestHelper>().getRewardedAdapter(0);
  video->Watch();
  Pass(2);
  ASSERT_TRUE(videos.isPlaying());
  while (videos.isPlaying()) driver.Do("frames 1");
  // The film is followed frame by frame, so the reward must have been told by the very frame in
  // which the adapter stops playing. A later one would be lost if the application ended there.
  EXPECT_EQ(outcomes, std::vector{Outcome::Rewarded}) << "in the film's last frame";
}

TEST_F(Video, TheGameStandsStillMeanwhile) {
  video->Watch();
  Pass(.5);
  double time = The<World>().clock.time;
  Pass(3);
  // Pass goes on for the film while the world's clock stands, so the two times must be exactly
  // equal.
  EXPECT_EQ(The<World>().clock.time, time);
  EXPECT_THROW(driver.Do("tap btnPause"), std::runtime_error);
}

TEST_F(Video, WhoeverWantsToLeaveIsAskedFirst) {
  video->Watch();
  Pass(2);
  driver.Do("tap btnCloseFilm");
  // 2 and 7 seconds are more than the film lasts, so only the open question can have kept it.
  Pass(filmSeconds);
  EXPECT_TRUE(HouseStands()) << "the film waits for the answer";
  driver.Do("key back");
  Pass(2);
  EXPECT_TRUE(HouseStands());
  driver.Do("key back");
  Pass(.5);
  driver.Do("tap btnLeave");
  Pass(1);
  EXPECT_EQ(outcomes, std::vector{Outcome::Left});
  ExpectTheGameBack();
}

TEST_F(Video, TheBackKeyIsTheFilmsAndThenTheGames) {
  player.count_TotalGameStart = 4;
  driver.Do("call Main:HelperSpirit.CallHelperSpiritCharacter");
  Pass(4);
  driver.Do("tap watchAdButton");  // its bubble goes while the film plays
  Pass(3);
  driver.Do("key back");
  Pass(filmSeconds);
  EXPECT_TRUE(HouseStands()) << "the film waits for the answer";
  driver.Do("key back");
  Pass(filmSeconds);
  EXPECT_FALSE(HouseStands());
  EXPECT_FALSE(The<World>().FindComponent<PauseMenu>());
  driver.Do("key back");
  Pass(.5);
  EXPECT_TRUE(The<World>().FindComponent<PauseMenu>());
}

TEST_F(Video, NobodyIsPaidForTimeInTheBackground) {
  video->Watch();
  Pass(2);
  The<World>().Pause(true);
  The<World>().Pause(false);
  // A single frame gets 600 after the return, far more than the film needs. Only about 3 seconds
  // were really watched, so the house must still stand and no outcome be told.
  The<World>().Frame(600, .1f);
  Pass(1);
  EXPECT_TRUE(HouseStands());
  EXPECT_TRUE(outcomes.empty());
  Pass(filmSeconds);
  EXPECT_EQ(outcomes, std::vector{Outcome::Rewarded});
  ExpectTheGameBack();
}

TEST_F(Video, ComesAsSoonAsThereIsOneUnlessNobodyWantsItAnyMore) {
  // Without new films the loop uses up what is loaded. The limit of 9 ends the test if the supply
  // never runs dry.
  network.trouble = Trouble::NoFill;
  for (int film = 0; RewardedVideo::Ready(); ++film) {  // all that are loaded
    ASSERT_LT(film, 9);
    video->Watch();
    Pass(filmSeconds + 1);
  }
  outcomes.clear();
  int missed = 0;
  video->missed = [&] { ++missed; };
  // The first round is forgotten while there is still nothing to show. The second stays wanted and
  // gets its film once the network delivers, so one outcome must come from two requests.
  for (bool wanted : {false, true}) {
    EXPECT_EQ(video->Watch(), Result::PENDING);
    Pass(10);
    EXPECT_FALSE(video->Shows());
    if (!wanted) video->Forget();
    network.trouble = wanted ? Trouble::None : Trouble::NoFill;
  }
  EXPECT_GT(missed, 0);
  while (!video->Shows()) Pass(1);
  Pass(filmSeconds + 1);
  EXPECT_EQ(outcomes, std::vector{Outcome::Rewarded});
}

TEST_F(Video, AnotherSceneEndsItToo) {
  video->Watch();
  Pass(2);
  The<Scenes>().Load("Home");
  Pass(1);
  EXPECT_EQ(outcomes, std::vector{Outcome::Left});
  EXPECT_EQ(The<World>().clock.scale, 1);
  EXPECT_EQ(The<Sounds>().MusicVolume(), 1);
}

}  // namespace
}  // namespace tumbro
