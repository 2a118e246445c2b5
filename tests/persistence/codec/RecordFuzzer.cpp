// What tools/fuzz-records runs. It also stands among the tests, so that it goes on compiling.
#include "persistence/PlayerRecords.h"
#include "persistence/codec/BinaryRecords.h"

template <class T>
void Read(std::string_view bytes) {
  try {
    T record = tumbro::RecordFromBinary<T>(bytes);
    if constexpr (requires { record.FindFault(); }) {
      if (!record.FindFault().empty()) return;
    }
    tumbro::RecordFromBinary<T>(tumbro::ToBinary(record));  // what could be read can be saved
  } catch (const tumbro::BadRecord&) {
  }
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  std::string_view bytes(reinterpret_cast<const char*>(data), size);
  Read<tumbro::UserPref>(bytes);
  Read<tumbro::GameInProgress>(bytes);
  Read<tumbro::GameBoosters>(bytes);
  Read<tumbro::CardCollectionPlayerData>(bytes);
  Read<tumbro::TribePref>(bytes);
  return 0;
}
