// A picture that the game didn't ship with comes from a server, to a player who plays elsewhere.
#include <nlohmann/json.hpp>

#include "Game.h"
#include "activity/home/TumbroBundleManager.h"
#include "bundles/BundleHome.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "platform/application/DriverHost.h"
#include "platform/files/Texts.h"
#include "platform/network/Http.h"
#include "platform/network/TestServer.h"
#include "platform/paint/Label.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/ActivityGuide.h"

namespace tumbro {
namespace {

// Its number follows those of the pictures that the game ships with.
int NewNumber() {
  // Counts up from 0 until a bundle is missing, so shipped numbers must have no gap: with
  // puzzlestage_0 to puzzlestage_4 in the folder the answer is 5. Looking just among the built-in
  // bundles keeps the answer the same after a new picture has been fetched.
  int number = 0;
  while (exists(BuiltinBundleFolder() / ("puzzlestage_" + std::to_string(number)))) ++number;
  return number;
}

// Speaks for the player inside the game's process.
struct Visitor {
  // Look leaves its findings here, because the test reads them in a second command, "get
  // Visitor.seen".
  std::string seen;

  // With the shown count at its maximum and all shipped pictures complete, the guide has no reason
  // left to come. If it is due later, the new picture must have caused it.
  void FinishAllPictures() {
    UserPref& player = Player();
    player.shamanRank = 6;
    player.welcomeGiftGiven = player.tutorialPlayed = true;
    player.activityGuideShownCount = UserPref::ActivityGuideShownCountMax;
    for (int stage = 0; stage < NewNumber(); ++stage) The<GameData>().GetPuzzleSaveDataByID(stage).isCompleted = true;
    SavePlayer();
  }
  void OpenPictures() {
    Player().currentActiveTheme = "activity";
    The<Scenes>().Load("Home");
  }
  void Look() {
    bool begun = Services::Current().Has<TumbroBundleManager>();  // asking for it would begin it
    // Known pictures less the shipped ones: 6 known and 5 shipped give "1 new".
    seen = begun ? std::to_string(The<TumbroBundleManager>().PuzzleStages().size() - NewNumber()) + " new" : "nothing";
    if (The<ActivityGuide>().IsDue()) seen += ", guide";
    // The title is added once the new picture has an entry in the scene, which it lacks while the
    // page of pictures is closed.
    if (Node* entry = The<World>().Find("entry" + std::to_string(NewNumber())))
      seen += ", " + entry->Child("details/ribbon/title")->Get<Label>()->text;
  }

  // The driver's commands reach the visitor by these names, so they must match the strings that
  // the test sends.
  static Type Describe() {
    return Described<Visitor>("Visitor", {Field("seen", &Visitor::seen)},
                              {Operation("FinishAllPictures", &Visitor::FinishAllPictures),
                               Operation("OpenPictures", &Visitor::OpenPictures), Operation("Look", &Visitor::Look)});
  }
};

// The first picture once more, under another number and name.
void OfferPicture(const std::filesystem::path& offer) {
  Services services;
  const std::string number = std::to_string(NewNumber());
  std::string file;
  ASSERT_FALSE(ReadFile(BuiltinBundleFolder() / "puzzlestage_0", file));
  BundleFileInfo info{.name = "puzzlestage_" + number, .group = int32_t(BundleGroup::TumbroPuzzleActivity)};
  Assets assets;
  for (auto [shipped, bytes] : UnpackBundle(file)) {
    std::string name = shipped;
    // 13 is the length of "PuzzleStage_0". An asset whose name lacks it would make replace throw,
    // since find then returns npos.
    name.replace(name.find("PuzzleStage_0"), 13, "PuzzleStage_" + number);
    if (name.ends_with("ArtObject.prefab")) {
      auto art = nlohmann::json::parse(*bytes);
      // The number stands in the asset names and inside the art object as well, so both are
      // changed. The pair is a copy, so giving it new bytes leaves the unpacked bundle as it was.
      art["id"] = NewNumber();
      art["names"] = {{"English", "Kites"}, {"German", "Drachen"}};
      bytes = std::make_shared<const std::string>(art.dump());
    }
    assets[name] = bytes;
    info.assets.push_back({name, info.name});
  }
  file = PackBundle(assets);
  // Hash and checksum are taken from the packed bytes, so they have to follow PackBundle.
  info.hash = BundleHash(file);
  info.md5 = MakeMD5(file);
  std::filesystem::create_directories(offer);
  ASSERT_FALSE(WriteWhole(offer / info.name, file));
  WriteCatalogue<BuildInfo>(offer / "BuildInfo.json", 100, {info});
}

// The host is declared last and so destroyed first, while the server and the folder that its game
// uses still exist.
struct NewPicture : testing::Test {
  TestServer server;
  ScratchFolder scratch;
  std::unique_ptr<DriverHost> host;

  NewPicture() {
    // Has to be set before the host is made, so that its game finds the test server.
    setenv("TUMBRO_SETTINGS", server.settings.c_str(), 1);
    Driver::Setup setup;
    setup.options = GameOptions();
    setup.options.data = scratch.path / "data";
    std::filesystem::create_directories(setup.options.data);
    setup.options.prepare = [] {
      PrepareGame();
      // Created here so that the driver's commands find a Visitor in the game. German is chosen
      // because the title must then read "Drachen" and not "Kites".
      The<Visitor>();
      The<Texts>().SetLanguage("German");
    };
    host = std::make_unique<DriverHost>(setup);
  }
  ~NewPicture() override { unsetenv("TUMBRO_SETTINGS"); }

  // Bundles are fetched beside the game, in the time of the real clock.
  template <class Done>
  bool Await(Done done) {
    return Eventually(done, [&] {
      std::this_thread::sleep_for(std::chrono::milliseconds(50));
      host->Answer("frames 5");
    });
  }
  // Look has to run before its result is fetched. The answer is JSON, hence the quotes within the
  // expected strings.
  std::string Seen() {
    host->Answer("call Visitor.Look");
    return host->Answer("get Visitor.seen");
  }
};

TEST_F(NewPicture, JoinsTheOthersWithItsNameAndTheGuideInvitesAgain) {
  OfferPicture(scratch.path / "offer");
  {
    // The server is told which folder to offer before the game starts. These services live in a
    // block of their own and end before the host's game begins. On an error told stays false and
    // the wait fails.
    Services services;
    The<World>();
    Component& asker = The<World>().Kept().Add("asker").Add<Component>();
    bool told = false;
    The<Http>().Send(asker,
                     {.url = server.Setting("AssetServerUrl") + "/control",
                      .body = R"({"bundles": ")" + (scratch.path / "offer").string() + "\"}"},
                     [&](const HttpAnswer& answer) { told = answer.error.empty(); });
    ASSERT_TRUE(WaitUntil([&] { return told; }));
  }
  EXPECT_EQ(host->Answer("start"), "{}");
  EXPECT_EQ(host->Answer("call Visitor.FinishAllPictures"), "{}");
  EXPECT_EQ(Seen(), "\"0 new\"");
  EXPECT_TRUE(Await([&] { return std::filesystem::exists(scratch.path / "data/AssetBundles/TrelmData/resourceinfo"); }))
      << "the player never opened the page of pictures";
  // The first run fetches and the second one is asked for the picture, so the restart must wait
  // for the file above.
  EXPECT_EQ(host->Answer("restart"), "{}");
  host->Answer("seconds 3");
  EXPECT_TRUE(Await([&] { return Seen() == "\"1 new, guide\""; })) << Seen();
  host->Answer("call Visitor.OpenPictures");
  EXPECT_TRUE(Await([&] { return Seen() == "\"1 new, Drachen\""; })) << Seen();
}

}  // namespace
}  // namespace tumbro
