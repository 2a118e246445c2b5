// Described records in the published format MS-NRBF, which other programs read and write as well: save files, and the
// blobs inside some records. Members go by their names; classes and libraries may be called anything.
//
// Enumerations are told by their numbers. A list that the record's description doesn't mark as Array(), Queue() or
// Table() is a growing list. A record whose name has no namespace is written into "Tumbro".
#pragma once
#include <string>
#include <string_view>

#include "platform/files/Records.h"

namespace tumbro {

std::string WriteBinary(Value record);

// Takes any valid stream that holds such a record, in time and memory that its length bounds, and throws BadRecord for
// the rest; the record then holds some of it. Unknown members, a newer game's, are skipped. Missing ones, not yet known
// to an older game, keep what the record has. One that is missing while another has almost its name is damaged.
void ReadBinary(std::string_view bytes, Value record);

template <class T>
std::string ToBinary(const T& record) {
  return WriteBinary(ValueOf(const_cast<T&>(record)));
}

template <class T>
T RecordFromBinary(std::string_view bytes) {
  T record{};
  ReadBinary(bytes, ValueOf(record));
  return record;
}

}  // namespace tumbro
