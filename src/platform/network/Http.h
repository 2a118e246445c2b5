// Questions to web servers, asked away from the main thread.
//
//   The<Http>().Send(*this, {.url = address, .body = bytes}, [this](const HttpAnswer& answer) { … });
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace tumbro {

class Component;

struct HttpAnswer;

struct HttpRequest {
  std::string url;
  std::string method{};               // empty: POST with a body, else GET
  std::optional<std::string> body{};  // without one the address is only fetched
  std::map<std::string, std::string> headers{};
  double seconds = 30;          // for all of it; a redirection has as many again
  size_t mostBytes = 16 << 20;  // a longer answer is an error
  int redirections = 0;         // so many are followed, and only where `MayLead` allows
  // Reads the answer on another thread, so that no frame waits for a long one. What it throws is the answer's error.
  std::function<void(HttpAnswer&)> read{};
};

struct HttpAnswer {
  std::string error;  // empty: the server answered, with a status below 400
  int status = 0;     // 0: there was no answer
  std::string body;
  std::map<std::string, std::string> headers;  // names in lower case

  // Somebody has taken what was sent. A redirection that isn't followed takes nothing.
  bool IsTaken() const { return error.empty() && status < 300; }
};

class Http {
 public:
  Http();
  virtual ~Http();  // what is under way is given up

  // Answers on the main thread, at a frame's start, unless the one who asked is gone by then.
  virtual void Send(Component& asker, HttpRequest, std::function<void(const HttpAnswer&)> answered);

 private:
  class Worker;
  std::unique_ptr<Worker> worker_;  // since the first request
};

bool OnThisMachine(std::string_view url);
// A web address that nobody on the way can read or change; on this machine nobody is on the way.
bool IsSafeAddress(std::string_view url);
// Whether a server may send the game on: to safe addresses, and to this machine only from this machine.
bool MayLead(std::string_view from, std::string_view to);
// A web page or a page of the store: what a server may have the player's device open.
bool IsPublicPage(std::string_view url);

}  // namespace tumbro
