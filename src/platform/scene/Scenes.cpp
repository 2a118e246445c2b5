/*
 * Changes the shown scene during the SceneChange phase. Load only notes a name and
 * LoadInBackground queues one; Change takes both up later, and either way ends in Show. Show
 * builds the new tree beside the old one and clears the old only once the new is whole, so a
 * BadTemplate leaves the present scene standing. Groups of pictures pass from groups_ to left_
 * when their scene goes, until MakeRoom drops them.
 */
#include "platform/scene/Scenes.h"

#include <algorithm>
#include <iterator>
#include <sstream>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

constexpr float prepared = .9f;

bool Contains(const std::vector<std::string>& groups, const std::string& group) {
  return std::find(groups.begin(), groups.end(), group) != groups.end();
}

}  // namespace

Type Scenes::Describe() {
  return Described<Scenes>("Scenes", {Field("Active", &Scenes::active_)}, {Operation("Load", &Scenes::Load)});
}

void Scenes::Init() {
  The<World>().During(Phase::SceneChange, [this] { Change(); });
  The<Texts>().languageChanged.Add([this] {
    bool turned = The<Texts>().RightToLeft() != rightToLeft_;
    if (turned && !active_.empty()) Load(active_);  // all stands the other way round
  });
}

double Scenes::SinceLoaded() const {
  return The<World>().clock.time - loadedAt_;
}

std::vector<std::string> Scenes::GroupsOf(const std::string& name) const {
  auto root = The<Templates>().Load("scenes/" + name).document.document_element();
  std::istringstream words(root.attribute("pictures").value());
  return {std::istream_iterator<std::string>(words), {}};
}

std::shared_ptr<SceneLoading> Scenes::LoadInBackground(std::string name) {
  auto loading = std::make_shared<SceneLoading>();
  auto groups = GroupsOf(name);
  MakeRoom(groups);
  for (auto& group : groups) The<Pictures>().LoadInBackground(group);
  loading->name_ = std::move(name);
  loading_.push_back(loading);
  return loading;
}

// Between two scenes a loader is shown, which needs little: what both have in common stays all the while.
void Scenes::MakeRoom(const std::vector<std::string>& next) {
  std::erase_if(left_, [&](auto& group) {
    if (Contains(next, group)) return false;
    The<Pictures>().DropGroup(group);
    return true;
  });
}

void Scenes::Change() {
  // next_ is emptied before Show runs, so a Load called from the new scene's callbacks waits for
  // the next change instead of being lost.
  if (!next_.empty()) Show(std::exchange(next_, {}));
  if (loading_.empty()) return;
  // A copy of the pointer, since callbacks under Show may call LoadInBackground, and loading_ may
  // then move its items.
  auto first = loading_.front();
  Advance(*first);
  if (first->Done()) loading_.erase(loading_.begin());
}

void Scenes::Advance(SceneLoading& loading) {
  // Pictures half there give 0.9 * 0.5 = 0.45; a scene without groups stands at 0.9 at once.
  float pictures = GroupsOf(loading.name_).empty() ? 1 : The<Pictures>().Progress();
  loading.progress_ = std::max(loading.progress_, prepared * pictures);
  if (pictures < 1 || !loading.activate) return;
  Show(loading.name_);
  loading.progress_ = 1;
}

void Scenes::Show(const std::string& name) {
  World& world = The<World>();
  try {
    auto groups = GroupsOf(name);
    for (auto& group : groups) The<Pictures>().LoadGroup(group);
    // The names and times are set before Make switches the top on, so the scene's first callbacks
    // see the new values.
    The<Templates>().Make("scenes/" + name, world.Scene(), [&](Node& top) {
      world.ClearScene(&top);
      active_ = name;
      loadedAt_ = world.clock.time;
      rightToLeft_ = The<Texts>().RightToLeft();
    });
    // From "common home" to a loader with "common" nothing new comes, so "home" waits in left_.
    // Going on to "common shop" drops it; going back to "common home" finds it still loaded.
    bool bringsOwn = !std::ranges::all_of(groups, [&](auto& group) { return Contains(groups_, group); });
    left_.insert(left_.end(), groups_.begin(), groups_.end());
    std::erase_if(left_, [&](auto& group) { return Contains(groups, group); });
    groups_ = std::move(groups);
    if (bringsOwn) MakeRoom(groups_);
  } catch (const BadTemplate& error) {
    LogError(error.what());
    return;
  }
  onLoaded.Raise();
}

}  // namespace tumbro
