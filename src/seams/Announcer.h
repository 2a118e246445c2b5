// The village's announcer.
#pragma once
namespace tumbro {

class Announcer {
 public:
  virtual ~Announcer() = default;

  virtual void Destroy() {}  // the one in the open scene, if there is one
};

}  // namespace tumbro
