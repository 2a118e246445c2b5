/*
 * Turns JSON text into request settings by slot letter and supplies the built-in ones. Read
 * parses, fills the gaps from BuiltIn and then clamps, so its result has an entry for each
 * built-in slot and no negative interval.
 */
#include "videos/AdsConfigData.h"

#include <algorithm>

#include "platform/files/Records.h"

namespace tumbro {

Type AdsItemConfigData::Describe() {
  using Item = AdsItemConfigData;
  return Described<Item>("AdsItemConfigData",
                         {Field("request_interval_min", &Item::request_interval_min),
                          Field("progressive_interval", &Item::progressive_interval),
                          Field("request_interval_max", &Item::request_interval_max), Field("is_high", &Item::is_high),
                          Field("request_limit", &Item::request_limit), Field("enabled", &Item::enabled)});
}

Type AdsConfigData::Describe() {
  return Described<AdsConfigData>("AdsConfigData", {Field("remote_log_level", &AdsConfigData::remote_log_level),
                                                    Field("slots", &AdsConfigData::slots)});
}

AdsConfigData AdsConfigData::BuiltIn() {
  AdsItemConfigData normal, high{.request_interval_min = 30, .request_interval_max = 120, .is_high = true};
  AdsItemConfigData off = normal, highOff = high;
  // AdsRequestHelper::Update skips the request loop of a slot that isn't enabled.
  off.enabled = highOff.enabled = false;
  return {.slots = {{"A", normal}, {"H", high}, {"J", highOff}, {"K", highOff}, {"M", off}, {"N", normal}}};
}

AdsConfigData AdsConfigData::Read(std::string_view json) {
  auto read = RecordFromJson<AdsConfigData>(json, "the configuration of videos");
  // merge takes over only missing keys, so a slot from the text wins: text with only "A" gives
  // that "A" plus the built-in H, J, K, M and N.
  read.slots.merge(BuiltIn().slots);
  for (auto& [code, slot] : read.slots) {
    // A negative number would be no wait at all: -3 becomes 0, 5 stays 5.
    slot.request_interval_min = std::max(0, slot.request_interval_min);
    slot.request_interval_max = std::max(0, slot.request_interval_max);
  }
  return read;
}

}  // namespace tumbro
