// Asks a time server what time it is (RFC 5905).
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "platform/base/WallClock.h"

namespace tumbro {

class Component;

struct TimeAnswer {
  std::string error;  // empty: there is a time
  Moment time;
};

class TimeQuery {
 public:
  TimeQuery();
  virtual ~TimeQuery();
  // "HOST" or "HOST:PORT". Answers on the main thread, at a frame's start, unless the one who asked is gone by then.
  virtual void Send(Component& asker, std::string server, std::function<void(const TimeAnswer&)> answered);

 private:
  struct Letterbox;
  std::shared_ptr<Letterbox> letterbox_;
};

// What a server's 48 bytes say.
TimeAnswer ReadTimeAnswer(std::string_view bytes);

}  // namespace tumbro
