/*
 * Checks how the jigsaw praises a finished picture, both when it is opened complete and when its
 * last piece is laid. Open writes a record with all 13 pieces placed, or with the last one
 * missing, between loading Home and loading the jigsaw. Both tests end in ExpectPraise, which
 * leaves by the next button and expects picture 1 to be selected at Home.
 */
#include "activity/jigsaw/PuzzleFinale.h"

#include "activity/HomeWithPictures.h"
#include "activity/jigsaw/PuzzleArt.h"
#include "activity/jigsaw/PuzzleGameMain.h"
#include "platform/scene/Scenes.h"

namespace tumbro {
namespace {

struct FinishedPicture : HomeWithPictures {
  void Open(bool finished) {
    The<Scenes>().Load("Home");
    Pass(1);
    PuzzleSaveData& saved = game.GetPuzzleSaveDataByID(0);
    saved.unlockedPieceNum = 11;
    saved.puzzlePieceStates.assign(13, PuzzlePieceState::Placed);
    if (!finished) saved.puzzlePieceStates.back() = PuzzlePieceState::NotPlaced;
    saved.isCompleted = finished;
    The<Scenes>().Load("PuzzleGame");
    Pass(1);
  }
  bool Seen(const char* path) { return Named("CanvasPuzzle").Child(path)->ActiveInTree(); }
  void ExpectPraise() {
    EXPECT_FALSE(Seen("tray") || Seen("layers/bar"));
    EXPECT_EQ(Named("CanvasPuzzle").Child("stage/done")->Get<Image>()->colour.a, 1);
    driver.Do("tap btnNext");
    Pass(1);
    EXPECT_EQ(The<Scenes>().Active(), "Home");
    EXPECT_EQ(player.currentSelectingPuzzleID, 1);
  }
};

TEST_F(FinishedPicture, IsPraisedAtOnceWhenItOpens) {
  Open(true);
  ExpectPraise();
}

TEST_F(FinishedPicture, TurnsGoldenWithItsLastPiece) {
  Open(false);
  EXPECT_TRUE(Seen("tray"));
  EXPECT_FALSE(Seen("stage/done"));
  driver.Do("press 200 232");
  driver.Do("move 200 330");
  driver.Do("frames 1");
  auto* scene = Named("CanvasPuzzle").Get<PuzzleGameMain>();
  // Piece 12 is the last of 13, the one that Open left out. Its place is read from the scene after
  // the piece has been drawn up out of the tray.
  Vec2 place = scene->PuzzleContent->At(12).node->place.position;
  driver.Do("move " + std::to_string(540 + place.x) + " " + std::to_string(1088 + place.y - 90));
  driver.Do("release");
  Pass(2);
  ExpectPraise();
}

}  // namespace
}  // namespace tumbro
