#include "shell/developer/DeveloperTools.h"

#include <algorithm>

#include "engine/play/CanvasManager.h"
#include "engine/play/GUIManager.h"
#include "hud/results/ModesManager.h"
#include "hud/results/XPRankCircle.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "platform/base/Named.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Image.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"
#include "platform/widgets/Button.h"
#include "platform/widgets/Layout.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

void ShamanRankUp() {
  constexpr int32_t increment = 30;
  UserPref& player = Player();
  int32_t before = player.shamanRank++;
  player.currentXP = 1;
  SavePlayer(CloudCopy::Soon);
  if (auto* winter = SingletonManager::Get<ButtonWinter_EndGame>()) winter->CheckLockActivation();
  auto* circle = SingletonManager::Get<XPRankCircle>();
  if (!circle) return;
  circle->ShowRankAnim(before, 1, player.shamanRank, player.currentXP, increment);
  circle->InitiateHome(0, player.currentXP, player.shamanRank, true);
}

void AddGem() {
  constexpr int32_t many = 20000;
  The<Rewards>().Grant({{RewardKind::Gem, many, GemEarnedSources::WelcomeGift}});
  The<GUIManager>().WriteBoostersGemsToGUI();
}

void NextLanguage() {
  Texts& texts = The<Texts>();
  auto all = texts.Languages();
  auto present = std::find_if(all.begin(), all.end(), [&](auto& each) { return each.name == texts.Language(); });
  texts.SetLanguage(present == all.end() || present + 1 == all.end() ? all.front().name : (present + 1)->name);
}

void Pause() {
  The<CanvasManager>().ShowPauseMenu();
}

struct Tool {
  const char* name;
  void (*use)();
};
std::vector<Tool> tools = {
    {"Rank up", ShamanRankUp}, {"20,000 gems", AddGem}, {"Next language", NextLanguage}, {"Pause", Pause}};

constexpr float width = 480, smallXoffset = 60, rowHeight = 140;

class QA_UI_Panel final : public Component {
 public:
  void Created() override {
    node->place.size = {width, rowHeight * float(tools.size())};
    node->place.anchorMin = node->place.anchorMax = {1, .5f};
    node->place.pivot = {0, .5f};
    auto& column = node->Add<Column>();
    column.stretch = true;
    column.right = smallXoffset;  // stays beyond the edge
    for (const Tool& tool : tools) AddToolButton(*node, tool.name, tool.use).place.size.y = rowHeight;
    Node& handle = AddToolButton(*node->Parent(), "QA", [this] { OnClickButton(); });
    handle.place.size = {120, 120};
    handle.place.anchorMin = handle.place.anchorMax = {1, .5f};
    handle.place.position = {-30, node->place.size.y / 2 + 70};
  }

 private:
  void OnClickButton() {
    if (The<Tweens>().IsMoving(*node)) return;
    state = !state;
    The<Tweens>().MoveTo(*node, {state ? smallXoffset - width : 0, 0}, .3f).Eased(ease::OutBack);
  }

  bool state = false;
};

void AddPanel() {
  constexpr int overAll = 900;
  const std::string& scene = The<Scenes>().Active();
  if (scene != "Home" && scene != "LevelCommonScene" && scene != "Tribe") return;
  Node& canvas = The<World>().Scene().Add("CanvasQA");
  auto& sheet = canvas.Add<Canvas>();
  sheet.order = overAll;
  sheet.expand = true;
  canvas.Add("pnlForQA").Add<QA_UI_Panel>();
}

}  // namespace

void PrepareDeveloperTools() {
  The<Scenes>().onLoaded.push_back(AddPanel);
}

Node& AddToolButton(Node& parent, const char* label, std::function<void()> clicked) {
  Node& button = The<Templates>().Make("toolkit/Button"_template, parent);
  button.name = label;
  button.Child("label")->Get<Label>()->SetText(label);
  button.Get<Button>()->onClick.push_back(std::move(clicked));
  return button;
}

void AddDeveloperTool(const char* name, void (*use)()) {
  bool known = std::any_of(tools.begin(), tools.end(), [&](const Tool& tool) { return tool.use == use; });
  if (!known) tools.push_back({name, use});
}

}  // namespace tumbro
