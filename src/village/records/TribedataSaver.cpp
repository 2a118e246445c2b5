/*
 * Gives access to the strings and numbers of the village's record by slot. Every access goes
 * through Record, which first brings both lists to the expected length, so the slots can serve as
 * indexes without further checks. Changes stay in memory until SaveData hands the record on.
 */
#include "village/records/TribedataSaver.h"

#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/TribePref.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

// The record may come from another version of the game, or from the cloud, at any time.
TribePref& Record() {
  TribePref& record = The<PlayerRecords>().tribe;
  constexpr size_t texts = size_t(StringDataTypes::length), numbers = size_t(FloatDataTypes::length);
  if (record.stringData.size() != texts || record.floatData.size() != numbers) {
    LogWarning("the string data length in tribe data is different" + std::to_string(record.stringData.size()) + "  " +
               std::to_string(texts) + "  " + std::to_string(record.floatData.size()) + "  " + std::to_string(numbers));
    // Existing entries keep their places: a list of 8 strings grows to 10 with two empty ones, and
    // a longer list loses its tail. New slots therefore belong right before `length`, or the old
    // values would shift to other names.
    record.stringData.resize(texts);
    record.floatData.resize(numbers);
  }
  return record;
}

}  // namespace

// Returns a reference into the record, so a later SetString on the same slot changes what the
// caller sees; copy it to keep it.
const std::string& TribedataSaver::GetString(StringDataTypes slot) const {
  return Record().stringData[size_t(slot)];
}

void TribedataSaver::SetString(StringDataTypes slot, std::string text) {
  Record().stringData[size_t(slot)] = std::move(text);
}

float TribedataSaver::GetFloat(FloatDataTypes slot) const {
  return Record().floatData[size_t(slot)];
}

void TribedataSaver::SetFloat(FloatDataTypes slot, float number) {
  Record().floatData[size_t(slot)] = number;
}

void TribedataSaver::SaveData(bool importance) {
  The<IOManager>().SaveTribeData(Record(), importance, true);
}

}  // namespace tumbro
