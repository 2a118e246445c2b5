/*
 * Plays the game from text commands: Do finds a method by the first word, passes it the stream
 * with the remaining words and returns its JSON answer. Time moves only when a command calls
 * application_.Frame, nearly always through Run with its fixed steps. Input commands change
 * Pointers or Keyboard and then run frames, so that the game has reacted before the answer comes.
 * Frames aren't painted; Shoot paints when a picture is wanted. Failures leave as exceptions.
 */
#include "platform/application/Driver.h"

#include <algorithm>
#include <stdexcept>

#include "platform/application/BoardAccess.h"
#include "platform/application/Device.h"
#include "platform/application/Window.h"
#include "platform/base/Random.h"
#include "platform/base/Workers.h"
#include "platform/files/Folders.h"
#include "platform/files/Records.h"
#include "platform/files/Texts.h"
#include "platform/input/Keyboard.h"
#include "platform/input/Pointers.h"
#include "platform/input/Touchable.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Pictures.h"
#include "platform/paint/Screen.h"
#include "platform/paint/Stage.h"
#include "platform/scene/World.h"
#include "platform/sound/Sounds.h"

namespace tumbro {
namespace {

constexpr int finger = 0;  // where a command names none

// The device's clock, moved by the game's frames alone.
class DrivenClock : public WallClock {
 public:
  explicit DrivenClock(Moment start) : start_(start) {}
  // Follows the world's real time, so it stands still between commands. From a start at 12:00, 90
  // seconds of frames give 12:01:30, and a sleep of 2 hours moves it on by the whole 2 hours.
  Moment Now() const override {
    std::chrono::duration<double> passed(The<World>().clock.realTime);
    return start_ + std::chrono::duration_cast<Moment::duration>(passed);
  }
  bool Trusted() const override { return true; }

 private:
  Moment start_;
};

// Replaces only the countries, which would otherwise depend on the machine's time zone and locale.
// The other answers are still those of Device.
class DrivenDevice : public Device {
 public:
  explicit DrivenDevice(std::string country) : country_(std::move(country)) {}
  std::vector<std::string> Countries() override { return {country_}; }

 private:
  std::string country_;
};

template <class T>
T Next(std::istringstream& words, const char* what) {
  T value;
  if (!(words >> value)) throw std::runtime_error(std::string("this command needs ") + what);
  return value;
}

Vec2 NextPoint(std::istringstream& words) {
  float x = Next<float>(words, "X and Y in pixels, from the lower left corner");
  return {x, Next<float>(words, "X and Y in pixels, from the lower left corner")};
}

// The finger is optional at the end of a command: "press 100 200" means finger 0, "press 100 200
// 1" finger 1. Anything there that isn't a number is an error.
int NextFinger(std::istringstream& words) {
  return (words >> std::ws).eof() ? finger : Next<int>(words, "a finger's number, or none");
}

// Takes everything up to the end of the line, inner blanks included, so names, paths and texts
// need no quotes. It is empty when nothing is left.
std::string Rest(std::istringstream& words) {
  std::string rest;
  std::getline(words >> std::ws, rest);
  return rest;
}

// Asks with Has first, so that a command outside a level fails with a message the caller can read.
BoardAccess& Board() {
  if (!Services::Current().Has<BoardAccess>()) throw std::runtime_error("no board is being played");
  return The<BoardAccess>();
}

// Strings lose their JSON quotes here, so that Until can compare them with words as they were
// typed; other values keep their JSON form, like 120 or true.
std::string Text(const nlohmann::ordered_json& value) {
  return value.is_string() ? value.get<std::string>() : value.dump();
}

}  // namespace

const Driver::Command Driver::commands_[] = {
    {"frames", &Driver::Frames},   {"seconds", &Driver::LetPass}, {"until", &Driver::Until},
    {"tap", &Driver::Tap},         {"press", &Driver::Press},     {"move", &Driver::Move},
    {"release", &Driver::Release}, {"key", &Driver::Key},         {"drag", &Driver::Drag},
    {"get", &Driver::Get},         {"set", &Driver::Set},         {"call", &Driver::Call},
    {"board", &Driver::ShowBoard}, {"load", &Driver::LoadBoard},  {"tree", &Driver::ShowTree},
    {"screen", &Driver::Resize},   {"shot", &Driver::Shoot},      {"sleep", &Driver::Sleep},
    {"language", &Driver::Speak},
};

// The order matters: application_ is built first and makes The usable, then clock, device and seed
// are set, and only then does Start load the first scene, which therefore already sees them.
Driver::Driver(const Setup& setup) : application_(setup.options) {
  Services::Current().Provide<WallClock>(std::make_unique<DrivenClock>(setup.clock));
  Services::Current().Provide<Device>(std::make_unique<DrivenDevice>(setup.country));
  // Nobody listens, and to decode every clip takes longer than the rest of a start.
  The<Sounds>().StayUnheard();
  The<Random>().Seed(setup.seed);
  The<Stage>().painting = false;
  application_.Start();
}

// Defined here because the header only declares Window, and destroying the unique_ptr needs the
// whole type. Members end in reverse order, so window_ goes before application_.
Driver::~Driver() = default;

double Driver::Elapsed() const {
  return The<World>().clock.realTime;
}

nlohmann::ordered_json Driver::Do(const std::string& command) {
  Words words(command);
  std::string name;
  words >> name;
  std::string all;
  for (const Command& known : commands_) {
    if (name == known.name) return (this->*known.run)(words);
    all += std::string(" ") + known.name;
  }
  throw std::runtime_error("no command is called \"" + name + "\"; there are" + all);
}

void Driver::Run(int frames) {
  while (frames-- > 0) {
    The<Workers>().Finish();  // or the speed of this machine would tell in what is seen when
    The<Pictures>().FinishLoading();
    application_.Frame(step);
  }
}

Driver::Json Driver::Frames(Words& words) {
  Run(Next<int>(words, "a number of frames"));
  return Json::object();
}

Driver::Json Driver::LetPass(Words& words) {
  // Rounds to whole frames: 0.5 seconds are 30 frames, and 0.01 seconds, which is 0.6 of a frame,
  // still run one.
  Run(int(std::lround(Next<float>(words, "a number of seconds") / step)));
  return Json::object();
}

// The first word is the path and the last one the limit; what lies between is the value, which may
// contain blanks. "GameData.CurrentScore 120 5" waits up to 5 seconds for 120. The value is looked
// at before a frame runs, so one that already fits answers with 0 seconds.
Driver::Json Driver::Until(Words& words) {
  auto path = Next<std::string>(words, "PATH VALUE SECONDS");
  std::string rest = Rest(words);
  size_t blank = rest.find_last_of(' ');
  if (blank == rest.npos) throw std::runtime_error("this command needs PATH VALUE SECONDS");
  std::string wanted = rest.substr(0, blank);
  Words seconds(rest.substr(blank + 1));
  float limit = Next<float>(seconds, "PATH VALUE SECONDS");
  std::string last;
  for (int frame = 0; float(frame) * step <= limit; ++frame) {
    try {
      last = Text(ToJson(FindValue(path)));
      if (last == wanted) return {{"seconds", float(frame) * step}};
    } catch (const std::runtime_error& error) {  // what isn't there yet may still come
      last = error.what();
    }
    Run(1);
  }
  throw std::runtime_error(path + " is still not " + wanted + " but " + last);
}

// The device sleeps for hours with the game open.
Driver::Json Driver::Sleep(Words& words) {
  // One single long frame instead of many steps: 2 hours arrive as 7200 seconds. Being above
  // longestHitch, it makes Application::Frame send a pause and a resume, and the game's own clock
  // moves by longestStep at most.
  application_.Frame(Next<float>(words, "a number of hours") * 3600);
  return Json::object();
}

// All fingers go down before the frames run and come up together, so the game sees them at the
// same time. Their numbers count up from the default finger.
void Driver::TapAt(const std::vector<Vec2>& places) {
  Pointers& pointers = The<Pointers>();
  for (size_t i = 0; i < places.size(); ++i) pointers.Down(finger + int(i), places[i]);
  Run(2);
  for (size_t i = 0; i < places.size(); ++i) pointers.Up(finger + int(i), places[i]);
  Run(2);
}

// Takes either pixels or a name. If the text begins with two numbers, each further pair is another
// finger, so "100 200 300 400" taps with two. Such a tap isn't checked: it only reports what lay
// under the first point, while a tap by name throws if it can't reach its target.
Driver::Json Driver::Tap(Words& words) {
  auto target = Rest(words);
  Words numbers(target);
  float x = 0, y = 0;
  if (numbers >> x >> y) {
    auto* hit = Pointers::At({x, y});
    // The name is copied before the tap, since the tap may remove the node.
    std::string name = hit ? hit->node->name : "";
    std::vector<Vec2> places{{x, y}};
    while (numbers >> x >> y) places.push_back({x, y});  // with several fingers at once
    TapAt(places);
    return {{"hit", name}};
  }
  while (!The<Pointers>().AllIsSeen()) Run(1);  // who taps it by name has seen it
  Node& node = FindShown(target);
  Vec2 at = BoxOnScreen(node).Centre();
  Ref<Touchable> hit = Pointers::At(at);
  if (!hit) throw std::runtime_error('"' + target + "\" doesn't answer a finger");
  auto holds = [](const Node* inner, const Node* outer) {
    while (inner && inner != outer) inner = inner->Parent();
    return inner != nullptr;
  };
  // What answers the finger may be inside the named node or around it: naming a button's label
  // works, and so does naming a panel whose child covers its centre. Anything else there hides the
  // target.
  if (!holds(hit->node, &node) && !holds(&node, hit->node)) {
    throw std::runtime_error('"' + target + "\" lies under \"" + hit->node->name + '"');
  }
  // Waits for at most 60 frames, one second of game time, before it gives up.
  for (int i = 0; i < 60 && !Pointers::Answers(*hit); ++i) Run(1);  // a question waits until it can have been read
  if (!Pointers::Answers(*hit)) throw std::runtime_error('"' + target + "\" is switched off");
  TapAt({at});
  return Json::object();
}

Driver::Json Driver::Press(Words& words) {
  Vec2 at = NextPoint(words);
  int id = NextFinger(words);
  // The place is kept for each finger, because Release names no point and lifts the finger where
  // Press or Move last put it.
  The<Pointers>().Down(id, fingers_[id] = at);
  Run(1);
  return Json::object();
}

Driver::Json Driver::Move(Words& words) {
  Vec2 to = NextPoint(words);
  int id = NextFinger(words);
  The<Pointers>().Move(id, fingers_[id] = to);
  Run(1);
  return Json::object();
}

Driver::Json Driver::Release(Words& words) {
  int id = NextFinger(words);
  The<Pointers>().Up(id, fingers_[id]);
  Run(1);
  return Json::object();
}

Driver::Json Driver::Key(Words& words) {
  auto key = Next<std::string>(words, "a key: back, or a letter");
  if (key != "back" && key.size() != 1) throw std::runtime_error("the only keys are back and letters");
  key == "back" ? The<Pointers>().Back() : The<Keyboard>().Release(key[0]);
  Run(1);
  return Json::object();
}

Driver::Json Driver::Drag(Words& words) {
  constexpr int frames = 15;
  int brick = Next<int>(words, "a brick's id and how many cells to the right");
  float cells = Next<float>(words, "a brick's id and how many cells to the right");
  Vec2 from = Board().Grip(brick);
  Camera* camera = Camera::Main();
  if (!camera) throw std::runtime_error("no camera shows the board");
  Vec2 start = camera->ToScreen(from);  // the scene may change meanwhile
  // One cell is one unit of the world, and the difference of two screen points turns it into
  // pixels. A negative number of cells drags to the left.
  Vec2 way = camera->ToScreen(from + Vec2{cells, 0}) - start;
  The<Pointers>().Down(finger, start);
  Run(2);
  // The way is split into 15 equal moves: for 3 cells each step goes 0.2 cells. The frames before
  // and after let the game notice the grip and the last place before the finger lifts.
  for (int i = 1; i <= frames; ++i) {
    The<Pointers>().Move(finger, start + way * (float(i) / frames));
    Run(1);
  }
  Run(2);
  The<Pointers>().Up(finger, start + way);
  Run(2);
  return Json::object();
}

Driver::Json Driver::Get(Words& words) {
  return ToJson(FindValue(Rest(words)));
}

Driver::Json Driver::Set(Words& words) {
  auto path = Next<std::string>(words, "PATH VALUE");
  std::string text = Rest(words);
  Value value = FindValue(path);
  // A text takes the words as they are, without quotes. Other types are read as JSON, so numbers,
  // true or whole objects can be given.
  if (!value.type->IsText()) {
    FromJson(Json::parse(text), value);
  } else if (!value.type->Parse(value.at, text)) {
    throw std::runtime_error(path + " takes " + value.type->takes + ", not \"" + text + '"');
  }
  return Json::object();
}

// "UserPref.Save", "Scenes.Load(Home)", "btnPlay:Button.Click"
Driver::Json Driver::Call(Words& words) {
  std::string text = Rest(words);
  size_t open = text.find('(');
  // There is an argument only if the text also ends with a bracket: "Scenes.Load(Home)" gives
  // "Home". It is cut off before the last dot is sought, so dots inside the argument do no harm.
  std::string argument = open != text.npos && text.back() == ')' ? text.substr(open + 1, text.size() - open - 2) : "";
  std::string path = text.substr(0, open);
  size_t dot = path.rfind('.');
  if (dot == path.npos) throw std::runtime_error("write it as Manager.Operation");
  Value owner = FindValue(path.substr(0, dot));
  auto* operation = owner.type->FindOperation(path.substr(dot + 1));
  if (!operation) {
    throw std::runtime_error(owner.type->name + " has no operation \"" + path.substr(dot + 1) + "\" (it has " +
                             NamesOf(owner.type->operations) + ')');
  }
  if (!operation->Call(owner.at, argument)) throw std::runtime_error(path + " doesn't take \"" + argument + '"');
  Run(1);
  return Json::object();
}

Driver::Json Driver::ShowBoard(Words&) {
  return Board().Show();
}

Driver::Json Driver::LoadBoard(Words& words) {
  if (Next<std::string>(words, "board FILE") != "board") throw std::runtime_error("write it as load board FILE");
  std::string file = Rest(words);
  std::string bytes;
  if (auto error = ReadFile(file, bytes)) throw std::runtime_error(file + ": " + error.message());
  Board().Load(Json::parse(bytes));
  Run(1);
  return Json::object();
}

Driver::Json Driver::ShowTree(Words& words) {
  std::string name = Rest(words);
  if (!name.empty()) return DescribeTree(FindShown(name));
  Json all = Json::array();
  // Without a name the answer is an array of the top nodes of both the scene and the kept ones,
  // leaving out those that are inactive or about to be destroyed.
  for (Node* root : {&The<World>().Scene(), &The<World>().Kept()}) {
    for (auto& child : root->Children()) {
      if (child->ActiveInTree() && !child->Doomed()) all.push_back(DescribeTree(*child));
    }
  }
  return all;
}

Driver::Json Driver::Resize(Words& words) {
  int width = Next<int>(words, "width and height in pixels");
  int height = Next<int>(words, "width and height in pixels");
  if (width <= 0 || height <= 0) throw std::runtime_error("a screen has a width and a height");
  // The window was made in the old size; dropping it lets the next Shoot make one that fits.
  window_.reset();
  The<Screen>().Resize(width, height);
  Run(1);
  return Json::object();
}

// As if chosen in the settings. Before the start, the environment tells: LC_ALL=ja
Driver::Json Driver::Speak(Words& words) {
  auto language = Next<std::string>(words, "a language: German");
  The<Texts>().SetLanguage(language);
  Run(2);  // a scene that reads the other way begins anew
  // SetLanguage reports nothing here, so a language without texts is noticed by reading back which
  // one is in use.
  if (The<Texts>().Language() != language) throw std::runtime_error("there are no texts in " + language);
  return Json::object();
}

Driver::Json Driver::Shoot(Words& words) {
  std::string file = Rest(words);
  if (file.empty()) throw std::runtime_error("this command needs a file: picture.png");
  auto& screen = The<Screen>();
  if (!window_) window_ = std::make_unique<Window>(screen.width, screen.height, Window::Kind::Unseen);
  // No frame runs in here, so taking a picture doesn't move the game's time. Painting repeats
  // after each load until Progress reaches 1, so that the saved picture has all its images.
  The<Stage>().Paint();
  while (The<Pictures>().Progress() < 1) {  // seen for the first time
    The<Pictures>().FinishLoading();
    The<Stage>().Paint();
  }
  if (!The<Stage>().SavePicture(file)) throw std::runtime_error("can't write " + file);
  return Json::object();
}

}  // namespace tumbro
