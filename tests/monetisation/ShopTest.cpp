// Gems for films, and boosters for gems.
#include "engine/outside/CanvasManager.h"
#include "hud/GameScreen.h"
#include "hud/flow/Shop.h"
#include "monetisation/shop/BoosterOffer.h"
#include "monetisation/shop/DialogFullScreenShop.h"
#include "monetisation/shop/GemFilm.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/RewardKind.h"
#include "toolkit/animations/RewardHitReciever.h"
#include "toolkit/dialogs/BoardLock.h"
#include "videos/AdsRequestHelper.h"
#include "videos/FilmDriver.h"
#include "videos/FilmHouse.h"

namespace tumbro {
namespace {

using Trouble = FilmNetwork::Trouble;

// The trouble is set before Init for the requests that follow it, and the scene can be chosen
// because the shop also opens outside a game.
struct ShopGame : GameScreen {
  explicit ShopGame(Trouble trouble = Trouble::None, const char* scene = "LevelCommonScene")
      : GameScreen(GameModeEnum::Normal, scene) {
    The<FilmNetwork>().shareWithoutFilm = 0;
    The<FilmNetwork>().trouble = trouble;
    The<AdsRequestHelper>().Init([] {});
    Pass(4);
  }
  int32_t Collectors() { return The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanColor)->count; }
  template <class C>
  size_t Open() {
    return The<World>().FindComponents<C>().size();
  }
  // Takes the last dialog found as the one on top and calls its method directly, since two dialogs
  // of this kind can be open at once and have buttons of the same name.
  void BuyOnTop() {
    The<World>().FindComponents<DialogBuyBoosters>().back()->BuyGameBooster_Clicked();
    Pass(1);
  }
  void Tap(const char* name) {
    driver.Do(std::string("tap ") + name);
    Pass(1);
  }
};

// The booster costs 90 gems for 3 pieces. With 89 the shop opens above the offer and nothing is
// taken. With 90 the gems go down to 0, and the saved record must say so, too.
TEST_F(ShopGame, BoostersCostWhatTheySay) {
  int32_t before = Collectors();
  player.gems = 89;
  The<CanvasManager>().ShowBuyBoosterModal(BoosterName::CleanColor);
  Pass(1);
  Tap("btnBuy");
  EXPECT_EQ(Open<DialogFullScreenShop>(), 1u);
  EXPECT_EQ(Open<DialogBuyBoosters>(), 1u);  // waits below
  EXPECT_EQ(player.gems, 89);
  EXPECT_EQ(TextOf("missing"), "Gems missing: 1");

  player.gems = 90;
  The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanColor)->unlocked = true;
  Tap("collector");
  // The first offer still waits below the shop, and the one opened from inside the shop comes on
  // top, which makes two.
  EXPECT_EQ(Open<DialogBuyBoosters>(), 2u);
  BuyOnTop();
  EXPECT_EQ(player.gems, 0);
  EXPECT_EQ(Collectors(), before + 3);
  EXPECT_EQ(The<IOManager>().GetUserPref()->gems, 0);
  Tap("collector");
  // 90 - 18 = 72 gems are missing. As the shop is already open, the dialog gives a hint in its own
  // text instead of opening another shop.
  player.gems = 18;
  // The hint depends on whether a film can be watched. After the first round a film counts as just
  // seen, so the second round has to point to the bricks.
  for (const char* where : {"A short film brings some!", "Sparkling bricks hide gems!"}) {
    BuyOnTop();  // in the shop there is no second shop
    EXPECT_EQ(Open<DialogFullScreenShop>(), 1u);
    ASSERT_EQ(Open<DialogBuyBoosters>(), 2u);
    Label& text = *The<World>().FindComponents<DialogBuyBoosters>().back()->txtBuyBoostersBoosterDefinition;
    EXPECT_EQ(text.ShownText(), std::string("Gems missing: 72\n") + where);
    player.watchRewardedLastTime = DateTime::Now();  // films sleep from now on
  }
  // Neither of the two failed attempts gave anything.
  EXPECT_EQ(Collectors(), before + 3);
}

TEST_F(ShopGame, AFilmPaysOnceAndTheTelevisionSleeps) {
  int32_t gems = player.gems;
  Tap("btnFilmInGame");
  driver.Do("tap btnWatch");
  Pass(12);
  EXPECT_EQ(player.gems, gems + 8);
  EXPECT_TRUE(player.watchRewardedInGame);
  EXPECT_EQ(The<IOManager>().GetUserPref()->watchRewardedLastTime, player.watchRewardedLastTime);
  // The film and the flight of the gems must give back each lock on touches, or the board would
  // stay dead.
  EXPECT_EQ(The<BoardLock>().Holders(BoardLock::Touches), 0);
  Tap("btnFilmInGame");
  EXPECT_EQ(Open<GemFilm>(), 0u);

  // The pause lasts 600 seconds: a film seen 599 seconds ago still blocks the next, one seen 601
  // seconds ago doesn't.
  for (auto [secondsAgo, sleeps] : {std::pair{599, true}, {601, false}}) {
    player.watchRewardedLastTime = DateTime::Now() - std::chrono::seconds(secondsAgo);
    EXPECT_EQ(GemFilm::Pause().has_value(), sleeps) << secondsAgo;
  }
  // A last film two days in the future would make a plain difference grow to 48 hours and ten
  // minutes. The pause must exist but stay within its 600 seconds.
  player.watchRewardedLastTime = DateTime::Now() + std::chrono::hours(48);  // the clock was wrong then
  EXPECT_LE(Seconds(GemFilm::Pause().value()), 600);
}

TEST_F(ShopGame, AnOfferStandsBelowTheMonstersHead) {
  The<CanvasManager>().ShowBuyBoosterModal(BoosterName::CleanColor);
  Pass(1);
  EXPECT_LT(BoxOnScreen(*The<World>().FindComponent<DialogBuyBoosters>()->animationPart).top,
            BoxOnScreen(*Named("lookout").Child("head")).Centre().y);
}

// An offer alone in a game has a "lookout" with a head. The same offer opened over the shop must
// come without it.
TEST_F(ShopGame, TheShopsLightsStayOutBehindAnOffer) {
  The<Shop>().Show();
  Pass(1);
  The<Shop>().ShowBooster(BoosterName::CleanColor);
  Pass(1);
  EXPECT_FALSE(The<World>().Find("lookout"));
}

struct ShopInVillage : ShopGame {
  ShopInVillage() : ShopGame(Trouble::None, "Tribe") {}
};

// In the village there is no "lookout" either, so the offer is centred instead of being placed by
// it.
TEST_F(ShopInVillage, AnOfferStandsInTheMiddle) {
  The<Shop>().ShowBooster(BoosterName::CleanColor);
  Pass(1);
  EXPECT_NEAR(BoxOnScreen(*The<World>().FindComponent<DialogBuyBoosters>()->animationPart).Centre().y, 960, 1);
  EXPECT_FALSE(The<World>().Find("lookout"));
}

TEST_F(ShopInVillage, WhatItGivesFindsItsPlace) {
  // Each kind of booster needs a receiver in this scene, otherwise its reward would have nowhere
  // to fly to.
  for (RewardKind kind : {RewardKind::Smasher, RewardKind::Charger, RewardKind::Collector}) {
    EXPECT_TRUE(RewardHitReciever::Of(kind)) << int(kind);
  }
  int32_t gems = player.gems;
  The<Shop>().Show();
  Pass(2);
  Tap("btnWatch");
  Pass(14);
  EXPECT_EQ(player.gems, gems + 8);
  // The record and the counter on the screen are checked separately, as the counter follows only
  // when the gems have arrived.
  EXPECT_EQ(TextOf("txtCurrentGems"), std::to_string(gems + 8));
}

struct ShopWithoutFilms : ShopGame {
  ShopWithoutFilms() : ShopGame(Trouble::NoFill) {}
};

TEST_F(ShopWithoutFilms, WhoGoesAwayIsNotSurprisedByAFilm) {
  Tap("btnFilmInGame");
  Tap("btnWatch");
  EXPECT_EQ(TextOf("message"), "The film is loading…");
  driver.Do("key back");
  The<FilmNetwork>().trouble = Trouble::None;
  // Looks after each second instead of once at the end, so that a film which opens and closes
  // again in between is noticed. Films can be had during this whole time, so only the player's
  // leaving keeps them away.
  for (int second = 0; second < 70; ++second) {
    Pass(1);
    ASSERT_EQ(Open<FilmHouse>(), 0u) << second;
  }
}

}  // namespace
}  // namespace tumbro
