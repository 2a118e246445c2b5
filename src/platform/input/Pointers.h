// Fingers and the mouse, one kind of thing: who is down, where it began, where it is, and which widget answers it.
#pragma once
#include <vector>

#include "platform/base/Geometry.h"
#include "platform/base/Ref.h"
#include "platform/scene/Node.h"

namespace tumbro {

class Gestures;
class Touchable;

struct Pointer {
  enum class Phase { Began, Moved, Still, Ended, Cancelled };

  int id = 0;  // the same from press to release
  Phase phase = Phase::Began;
  Vec2 start;     // in pixels of the screen, y up
  Vec2 position;  // as the start
  Vec2 delta;     // since the last frame
  Vec2 worldStart;
  Vec2 world;
  bool travelled = false;  // went too far from its start to be a tap
  bool taken = false;      // pressed a widget, not the scene behind them

  bool Down() const { return phase != Phase::Ended && phase != Phase::Cancelled; }
  bool Slid() const;  // by half a cell of the board: that is no tap
};

// Each pointer shows one phase a frame: a press and its release that arrive together are spread over two.
class Pointers {
 public:
  static constexpr int mouse = -1;  // the mouse's identity; fingers count from 0

  void Init();

  // Fed by the window or by the driver.
  void Down(int id, Vec2 screen);
  void Move(int id, Vec2 screen);
  void Up(int id, Vec2 screen);
  void Cancel(int id);
  void CancelAll();  // the window was left: nobody will hear of the releases
  void Back();
  void Wheel(Vec2 screen, float notches);  // up is positive

  // This frame.
  const std::vector<Pointer>& All() const { return pointers_; }
  const Pointer* Find(int id) const;
  const Pointer* First() const { return pointers_.empty() ? nullptr : &pointers_.front(); }
  bool Tapped() const;  // a finger has come down, wherever
  bool BackPressed() const { return back_; }
  void UseBack() { back_ = false; }  // nobody else sees this press

  // A finger only does what its owner has seen. What has just come answers no press and no back key for a moment, nor
  // does what lies behind something that was just closed. Drags go on meanwhile, of bricks as of lists.
  void SomethingCame();
  void SomethingWent();
  bool AllIsSeen() const;

  // What a press there meets first, or null. Whether it would do anything: `Answers`.
  static Touchable* At(Vec2 screen);
  static bool Answers(const Touchable&);
  // The widget stops following its pointer, which stays down.
  void LetGo(const Touchable&);
  bool Holds(const Touchable&) const;

  void Enter(Gestures&);  // told every frame, after the widgets

  // A finger trembles: below this many pixels it stands still.
  static float TapRadius();
  static Vec2 ToWorld(Vec2 screen);

 private:
  static constexpr double never = -1e9;
  struct Event {
    enum class Kind { Down, Move, Up, Cancel } kind;
    int id;
    Vec2 screen;
  };
  struct Grip {  // what a pointer has to do with widgets
    Ref<Touchable> held;
    Ref<Node> under;       // pressed first; whoever contains it may take over
    bool settled = false;  // somebody has taken the drag
  };

  void Frame();
  bool Take(const Event&);
  void Follow(Pointer&);
  void Press(Pointer&, Grip&);
  void Drag(const Pointer&, Grip&);
  void Release(const Pointer&, Grip&);
  void Cancel(const Pointer&, Grip&);
  void TurnWheel();
  bool Heeds(bool meantForScene);

  std::vector<Pointer> pointers_;
  std::vector<Grip> grips_;  // one for each pointer, in the same order
  std::vector<Event> events_;
  std::vector<Ref<Gestures>> gestures_;
  bool back_ = false;
  bool backComes_ = false;
  double now_ = 0;  // a frame that took long showed one picture, and counts as one
  double touched_ = never, clicked_ = never;
  double came_ = never;
  double closed_ = never;  // the click that made something go
  bool playing_ = false;   // the last press was meant for the scene behind the widgets
  float notches_ = 0;
  Vec2 wheelAt_;
};

}  // namespace tumbro
