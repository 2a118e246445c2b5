/*
 * Presses the colour booster in a played scene and checks the whole path of a use: whether it is
 * allowed, which bricks it takes, what is counted and saved, and when the stock refills. Effects
 * and Dialogs replace two services and only note what the game asks of them. A use that is
 * accepted shows up in AnimManager's queue, and running a frame empties that queue. The tests
 * therefore look at the queue either before or after a frame, depending on what they want to know.
 */
#include "engine/PlayedScene.h"
#include "engine/boosters/BoosterEvent.h"
#include "engine/boosters/BoosterManager.h"
#include "engine/outside/BoardEffects.h"
#include "engine/outside/CanvasManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "platform/files/Records.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {
namespace {

// Draws nothing, but reports a booster animation as running and doesn't take it back. The booster
// thus stays at work for the rest of a test.
struct Effect final : IAnim {
  void ExecuteAnimation() override { The<AnimTimingManager>().AddBoosterAnimation(AnimTypeEnum::BoosterCleanColor); }
};

struct Effects final : BoardEffects {
  std::vector<std::string> targets;
  std::shared_ptr<IAnim> AnimCleanColors(std::vector<Ref<Node>> bricks) override {
    // Only the latest use is kept, so targets can be compared without resetting it between
    // presses.
    targets.clear();
    for (auto& brick : bricks) targets.push_back(brick->name);
    return std::make_shared<Effect>();
  }
};

struct Dialogs final : CanvasManager {
  std::string shown;
  void ShowBuyBoosterModal(BoosterName) override { shown = "shop"; }
};

class BoosterTest : public PlayedScene {
 protected:
  // Initialised after the PlayedScene base, when the driver has already been set up, so these
  // replacements come after those made in prepare.
  Effects& effects = static_cast<Effects&>(Services::Current().Replace<BoardEffects>(std::make_unique<Effects>()));
  Dialogs& dialogs = static_cast<Dialogs&>(Services::Current().Replace<CanvasManager>(std::make_unique<Dialogs>()));
  // Refers to the entry in the player's records, so a change made here is what the game sees.
  Booster& collector = *The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanColor);

  void SetUp() override {
    Begin();
    // Bricks 5, 9 and 13 share colour 3 and only 9 is Blowing, so the type alone decides which of
    // the three are targets.
    Load(R"({"rows": [[1,5,9,0,13,17,0,0],[21,0,0,0,0,0,0,0]],
      "bricks": {"5": {"colour": 3}, "9": {"colour": 3, "type": "Blowing"}, "13": {"colour": 3}}})");
    Rest();
    game.currentDominantBrickColorId = 3;
  }
  BoosterEvent& Boosters() { return *The<World>().FindComponent<BoosterEvent>(); }
  size_t Queued() { return The<AnimManager>().AnimQueue.size(); }
};

TEST_F(BoosterTest, APressSaysWhatIsMissing) {
  // The stock is empty throughout the first two presses. Locked, the press opens a dialog;
  // unlocked, it leads to the shop.
  collector.count = 0;
  Boosters().UseCleanColors(false);
  EXPECT_TRUE(UILoader::Instance().HasDialogShowing()) << "it is locked";
  UILoader::Instance().RemoveAllDialogs();
  driver.Do("seconds 1");
  The<BoosterManager>().UnlockBooster(BoosterName::CleanColor);
  Boosters().UseCleanColors(false);
  EXPECT_EQ(dialogs.shown, "shop");
  Player().gems = 60;
  // The 60 gems pay for exactly one purchase of two, so the second is refused and the stored count
  // stays at 2.
  EXPECT_TRUE(The<BoosterManager>().BuyBooster(BoosterName::CleanColor, 2, 60));
  EXPECT_FALSE(The<BoosterManager>().BuyBooster(BoosterName::CleanColor, 2, 60));
  EXPECT_EQ(The<IOManager>().GetGameBooster()->Find(BoosterName::CleanColor)->count, 2);
  Boosters().UseCleanColors(false);
  EXPECT_EQ(Queued(), 1u);
  // Brick 9 has the dominant colour too, but as a Blowing brick it is left out.
  EXPECT_EQ(effects.targets, (std::vector<std::string>{"5", "13"}));
}

TEST_F(BoosterTest, NobodyUsesMoreThanTheyHave) {
  collector.unlocked = true;
  collector.count = 1;
  Boosters().UseCleanColors(false);
  Boosters().UseCleanColors(true);
  EXPECT_EQ(Queued(), 1u) << "one a frame";
  driver.Do("frames 1");
  // With the last one in use, a further press must neither queue anything nor open the shop,
  // whichever way the flag is set.
  for (bool overrideAnimation : {false, true}) {
    Boosters().UseCleanColors(overrideAnimation);
    driver.Do("frames 1");
    EXPECT_EQ(Queued(), 0u) << "the only one is at work";
  }
  EXPECT_EQ(dialogs.shown, "");
}

TEST_F(BoosterTest, AUseIsCountedAndMakesRowsEasierForAWhile) {
  The<BoosterManager>().UseBooster(BoosterName::CleanColor);
  std::string saved = WriteJson(ValueOf(Player()));
  // Compared as text, so the order of the fields matters as well as their names.
  const char* counters =
      R"("BoosterSmasherUsedTimes":0,"BoosterCollectorUsedTimes":1,"BoosterChargerUsedTimes":0,"BonusInfoShown")";
  EXPECT_NE(saved.find(counters), saved.npos) << "files and servers know them so";
  EXPECT_EQ(game.now.usedBoosterCountInSession, 1);
  // One use adds a single entry of 5, which the row generator then counts down.
  EXPECT_EQ(game.levelDiff.usedBoostersCooldown, std::vector{5});
}

TEST_F(BoosterTest, AnEmptyBoosterRefillsWhenItsWaitIsOver) {
  GameBoosters& stock = The<PlayerRecords>().gameBoosters;
  for (Booster& booster : stock.boosterList) booster.count = 0;
  // Only this booster was used just now, so it still has to wait. CleanColor has no such recent
  // use and gets one back, which is also stored.
  stock.Find(BoosterName::CleanBoard)->lastUsed = DateTime::Now();
  The<BoosterManager>().TrackBoosterRefill(stock);
  EXPECT_EQ(stock.Find(BoosterName::CleanBoard)->count, 0);
  EXPECT_EQ(stock.Find(BoosterName::CleanColor)->count, 1);
  EXPECT_EQ(The<IOManager>().GetGameBooster()->Find(BoosterName::CleanColor)->count, 1);
}

}  // namespace
}  // namespace tumbro
