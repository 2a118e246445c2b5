#include "effects/BoosterLooks.h"
#include "effects/MoreSpirits.h"
#include "effects/Prepare.h"
#include "engine/PlayedScene.h"
#include "engine/boosters/BoosterEvent.h"
#include "engine/outside/BoardEffects.h"
#include "hud/display/shaman/AnimShamanMagic.h"
#include "persistence/records/RewardKind.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {
namespace {

struct Special {
  GameModeEnum mode;
  int length;
  const char* record;
  const char* taken;           // what is told when it leaves
  const char* uncovered = "";  // and when it only loses its cover
};

constexpr GameModeEnum classic = GameModeEnum::Normal, picture = GameModeEnum::Activity;
constexpr Special specials[] = {
    {classic, 3, R"("type": "Bonus")", "gem gone "},
    {classic, 2, R"("type": "Present")", "present gone "},
    {classic, 3, R"("feature": "Frozen")", "gone "},
    {picture, 3, R"("feature": "Ice")", "Ice Normal ", "Ice "},
    {picture, 3, R"("feature": "Stone")", "Stone Normal ", "Stone "},
    {picture, 3, R"("feature": "Vine")", "Vine Normal ", "Vine "},
    {picture, 1, R"("feature": "Bird")", "Bird Normal "},
};

class PowersTest : public PlayedScene {
 protected:
  std::string told;

  PowersTest() : PlayedScene(PrepareEffects) {}

  void SetUp() override {
    Services::Current().Replace<SkinManager>(std::make_unique<BoosterLooks>());
    Begin();
    for (Booster& booster : The<PlayerRecords>().gameBoosters.boosterList) {
      booster.unlocked = true;
      booster.count = 100;
    }
    GameNews& news = The<GameNews>();
    news.gemsCleared.Add([this](int32_t) { told += "gem "; });
    news.presentCleared.Add([this](int32_t) { told += "present "; });
    news.brickGone.Add([this](auto&) { told += "gone "; });
    news.targetCleared.Add(
        [this](const Brick& brick, Vec2) { told += TypeOf<BrickThemeTypeEnum>()->Print(&brick.featureType) + ' '; });
  }

  // It is the only brick, and as high as spirits reach. There it stays until the power has done its work.
  void Lay(const Special& special) {
    std::string id = std::to_string(special.length), rows = "[";
    for (int row = 0; row < 7; ++row) rows += "[0,0,0,0,0,0,0,0],";
    for (int column = 0; column < 8; ++column) rows += (column ? "," : "[") + (column < special.length ? id : "0");
    game.board.gameMode = special.mode;
    game.now.currentPresentObject = Reward{RewardKind::Gem, 5};
    Loop().SetEnabled(false);  // or it would fall at once
    Load("{\"rows\": " + rows + "]], \"bricks\": {\"" + id + "\": {" + special.record + "}}}");
    Loop().SetEnabled(true);
    game.board.revival = Revival::Declined;  // no row rises, which could clear by chance
    game.currentDominantBrickColorId = 0;
    told.clear();
  }
};

// Whoever takes a brick or its cover: goals, quests, gems and presents hear of it, once.
TEST_F(PowersTest, AllCountWhatTheyTake) {
  struct Power {
    const char* name;
    const char* takes;  // of each special brick: '+' all of it, 'c' its cover, '-' nothing
    std::function<void()> use;
  };
  auto& boosters = *The<World>().FindComponent<BoosterEvent>();
  auto& spirits = The<World>().Scene().Add("spirits").Add<MoreSpirits>();
  auto queue = [](std::shared_ptr<IAnim> effect) { The<AnimManager>().Enqueue(std::move(effect)); };
  const Power powers[] = {
      {"charger", "++cccc+", [&] { boosters.UseElectricBooster(true); }},
      {"collector", "--+++++", [&] { boosters.UseCleanColors(true); }},
      {"smasher", "--cccc-", [&] { boosters.UseSmashBlocks(true); }},
      {"clean board", "+++++++", [&] { boosters.UseCleanTheBoard(); }},
      {"shaman", "+++++++", [&] { queue(std::make_shared<AnimShamanMagic>(*engine.bricks->Children().front())); }},
      {"spirit", "+-+++++", [&] { queue(The<BoardEffects>().AnimHelperSpiritCombined()); }},
      {"lightning", "+-+++++", [&] { spirits.Lightning(); }},
      {"angel", "+++++++", [&] { spirits.RevivalAngel(); }},
  };
  for (const Power& power : powers) {
    for (size_t i = 0; i < std::size(specials); ++i) {
      if (power.takes[i] == '-') continue;
      Lay(specials[i]);
      power.use();
      driver.Do("seconds 8.5");
      EXPECT_EQ(told, power.takes[i] == '+' ? specials[i].taken : specials[i].uncovered)
          << power.name << ": " << specials[i].record;
      EXPECT_FALSE(UILoader::Instance().HasDialogShowing());
      Rest();
      ExpectBricksWhereTheyBelong();
    }
  }
}

}  // namespace
}  // namespace tumbro
