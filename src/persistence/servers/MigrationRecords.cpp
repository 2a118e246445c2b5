/*
 * Collects what a migration request tells of device and player, and lists under which names the
 * records of requests and replies are written and read. The two Init functions copy present
 * values, so a record doesn't follow later changes. Each Describe pairs names with members. The
 * token and common requests name RequestDataConfig as their base, which brings in the user info
 * and the action.
 */
#include "persistence/servers/MigrationRecords.h"

#include "persistence/ShamoManager.h"
#include "persistence/servers/AnalyticsIds.h"
#include "persistence/servers/DeviceIDManager.h"
#include "persistence/servers/MigrationManager.h"
#include "platform/files/Texts.h"

namespace tumbro {

// shopCurrency is left alone here, so the server gets it as an empty text.
MigrationUserInfo MigrationUserInfo::Init() {
  Device& device = The<Device>();
  MigrationUserInfo info;
  info.deviceId = DeviceIDManager::GetDeviceID();
  info.tarnuDeviceId = device.UniqueId();
  info.socialId = The<MigrationManager>().SocialId();
  info.tgaDeviceId = The<AnalyticsIds>().GetDeviceId();
  info.tgaDistinctId = The<AnalyticsIds>().GetDistinctId();
  info.bundle = Device::bundle;
  info.version = Device::version;
  info.platform = device.Platform();
  info.os = device.System();
  // One call fills both: the language in the game is reported as the device's.
  info.systemLanguage = info.inGameLanguage = DeviceLanguage();
  return info;
}

MigrationSyncData MigrationSyncData::Init() {
  PlayerRecords& records = The<PlayerRecords>();
  // This has to come before the copy below: whatever the saving changes in the records must be in
  // them when they are copied. With no red ones there is nothing to save first.
  if (The<ShamoManager>().GetShamoAmount(shamo_type::red) > 0) The<ShamoManager>().SaveShamoAmount(true);
  // The values go in by position, so they must keep the order of the struct's members.
  return {records.userPref, records.gameBoosters, records.tribe, records.savedGameInProgress};
}

Type MigrationUserInfo::Describe() {
  using Info = MigrationUserInfo;
  return Described<Info>(
      "UserInfo",
      {Field("deviceId", &Info::deviceId), Field("tarnuDeviceId", &Info::tarnuDeviceId),
       Field("socialId", &Info::socialId), Field("tgaDeviceId", &Info::tgaDeviceId),
       Field("tgaDistinctId", &Info::tgaDistinctId), Field("bundle", &Info::bundle), Field("version", &Info::version),
       Field("platform", &Info::platform), Field("os", &Info::os), Field("shopCurrency", &Info::shopCurrency),
       Field("systemLanguage", &Info::systemLanguage), Field("inGameLanguage", &Info::inGameLanguage)});
}

Type MigrationSyncData::Describe() {
  using Data = MigrationSyncData;
  return Described<Data>("MigrationSyncData",
                         {Field("userPrefs", &Data::userPrefs), Field("boosters", &Data::boosters),
                          Field("tribePrefs", &Data::tribePrefs), Field("gameInProgress", &Data::gameInProgress)});
}

Type RequestDataConfig::Describe() {
  using Request = RequestDataConfig;
  // The written name may differ from the member's: userInfo goes out as "UserInfo", action as it
  // is.
  return Described<Request>("RequestDataConfig",
                            {Field("UserInfo", &Request::userInfo), Field("action", &Request::action)});
}

Type RequestDataToken::Describe() {
  return Described<RequestDataToken>("RequestDataToken", {Field("SyncData", &RequestDataToken::syncData)}, {},
                                     TypeOf<RequestDataConfig>());
}

Type RequestDataCommon::Describe() {
  return Described<RequestDataCommon>("RequestDataCommon", {Field("token", &RequestDataCommon::token)}, {},
                                      TypeOf<RequestDataConfig>());
}

Type MigrationStep::Describe() {
  return Described<MigrationStep>("MigrationStep",
                                  {Field("enabled", &MigrationStep::enabled), Field("step", &MigrationStep::step),
                                   Field("token", &MigrationStep::token), Field("SyncData", &MigrationStep::syncData)});
}

Type MigrationResponse::Describe() {
  // data is optional, so a reply may consist of a code alone.
  return Described<MigrationResponse>(
      "MigrationResponse", {Field("code", &MigrationResponse::code), Field("data", &MigrationResponse::data)});
}

}  // namespace tumbro
