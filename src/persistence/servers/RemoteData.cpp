/*
 * Sends one configuration request on the first Update and spreads the answer: difficulty and
 * migration switch into the player's record, account deletion into the preferences, the time to
 * TimeManager_, the ads part to listeners, an upgrade to its panel. AskServer gets two callbacks
 * that share one ConfigReply: the first parses the text into it, the second hands it to Answered.
 * With or without an error, the path ends in Finish.
 */
#include "persistence/servers/RemoteData.h"

#include <nlohmann/json.hpp>

#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/servers/AnalyticsIds.h"
#include "persistence/servers/DeploymentSettings.h"
#include "persistence/servers/DeviceIDManager.h"
#include "persistence/servers/GameServer.h"
#include "persistence/servers/SyncManager.h"
#include "persistence/servers/TrelmGM.h"
#include "persistence/servers/VersionPanelManager.h"
#include "persistence/time/TimeHelper.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/files/Preferences.h"
#include "platform/files/Records.h"
#include "platform/files/Texts.h"
#include "platform/network/Http.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

using Json = nlohmann::ordered_json;

std::string Request() {
  Device& device = The<Device>();
  // The keys are written in this order. Bytes that aren't valid UTF-8 are replaced, where dump
  // would otherwise throw.
  return Json{{"deviceId", DeviceIDManager::GetDeviceID()},
              {"tarnuDeviceId", device.UniqueId()},
              {"tgaDeviceId", The<AnalyticsIds>().GetDeviceId()},
              {"tgaDistinctId", The<AnalyticsIds>().GetDistinctId()},
              {"bundle", Device::bundle},
              {"version", Device::version},
              {"platform", device.Platform()},
              {"device", device.Model()},
              {"os", device.System()},
              {"lang", DeviceLanguage()},
              {"timeUtc", DateTime::UtcNow().ToText()}}
      .dump(-1, ' ', false, Json::error_handler_t::replace);
}

// `stored` is the day of the last reminder.
bool RemindedOn(const std::string& stored, const DateTime& today) {
  // With 5 March stored, every time before the start of 6 March counts as reminded.
  return today < TimeHelper::ParseToDateTime(stored) + std::chrono::days(1);
}

// What is nested without end can't be written down again.
bool NotTooDeep(int depth, nlohmann::json::parse_event_t, const nlohmann::json&) {
  constexpr int deepest = 50;
  if (depth > deepest) throw BadRecord("it's nested too deeply");
  return true;
}

const char* TrueOrFalse(bool value) {
  return value ? "True" : "False";
}

// An absent or unchanged value causes no save.
template <class T>
void Take(const std::optional<T>& received, T& kept) {
  if (!received || *received == kept) return;
  kept = *received;
  SavePlayer();
}

}  // namespace

struct ConfigReply {
  std::string error;  // the server's
  ConfigResultData data;
  std::string ads;
};

static ConfigReply ReadConfig(const std::string& text) {
  LogInfo("#### config " + text);
  ConfigReply read;
  auto result = nlohmann::json::parse(text, NotTooDeep);
  // An error that isn't null ends the reading, so data may then be missing. Its code is kept as
  // text: 7 becomes "7".
  if (result.contains("error") && !result["error"].is_null()) {
    read.error = std::to_string(result["error"].at("code").get<int>());
    return read;
  }
  // A missing "data" throws in at(), a null one on the next line.
  const auto& data = result.at("data");
  if (data.is_null()) throw BadRecord("it's empty");
  FromJson(data, ValueOf(read.data));
  // AdsConfig is no described field, so it is passed on as JSON text and stays empty when absent.
  if (auto ads = data.find("AdsConfig"); ads != data.end() && !ads->is_null()) read.ads = ads->dump();
  return read;
}

Type ConfigResultData::Describe() {
  using Data = ConfigResultData;
  return Described<Data>(
      "ConfigResultData",
      {Field("ShiftCoefficient", &Data::shiftCoefficient), Field("EnableDataMigration", &Data::enableDataMigration),
       Field("timestamp", &Data::timestamp), Field("upgradeType", &Data::upgradeType),
       Field("upgradeURI", &Data::upgradeURI), Field("deleteAccount", &Data::deleteAccount)});
}

void RemoteData::Update() {
  // The flag is set before the request goes out, so that later frames don't send another.
  if (!std::exchange(sent, true)) RequestConfig();
}

void RemoteData::RequestConfig() {
  const std::string& server = The<DeploymentSettings>().UserServerPrefix;
  // Without an address nothing is asked, but SyncManager must still hear that this is over.
  if (server.empty()) return Finish();
  // Shared by both callbacks, because they run after this function has returned.
  auto config = std::make_shared<ConfigReply>();
  AskServer(
      *this, server + "/v1/config/", Request(), [config](const std::string& text) { *config = ReadConfig(text); },
      [this, config](const ServerReply& reply) { Answered(reply, *config); });
}

void RemoteData::Answered(const ServerReply& reply, const ConfigReply& config) {
  // A failure of the request itself takes precedence over an error the server reports. Empty means
  // success.
  const std::string& error = reply.error.empty() ? config.error : reply.error;
  The<PlayerNews>().apiCalled.Raise({ApiCall::Api::Config, error, reply.seconds});
  if (error.empty()) {
    Apply(config.data);
    The<PlayerNews>().adsConfigReceived.Raise(config.ads);
    // The timestamp ages while the answer travels. After a slow one 0 is passed, which clears the
    // server time instead of setting a late one.
    bool fresh = reply.seconds <= TimeManager_::freshFor;
    SetUniversalTimeFromTumbroServer(fresh ? config.data.timestamp.value_or(0) : 0);
    if (config.data.timestamp) RefreshPlayerId();
  }
  Finish();
}

void RemoteData::Apply(const ConfigResultData& data) {
  UserPref& userPref = Player();
  Take(data.shiftCoefficient, userPref.shiftCoefficient);
  Take(data.enableDataMigration, userPref.dataMigrationEnabled_ForChinese);
  // Without the field the stored preference stays as it was.
  if (data.deleteAccount) {
    LogInfo(std::string("#### Remote Data deleteAccount :") + TrueOrFalse(*data.deleteAccount));
    The<Preferences>().SetText("DeleteAccount", *data.deleteAccount ? "true" : "false");
    The<Preferences>().Save();
  }
  RemindVersionUpdate(data);
}

void RemoteData::SetUniversalTimeFromTumbroServer(int64_t milliseconds) {
  // 1500 milliseconds become 1.5 seconds. Zero and less give the default DateTime, which stands
  // for no known time.
  The<TimeManager_>().serverTime = milliseconds > 0 ? DateTime::Utc(double(milliseconds) / 1000) : DateTime();
}

void RemoteData::RemindVersionUpdate(const ConfigResultData& data) {
  if (!data.upgradeType) return;
  bool forced = *data.upgradeType == 1;
  // Any type but 1 and 2 is logged and shows nothing.
  bool show = forced || *data.upgradeType == 2;
  LogInfo(std::string("### showUpgradePopup:") + TrueOrFalse(show) + " isForced:" + TrueOrFalse(forced));
  if (!show) return;
  // A forced upgrade skips this check and is shown on every run.
  if (!forced && RemindedOn(The<Preferences>().GetText("LastForceUpgradeTime"), DateTime::Now())) return;
  std::string link = data.upgradeURI.value_or("");
  // An address that IsPublicPage turns down gives way to the game's own rating page.
  if (!IsPublicPage(link)) link = The<DeploymentSettings>().GameRateUrl;
  The<VersionPanelManager>().Init(forced, link, The<WallClock>().Now(), true);
}

void RemoteData::Finish() {
  // Nothing after this line may use a member, since the node that holds this component is being
  // destroyed.
  node->world.Destroy(*node);
  The<SyncManager>().OnRemoteDataReceived();
}

}  // namespace tumbro
