// The scene tree's owner and its heartbeat.
//
// A frame: posted calls, clocks, input, first-frame callbacks, 2D contacts, Update, routines in start order, delayed
// calls, LateUpdate, tweens, painting, end-of-frame routines, destruction, scene change. Nothing is freed before the
// frame ends, so a function that destroyed its own object may go on.
#pragma once
#include <array>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "platform/scene/Clock.h"
#include "platform/scene/Node.h"

namespace tumbro {

enum class Phase { Input, Contacts, Tweens, Paint, SceneChange };

class World {
 public:
  Clock clock;
  // Hears every exception that a callback let out; the game goes on.
  std::function<void(const std::string&)> fault;

  World();
  ~World();

  Node& Scene() { return *scene_; }
  Node& Kept() { return *kept_; }  // survives scene changes

  // Active nodes only, in the tree's order, the scene's before the kept ones; what is marked for destruction is gone.
  Node* Find(std::string_view name);
  std::vector<Node*> FindWithTag(std::string_view tag);
  template <class C>
  C* FindComponent(bool evenInactive = false) {
    if (auto* found = scene_->GetBelow<C>(evenInactive)) return found;
    return kept_->GetBelow<C>(evenInactive);
  }
  template <class C>
  std::vector<C*> FindComponents(bool evenInactive = false) {
    auto all = scene_->AllBelow<C>(evenInactive);
    for (auto* more : kept_->AllBelow<C>(evenInactive)) all.push_back(more);
    return all;
  }

  void Destroy(Node&);       // before the frame is painted
  void DestroyNow(Node&);    // callbacks and Refs now, memory at the end of the frame
  void Destroy(Component&);  // the component alone, now
  // All its callbacks run before the first Ref reads empty. `spared` stays: the next scene, ready to take over.
  void ClearScene(const Node* spared = nullptr);
  void Clear();  // destroys the scene, then what was kept

  void Frame(float seconds) { Frame(seconds, seconds); }
  void Frame(float realSeconds, float gameSeconds);  // they differ after a pause: the game doesn't jump
  void Post(std::function<void()>);                  // from any thread; runs at the next frame's start
  void During(Phase, std::function<void()>);         // systems take part in every frame

  void Pause(bool);
  void Focus(bool);
  bool Focused() const { return focused_; }  // false: the player looks at another window
  void Quit();

  // Brings the callbacks below `top` in line with what is active.
  void Settle(Node& top);
  size_t Routines() const { return threads_.size(); }
  // Runs f; what it throws goes to `fault` with the name of who caused it.
  void Guard(const Object& who, const char* what, const std::function<void()>& f);

 private:
  friend Node;
  friend Component;
  struct Hosted {
    Ref<Component> host;
    Component& who;
    Routine::Thread thread;
  };
  struct Call {
    Ref<Component> host;
    std::string name;
    double due;
    double period;
    std::function<void()> call;
    bool over = false;
  };

  template <class F>
  void Try(const Object& who, const char* what, F&& f);
  void Fault(const Object& who, const char* what, std::exception_ptr);
  void Tell(void (Component::*callback)(bool), bool value, const char* name);
  void RunPosted();
  void RunPhase(Phase);
  void StartFresh();
  void ResumeRoutines(bool endOfFrame);
  void Step(Hosted&);
  void RunCalls();
  void DestroyAll(const std::vector<Node*>& tops);
  void Bury();
  void Free();

  std::unique_ptr<Node> scene_;
  std::unique_ptr<Node> kept_;
  std::vector<Component*> roster_;  // in order of creation
  std::vector<Component*> fresh_;   // not started yet
  std::vector<std::unique_ptr<Hosted>> threads_;
  std::vector<std::unique_ptr<Call>> calls_;
  std::vector<Ref<Node>> doomed_;
  std::vector<std::unique_ptr<Node>> morgue_;
  std::vector<std::unique_ptr<Component>> componentMorgue_;
  std::array<std::vector<std::function<void()>>, 5> systems_;
  bool inFrame_ = false;
  bool focused_ = true;
  std::mutex postLock_;
  std::vector<std::function<void()>> posted_;
};

}  // namespace tumbro
