// The numbers of MS-NRBF, by the names that its publication gives them.
#pragma once
#include <cstdint>

namespace tumbro::nrbf {

// The values are the bytes in the stream. Their order counts too: `ReadClass` expects member types
// from `SystemClassWithMembersAndTypes` on.
enum class RecordType : uint8_t {
  SerializedStreamHeader = 0,
  ClassWithId = 1,
  SystemClassWithMembers = 2,
  ClassWithMembers = 3,
  SystemClassWithMembersAndTypes = 4,
  ClassWithMembersAndTypes = 5,
  BinaryObjectString = 6,
  BinaryArray = 7,
  MemberPrimitiveTyped = 8,
  MemberReference = 9,
  ObjectNull = 10,
  MessageEnd = 11,
  BinaryLibrary = 12,
  ObjectNullMultiple256 = 13,
  ObjectNullMultiple = 14,
  ArraySinglePrimitive = 15,
  ArraySingleObject = 16,
  ArraySingleString = 17,
};

enum class BinaryType : uint8_t {
  Primitive = 0,
  String = 1,
  Object = 2,
  SystemClass = 3,
  Class = 4,
  ObjectArray = 5,
  StringArray = 6,
  PrimitiveArray = 7,
};

// There is no 4. `None` is refused when read from a stream; in a `Holder` it means that the
// elements lie in `items`.
enum class Primitive : uint8_t {
  None = 0,
  Boolean = 1,
  Byte = 2,
  Char = 3,
  Decimal = 5,
  Double = 6,
  Int16 = 7,
  Int32 = 8,
  Int64 = 9,
  SByte = 10,
  Single = 11,
  TimeSpan = 12,
  DateTime = 13,
  UInt16 = 14,
  UInt32 = 15,
  UInt64 = 16,
};

// Numbered 0 to 5 by position. From `SingleOffset` on, `ReadArray` skips the start indices.
enum class ArrayType : uint8_t { Single, Jagged, Rectangular, SingleOffset, JaggedOffset, RectangularOffset };

}  // namespace tumbro::nrbf
