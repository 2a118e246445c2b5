// This run of the game, from its start to its end.
#pragma once
#include "platform/base/Describe.h"

namespace tumbro {

class Session {
 public:
  static Type Describe() { return Described<Session>("Session", {}, {Operation("End", &Session::End)}); }

  void End() { over_ = true; }  // after the current frame, as if the player had closed the window
  bool Over() const { return over_; }

 private:
  bool over_ = false;
};

}  // namespace tumbro
