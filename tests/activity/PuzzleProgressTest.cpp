// How far the player is with a picture, and which pictures there are.
#include "activity/home/PuzzleActivityHome.h"
#include "activity/home/TumbroBundleManager.h"
#include "activity/jigsaw/PuzzleProgress.h"
#include "hud/GameScreen.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/RewardKind.h"
#include "toolkit/screens/PageDots.h"

namespace tumbro {
namespace {

using Placed = std::vector<PuzzlePieceState>;
constexpr auto yes = PuzzlePieceState::Placed, no = PuzzlePieceState::NotPlaced;

// Pieces are numbered through the layers: moon is 0, boat 1 and owl 2, whatever the order in
// paint. Layer 0 pays ten gems and layer 1 two smashers. Two pieces are free, so the owl has to be
// won.
struct PictureProgress : GameScreen {
  std::shared_ptr<PuzzleArt> art = std::make_shared<PuzzleArt>();

  PictureProgress() {
    art->puzzleArtID = 2;
    art->freePieceNum = 2;
    art->layers = {{"moon", "boat"}, {"owl"}};
    art->paint = {"owl", "boat", "moon"};
    art->prizes = {{RewardKind::Gem, 10}, {RewardKind::Smasher, 2}};
  }
  // Reads the saved record instead of the one in memory, so a test fails if progress was made but
  // not written.
  PuzzleSaveData OnDisk() { return *The<IOManager>().GetUserPref()->puzzleSaveDatas->at(2); }
  int32_t SmashersOnDisk() { return The<IOManager>().GetGameBooster()->Find(BoosterName::CleanBoard)->count; }
};

TEST_F(PictureProgress, EachLayerPaysOnceAndTheLastPieceFinishesThePicture) {
  PuzzleProgress progress(art);
  int32_t gems = player.gems;
  EXPECT_FALSE(progress.Place(2));  // of the next layer
  EXPECT_TRUE(progress.Place(1));
  EXPECT_FALSE(progress.Place(1));
  EXPECT_EQ(OnDisk().puzzlePieceStates, (Placed{no, yes, no}));
  // Half a layer pays nothing.
  EXPECT_EQ(player.gems, gems);

  EXPECT_TRUE(progress.Place(0));
  EXPECT_EQ(progress.CurrentLayer(), 1);
  EXPECT_EQ(The<IOManager>().GetUserPref()->gems, gems + 10);
  EXPECT_TRUE(OnDisk().puzzleRewardReceived[0]);

  // Layer 1 is open now, but both free pieces are used up. One won piece makes 2 + 1 - 2 = 1 ready
  // to place.
  EXPECT_FALSE(progress.Place(2));  // not won yet
  progress.SaveData().unlockedPieceNum = 1;
  EXPECT_EQ(progress.ReadyToPlace(), 1);
  int32_t smashers = The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanBoard)->count;
  EXPECT_TRUE(progress.Place(2));
  EXPECT_EQ(SmashersOnDisk(), smashers + 2);
  EXPECT_TRUE(OnDisk().isCompleted);
  // The second layer pays in smashers, and the gems of the first aren't paid again.
  EXPECT_EQ(player.gems, gems + 10);
}

TEST_F(PictureProgress, ARecordOfAnotherSizeKeepsWhatItHolds) {
  PuzzleSaveData& saved = game.GetPuzzleSaveDataByID(2);
  saved.puzzlePieceStates = {yes};
  saved.puzzleRewardReceived = {true};
  // Creating the progress brings the record to the size of the picture: missing pieces count as
  // not placed and missing rewards as not received, while the entries at hand stay.
  PuzzleProgress progress(art);
  EXPECT_EQ(saved.puzzlePieceStates, (Placed{yes, no, no}));
  EXPECT_EQ(saved.puzzleRewardReceived, (std::deque<bool>{true, false}));

  player.puzzleSaveDatas.reset();  // a copy from the cloud may have none, in the frame in which a piece lands
  EXPECT_TRUE(progress.Place(1));
  // The record is made anew, so piece 0, placed in the lost one, is missing again and just the new
  // piece is there.
  EXPECT_EQ(OnDisk().puzzlePieceStates, (Placed{no, yes, no}));
}

TEST_F(PictureProgress, ANewerGameFinishesWhatAnOlderOneHadNoTimeFor) {
  PuzzleSaveData& saved = game.GetPuzzleSaveDataByID(2);
  // Four entries for a picture of three pieces: the surplus one must neither prevent completion
  // nor be counted in the total.
  saved.puzzlePieceStates = {yes, yes, yes, yes};  // by a game that had no time to finish it
  PuzzleProgress(art).CompleteIfDone();
  EXPECT_EQ(saved.totalPieceNum, 3);
  EXPECT_TRUE(OnDisk().isCompleted);
}

// Its layers held other pieces before.
TEST_F(PictureProgress, ANewerPictureGoesOnWherePiecesAreMissing) {
  PuzzleSaveData& saved = game.GetPuzzleSaveDataByID(2);
  saved.puzzlePieceStates = {yes, no, yes};
  saved.puzzleRewardReceived = {true};
  PuzzleProgress progress(art);
  int32_t gems = player.gems, smashers = The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanBoard)->count;
  EXPECT_FALSE(progress.PrizeOf(0)) << "is paid already";
  // Piece 1 completes layer 0, which is paid already, and with the owl in place layer 1 is
  // complete too. So this one call pays the smashers, leaves the gems alone and finishes the
  // picture.
  EXPECT_TRUE(progress.Place(1));
  EXPECT_EQ(player.gems, gems);
  EXPECT_EQ(SmashersOnDisk(), smashers + 2);
  EXPECT_TRUE(OnDisk().isCompleted);
}

TEST(PuzzleStages, AreReadFromTheNamesOfTheirBundles) {
  std::vector<BundleFileInfo> bundles;
  for (const char* name : {"puzzlestage_2", "config_5", "puzzlestage_0_new", "puzzlestage", "puzzlestage_",
                           "puzzlestage_x1", "puzzlestage_-3", "puzzlestage_99999999999", "puzzlestage_2"}) {
    bundles.push_back({.name = name});
  }
  // The number follows "puzzlestage_", and a suffix after it is ignored, so "puzzlestage_0_new"
  // gives 0. Names with no number, a negative one or one too large for 32 bits are dropped. A
  // repeated number counts once, and the order is that of first appearance.
  EXPECT_EQ(TumbroBundleManager::GetExistPuzzleStage(bundles), (std::vector<int32_t>{2, 0}));
}

TEST(PuzzleStages, FiveDotsStandForAnyNumberOfThem) {
  std::vector<int> dots;
  // With 8 pages on 5 dots, the first two and the last two pages have dots of their own, and those
  // between share dot 2. With no more pages than dots, page and dot agree.
  for (int index : {0, 1, 2, 5, 6, 7}) dots.push_back(PageDots::DotOf(index, 8, 5));
  EXPECT_EQ(dots, (std::vector{0, 1, 2, 2, 3, 4}));
  EXPECT_EQ(PageDots::DotOf(3, 4, 5), 3);
}

}  // namespace
}  // namespace tumbro
