// A game whose questions to servers wait for the test to answer them.
#pragma once
#include <gtest/gtest.h>

#include <deque>
#include <nlohmann/json.hpp>

#include "persistence/IOManager.h"
#include "persistence/PlayerNews.h"
#include "persistence/records/UserPref.h"
#include "persistence/servers/CloudSaveChoice.h"
#include "persistence/servers/DeploymentSettings.h"
#include "persistence/servers/NetEnc.h"
#include "platform/application/Browser.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/files/ScratchFolder.h"
#include "platform/network/Connection.h"
#include "platform/network/Http.h"
#include "platform/scene/World.h"

namespace tumbro {

// Keeps questions in the order they were sent. A test answers the oldest with Answer, Reply or
// Fail, and nothing is answered by itself.
struct FakeHttp : Http {
  struct Question {
    HttpRequest request;
    std::function<void(const HttpAnswer&)> answered;

    nlohmann::json Body() const { return nlohmann::json::parse(NetEnc::decContent(request.body.value())); }
  };
  std::deque<Question> questions;

  void Send(Component&, HttpRequest request, std::function<void(const HttpAnswer&)> answered) override {
    questions.push_back({std::move(request), std::move(answered)});
  }
  void Answer(HttpAnswer answer) {
    // Taken out of the queue before it is answered, so that the callback may send another
    // question. There must be one waiting, as front() of an empty queue is undefined.
    Question first = std::move(questions.front());
    questions.pop_front();
    // The request's own reader sees the answer first, and only if there was no error.
    if (first.request.read && answer.error.empty()) first.request.read(answer);
    first.answered(answer);
  }
  // Packs the reply into the envelope that Body opens on the other way.
  void Reply(const nlohmann::json& reply) {
    HttpAnswer answer;
    answer.body = NetEnc::encContent(reply.dump());
    Answer(answer);
  }
  void Fail() {
    HttpAnswer answer;
    answer.error = "no way there";
    Answer(answer);
  }
};

struct FakeConnection : Connection {
  bool online = true;
  bool Online() const override { return online; }
};

struct FakeBrowser : Browser {
  std::string opened;
  // The space ends each address, so that several in a row can be told apart.
  void Open(const std::string& address, Failed) override { opened += address + ' '; }
};

// Writes down what becomes of the game's questions.
inline void NoteCalls(std::string& calls) {
  The<PlayerNews>().apiCalled.Add([&](const ApiCall& call) {
    calls += call.api == ApiCall::Api::Sync ? "sync " : "config ";
    calls += (call.error.empty() ? "done" : call.error) + "; ";
  });
}

// Keeps the callback instead of asking anybody. An empty one means that the game has not asked.
struct FakeChoice : CloudSaveChoice {
  std::function<void(std::optional<bool>)> answered;
  void Ask(const UserPref&, std::function<void(std::optional<bool>)> answer) override { answered = std::move(answer); }
};

struct ServerTest : testing::Test {
  // Declared first and so destroyed last: the folder outlives the services that work in it.
  ScratchFolder scratch;
  std::unique_ptr<Services> services;
  FakeHttp* http;
  FakeConnection* connection;
  FakeBrowser* browser;
  std::string calls;
  FakeChoice* choice;

  ServerTest() { Restart(); }

  // Starts the game anew on the same folder, so what was saved is found again. The pointers to the
  // fakes change with each call.
  void Restart() {
    // The old services must be gone before new ones are made. The assignment alone would build the
    // second set while the first still lives.
    services.reset();
    services = std::make_unique<Services>();
    The<Folders>().data = scratch.path;
    The<World>();
    http = &Fake<Http, FakeHttp>();
    connection = &Fake<Connection, FakeConnection>();
    browser = &Fake<Browser, FakeBrowser>();
    calls = "";
    NoteCalls(calls);
    choice = &Fake<CloudSaveChoice, FakeChoice>();
    auto& settings = The<DeploymentSettings>();
    settings = {};
    settings.ServerAddressPrefix = "https://game.test";
  }

  // Puts an F in the place of T and returns it as F, which must derive from T. The services own
  // it.
  template <class T, class F>
  F& Fake() {
    return static_cast<F&>(services->Replace<T>(std::make_unique<F>()));
  }
  void Pass(float seconds) {
    // Goes in frames of at most one second: 2.5 becomes 1, 1 and .5.
    for (; seconds > 0; seconds -= 1) The<World>().Frame(std::min(seconds, 1.f));
  }
};

}  // namespace tumbro
