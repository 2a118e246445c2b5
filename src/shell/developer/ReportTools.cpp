/*
 * Keeps the boards of the last moves as text, to be logged or saved when something went wrong.
 * GameNews drives it: a slid brick begins a new entry, and each settling of the board adds to that
 * entry. Both go through NoteBoard to one GamePlayTracker, which is made on first use; the buttons
 * read from the same tracker.
 */
#include "shell/developer/ReportTools.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/GameNews.h"
#include "platform/application/BoardAccess.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/PacketWriter.h"
#include "platform/scene/World.h"
#include "shell/developer/DeveloperTools.h"
#include "toolkit/services/Contact.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

Ref<GamePlayTracker> instance_;

GamePlayTracker& Tracker() {
  // Relies on Created running within Add: it sets `instance_`, which the next line already uses.
  if (!instance_) The<World>().Kept().Add("GamePlayTracker").Add<GamePlayTracker>();
  return *instance_;
}

// As the driver's "load board" reads it.
void NoteBoard(bool newMovement) {
  Tracker().AddNewText(The<BoardAccess>().Show().dump(), newMovement);
}

void LogBoards() {
  LogInfo(Tracker().GetResult());
  ShowDeveloperRemark("The last boards are in the log");
}

// For people, and for programs: there each move is a message.
void SaveBoards() {
  constexpr uint8_t move = 1;
  const auto& folder = The<Folders>().data;
  auto text = folder / "GamePlayImage.txt";
  auto error = WriteWhole(text, Tracker().GetResult());
  // If the text can't be written, neither the packets nor the opening follow.
  if (error) return ShowDeveloperRemark(text.string() + ": " + error.message());
  std::ofstream packets(folder / "GamePlayImage.packets", std::ios::binary);
  PacketWriter writer;
  for (const std::string& boards : Tracker().GamePlayImage()) {
    // A message is begun, filled and written out before the next one, so one writer serves them
    // all.
    writer.BeginMessage(move);
    writer.Write(boards);
    writer.EndMessage(packets);
  }
  OpenOutside("file://" + text.string());
}

void LogWarnings() {
  constexpr int strength = 100;
  // The numbers from 0 to 99 make the lines differ and show whether one is missing.
  for (int i = 0; i < strength; ++i) LogWarning("lag " + std::to_string(i));
}

void LogHaptics() {
  bool& debug = iOSHapticFeedback::Instance().debug;
  debug = !debug;
  ShowDeveloperRemark(debug ? "The log tells when the device trembles" : "Trembling isn't logged");
}

}  // namespace

void GamePlayTracker::Created() {
  // A second tracker removes itself and leaves the first with its boards.
  if (instance_) return node->world.Destroy(*this);
  instance_ = this;
}

void GamePlayTracker::AddNewText(const std::string& s, bool newMovement) {
  constexpr size_t most = 5, rule = 118;
  LogInfo("AddNewText" + s);
  // The first move finds nothing collected, so no empty entry is stored.
  if (newMovement && !currentString.empty()) {
    // The oldest goes before the new one comes, so there are at most five finished entries beside
    // the current one. While move 7 is collected, moves 2 to 6 are stored.
    if (gamePlayImage.size() == most) gamePlayImage.pop_front();
    // exchange hands over the finished text and leaves an empty one for the new move.
    gamePlayImage.push_back(std::exchange(currentString, {}));
  }
  currentString += s + '\n' + std::string(rule, '-') + '\n';
}

std::string GamePlayTracker::GetResult() const {
  std::string all;
  for (const std::string& boards : gamePlayImage) all += boards;
  return all + currentString;
}

void PrepareReportTools() {
  GameNews& news = The<GameNews>();
  // Adds listeners, so a second call would note each board twice. A slide followed by two
  // settlings gives one entry with three boards.
  news.brickSlid.Add([] { NoteBoard(true); });
  news.boardSettled.Add([](int) { NoteBoard(false); });
  AddDeveloperTool("Log the last boards", LogBoards, "Reports");
  AddDeveloperTool("Save the last boards", SaveBoards, "Reports");
  AddDeveloperTool(
      "Log an error", [] { LogError("Add FOR_TEST to create a bug"); }, "Reports");
  AddDeveloperTool("Log 100 warnings", LogWarnings, "Reports");
  AddDeveloperTool("Log trembling", LogHaptics, "Reports");
}

}  // namespace tumbro
