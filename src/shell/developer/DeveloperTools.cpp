/*
 * Registers the general shortcuts of the drawer and puts the drawer into the scenes.
 * PrepareDeveloperTools stores the tools in DeveloperDrawer, also those of the reports and the
 * board, and last adds AddPanel to the scene loader's listeners. When a scene is loaded, AddPanel
 * makes a canvas with the remark line and a panel, and the panel builds its rows from what is
 * stored by then. A tapped tool looks up its objects in the running scene; several of them answer
 * with a remark if the object isn't there.
 */
#include "shell/developer/DeveloperTools.h"

#include <algorithm>
#include <charconv>
#include <vector>

#include "engine/levels/LevelTable.h"
#include "engine/outside/CanvasManager.h"
#include "hud/results/ModesManager.h"
#include "hud/results/RankChest.h"
#include "hud/results/SharedPicture.h"
#include "hud/results/XPRankCircle.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/RewardKind.h"
#include "platform/application/Clipboard.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Records.h"
#include "platform/files/Texts.h"
#include "platform/input/Keyboard.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "platform/widgets/Layout.h"
#include "platform/widgets/TextInput.h"
#include "shell/developer/BoardTools.h"
#include "shell/developer/DeveloperDrawer.h"
#include "shell/developer/ReportTools.h"
#include "shell/home/Intro.h"
#include "shell/sharing/ShareWithFriends.h"
#include "shell/social/SocialFBManager.h"
#include "shell/start/ShamanAppLoader.h"
#include "shell/update/HotfixPanel.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/ChosenLanguage.h"
#include "toolkit/services/SingletonManager.h"
#include "videos/AdsRequestHelper.h"

namespace tumbro {
namespace {

void ShamanRankUp() {
  constexpr int32_t increment = 30;
  UserPref& player = Player();
  // `before` keeps the old rank for the animation: from 12 it stays 12 while shamanRank becomes
  // 13.
  int32_t before = player.shamanRank++;
  player.currentXP = 1;
  // Saved before any view is looked up, so the new rank counts even in a scene without a rank
  // circle.
  SavePlayer(CloudCopy::Soon);
  // Asked after the rank has changed, so that the check sees the new one.
  if (auto* winter = SingletonManager::Get<ButtonWinter_EndGame>()) winter->CheckLockActivation();
  auto* circle = SingletonManager::Get<XPRankCircle>();
  if (!circle) return;
  circle->ShowRankAnim(before, 1, player.shamanRank, player.currentXP, increment);
  circle->InitiateHome(0, player.currentXP, player.shamanRank, true);
}

// The chest with all that a rank can bring. It only shows things.
void ShowChest() {
  constexpr int32_t winterRank = 15, gems = 10;
  auto* circle = SingletonManager::Get<XPRankCircle>();
  if (!circle) return ShowDeveloperRemark("There is no rank here");
  std::vector<Gift> gifts;
  // One of each booster, filed under the rank that belongs to it. The gifts with an empty reward
  // further down carry only a congratulation.
  for (const BoosterKind& booster : BoosterKinds::All()) gifts.push_back({{booster.reward, 1}, booster.rank});
  gifts.push_back({{}, 4, Congratulation::Shaman});
  gifts.push_back({{RewardKind::Gem, gems}, winterRank});
  gifts.push_back({{}, winterRank, Congratulation::Winter});
  // The chest gets its gifts before the circle starts to go from 14 to 15.
  The<RankChest>().Put(winterRank, gifts);
  circle->ShowRankAnim(winterRank - 1, 1, winterRank, 1, 1);
}

// The log tells how far it comes.
void LogIntoSocialNetwork() {
  SocialFBManager& friends = The<SocialFBManager>();
  LogInfo("The social login begins");
  // Set before CallFBInit, so that the flag is already there when the initialisation begins.
  // Nothing here takes it back.
  friends._forceUserToLogin = true;
  friends.CallFBInit();
}

void AddGem() {
  constexpr int32_t many = 20000;
  The<Rewards>().Grant({{RewardKind::Gem, many, GemEarnedSources::WelcomeGift}});
  // Granting and announcing are two steps here: listeners of stocksChanged learn of the gems
  // through this call.
  The<PlayerNews>().stocksChanged.Raise();
}

// The number that the algorithm of the rows begins with.
void AddCoefficient(Node& group) {
  Node& field = The<Templates>().Make("shell/LinkField"_template, group);
  field.name = "InputCoefficient";
  Node& title = field.Add("title");
  title.place.position.x = 70;
  title.Add<Label>().size = 32;
  title.Get<Label>()->SetText("Coefficient");
  auto* input = field.GetBelow<TextInput>();
  // Read when the panel is built; a change made elsewhere shows up in the next panel.
  input->text = std::to_string(Player().baseCoefficient);
  input->onSubmit.push_back([](const std::string& text) {
    int32_t coefficient = 0;
    // from_chars leaves the number alone if it can't read one, so "abc", an empty field or a
    // number too large for 32 bits gives 0. It stops at the first character that doesn't fit:
    // "12x" gives 12. The remark shows what was understood.
    std::from_chars(text.data(), text.data() + text.size(), coefficient);
    Player().baseCoefficient = coefficient;
    SavePlayer();
    ShowDeveloperRemark("Base coefficient set to : " + std::to_string(coefficient));
  });
}

void WriteHome() {
  auto* home = SingletonManager::Get<Intro>();
  home ? home->ContactUs_Clicked() : ShowDeveloperRemark("It is written at home");
}

// However recently it has come. It still waits for its turn.
void InviteFriends() {
  // The date is emptied even where no manager is in the scene; the manager's own time is emptied
  // only if there is one.
  Player().shareWithFriendsPopupLastOpenDate = {};
  if (auto* panel = SingletonManager::Get<ShareWithFriendsManager>()) panel->SetInternetTime({});
}

void AskForHotfix() {
  auto* panel = UILoader::Instance().PushDialog<HotfixPanel>("UIPrefabs/pnlHotfixConfirmation"_template);
  if (panel) panel->Init("3 MB", [] { ShowDeveloperRemark("Not now"); });
}

void ShowLoader() {
  constexpr double pause = .1;
  auto* loader = UILoader::Instance().PushDialog<ShamanAppLoader>("UIPrefabs/pnlShamanAppLoader"_template);
  if (!loader) return;
  // The count lives inside the lambda, hence `mutable`. It grows by 4 every tenth of a second,
  // reaches 100 at the 25th call, and the 26th closes the loader after about 2.6 seconds.
  loader->Every(pause, [loader, percent = 0]() mutable {
    percent += 4;
    percent > 100 ? loader->Close() : loader->SetProgressPercent(float(percent));
  });
}

void TakePicture() {
  auto* results = SingletonManager::Get<SharedPicture>();
  if (results) results->PostScreenshot2();
  ShowDeveloperRemark(results ? "savedShare.png is in the player's folder" : "There are no results here");
}

void Pause() {
  The<CanvasManager>().ShowPauseMenu();
}

void CreateXMLFromDummyLevelItem() {
  // Both bricks differ in name and probability alone; fields not set here keep what BrickTemplate
  // gives them.
  auto brick = [](const char* name, int32_t probability) {
    BrickTemplate made;
    made.brickType = BrickTypeEnum::Normal;
    made.brickLength = 1;
    made.probability = probability;
    made.prefabVariableName = name;
    return made;
  };
  Levels sample;
  // One level is enough to show the form: two kinds of bricks, 15 moves and two targets of 25.
  // ValueOf turns the table into a general value, and WriteXml makes the text of it.
  sample.levelListItem.push_back({.levelNo = 1,
                                  .brickList = {brick("brick1", 25), brick("brick2", 45)},
                                  .targetMoveCount = 15,
                                  .targetList = {{0, 25}, {1, 25}}});
  The<Clipboard>().Put(WriteXml(ValueOf(sample)));
  ShowDeveloperRemark("A level table is on the clipboard");
}

void PlayRewardedFilm() {
  // Show tells whether a film began, so no separate question about loading is needed.
  if (!The<AdsRequestHelper>().getRewardedAdapter(0).Show()) ShowDeveloperRemark("There is no film yet");
}

void PlayFilmBetweenScenes() {
  bool plays = The<AdsRequestHelper>().getInterstitialAdapter(0).Show();
  if (!plays) UILoader::Instance().PushDialog(UIPrefabs::panelInterstitialFail);
}

void InspectFilms() {
  AdsRequestHelper& films = The<AdsRequestHelper>();
  auto say = [](const char* kind, bool loaded) {
    ShowDeveloperRemark(std::string(kind) + (loaded ? " ready\n" : " not there\n"), true);
  };
  // The lines below are added to what stands there, so the old remark is cleared first; otherwise
  // a second tap would append three more lines.
  ShowDeveloperRemark("");
  say("Rewarded film:", films.getRewardedAdapter(0).isLoaded());
  say("Well-paid one:", films.isHighValueAdsLoaded());
  say("Between scenes:", films.getInterstitialAdapter(0).isLoaded());
}

// Every template and scene of a folder, to look at.
void AddAll(const std::string& folder, const char* group, void (*open)(const std::string& path)) {
  for (const std::string& path : The<Templates>().All()) {
    if (!path.starts_with(folder)) continue;
    // The button shows the path without its folder, while `open` gets the whole path:
    // "UIPrefabs/pnlHotfixConfirmation" is labelled "pnlHotfixConfirmation". The lambdas copy both
    // strings, because they run long after this loop.
    std::string name = path.substr(folder.size());
    The<DeveloperDrawer>().Add(group, [=](Node& parent) { AddDeveloperButton(parent, name, [=] { open(path); }); });
  }
}

void AddLanguages() {
  std::vector<std::string> names;
  for (const auto& language : The<Texts>().Languages()) names.push_back(language.name);
  // The current language is passed as a question and not as a value, so the mark is right after
  // each choice.
  AddDeveloperChoice(
      "Language", names, [] { return The<Texts>().Language(); }, ChooseLanguage);
}

void AddPanel() {
  constexpr int overAll = 900;
  // This scene gets no drawer, and so no remark line either.
  if (The<Scenes>().Active() == "LevelLoader") return;
  Node& canvas = The<World>().Scene().Add("CanvasQA");
  auto& sheet = canvas.Add<Canvas>();
  // The sheet of the bundles uses 901 and so lies above this canvas.
  sheet.order = overAll;
  sheet.expand = true;
  Node& remark = canvas.Add("remark");
  remark.place.anchorMin = remark.place.anchorMax = remark.place.pivot = {.5f, 0};
  remark.place.position.y = 24;
  remark.place.size = {1000, 200};
  remark.Add<Label>().size = 36;
  remark.Get<Label>()->vertical = VerticalAlign::Bottom;
  // Needs the Label on the same node, since it writes its text there.
  remark.Add<HighEcpmText>();
  // Adding the panel builds it, so all rows have to be registered by now to appear in this scene.
  canvas.Add("pnlForQA").Add<QA_UI_Panel>();
}

}  // namespace

void PrepareDeveloperTools() {
  AddDeveloperTool("Rank up", ShamanRankUp, "Player");
  AddDeveloperTool("Chest of a rank", ShowChest, "Player");
  AddDeveloperTool("20,000 gems", AddGem, "Player");
  AddDeveloperTool(
      "Who am I?", [] { The<SocialFBManager>().GetProfile(); }, "Player");
  AddDeveloperTool(
      "Friends", [] { The<SocialFBManager>().GetFriends(); }, "Player");
  The<DeveloperDrawer>().Add("Player", AddCoefficient);
  AddDeveloperTool("Pause", Pause, "Game");
  // Registered once for the whole run and not per scene: the x key opens the pause menu even while
  // the drawer is closed.
  The<Keyboard>().letterReleased.Add([](char letter) {
    if (letter == 'x') Pause();
  });
  AddDeveloperTool("Letter from home", WriteHome, "Game");
  AddDeveloperTool("Invitation of friends", InviteFriends, "Game");
  AddDeveloperTool(
      "Message", [] { Tell("Test Popup _Seems like it works huh? "); }, "Game");
  AddDeveloperTool("Hot fix", AskForHotfix, "Game");
  AddDeveloperTool("Loader", ShowLoader, "Game");
  AddDeveloperTool("Picture of the results", TakePicture, "Game");
  AddDeveloperTool("Sample level table", CreateXMLFromDummyLevelItem, "Game");
  AddDeveloperTool(
      "Set the time", [] { UILoader::Instance().PushDialog(UIPrefabs::panelQASetInternetTime); }, "Time");
  // Joins the "Player" group although other groups come in between; it stands below the rows added
  // there earlier.
  AddDeveloperTool("Social login", LogIntoSocialNetwork, "Player");
  AddDeveloperTool("Film with a reward", PlayRewardedFilm, "Films");
  AddDeveloperTool("Film between scenes", PlayFilmBetweenScenes, "Films");
  AddDeveloperTool("Which are there?", InspectFilms, "Films");
  PrepareReportTools();
  PrepareBoardTools();
  AddLanguages();
  // The scene loader wants the name after the first slash, so "scenes/Home" would load "Home".
  // Dialogs below are opened by their whole path.
  AddAll("scenes/", "Scenes", [](const std::string& path) { The<Scenes>().Load(path.substr(path.find('/') + 1)); });
  AddAll("UIPrefabs/", "Panels", [](const std::string& path) { UILoader::Instance().PushDialog(path); });
  The<Scenes>().onLoaded.Add(AddPanel);
}

void AddDeveloperTool(const char* name, std::function<void()> use, const char* group) {
  // The row runs again for every new panel, so `use` is copied into the button and not moved. Only
  // the pointer of `name` is kept, so it must stay valid for the whole run, as a string literal
  // does.
  The<DeveloperDrawer>().Add(group, [=](Node& parent) { AddDeveloperButton(parent, name, use); });
}

void AddDeveloperChoice(const char* group, std::vector<std::string> labels, std::function<std::string()> chosen,
                        std::function<void(const std::string&)> choose) {
  The<DeveloperDrawer>().Add(group, [=](Node& parent) {
    Node& row = parent.Add("choice");
    auto& grid = row.Add<Grid>();
    // Three cells of 140 make 420, which fits into the 432 of the drawer's view.
    grid.columns = 3;
    grid.cell = {140, 92};
    grid.stretch = grid.fitHeight = true;
    // Holds a reference to the row, which is the parent of the buttons that call it. `chosen` is
    // copied, because this lambda outlives the function around it.
    auto mark = [&row, chosen] {
      for (auto& button : row.Children()) {
        // The button's name is its label, so `chosen` has to return exactly one of the labels;
        // with anything else no button is marked.
        button->Get<Image>()->sprite = button->name == chosen() ? "ui/button-orange"_picture : "ui/button-wood"_picture;
      }
    };
    for (const std::string& label : labels) {
      AddDeveloperButton(row, label, [=] {
        // The choice has to come first, since mark() asks for it again to colour the buttons.
        choose(label);
        mark();
      });
    }
    // The first marking waits until all buttons are there.
    mark();
  });
}

void ShowDeveloperRemark(const std::string& text, bool add) {
  // Without a remark line in the scene the text is dropped silently, so tools may call this
  // anywhere.
  if (auto* remark = SingletonManager::Get<HighEcpmText>()) remark->SetText(text, add);
}

}  // namespace tumbro
