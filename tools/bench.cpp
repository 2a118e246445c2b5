// Measures how fast the game is: one figure a line, with what it must reach. Where there is something to compare with,
// the figure is a ratio of two things measured in turn.
//   tumbro-bench [--scene NAME] [--size WxH]
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <iostream>
#include <thread>
#include <vector>

#include "Game.h"
#include "analytics/DORevora.h"
#include "engine/levels/Bots.h"
#include "engine/levels/ContentTables.h"
#include "engine/levels/MoveSearch.h"
#include "engine/state/GameData.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/GameBoosters.h"
#include "platform/application/BoardAccess.h"
#include "platform/application/Driver.h"
#include "platform/application/Window.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/WallClock.h"
#include "platform/files/ScratchFolder.h"
#include "platform/input/Pointers.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Pictures.h"
#include "platform/paint/Stage.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/UILoader.h"
#include "village/clouds/VillageDoor.h"
#include "village/records/TribeElementDataPacker.h"
#include "village/records/TribedataSaver.h"
#include "village/tribe/TribeManager.h"

using namespace tumbro;

namespace {

using Clocked = std::chrono::steady_clock;

double Since(Clocked::time_point start) {
  return std::chrono::duration<double>(Clocked::now() - start).count();
}

void Show(const char* what, double value, const char* unit, const char* wanted) {
  std::printf("%-52s %12.3f %-10s %s\n", what, value, unit, wanted);
  // Into a pipe or a file, lines would otherwise be held back until the buffer is full.
  std::fflush(stdout);
}

// Takes a copy, because nth_element reorders it. `all` must not be empty. For an even number it
// gives the upper of the two middle ones: of 120 times, the one at place 60 in order, counted from
// 0.
double Median(std::vector<double> all) {
  std::nth_element(all.begin(), all.begin() + all.size() / 2, all.end());
  return all[all.size() / 2];
}

// The renderer works behind our back until somebody asks for a pixel.
void WaitForPicture() {
  // To read a pixel SDL must first send its queued commands and wait for their result. A time
  // taken after this call therefore contains the drawing.
  uint32_t pixel = 0;
  SDL_Rect corner{0, 0, 1, 1};
  SDL_RenderReadPixels(The<Pictures>().Renderer(), &corner, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
}

// Linux gives VmRSS, the part that lies in RAM, in kB: 204800 becomes 200. Without such a line the
// answer is 0.
double MemoryInMegabytes() {
  std::ifstream status("/proc/self/status");
  for (std::string word; status >> word;) {
    if (word == "VmRSS:" && status >> word) return std::stod(word) / 1024;
  }
  return 0;
}

size_t CountNodes() {
  size_t count = 0;
  The<World>().Scene().Visit([&](Node&) { ++count; });
  return count;
}

// In a process of its own, as for a player: how long from its start to the first picture, and how large it is then.
void MeasureStart(const Options& options, char* self) {
  int result[2];
  if (pipe(result)) return;
  auto start = Clocked::now();
  if (fork() == 0) {
    // The child's standard output now leads into the pipe, and stays so through execl.
    dup2(result[1], STDOUT_FILENO);
    std::string size = std::to_string(options.width) + 'x' + std::to_string(options.height);
    // Starts this same program again, where --first-picture leads main to ShowFirstPicture. execl
    // returns only when it fails; then the child leaves at once and the parent reads nothing.
    execl("/proc/self/exe", self, "--first-picture", "--scene", GameOptions().scene.c_str(), "--size", size.c_str(),
          "--data", options.data.c_str(), nullptr);
    _exit(1);
  }
  // As long as the parent held a writing end too, read would wait forever for a child that ended
  // without a word.
  close(result[1]);
  double memory = 0;
  bool came = read(result[0], &memory, sizeof memory) == sizeof memory;
  // Taken when the figure arrives, so the time for closing the child's window and application
  // isn't in it.
  double seconds = Since(start);
  close(result[0]);
  wait(nullptr);
  if (!came) return;
  Show("process start to first picture", seconds, "s", "under 1");
  Show("memory after the first picture", memory, "MB", "under 250");
}

// Runs in the process that MeasureStart began. The figure goes out as the raw bytes of a double,
// as MeasureStart reads them, so anything printed before it would be taken for the figure.
void ShowFirstPicture(const Options& options) {
  Application application(options);
  Window window(options.width, options.height, Window::Kind::Unseen);
  application.Start();
  WaitForPicture();
  double memory = MemoryInMegabytes();
  std::fflush(stdout);
  if (write(STDOUT_FILENO, &memory, sizeof memory) < 0) std::perror("bench");
}

void MeasurePainting(Application& application) {
  auto& stage = The<Stage>();
  auto timed = [](auto&& f) {
    auto start = Clocked::now();
    f();
    WaitForPicture();
    return Since(start);
  };
  // Both kinds alternate, so a slow spell of the machine falls on both, and the medians leave out
  // single slow frames.
  std::vector<double> whole, bare;
  for (int i = 0; i < 120; ++i) {
    whole.push_back(timed([&] { application.Frame(1 / 60.f); }));
    bare.push_back(timed([&] {
      SDL_RenderClear(The<Pictures>().Renderer());
      stage.painter.SendAgain(The<Pictures>().Renderer(), The<Pictures>());
    }));
  }
  application.Frame(1 / 60.f);
  // 4.2 ms against 4.0 ms show as 1.05: all that a frame does besides sending its triangles then
  // costs a twentieth more.
  Show("whole frame / sending its ready triangles", Median(whole) / Median(bare), "times", "at most 1.1");
  Show("whole frame", Median(whole) * 1000, "ms", "");
  Show("batches a frame", stage.painter.batches, "", "under 80");
  Show("triangles a frame", stage.painter.triangles, "", "");
}

// std::clock counts the time of all threads in the process and leaves out waiting, unlike Since,
// which goes by the clock on the wall.
double ProcessorSeconds() {
  return double(std::clock()) / CLOCKS_PER_SEC;
}

// The largest tribe, behind closed clouds: its pictures, its scene, and the first time that it is painted.
void EnterVillage(Application& application) {
  The<TribeElementDataPacker>().WriteData(DataType::CurrentLevel, 0, "1", "5");
  The<TribedataSaver>().SetString(StringDataTypes::TribeState, "True");
  The<TribeManager>().SetActiveTribeIdFromMap(1);
  The<PlayerRecords>().userPref.newTribeRewardClaimed.assign(TribeManager::numberOfTribes, '1');  // no chest over it
  // The records are written before the clock starts. The time then runs over as many frames as it
  // takes until the tribe is there and every picture has loaded, and over one painting.
  auto start = Clocked::now();
  The<Scenes>().Load("Tribe");
  while (!The<TribeManager>().CurrentTribe() || The<Pictures>().Progress() < 1) application.Frame(1 / 60.f);
  The<Stage>().Paint();
  WaitForPicture();
  Show("entering a tribe", Since(start) * 1000, "ms", "under 500");
}

// What a phone's battery pays for: how often each pixel of a whole picture is painted, and the work of a frame, which
// paints only what changed.
void MeasureFilling(Application& application) {
  auto& stage = The<Stage>();
  auto measure = [&](const std::string& where, const char* wanted) {
    // Five seconds of game time, in which what the change of place set in motion can come to rest.
    for (int i = 0; i < 300; ++i) application.Frame(1 / 60.f);
    stage.Paint();  // asks for pictures that weren't needed before
    The<Pictures>().FinishLoading();
    WaitForPicture();
    std::vector<double> times;
    for (int i = 0; i < 40; ++i) {
      double start = ProcessorSeconds();
      application.Frame(1 / 60.f);
      stage.Paint();
      WaitForPicture();
      stage.Present();
      times.push_back(ProcessorSeconds() - start);
    }
    // The frames above painted only what had changed, so a whole picture is painted once more for
    // the counts. A figure of 2 means as many painted pixels as two full screens hold.
    stage.PaintAnew();
    stage.Paint();
    Show(("screens painted a frame, " + where).c_str(), stage.painter.Filled(), "", wanted);
    Show(("batches " + where).c_str(), stage.painter.batches, "", "");
    Show(("processor time a frame, " + where).c_str(), Median(times) * 1000, "ms", "");
  };
  // With this off, painting is left to the calls in `measure`, which can so count it as part of
  // each frame.
  stage.painting = false;
  UserPref& player = The<PlayerRecords>().userPref;
  player.tutorialPlayed = player.welcomeGiftGiven = true;  // no dialog lies over it
  The<IOManager>().ResetGameInProgress();                  // home would go on with it
  The<Scenes>().Load("Home");
  measure("at home", "under 2");
  The<Scenes>().Load("LevelCommonScene");
  measure("playing", "under 3");
  // Each place is reached from the one before: this pauses the level just loaded, and the map is
  // later laid over the village. It is still open at the end, and MeasureVisits starts from there.
  The<Pointers>().Back();
  measure("paused", "under 4");
  EnterVillage(application);
  measure("in the village", "under 3");
  UILoader::Instance().PushDialog("village/Map");
  measure("over the map", "under 3");
}

// Seasons only begin when the date can be trusted.
class TrustedClock : public WallClock {
  bool Trusted() const override { return true; }
};

// What a finger feels: the longest frame after each touch. The pixels are left out, they are the graphics card's work.
class Visit {
 public:
  // Then the figures aren't shown, and VisitAll plays one move instead of 25.
  bool silent = false;

  explicit Visit(Application& application) : application_(application) {
    The<Stage>().painting = true;
    // Drawing is cut down to one pixel: the game still does its own work for every frame, but
    // there is hardly anything to fill. Nothing sets the viewport back, so measurements of whole
    // pictures must come before the first Visit.
    SDL_Rect corner{0, 0, 1, 1};
    SDL_RenderSetViewport(The<Pictures>().Renderer(), &corner);
  }

  // Starts from the screen that the last call left. The longest frame is sought over all touches
  // and the three seconds after each.
  void Measure(const std::string& what, std::initializer_list<const char*> touched) {
    longest_ = 0;
    for (const char* name : touched) Touch(name);
    Tell("longest frame: " + what);
  }

  void MeasurePlaying(int moves) {
    longest_ = 0;
    Random random(1);
    std::vector<BlockMovementInfo> all;
    // A lost level ends the playing early, so fewer than `moves` may be made.
    for (int i = 0; i < moves && !The<GameData>().board.levelOver; ++i) {
      const Board& board = The<GameData>().board;
      rules::ListMovements(board, all);
      // The suggestion comes first, then any possible move by chance. With no move at all only the
      // time passes. The seed is fixed, so the chance falls the same way in every run.
      auto move = rules::FindSuggestedMovement(board, random);
      if (!move && !all.empty()) move = all[size_t(random.Below(int(all.size())))];
      if (move) Slide(*move);
      // About 90 frames, in which the blocks can settle before the next round reads the board.
      Run(1.5f);
    }
    Tell("longest frame: playing");
  }

 private:
  void Tell(const std::string& what) const {
    if (!silent) Show(what.c_str(), longest_ * 1000, "ms", "under 16");
  }

  // The thread's own processor time leaves out waiting and the work of other threads. It is read
  // before WaitForPicture and before the pause, so neither lengthens the frame.
  void Frame() {
    auto now = [] {
      timespec time{};
      clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
      return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
    };
    double start = now();
    application_.Frame(1 / 60.f);
    longest_ = std::max(longest_, now() - start);
    WaitForPicture();
    if (The<Pictures>().Progress() < 1) std::this_thread::sleep_for(std::chrono::milliseconds(10));  // as in life
  }

  // Every frame tells the game that a 60th of a second has passed, however long it really took:
  // three seconds are about 180 frames.
  void Run(float seconds) {
    for (float passed = 0; passed < seconds; passed += 1 / 60.f) Frame();
  }

  // "back", "a tribe" and "nothing" are commands; any other name is looked up among what is shown
  // and touched in its middle. The frame between Down and Up lets the game see the finger lie
  // there before it lifts.
  void Touch(const std::string& name) {
    if (name == "back") {
      The<Pointers>().Back();
    } else if (name == "a tribe") {
      EnterTribe(1);
    } else if (name == "nothing") {
      UILoader::Instance().RemoveAllDialogs();
    } else {
      Vec2 at = BoxOnScreen(FindShown(name)).Centre();
      The<Pointers>().Down(0, at);
      Frame();
      The<Pointers>().Up(0, at);
    }
    Run(3);
  }

  // Drags the block by its grip in ten even moves with a frame after each. For two steps the fifth
  // move is 1 away from the start and the tenth is at `to`; a negative count goes the other way.
  // The finger lifts where the last move ended.
  void Slide(const BlockMovementInfo& move) {
    const Camera& camera = *Camera::Main();
    Vec2 from = The<BoardAccess>().Grip(move.id), to = from + Vec2{float(move.stepsCount), 0};
    The<Pointers>().Down(0, camera.ToScreen(from));
    for (int i = 1; i <= 10; ++i) {
      The<Pointers>().Move(0, camera.ToScreen(Mix(from, to, float(i) / 10)));
      Frame();
    }
    The<Pointers>().Up(0, camera.ToScreen(to));
  }

  Application& application_;
  double longest_ = 0;
};

// Wherever a finger can go from home, and back there.
void VisitAll(Visit& visit) {
  // The calls form one route, each beginning where the last one ended. The cards need two backs,
  // one for the deck and one for themselves; the map stays open for the tribe that follows. To
  // move or drop a line, check that the next one still finds its button.
  visit.Measure("the shop", {"btnGems", "back"});
  visit.Measure("the cards", {"btnCards", "deck", "back", "back"});
  visit.Measure("the season's road", {"btnBattlePass", "back"});
  visit.Measure("the menu", {"btnMenu", "back"});
  visit.Measure("the settings", {"btnSettings", "back"});
  visit.Measure("the map", {"btnMap"});
  visit.Measure("a tribe, behind clouds", {"a tribe", "back", "nothing"});
  visit.Measure("the pictures", {"pictures"});
  visit.Measure("a jigsaw", {"btnPuzzle", "back"});
  visit.Measure("a picture's level", {"btnLevel", "back"});
  visit.Measure("a game", {"classic", "btnPlay"});
  visit.MeasurePlaying(visit.silent ? 1 : 25);
  visit.Measure("back home", {"btnPause", "btnExit", "btnConfirmButton"});
}

void MeasureVisits(Application& application) {
  // The label of the last figure has this number in words, so change both together.
  constexpr int more = 2;
  UserPref& player = The<PlayerRecords>().userPref;
  player.shamanRank = 12;             // all is open
  player.consentGiven = 1;            // the loader would ask for it
  player.count_TotalGameStart = 100;  // early games have tips
  The<IOManager>().ResetGameInProgress();
  The<Random>().Seed(1);
  Visit visit(application);
  // MeasureFilling left the map open over the village. These steps lead home, where VisitAll has
  // to begin.
  visit.Measure("from the map to home", {"nothing", "back", "nothing", "nothing"});
  VisitAll(visit);
  Show("memory after visiting everything", MemoryInMegabytes(), "MB", "under 350");
  visit.silent = true;
  // The first round has already loaded what these rounds show, so memory that still grows here is
  // held by something that ought to let go of it.
  for (int i = 0; i < more; ++i) VisitAll(visit);
  Show("memory after two more times", MemoryInMegabytes(), "MB", "no more");
}

void MeasureFrames(Application& application) {
  The<Stage>().painting = false;
  // 20,000 frames in 0.8 seconds would show as 25,000 a second.
  constexpr int frames = 20'000;
  auto start = Clocked::now();
  for (int i = 0; i < frames; ++i) application.Frame(1 / 60.f);
  Show("nodes in the scene", double(CountNodes()), "", "");
  Show("frames without painting", frames / Since(start), "a second", "over 20000");
}

void MeasureTemplates() {
  auto& templates = The<Templates>();
  std::string text = "<Node name=\"list\">";
  // The list, and a row with its text 24 times: 1 + 24 * 2 = 49 nodes, the number in the label
  // below.
  for (int i = 0; i < 24; ++i) {
    text += R"(<Node name="row" position="0 10" size="300 80"><Image colour="#FF6060" mode="Sliced"/>
               <Node name="txt" anchorMin="0 0" anchorMax="1 1"><Label text="A row" size="30"/></Node></Node>)";
  }
  templates.Put("bench", text + "</Node>");
  std::vector<double> times;
  for (int i = 0; i < 200; ++i) {
    auto start = Clocked::now();
    Node& made = templates.Make("bench", The<World>().Scene());
    times.push_back(Since(start));
    // Comes after the time is taken, so only the making counts, and the next round finds the scene
    // as small as this one did.
    The<World>().DestroyNow(made);
  }
  Show("a template of 49 nodes", Median(times) * 1000, "ms", "under 1");
}

// Fifty in one frame, long and short ones: what that takes from the game itself.
void MeasureReports(Application& application) {
  auto& reports = The<DORevora>();
  std::vector<double> times;
  for (int i = 0; i < 400; ++i) {
    auto start = Clocked::now();
    // Ten rounds of five reports make the 50 of the label. The frame and the pause after them lie
    // outside the measured time.
    for (int k = 0; k < 10; ++k) {
      reports.LogSetting("ResultPage");
      reports.LogGemsAdd(GemEarnedSources::BonusBlock, k);
      reports.LogGameEnd(DORevora::GameEndReason::GAMEOVER, k);
      reports.UpdateUserData();
      reports.UseBooster(BoosterName::CleanColor);
    }
    times.push_back(Since(start));
    application.Frame(1 / 60.f);
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
  }
  Show("50 reports in a frame", Median(times) * 1000, "ms", "under 0.1");
}

void MeasureRules() {
  SetLogLevel(LogLevel::Warning);  // every tenth row has its lines
  BotFigures figures = MeasureBots(GetLevels());
  SetLogLevel(LogLevel::Info);
  Show("whole games of a simple bot", figures.gamesPerSecond, "a second", "");
  Show("moves of a simple bot", figures.movesPerSecond, "a second", "over 200000");
  Show("one settling step", figures.nanosecondsASettlingStep, "ns", "");
}

}  // namespace

int main(int count, char** arguments) {
  Options options = GameOptions();
  options.scene = "LevelCommonScene";
  options.width = 1080;
  options.height = 1920;
  options.prepare = [] {
    // The clock is in place before PrepareGame runs, so anything in there that asks for the date
    // gets the trusted one.
    Services::Current().Provide<WallClock>(std::make_unique<TrustedClock>());
    PrepareGame();
  };
  // Declared before the application and so destroyed after it: the folder is there as long as the
  // game may write to it.
  ScratchFolder folder;
  options.data = folder.path;
  SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
  bool first = count > 1 && arguments[1] == std::string("--first-picture");
  try {
    // In the child the arguments begin one later: --first-picture then stands where the program's
    // name usually does, and Read sees only what follows.
    options.Read(first ? count - 1 : count, first ? arguments + 1 : arguments);
  } catch (const std::invalid_argument& error) {
    std::cerr << error.what() << '\n';
    return 2;
  }
  if (first) {
    ShowFirstPicture(options);
    return 0;
  }
  // These two come before this process has an application; the rest share one and leave their
  // traces in it. MeasureFilling must come right before MeasureVisits, which starts on the map
  // that it leaves open.
  MeasureStart(options, arguments[0]);
  MeasureRules();
  Application application(options);
  Window window(options.width, options.height, Window::Kind::Unseen);
  application.Start();
  MeasurePainting(application);
  MeasureFrames(application);
  MeasureTemplates();
  MeasureReports(application);
  MeasureFilling(application);
  MeasureVisits(application);
}
