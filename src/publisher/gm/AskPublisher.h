// Questions to the publisher's game-management server: who this player is, which letters there are. A reply is a record
// that descends from `PublisherReply`.
//
//   AskPublisher<UserIdReply>("user/info", {}, [](const UserIdReply& reply) { … });
#pragma once
#include <cstdint>
#include <functional>
#include <nlohmann/json.hpp>
#include <string>

#include "persistence/servers/TrelmGM.h"
#include "platform/files/Records.h"

namespace tumbro {

struct PublisherReply {
  enum Code : int32_t {
    networkError = TrelmGM::unreachable,  // or there is no such server, or nobody understands its answer
    success = 0,
    refused = 20001,        // from here to serverError: the server has done nothing
    mailOfAnother = 20301,  // from here to mailNoReward: the letter itself is refused
    mailReceived = 20304,
    mailNoReward = 20306,
    serverError = 30000
  };
  int32_t code = success;

  static Type Describe() { return Described<PublisherReply>("PublisherReply", {Field("Code", &PublisherReply::code)}); }
};

// `read` takes the text on another thread, and throws when it can't be read; then `answered` is told. Neither is called
// twice.
void AskPublisher(const std::string& path, nlohmann::ordered_json members, std::function<void(const std::string&)> read,
                  std::function<void(bool reached)> answered);

template <class R>
void AskPublisher(const std::string& path, nlohmann::ordered_json members, std::function<void(const R&)> answered) {
  auto reply = std::make_shared<R>();
  AskPublisher(
      path, std::move(members), [reply](const std::string& text) { ReadJson(text, "the reply", ValueOf(*reply)); },
      [reply, answered = std::move(answered)](bool reached) {
        if (!reached) reply->code = PublisherReply::networkError;
        answered(*reply);
      });
}

class GameManagement final : public TrelmGM {
 public:
  void RequestUserId(std::function<void(std::string)> onSuccess, std::function<void(int)> onFail) override;
  void LoadConfig(std::function<void()> onSuccess, std::function<void(int)> onFail) override;
  void BindSocialAccount(int32_t type, const std::string& uid) override;
};

}  // namespace tumbro
