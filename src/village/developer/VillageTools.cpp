/*
 * Fills the "Village" part of the developers' drawer with tools that log, show, change or wipe the
 * village's state. Those that open something work as switches: they look in the world for the
 * component that an earlier tap made and destroy it, or else build it, so no flag has to be kept
 * in step with the scene. Those that change progress write through the data packer and the saver,
 * in that order. PrepareVillageTools only registers them; the work happens on a tap.
 */
#include "village/developer/VillageTools.h"

#include "persistence/FileNames.h"
#include "persistence/PlayerRecords.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Preferences.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "platform/widgets/Button.h"
#include "platform/widgets/Layout.h"
#include "platform/widgets/ScrollView.h"
#include "shell/developer/DeveloperTools.h"
#include "toolkit/screens/Copies.h"
#include "village/VillageNews.h"
#include "village/developer/AnnouncerView.h"
#include "village/figures/BuildingFigures.h"
#include "village/figures/TribeElementUnderMenu.h"
#include "village/map/Map.h"
#include "village/records/TribeElementDataPacker.h"
#include "village/records/TribedataSaver.h"
#include "village/screen/TribeGOSelector.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

// Erases nothing itself: it leaves a 1 under TribeDataCleaner in the preferences. Save comes
// before Quit, so that the mark is stored when the app ends.
void ClearDataAndcloseApp() {
  Preferences& preferences = The<Preferences>();
  preferences.SetInt(Constants::PlayerPrefKey::TribeDataCleaner, 1);
  preferences.Save();
  The<World>().Quit();
}

// All tribes before it count as complete; that opens it.
void OpenTribe(int wanted) {
  std::string state;
  for (const TribeData& tribe : The<TribesData>().tribes) {
    bool complete = tribe.id < wanted;
    // One word for each tribe in table order, with a bar between them. With ids 1, 2 and 3 and a
    // wanted 3 this becomes "True|True|False".
    state += (state.empty() ? "" : "|") + std::string(complete ? "True" : "False");
    // Tribes from the wanted one on keep the building levels they have; only the completed ones
    // get all buildings raised to the last level.
    if (!complete) continue;
    for (const BuildingData& building : tribe.buildings) {
      The<TribeElementDataPacker>().WriteData(DataType::CurrentLevel, tribe.id, std::to_string(building.id),
                                              std::to_string(lastLevel));
    }
  }
  The<TribedataSaver>().SetString(StringDataTypes::TribeState, state);
  // The levels written above reach the saver only through this call, so it must come before
  // SaveData, or they would be left out of that save.
  The<TribeElementDataPacker>().PackAllDataAndSendToTribeDataSaver();
  The<TribedataSaver>().SaveData(false);
}

// Gathers the strings and then the numbers, one to a line, into a single log entry.
void PrintTribePref() {
  const TribePref& record = The<PlayerRecords>().tribe;
  std::string text = "The village's record:";
  for (const std::string& each : record.stringData) text += '\n' + each;
  for (float each : record.floatData) text += '\n' + FormatNumber(each);
  LogInfo(text);
}

// Finds slips in the table of rewards. Less than 100 percent may be meant: then some upgrades bring nothing.
void CheckProbability() {
  const auto& conditions = The<TribesData>().rewardConditions;
  for (size_t i = 0; i < conditions.size(); ++i) {
    int sum = 0;
    for (const PossibleReward& reward : conditions[i].rewards) {
      sum += reward.probability;
      if (reward.count == 0) LogWarning("there is zero reward in " + std::to_string(i));
    }
    // Probabilities of 50 and 30 give a sum of 80 and a warning, and so does a sum above 100. An
    // entry without rewards sums to 0 and is reported too.
    if (sum != 100) {
      LogWarning("Error In data in rewardSpecifier element index:" + std::to_string(i) + " the sum is " +
                 std::to_string(sum));
    }
  }
}

void LogVillage() {
  LogInfo(AnnouncerView().GetWholeOfTheInformation());
  PrintTribePref();
  CheckProbability();
}

// On each island of the map that is still locked.
void ShowUnlockButtons() {
  for (auto* element : The<World>().FindComponents<MapElement>()) {
    // The child's name marks islands that have a button already, so a second tap on the tool adds
    // none.
    if (element->IsUnlocked() || element->node->Child("qaButton")) continue;
    Node& button = The<Templates>().Make("toolkit/Button"_template, *element->node);
    button.name = "qaButton";
    button.place.size = {220, 110};
    button.place.z = -2;
    button.Child("label")->Get<Label>()->SetText("Unlock");
    // Destroying the button comes last, because this handler belongs to the button and goes with
    // it. The element is still needed until then, to save the progress and to change its look.
    button.Get<Button>()->onClick.push_back([element, &button] {
      OpenTribe(element->tribeIndex);
      element->Show(MapElement::Look::Open);
      button.world.Destroy(button);
    });
  }
}

// The notices, for a minute.
class TribeAnounceTable final : public Component {
 public:
  void Created() override {
    constexpr int overDialogs = 890;
    auto& sheet = node->Add<Canvas>();
    sheet.order = overDialogs;
    sheet.expand = true;
    Node& board = node->Add("table");
    board.place = {.size = {-40, 0}, .anchorMin = {0, .2f}, .anchorMax = {1, .85f}};
    board.Add<Image>().sprite = "ui/panel-paper"_picture;
    board.Get<Image>()->mode = Image::Mode::Sliced;
    board.Add<Button>().onClick.push_back([this] { Close(); });
    Node& lines = board.Add("lines");
    lines.place = {.size = {-100, -80}, .anchorMin = {0, 0}, .anchorMax = {1, 1}};
    text_ = lines.Add<Label>();
    text_->style = Label::Style::Plain;
    text_->colour = Tone(0x5A2E12);
    text_->size = 26;
    text_->align = Align::Left;
    text_->vertical = VerticalAlign::Top;
    // Filled at once, since the first repeat comes only after a second. The label has to exist by
    // now, because Fill writes into it.
    Fill();
    Every(1, [this] { Fill(); });
    After(60, [this] { Close(); });
  }

 private:
  void Fill() {
    std::string text;
    // A new view for each filling reads the lists afresh, so notices that come or go appear within
    // about a second.
    for (const auto& line : AnnouncerView().TableGetWholeOfTheInformation()) {
      text += line.tribeId + "   " + line.eventName + "   " + line.elementName + "   " + line.shamoTime + '\n';
    }
    text_->SetText(text.empty() ? "No notices" : text);
  }
  // Takes away the whole "notices" node, and the canvas and the table with it.
  void Close() { node->world.Destroy(*node); }

  Ref<Label> text_;
};

// A second tap closes the open table instead of laying another one over it.
void ShowNotices() {
  if (auto* open = The<World>().FindComponent<TribeAnounceTable>()) return open->node->world.Destroy(*open->node);
  The<World>().Scene().Add("notices").Add<TribeAnounceTable>();
}

// Below the dialogs, so that a building's own menu can be compared.
void ShowFigures() {
  World& world = The<World>();
  // The parent is the "figures" node made below, which carries the canvas; destroying only the
  // template's node would leave that canvas behind empty. This relies on BuildingFigures sitting
  // at the root of its template.
  if (auto* open = world.FindComponent<BuildingFigures>()) return world.Destroy(*open->node->Parent());
  Node& canvas = world.Scene().Add("figures");
  canvas.Add<Canvas>().expand = true;
  canvas.Get<Canvas>()->order = 4;
  The<Templates>().Make("village/BuildingFigures"_template, canvas);
}

// All pictures of the shown tribe's buildings. A tap on the paper brings the arrows.
void ShowLevels() {
  World& world = The<World>();
  // The template must have its TribeGOSelector at the root, because closing destroys just the node
  // that carries it.
  if (auto* open = world.FindComponent<TribeGOSelector>()) return world.Destroy(*open->node);
  Tribe* tribe = The<TribeManager>().CurrentTribe();
  if (!tribe) return;
  Node& screen = The<Templates>().Make("village/BuildingLevels"_template, world.Scene());
  for (TribeElements* building : tribe->GetElements()) {
    Node& levels = screen.Child("GO")->Add(building->NameKey());
    // Three columns of 300 fill the width of 900, and two rows of 480 fit into the height of 1000.
    levels.place.size = {900, 1000};
    auto& grid = levels.Add<Grid>();
    grid.cell = {300, 480};
    grid.columns = 3;
    grid.stretch = true;
    // Starts at 1: level 0 is a building not yet built.
    for (int level = 1; level <= lastLevel; ++level) {
      Node& look = levels.Add(std::to_string(level));
      auto& picture = look.Add<Image>();
      picture.sprite = building->Picture(level);
      picture.keepRatio = true;
    }
  }
}

void ShowUnderMenus() {
  // All menus are gathered before the first is destroyed. If there were any, the tap meant closing
  // them, and no new ones are made.
  auto open = The<World>().FindComponents<TribeElementUnderMenu>();
  for (auto* menu : open) The<World>().Destroy(*menu->node);
  if (!open.empty()) return;
  for (auto* building : The<World>().FindComponents<TribeElements>()) {
    // The menu has to hang below its building, because it looks among its parents for the one it
    // belongs to. It hides itself when created, so nothing shows until a building has the focus.
    The<Templates>().Make("village/UnderMenu"_template, *building->node);
  }
}

}  // namespace

void PrepareVillageTools() {
  AddDeveloperTool("Village notices", ShowNotices, "Village");
  AddDeveloperTool("Log the village", LogVillage, "Village");
  // The view is made inside the lambda, so the Announcer is looked up at the tap and not while the
  // drawer is being filled.
  AddDeveloperTool(
      "Sample notices", [] { AnnouncerView().AddButton(); }, "Village");
  AddDeveloperTool(
      "Remove samples", [] { AnnouncerView().RemoveButton(); }, "Village");
  AddDeveloperTool("Unlock on the map", ShowUnlockButtons, "Village");
  AddDeveloperTool("Building's figures", ShowFigures, "Village");
  AddDeveloperTool("Buildings' levels", ShowLevels, "Village");
  AddDeveloperTool("Menus below buildings", ShowUnderMenus, "Village");
  AddDeveloperTool("Wipe the village", ClearDataAndcloseApp, "Village");
}

}  // namespace tumbro
