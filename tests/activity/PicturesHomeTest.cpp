// The home screen's pictures.
#include "activity/HomeWithPictures.h"
#include "activity/home/PuzzleActivityHome.h"
#include "activity/home/TumbroBundleManager.h"
#include "activity/levels/EnergyPopups.h"
#include "bundles/AssetBundleResolver.h"
#include "bundles/BundleFolders.h"
#include "bundles/Bundles.h"
#include "platform/base/Log.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/services/RewardCoordinator.h"

namespace tumbro {
namespace {

// Tests write the player's records first and call Open afterwards, so that Home loads with them.
// The reference that Open returns holds until another scene is loaded.
struct PicturesHome : HomeWithPictures {
  PuzzleActivityHome& Open() {
    The<Scenes>().Load("Home");
    driver.Do("frames 3");
    return *The<World>().FindComponent<PuzzleActivityHome>();
  }
  std::string Count(int entry) {
    return Named(("entry" + std::to_string(entry)).c_str()).Child("details/bar/text")->Get<Label>()->text;
  }
};

TEST_F(PicturesHome, AWonPieceArrivesBeforeItIsCounted) {
  // Two pieces come without being won, so one won piece makes three. Home shows 2/13 while that
  // piece is still flying and 3/13 once it has arrived.
  game.GetPuzzleSaveDataByID(0).unlockedPieceNum = 1;
  game.activity.needPlayPuzzleRewardAnimation = true;
  Open();
  EXPECT_EQ(Count(0), "2/13");
  // Opening Home uses up the flag, so a second visit doesn't play the flight again.
  EXPECT_FALSE(game.activity.needPlayPuzzleRewardAnimation);
  EXPECT_EQ(The<Attention>().Holders(), 1) << "nothing may cover its flight";
  Pass(2);
  EXPECT_EQ(Count(0), "3/13");
  Pass(1);
  EXPECT_EQ(The<Attention>().Holders(), 0);
  const auto& home = *The<World>().FindComponent<PuzzleActivityHome>();
  // World positions are compared because the two nodes needn't share a parent. The piece must end
  // on the button of the first picture.
  Vec2 left = home.PuzzleRewardAnimation->WorldPosition() - home.FirstPuzzleButton()->WorldPosition();
  EXPECT_LT(left.Length(), .01f);
}

TEST_F(PicturesHome, NothingIsAdvertisedRightAfterALevel) {
  // The mode tells Home what was played last. After an activity level the request to share must
  // still be unanswered 3 s later, while after a normal game it opens in that time.
  for (GameModeEnum mode : {GameModeEnum::Activity, GameModeEnum::Normal}) {
    game.board.gameMode = mode;
    bool opened = false;
    RewardCoordinator::OpenInTurn(Open(), RewardCoordinator::State::ShareWithFriends, [&] { opened = true; });
    Pass(3);
    EXPECT_EQ(opened, mode == GameModeEnum::Normal);
  }
}

TEST_F(PicturesHome, WhoWaitsForEnergyIsLetGoWithIt) {
  player.activityTutorialStep = ActivityTutorialStep::All;
  // If .02 takes 9 s, a whole unit takes 450 s. The tap comes after about 2 s and the popup is
  // checked at 3 s, with some 6 s to go. After 12 more the energy is there and the popup must have
  // closed by itself, without starting a level.
  player.SetEnergy(.98f);  // 9 s are left
  Open();
  Pass(2);
  driver.Do("tap btnLevel");
  Pass(1);
  EXPECT_TRUE(The<World>().FindComponent<EnergyNotEnoughPopup>());
  Pass(12);
  EXPECT_FALSE(The<World>().FindComponent<EnergyNotEnoughPopup>());
  EXPECT_EQ(The<Scenes>().Active(), "Home");
}

TEST_F(PicturesHome, PlacedPiecesAreInColourAndNothingIsHiddenByThem) {
  auto& states = game.GetPuzzleSaveDataByID(0).puzzlePieceStates;
  // The record needs an entry for all 13 pieces before one of them can be set.
  states.assign(13, PuzzlePieceState::NotPlaced);
  states[0] = PuzzlePieceState::Placed;
  Open();
  Pass(.2);
  Node& placed = *Named("entry0").Child("picture/placed");
  // Piece 0 is the monster, the one piece placed: it comes first among the children and has its
  // coloured sprite. The table isn't placed and keeps the grey one.
  EXPECT_EQ(placed.Children()[0]->Get<Image>()->sprite, "stage/0/Pieces/monster");
  EXPECT_EQ(placed.Child("table")->Get<Image>()->sprite, "stage/0/Pieces/grey/table");
}

TEST_F(PicturesHome, EachPictureOpensTheNextOne) {
  game.GetPuzzleSaveDataByID(0).isCompleted = true;
  // No picture has this number, so Home must fall back to the last one. That one is locked,
  // because just picture 0 is complete and opens no more than picture 1.
  player.currentSelectingPuzzleID = 99;
  PuzzleActivityHome& home = Open();
  EXPECT_EQ(home.Selected(), int(The<TumbroBundleManager>().PuzzleStages().size()) - 1);
  Pass(1);
  home.PlayPuzzleGame();  // is locked
  Pass(1);
  EXPECT_EQ(The<Scenes>().Active(), "Home");
  while (home.Selected() > 1) home.SelectPrevious();
  home.PlayPuzzleGame();  // it may still load
  Pass(1);
  EXPECT_EQ(The<Scenes>().Active(), "PuzzleGame");
  EXPECT_EQ(game.activity.currentPuzzleArtId, 1);
}

TEST_F(PicturesHome, ItsArrowsAnswerEachQuickTap) {
  PuzzleActivityHome& home = Open();
  Pass(2);
  // Measured once, after Home has come to rest. The taps follow at .3 s, and none may be lost to
  // the movement that the one before it began.
  Vec2 arrow = BoxOnScreen(*home.RightArrowButton).Centre();
  for (int picture = 1; picture <= 3; ++picture) {
    driver.Do("tap " + std::to_string(arrow.x) + ' ' + std::to_string(arrow.y));
    Pass(.3);
    EXPECT_EQ(home.Selected(), picture);
  }
}

// As a server once sent them: a changed level and nothing else.
TEST_F(PicturesHome, HalfADownloadedBundleTakesNoPictureAway) {
  // Both downloaded bundles hold a level list and no pictures. The list is read through the
  // manager before the downloads are registered, so it is the shipped one.
  AssetBundleManager& bundles = The<AssetBundleManager>();
  const std::string levels = StageAsset(0, "LevelConfigList.asset");
  std::vector<BundleFileInfo> downloaded;
  for (const char* name : {"puzzlestage_0", "puzzlestage_4"}) {
    std::filesystem::create_directories(HotfixBundleFolder());
    ASSERT_FALSE(WriteWhole(HotfixBundleFolder() / name, PackBundle({{levels, bundles.LoadAsset(levels)}})));
    downloaded.push_back({.name = name, .assets = {{levels, name}}});
  }
  ASSERT_TRUE(bundles.HotfixAssets().AddBundleList(downloaded));
  // Reading the level list may have left the shipped bundle loaded. Unloading makes Home choose
  // anew between it and the download.
  bundles.UnloadAllBundles();
  std::string log;
  LogListener listener([&](LogLevel, std::string_view line) { log += line; });
  // Seven won and two free pieces give 9/13, which shows that the shipped picture is in use.
  game.GetPuzzleSaveDataByID(0).unlockedPieceNum = 7;
  PuzzleActivityHome& home = Open();
  EXPECT_EQ(Count(0), "9/13");
  EXPECT_NE(log.find("puzzlestage_0: the game can't use what was downloaded: it lacks"), log.npos) << log;
  home.PlayLevel();
  Pass(1);
  EXPECT_EQ(The<Scenes>().Active(), "LevelActivityScene");
}

TEST_F(PicturesHome, OutlinesAreCutFromOnePicture) {
  PuzzleActivityHome& home = Open();
  const std::string sheet = StageAsset(0, "Pieces/sketch.png");
  AssetWithSubAssets later, now = The<AssetBundleManager>().LoadAssetWithSubAssets(sheet);
  // The callback fills later during the following Pass, so later may not be read before it. Both
  // ways of loading must lead to the same sheet with its 13 cuts.
  EXPECT_TRUE(The<AssetBundleManager>().LoadAssetWithSubAssetsAsync(
      home, sheet, [&](AssetWithSubAssets loaded) { later = std::move(loaded); }));
  Pass(1);
  EXPECT_EQ(now.subAssets.size(), 13);
  EXPECT_EQ(later.subAssets.size(), 13);
  EXPECT_EQ(later.asset, now.asset);

  Pictures& pictures = The<Pictures>();
  const std::string cake = "stage/0/Pieces/sketch/cake", star = "stage/0/Pieces/sketch/star";
  {
    StagePictures stage(0);
    stage.LoadCuts("Pieces/sketch");
    // Cuts share the page of their sheet and differ in their coordinates on it, so no cut needs a
    // texture of its own.
    EXPECT_EQ(pictures.Find(cake)->page, pictures.Find(star)->page);
    EXPECT_NE(pictures.Find(cake)->u0, pictures.Find(star)->u0);
    EXPECT_EQ(pictures.Find(cake)->size.x, float(now.subAssets["cake"].width));
  }
  // The cuts were registered by the StagePictures of the block above and must vanish with it.
  EXPECT_FALSE(pictures.Has(cake)) << "they go with the whole";
}

TEST_F(PicturesHome, OtherGamesFreeTheBundles) {
  Open();
  Pass(.2);
  // Makes sure that something was loaded, or the zero at the end would prove nothing.
  EXPECT_GT(The<AssetBundleManager>().LoadedBundleCount(), 0u);
  The<LevelManager>().ResetScene();  // as whoever leaves a game does
  The<Scenes>().Load("LevelCommonScene");
  Pass(1);
  EXPECT_EQ(The<AssetBundleManager>().LoadedBundleCount(), 0u);
}

}  // namespace
}  // namespace tumbro
