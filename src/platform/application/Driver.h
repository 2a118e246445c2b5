// Plays a game without a player: fixed steps of time, a finger, a look at everything. One command, one answer.
#pragma once
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <sstream>
#include <string>

#include "platform/application/Application.h"
#include "platform/base/WallClock.h"

namespace tumbro {

class Label;
class Node;
class Window;

class Driver {
 public:
  static constexpr float step = 1 / 60.f;

  // Nothing in a run depends on the machine: chance, date, time and place come from here.
  struct Setup {
    Options options;
    uint64_t seed = 1;
    std::string country = "US";
    Moment clock = std::chrono::sys_days(std::chrono::year(2026) / 1 / 31) + std::chrono::hours(12);
  };

  explicit Driver(const Setup&);
  ~Driver();

  // Throws std::runtime_error when the command fails.
  nlohmann::ordered_json Do(const std::string& command);
  double Elapsed() const;  // seconds since the start
  void Quit() { application_.Quit(); }

 private:
  using Json = nlohmann::ordered_json;
  using Words = std::istringstream;
  struct Command {
    const char* name;
    Json (Driver::*run)(Words&);
  };
  static const Command commands_[];

  Json Frames(Words&);
  Json LetPass(Words&);
  Json Until(Words&);
  Json Sleep(Words&);
  Json Tap(Words&);
  Json Press(Words&);
  Json Move(Words&);
  Json Release(Words&);
  Json Key(Words&);
  Json Drag(Words&);
  Json Get(Words&);
  Json Set(Words&);
  Json Call(Words&);
  Json ShowBoard(Words&);
  Json LoadBoard(Words&);
  Json ShowTree(Words&);
  Json Resize(Words&);
  Json Speak(Words&);
  Json Shoot(Words&);

  void Run(int frames);
  void TapAt(const std::vector<Vec2>& places);

  Application application_;
  std::unique_ptr<Window> window_;  // only once a picture is wanted
  std::map<int, Vec2> fingers_;     // where each was last
};

// "GameData.CurrentScore" in a described manager, or "Panel/txtScore:Label.text" in a component of a shown node.
Value FindValue(const std::string& path);
// A node that is shown, by its name or by a path that starts at one; throws if there is none.
Node& FindShown(const std::string& path);
// What a node looks like on the screen: its box in pixels, y up.
Box BoxOnScreen(const Node&);
Box WordsOnScreen(Label&);  // only what is written
nlohmann::ordered_json DescribeTree(const Node&);

}  // namespace tumbro
