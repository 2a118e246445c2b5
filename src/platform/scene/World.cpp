/*
 * Runs the tree of nodes frame by frame. Callbacks and delayed calls go through Try, routines
 * through Step, so that an exception ends in `fault` and the frame goes on. Settle turns a changed
 * tree into Created, BecameEnabled and BecameDisabled. Dying takes steps: Destroy marks a node,
 * Bury and DestroyAll run the last callbacks and empty the Refs, and Free releases the memory once
 * the frame is over. Frame walks roster_, threads_ and calls_ by index, since callbacks may
 * lengthen them.
 */
#include "platform/scene/World.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/base/ObjectPool.h"

namespace tumbro {

World::World() : fault([](const std::string& text) { LogError(text); }) {
  scene_.reset(new Node(*this, nullptr));
  kept_.reset(new Node(*this, nullptr));
  scene_->shown_ = kept_->shown_ = true;
}

World::~World() {
  Clear();
  threads_.clear();
}

void World::ClearScene(const Node* spared) {
  std::vector<Node*> tops;
  for (auto& child : scene_->children_) {
    if (child.get() != spared) tops.push_back(child.get());
  }
  DestroyAll(tops);
}

void World::Clear() {
  for (Node* root : {scene_.get(), kept_.get()}) {
    for (int i = 0; i < 10 && !root->children_.empty(); ++i) {  // last callbacks may still add something
      std::vector<Node*> tops;
      for (auto& child : root->children_) tops.push_back(child.get());
      DestroyAll(tops);
    }
  }
  // Inside a frame, the function that called this may belong to a node in the morgue; Frame frees
  // it at its end.
  if (!inFrame_) Free();
}

void World::Fault(const Object& who, const char* what, std::exception_ptr error) {
  std::string message = "unknown error";
  try {
    std::rethrow_exception(error);
  } catch (const std::exception& e) {
    message = e.what();
  } catch (...) {
  }
  auto* component = dynamic_cast<const Component*>(&who);
  std::string name = component && component->node ? " of \"" + component->node->name + '"' : "";
  fault(std::string(typeid(who).name()) + "::" + what + name + ": " + message);
}

template <class F>
void World::Try(const Object& who, const char* what, F&& f) {
  try {
    f();
  } catch (...) {
    Fault(who, what, std::current_exception());
  }
}

void World::Guard(const Object& who, const char* what, const std::function<void()>& f) {
  Try(who, what, f);
}

Node* World::Find(std::string_view name) {
  auto search = [&](auto& self, Node& at) -> Node* {
    // A hidden or doomed node hides its whole branch, even a child with the right name.
    if (!at.shown_ || at.doomed_) return nullptr;
    if (at.name == name) return &at;
    for (auto& child : at.children_) {
      if (Node* found = self(self, *child)) return found;
    }
    return nullptr;
  };
  Node* found = search(search, *scene_);
  return found ? found : search(search, *kept_);
}

std::vector<Node*> World::FindWithTag(std::string_view tag) {
  std::vector<Node*> found;
  auto search = [&](auto& self, Node& at) -> void {
    if (!at.shown_ || at.doomed_) return;
    if (at.tag == tag) found.push_back(&at);
    for (auto& child : at.children_) self(self, *child);
  };
  search(search, *scene_);
  search(search, *kept_);
  return found;
}

void World::Settle(Node& top) {
  Pooled<ListPool<Component*>> all;  // a snapshot: callbacks may change the tree
  top.Visit([&](Node& node) {
    // Reads the parent's shown_, so parents must be visited before their children. A dying node
    // counts as hidden, which is how DestroyAll gets BecameDisabled called.
    node.shown_ = node.active_ && !node.dying_ && (!node.parent_ || node.parent_->shown_);
    for (auto& component : node.components_) all->push_back(component.get());
  });
  for (auto& hosted : threads_) {  // disabling one component alone leaves its routines
    if (!hosted->who.node->shown_) hosted->thread.Stop();
  }
  for (auto* component : *all) {
    if (component->created_ || !component->node->shown_ || component->Expired()) continue;
    // Set before the callback, as running_ is below: a callback that settles the same nodes again
    // must not cause a second call.
    component->created_ = true;
    roster_.push_back(component);
    fresh_.push_back(component);
    Try(*component, "Created", [&] { component->Created(); });
  }
  for (auto* component : *all) {
    // Worked out anew for each component, since the callbacks before it may have hidden or
    // destroyed it.
    bool on = component->wanted_ && component->created_ && component->node->shown_ && !component->Expired();
    if (on == component->running_) continue;
    component->running_ = on;
    if (on) Try(*component, "BecameEnabled", [&] { component->BecameEnabled(); });
    if (!on) Try(*component, "BecameDisabled", [&] { component->BecameDisabled(); });
  }
}

void World::Destroy(Node& node) {
  // Marked once, queued once. Until Bury comes, the node keeps running, though Find no longer sees
  // it.
  if (node.doomed_) return;
  node.doomed_ = true;
  doomed_.push_back(node);
}

void World::DestroyNow(Node& top) {
  DestroyAll({&top});
}

void World::DestroyAll(const std::vector<Node*>& tops) {
  std::vector<Component*> components;
  std::vector<Node*> nodes;
  std::vector<Node*> ending;
  for (auto* top : tops) {
    if (top->dying_) continue;
    ending.push_back(top);
    top->Visit([&](Node& node) {
      node.doomed_ = node.dying_ = true;
      nodes.push_back(&node);
    });
  }
  for (auto* top : ending) Settle(*top);
  // Listed only after Settle, whose BecameDisabled callbacks may still add or remove components.
  for (auto* node : nodes) {
    for (auto& component : node->components_) components.push_back(component.get());
  }
  for (auto* component : components) {  // all still reach each other
    if (component->created_ && !std::exchange(component->gone_, true)) {
      Try(*component, "Destroyed", [&] { component->Destroyed(); });
    }
  }
  for (auto* component : components) component->Expire();
  for (auto* node : nodes) node->Expire();
  // The morgue keeps the memory until Free, as roster_ still points to these components.
  for (auto* top : ending) {
    if (top->parent_) morgue_.push_back(top->Detach());
  }
}

void World::Destroy(Component& component) {
  if (component.Expired() || component.gone_) return;
  component.SetEnabled(false);
  component.gone_ = true;
  if (component.created_) Try(component, "Destroyed", [&] { component.Destroyed(); });
  component.Expire();
  auto& siblings = component.node->components_;
  auto place = std::find_if(siblings.begin(), siblings.end(), [&](auto& other) { return other.get() == &component; });
  componentMorgue_.push_back(std::move(*place));
  siblings.erase(place);
}

void World::Post(std::function<void()> f) {
  std::scoped_lock hold(postLock_);
  posted_.push_back(std::move(f));
}

void World::During(Phase phase, std::function<void()> f) {
  systems_[size_t(phase)].push_back(std::move(f));
}

void World::RunPosted() {
  std::vector<std::function<void()>> now;
  {
    std::scoped_lock hold(postLock_);
    // Swapped out so that the lock isn't held while the calls run. What they post waits for the
    // next frame.
    now.swap(posted_);
  }
  for (auto& f : now) Try(*scene_, "posted call", f);
}

void World::RunPhase(Phase phase) {
  auto& systems = systems_[size_t(phase)];
  for (size_t i = 0; i < systems.size(); ++i) Try(*scene_, "system", systems[i]);
}

void World::StartFresh() {
  if (fresh_.empty()) return;
  std::vector<Component*> now;
  now.swap(fresh_);
  for (auto* component : now) {
    if (component->Expired()) continue;
    if (!component->running_) {
      // Disabled before its first frame: it keeps waiting, and Started comes once it runs.
      fresh_.push_back(component);
      continue;
    }
    component->started_ = true;
    Try(*component, "Started", [&] { component->Started(); });
  }
}

void World::Step(Hosted& hosted) {
  hosted.thread.Resume();
  if (auto error = std::exchange(hosted.thread.error, nullptr)) Fault(hosted.who, "routine", error);
}

void World::ResumeRoutines(bool endOfFrame) {
  // Routines that begin during this pass aren't resumed in it; Run has already taken their first
  // step.
  for (size_t i = 0, n = threads_.size(); i < n; ++i) {
    auto& hosted = *threads_[i];
    if (!hosted.host) hosted.thread.Stop();
    if (!hosted.thread.Stopped() && hosted.thread.Due(endOfFrame)) Step(hosted);
  }
}

void World::RunCalls() {
  for (size_t i = 0, n = calls_.size(); i < n; ++i) {
    Call& call = *calls_[i];
    if (call.over || !call.host || call.due > clock.time) continue;
    // Both fields are set before the call, so that it may cancel itself. Each pass runs a call
    // once at most: due at 2 with a period of .5 and seen at 3.1, it is next due at 2.5 and
    // catches up in the coming frames.
    call.over = call.period <= 0;
    call.due += call.period;
    Try(*call.host, "delayed call", call.call);
  }
}

void World::Frame(float realSeconds, float gameSeconds) {
  inFrame_ = true;
  ++clock.frame;
  clock.realDelta = realSeconds;
  clock.delta = gameSeconds * clock.scale;
  clock.realTime += clock.realDelta;
  clock.time += clock.delta;
  // The clock has moved already, so posted calls read this frame's time.
  RunPosted();
  RunPhase(Phase::Input);
  StartFresh();
  RunPhase(Phase::Contacts);
  // Components created from here on wait for the next frame's StartFresh. Until Free, roster_ only
  // grows, so both loops can share this count.
  size_t n = roster_.size();
  for (size_t i = 0; i < n; ++i) {
    auto* c = roster_[i];
    if (c->running_ && c->started_ && c->callbacks_ & Component::updates) Try(*c, "Update", [&] { c->Update(); });
  }
  ResumeRoutines(false);
  RunCalls();
  for (size_t i = 0; i < n; ++i) {
    auto* c = roster_[i];
    if (c->running_ && c->started_ && c->callbacks_ & Component::lateUpdates) {
      Try(*c, "LateUpdate", [&] { c->LateUpdate(); });
    }
  }
  RunPhase(Phase::Tweens);
  Bury();  // what has been replaced isn't painted beside what replaces it
  RunPhase(Phase::Paint);
  ResumeRoutines(true);
  Bury();
  RunPhase(Phase::SceneChange);
  inFrame_ = false;
  Free();
}

void World::Bury() {
  // Callbacks may doom more nodes, which then join this same pass. A Ref is empty when its node
  // has already gone, for instance along with its parent.
  for (size_t i = 0; i < doomed_.size(); ++i) {
    if (Node* node = doomed_[i].Get()) DestroyNow(*node);
  }
  doomed_.clear();
}

void World::Free() {
  std::erase_if(threads_, [](auto& hosted) { return !hosted->host || hosted->thread.Finished(); });
  std::erase_if(calls_, [](auto& call) { return call->over || !call->host; });
  if (morgue_.empty() && componentMorgue_.empty()) return;
  auto gone = [](Component* component) { return component->Expired(); };
  // The pointers leave the lists before the memory they point to goes.
  std::erase_if(roster_, gone);
  std::erase_if(fresh_, gone);
  morgue_.clear();
  componentMorgue_.clear();
}

void World::Tell(void (Component::*callback)(bool), bool value, const char* name) {
  for (size_t i = 0, n = roster_.size(); i < n; ++i) {
    auto* component = roster_[i];
    if (component->running_) Try(*component, name, [&] { (component->*callback)(value); });
  }
}

void World::Pause(bool paused) {
  Tell(&Component::Paused, paused, "Paused");
}
void World::Focus(bool focused) {
  focused_ = focused;
  Tell(&Component::Focused, focused, "Focused");
}

void World::Quit() {
  for (size_t i = 0, n = roster_.size(); i < n; ++i) {
    auto* component = roster_[i];
    if (component->running_) Try(*component, "Quitting", [&] { component->Quitting(); });
  }
}

void Component::SetEnabled(bool on) {
  if (wanted_ == on) return;
  wanted_ = on;
  // wanted_ is only a wish: BecameEnabled follows at once on a shown node, otherwise when the node
  // is shown.
  node->world.Settle(*node);
}

void Component::Run(Routine routine) {
  World& world = node->world;
  if (!node->shown_ || Expired()) {
    world.fault("\"" + node->name + "\" is not active: its routine does not start");
    return;
  }
  auto& hosted = *world.threads_.emplace_back(new World::Hosted{*this, *this, {std::move(routine), world.clock}});
  // The first step runs at once, inside this call; after that, Frame resumes the routine when it
  // is due.
  world.Step(hosted);
}

void Component::StopRoutines() {
  for (auto& hosted : node->world.threads_) {
    // Stopped, not erased: ResumeRoutines may be walking the list. Free removes it.
    if (&hosted->who == this) hosted->thread.Stop();
  }
}

void Component::After(double seconds, std::function<void()> call, std::string_view name) {
  World& world = node->world;
  // Due in game time, which clock.scale stretches: 2 seconds asked for at time 10 are over at 12.
  // The period of 0 makes RunCalls run it once.
  world.calls_.emplace_back(new World::Call{*this, std::string(name), world.clock.time + seconds, 0, std::move(call)});
}

void Component::Every(double seconds, std::function<void()> call, std::string_view name) {
  World& world = node->world;
  // At 0 seconds or less this too runs once, as RunCalls repeats only a positive period.
  world.calls_.emplace_back(
      new World::Call{*this, std::string(name), world.clock.time + seconds, seconds, std::move(call)});
}

void Component::CancelCalls(std::string_view name) {
  for (auto& call : node->world.calls_) {
    // Only marked, since it may be the very call that is running now.
    if (call->host.Get() == this && call->name == name) call->over = true;
  }
}

void Component::CancelAllCalls() {
  for (auto& call : node->world.calls_) {
    if (call->host.Get() == this) call->over = true;
  }
}

bool Component::HasCall(std::string_view name) const {
  for (auto& call : node->world.calls_) {
    // A call made with After is already over while it runs, so it doesn't find itself here.
    if (!call->over && call->host.Get() == this && call->name == name) return true;
  }
  return false;
}

}  // namespace tumbro
