// Scenes are templates under content/scenes/; one is shown at a time, kept nodes go on through every change. The top
// element names the groups of pictures that must be there first: <Node name="Home" pictures="common home">
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/base/Event.h"

namespace tumbro {

// A scene on its way, prepared while the present one plays on.
class SceneLoading {
 public:
  bool activate = true;  // false: wait at 0.9 until told otherwise

  float Progress() const { return progress_; }
  bool Done() const { return progress_ == 1; }

 private:
  friend class Scenes;
  std::string name_;
  float progress_ = 0;
};

class Scenes {
 public:
  static Type Describe();
  Event<> onLoaded;  // the new scene's callbacks have run up to BecameEnabled

  void Init();

  // Both take effect at the end of a frame; whoever asks goes on working until then. A scene with a mistake in it is
  // logged, and the present one stays.
  void Load(std::string name) { next_ = std::move(name); }
  std::shared_ptr<SceneLoading> LoadInBackground(std::string name);

  const std::string& Active() const { return active_; }
  const std::vector<std::string>& Groups() const { return groups_; }  // of pictures that the scene needs
  double SinceLoaded() const;                                         // seconds of game time

 private:
  void Change();
  void Advance(SceneLoading&);
  void Show(const std::string& name);
  std::vector<std::string> GroupsOf(const std::string& name) const;
  void MakeRoom(const std::vector<std::string>& next);

  std::string active_;
  std::string next_;
  double loadedAt_ = 0;
  bool rightToLeft_ = false;  // as the scene was made
  std::vector<std::string> groups_;
  std::vector<std::string> left_;  // by former scenes: kept until another one brings its own
  std::vector<std::shared_ptr<SceneLoading>> loading_;
};

}  // namespace tumbro
