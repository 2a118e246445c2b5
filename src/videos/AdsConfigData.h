// How eagerly each slot asks for videos. The game server may send other numbers than the built-in ones.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "platform/base/Describe.h"

namespace tumbro {

struct AdsItemConfigData {
  int32_t request_interval_min = 5;  // seconds before a failed request is repeated
  bool progressive_interval = true;  // longer with each time
  int32_t request_interval_max = 60;
  bool is_high = false;        // repeated at once when the game has just started
  int32_t request_limit = -1;  // repetitions; -1: no limit
  bool enabled = true;         // off: one request at the start and one after each video

  static Type Describe();
};

struct AdsConfigData {
  int32_t remote_log_level = 0;
  std::map<std::string, AdsItemConfigData> slots;  // by their letters

  static Type Describe();
  static AdsConfigData BuiltIn();
  // Slots that the text doesn't name are the built-in ones; what a named one lacks has the values above. Throws
  // BadRecord.
  static AdsConfigData Read(std::string_view json);

  AdsItemConfigData& get_slot_config(char code) { return slots[std::string(1, code)]; }
};

}  // namespace tumbro
