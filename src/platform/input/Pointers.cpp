/*
 * Turns queued presses, moves and releases into pointers with one phase a frame, and leads each to
 * the widget that answers it. The feeding calls only store; `Frame` does the work in the input
 * phase. It drops pointers that have ended, takes events, lets `Follow` press, drag, release or
 * cancel widgets through each pointer's `Grip`, turns the wheel and at last tells the running
 * `Gestures`. `pointers_` and `grips_` share their indices, so they must grow and shrink together.
 * Presses on widgets and the back key must also pass `Heeds`, which refuses those that come too
 * soon.
 */
#include "platform/input/Pointers.h"

#include <algorithm>
#include <tuple>

#include "platform/base/Services.h"
#include "platform/input/Gestures.h"
#include "platform/input/Touchable.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Screen.h"
#include "platform/paint/Stage.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"

namespace tumbro {

bool Pointer::Slid() const {
  const Screen& screen = The<Screen>();
  return (position - start).Length() > std::min(float(screen.width) / 20, float(screen.height) / 35);
}

void Pointers::Init() {
  The<World>().During(Phase::Input, [this] { Frame(); });
  The<Scenes>().onLoaded.Add([this] { SomethingCame(); });
}

void Pointers::Down(int id, Vec2 screen) {
  events_.push_back({Event::Kind::Down, id, screen});
}
void Pointers::Move(int id, Vec2 screen) {
  events_.push_back({Event::Kind::Move, id, screen});
}
void Pointers::Up(int id, Vec2 screen) {
  events_.push_back({Event::Kind::Up, id, screen});
}
void Pointers::Cancel(int id) {
  events_.push_back({Event::Kind::Cancel, id, {}});
}
void Pointers::Back() {
  backComes_ = true;
}

void Pointers::CancelAll() {
  // Events of fingers that have no pointer yet are dropped, or their presses would still begin.
  // The cancels then queue behind what known pointers have waiting.
  std::erase_if(events_, [this](const Event& event) { return !Find(event.id); });
  for (const Pointer& pointer : pointers_) Cancel(pointer.id);
}

void Pointers::Wheel(Vec2 screen, float notches) {
  notches_ += notches;
  wheelAt_ = screen;
}

const Pointer* Pointers::Find(int id) const {
  auto found = std::find_if(pointers_.begin(), pointers_.end(), [id](auto& pointer) { return pointer.id == id; });
  return found == pointers_.end() ? nullptr : &*found;
}

float Pointers::TapRadius() {
  return std::min(The<Screen>().width, The<Screen>().height) * .02f;
}

Vec2 Pointers::ToWorld(Vec2 screen) {
  Camera* camera = Camera::Main();
  return camera ? camera->ToWorld(screen) : screen;
}

bool Pointers::AllIsSeen() const {
  constexpr double asked = .4, byItself = .6, always = 1.2;
  if (now_ - closed_ < asked) return false;
  double wait = playing_ ? byItself : asked, since = now_ - came_;
  // While playing, something that came at 10 with a last touch at 10.3 is not seen at 10.7, as
  // only .4 has passed since the touch, but it is at 10.95. From 11.2 on touches no longer delay
  // it.
  return since >= always || (since >= wait && now_ - touched_ >= wait);
}

void Pointers::SomethingCame() {
  came_ = now_;
}
void Pointers::SomethingWent() {
  // Takes the time of the last click, not the present: what goes by itself long after a click
  // makes nothing deaf.
  closed_ = clicked_;
}

// A widget is deaf to a press that comes too early. Any other one tells that all has been seen.
bool Pointers::Heeds(bool meantForScene) {
  if (!meantForScene && !AllIsSeen()) return false;
  playing_ = meantForScene;
  // With `came_` this far back, `AllIsSeen` only has `closed_` left to wait for.
  came_ = never;
  return true;
}

void Pointers::Frame() {
  constexpr float onePicture = .1f;
  now_ += std::min(The<World>().clock.realDelta, onePicture);
  bool keyDown = std::exchange(backComes_, false);
  // `Heeds` changes state, so it is asked only when the key really came.
  back_ = keyDown && Heeds(false);
  if (back_) clicked_ = now_;
  // Ended pointers stay for one frame, so that all can see their last phase. Going backwards keeps
  // the indices still to come valid.
  for (size_t i = pointers_.size(); i-- > 0;) {
    if (pointers_[i].Down()) continue;
    pointers_.erase(pointers_.begin() + i);
    grips_.erase(grips_.begin() + i);
  }
  for (Pointer& pointer : pointers_) {
    pointer.phase = Pointer::Phase::Still;
    pointer.delta = {};
  }
  std::vector<Event> waiting;
  for (const Event& event : std::exchange(events_, {})) {
    // Once an event waits, later ones of the same pointer wait behind it. Of a press, a move and a
    // release that arrive together, the first frame takes the press and the next one the other
    // two.
    bool behind = std::any_of(waiting.begin(), waiting.end(), [&](const Event& other) { return other.id == event.id; });
    if (behind || !Take(event)) waiting.push_back(event);
  }
  events_ = std::move(waiting);
  for (Pointer& pointer : pointers_) Follow(pointer);
  if (keyDown || !pointers_.empty()) touched_ = now_;
  if (notches_ != 0) TurnWheel();
  std::erase_if(gestures_, [](auto& gestures) { return !gestures; });
  // Goes over a copy, as a listener may enable other `Gestures`, which enter the list.
  for (auto& gestures : std::vector(gestures_)) {
    if (gestures && gestures->Running()) gestures->Follow(*this);
  }
}

void Pointers::Enter(Gestures& gestures) {
  // Disabling doesn't remove them from the list, so enabling again must not add them twice.
  if (std::find(gestures_.begin(), gestures_.end(), Ref<Gestures>(gestures)) == gestures_.end()) {
    gestures_.push_back(gestures);
  }
}

// False: the pointer has shown this frame's phase already, the event must wait.
bool Pointers::Take(const Event& event) {
  using Phase = Pointer::Phase;
  auto* pointer = const_cast<Pointer*>(Find(event.id));
  if (event.kind == Event::Kind::Down) {
    if (!pointer) {
      Vec2 world = ToWorld(event.screen);
      pointers_.push_back({event.id, Phase::Began, event.screen, event.screen, {}, world, world});
      grips_.push_back({});
      return true;
    }
    // The old pointer shows `Cancelled` in this frame and is dropped in the next, where the
    // waiting press begins a new one.
    if (pointer->Down() && pointer->phase != Phase::Began) pointer->phase = Phase::Cancelled;  // its release got lost
    return false;
  }
  // Moves without a press, and whatever follows a release, count as taken and are lost.
  if (!pointer || !pointer->Down()) return true;
  if (pointer->phase == Phase::Began) return false;
  if (event.kind == Event::Kind::Cancel) {
    pointer->phase = Phase::Cancelled;
    return true;
  }
  pointer->phase = event.kind == Event::Kind::Up ? Phase::Ended : Phase::Moved;
  // Several moves in a frame add up, so `delta` spans them all.
  pointer->delta += event.screen - pointer->position;
  pointer->position = event.screen;
  return true;
}

void Pointers::Follow(Pointer& pointer) {
  // Found by its place in the list, so `pointer` must be the element of `pointers_` itself, not a
  // copy.
  Grip& grip = grips_[&pointer - pointers_.data()];
  pointer.world = ToWorld(pointer.position);
  if ((pointer.position - pointer.start).Length() > TapRadius()) pointer.travelled = true;
  if (grip.held && !grip.held->Running()) Cancel(pointer, grip);
  if (pointer.phase == Pointer::Phase::Began) Press(pointer, grip);
  // Dragging comes before releasing, so the widget hears of the last stretch of the way before it
  // is let go.
  if (pointer.delta != Vec2{}) Drag(pointer, grip);
  if (pointer.phase == Pointer::Phase::Ended) Release(pointer, grip);
  if (pointer.phase == Pointer::Phase::Cancelled) Cancel(pointer, grip);
}

// Visits the touchables around a node, from the inside out, until one says true.
template <class F>
static Touchable* Around(Node* node, F&& accepts) {
  for (; node; node = node->Parent()) {
    auto* touchable = node->Get<Touchable>();
    if (touchable && touchable->Running() && accepts(*touchable)) return touchable;
  }
  return nullptr;
}

template <class F>
static void Tell(Touchable& who, const char* what, F&& f) {
  who.node->world.Guard(who, what, f);
}

void Pointers::Press(Pointer& pointer, Grip& grip) {
  Touchable* top = At(pointer.position);
  if (top) grip.under = top->node;
  // Set before `Heeds` may refuse: the finger still belongs to the widgets, and `under` lets a
  // list take its drag later.
  pointer.taken = top;
  if (!Heeds(!top) || !top) return;
  auto stops = [&](Touchable& outer) { return &outer != top && Answers(outer) && outer.WantsPress(pointer); };
  // An outer widget may claim the press before the top one hears of it. The drag is settled then,
  // and `Drag` looks for no other taker.
  if (Touchable* outer = Around(top->node, stops)) {
    top = outer;
    grip.settled = true;
  }
  // A widget follows one pointer at a time; a second finger on it holds nothing.
  if (!Answers(*top) || Holds(*top)) return;
  grip.held = top;
  Tell(*top, "Pressed", [&] { top->Pressed(pointer); });
}

bool Pointers::Tapped() const {
  return std::any_of(pointers_.begin(), pointers_.end(),
                     [](auto& each) { return each.phase == Pointer::Phase::Began; });
}

void Pointers::Drag(const Pointer& pointer, Grip& grip) {
  if (pointer.travelled && !grip.settled && grip.under) {
    auto takes = [&](Touchable& outer) { return Answers(outer) && outer.WantsDrag(pointer); };
    Touchable* taker = Around(grip.under.Get(), takes);
    // While nobody wants the drag, this is asked again at each further movement.
    grip.settled = taker;
    if (taker && grip.held.Get() != taker && !Holds(*taker)) {
      // The old holder hears `Cancelled` before the new one hears `Pressed`, and `Dragged` follows
      // below in the same frame.
      Cancel(pointer, grip);
      grip.held = taker;
      Tell(*taker, "Pressed", [&] { taker->Pressed(pointer); });
    }
  }
  if (Touchable* held = grip.held.Get()) Tell(*held, "Dragged", [&] { held->Dragged(pointer); });
}

void Pointers::Release(const Pointer& pointer, Grip& grip) {
  // Emptied before the widget is told, so that a `LetGo` from within finds nothing to cancel.
  Touchable* held = std::exchange(grip.held, nullptr).Get();
  if (!held) return;
  Touchable* top = At(pointer.position);
  bool inside =
      top && !pointer.Slid() && Answers(*held) && Around(top->node, [&](Touchable& outer) { return &outer == held; });
  // Must precede `Released`: if the widget closes something there, `SomethingWent` takes this time
  // as the moment of closing.
  if (inside && !held->IsFloor()) clicked_ = now_;
  Tell(*held, "Released", [&] { held->Released(pointer, inside); });
}

void Pointers::Cancel(const Pointer& pointer, Grip& grip) {
  Touchable* held = std::exchange(grip.held, nullptr).Get();
  if (held) Tell(*held, "Cancelled", [&] { held->Cancelled(pointer); });
}

void Pointers::LetGo(const Touchable& touchable) {
  for (size_t i = 0; i < grips_.size(); ++i) {
    if (grips_[i].held.Get() != &touchable) continue;
    // Keeps the rest of this finger's movement from being handed to a widget again.
    grips_[i].settled = true;
    Cancel(pointers_[i], grips_[i]);
  }
}

bool Pointers::Holds(const Touchable& touchable) const {
  return std::any_of(grips_.begin(), grips_.end(), [&](auto& grip) { return grip.held.Get() == &touchable; });
}

void Pointers::TurnWheel() {
  float notches = std::exchange(notches_, 0.f);
  Touchable* top = At(wheelAt_);
  if (top) Around(top->node, [&](Touchable& outer) { return Answers(outer) && outer.Wheeled(notches); });
}

static Touchable* TopAt(Vec2 world, uint32_t layers) {
  using Nearness = std::tuple<int, int, float>;
  Touchable* top = nullptr;
  Nearness best;
  auto visit = [&](Node& node, const Look& look) {
    // One bit for each layer: `layers` of 5 sees layers 0 and 2.
    if (!look.blocksTouches || node.Doomed() || !(layers >> node.layer & 1) || !look.clip.Contains(world)) return;
    auto* touchable = node.Get<Touchable>();
    if (!touchable || !touchable->Running()) return;
    // Canvas decides first, then layer, then the smaller z, which is negated so that greater means
    // nearer.
    Nearness here{look.canvas, look.layer, -look.placement.z};
    // Equals are not less, so of two equally near the one visited later wins, and kept nodes are
    // visited after the scene's.
    if ((top && here < best) || !touchable->Covers(world, look)) return;
    top = touchable;
    best = here;
  };
  World& scene = The<World>();
  TreeWalk::From(scene.Scene(), {}, visit);
  TreeWalk::From(scene.Kept(), {}, visit);
  return top;
}

Touchable* Pointers::At(Vec2 screen) {
  auto& cameras = The<Stage>().Cameras();
  if (cameras.empty()) return TopAt(screen, ~0u);
  // The last camera is asked first, and its hit wins however near another camera's would be.
  for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
    if (Touchable* top = TopAt((*camera)->ToWorld(screen), (*camera)->layers)) return top;
  }
  return nullptr;
}

bool Pointers::Answers(const Touchable& touchable) {
  if (!touchable.Running() || !touchable.interactable) return false;
  for (const Node* at = touchable.node; at; at = at->Parent()) {
    auto* group = at->Get<FadeGroup>();
    // A running group that isn't touchable silences everything below it; one that is switched off
    // has no say.
    if (group && group->Running() && !group->touchable) return false;
  }
  return true;
}

}  // namespace tumbro
