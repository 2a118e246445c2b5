/*
 * Sends questions to the publisher's server and turns the replies into results for the game. Each
 * question carries a description of the client beside its own members, and is asked on behalf of a
 * component that outlives scenes. The typed form in the header reads the text into a record and
 * sets the network error code when nothing usable came back. The service's methods build on that
 * form and sort the codes into success and failure.
 */
#include "publisher/gm/AskPublisher.h"

#include "persistence/servers/DeploymentSettings.h"
#include "persistence/servers/DeviceIDManager.h"
#include "persistence/servers/GameServer.h"
#include "platform/application/Device.h"
#include "platform/base/Log.h"
#include "platform/files/Texts.h"
#include "platform/scene/Node.h"
#include "platform/scene/World.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {
namespace {

using Json = nlohmann::ordered_json;

// Asks for all scenes: what was asked in one may be answered in the next.
struct Asker {
  Ref<Component> component;

  void Init() { component = The<World>().Kept().Add("TrelmGM").Add<Component>(); }
};

// Gathered anew for every question, so a change of language or social id shows in the next one.
Json ClientData() {
  Device& device = The<Device>();
  return {{"SocialId", The<TrelmGM>().SocialId},
          {"DeviceId", DeviceIDManager::GetDeviceID()},
          {"AppVersion", Device::version},
          {"OsVersion", device.System()},
          {"AppLanguage", UtilityTumbro::GetLanguageISOCode(The<Texts>().Language())},
          {"SystemLanguage", DeviceLanguage()},
          {"AppBundle", Device::bundle},
          {"DeviceModel", device.Model()}};
}

struct UserIdInfo {
  std::string userId;

  static Type Describe() { return Described<UserIdInfo>("UserIdInfo", {Field("userId", &UserIdInfo::userId)}); }
};

// The base type is named in the description, so that the reply's code is read along with its data.
struct UserIdReply : PublisherReply {
  UserIdInfo data;

  static Type Describe() {
    return Described<UserIdReply>("UserIdReply", {Field("data", &UserIdReply::data)}, {}, TypeOf<PublisherReply>());
  }
};

struct ConfigReply : PublisherReply {
  TrelmConfig data;

  static Type Describe() {
    return Described<ConfigReply>("ConfigReply", {Field("data", &ConfigReply::data)}, {}, TypeOf<PublisherReply>());
  }
};

}  // namespace

void AskPublisher(const std::string& path, Json members, std::function<void(const std::string&)> read,
                  std::function<void(bool)> answered) {
  Component& asker = *The<Asker>().component;
  const std::string& server = The<DeploymentSettings>().GameManagementPrefix;
  // Without a server the answer is still put off until after this call returns, so callers needn't
  // be ready for it in the middle of their own code. The reader isn't called then, and a typed
  // reply ends up with the network error.
  if (server.empty()) return asker.After(0, [answered] { answered(false); });
  // Replaces a member of the same name if the caller has passed one.
  members["ClientData"] = ClientData();
  // The replace handler matters for names and ids from outside: by default the JSON library throws
  // on text that isn't valid UTF-8, here the bad bytes are substituted.
  AskServer(asker, server + "/api/v1/" + path, members.dump(-1, ' ', false, Json::error_handler_t::replace),
            std::move(read), [answered](const ServerReply& reply) { answered(reply.error.empty()); });
}

void GameManagement::RequestUserId(std::function<void(std::string)> onSuccess, std::function<void(int)> onFail) {
  AskPublisher<UserIdReply>("user/info", {}, [onSuccess, onFail](const UserIdReply& reply) {
    // Any code but zero counts as a failure, including the one set when the server couldn't be
    // reached.
    reply.code == PublisherReply::success ? onSuccess(reply.data.userId) : onFail(reply.code);
  });
}

void GameManagement::LoadConfig(std::function<void()> onSuccess, std::function<void(int)> onFail) {
  auto answered = [this, onSuccess, onFail](const ConfigReply& reply) {
    // Only an unreachable server discards the configuration. After a refusal with code 20001, for
    // instance, the one loaded before stays.
    if (reply.code == PublisherReply::networkError) Config.reset();
    if (reply.code != PublisherReply::success) return onFail(reply.code);
    // Stored before the callback, which may read it straight away.
    Config = reply.data;
    onSuccess();
  };
  AskPublisher<ConfigReply>("gm/config", {{"DeviceId", DeviceIDManager::GetDeviceID()}}, answered);
}

void GameManagement::BindSocialAccount(int32_t type, const std::string& uid) {
  // The reply is ignored, so the caller learns neither of success nor of failure.
  AskPublisher<PublisherReply>("user/login", {{"SocialId", uid}, {"AccountType", type}}, [](const PublisherReply&) {});
}

}  // namespace tumbro
