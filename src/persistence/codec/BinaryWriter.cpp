/*
 * Writes a described record as a stream of numbered objects, breadth first. Plain values go
 * straight into their holder, while larger objects get an id, leave a reference and queue a
 * closure that writes them later. Write drains that queue, and closures may add to it as they run.
 * One counter gives out the ids, and the tables of classes and libraries let later objects point
 * back to earlier descriptions. The closures keep addresses into the record, so it must stay
 * unchanged until Write returns.
 */
#include <algorithm>
#include <bit>
#include <deque>
#include <functional>
#include <map>

#include "persistence/codec/BinaryRecords.h"
#include "persistence/codec/ForeignTypes.h"
#include "platform/base/DateTime.h"
#include "platform/files/Bytes.h"

namespace tumbro {
namespace {

using namespace nrbf;

// Lays objects out as the format's own writers do: a class holds its plain values and refers to the rest, which follows
// later.
class Writer {
 public:
  std::string Write(Value record) {
    // The root takes the first id, 1, which the header must name before anything else is written.
    int32_t root = NextId();
    PutType(RecordType::SerializedStreamHeader);
    for (int32_t number : {root, -1, 1, 0}) PutInt(number);
    PutRecord(root, record);
    // The closure is popped after it has run. It may queue more meanwhile, and a deque leaves its
    // front in place while its end grows.
    for (; !later_.empty(); later_.pop_front()) later_.front()();
    PutType(RecordType::MessageEnd);
    return std::move(out_);
  }

 private:
  // The type goes into the class's description, and put writes the value itself; what put writes
  // must match the type.
  struct Member {
    std::string_view name;
    ForeignType type;
    std::function<void()> put;
  };

  int32_t NextId() { return ++lastId_; }
  void PutByte(uint8_t byte) { out_ += char(byte); }
  void PutType(RecordType type) { PutByte(uint8_t(type)); }
  // Lowest byte first. Negative numbers keep their two's complement form, so -1 in four bytes is
  // FF FF FF FF.
  void PutBits(uint64_t bits, int size) {
    for (; size > 0; size--, bits >>= 8) PutByte(uint8_t(bits));
  }
  void PutInt(int64_t number) { PutBits(uint64_t(number), 4); }
  void PutText(std::string_view text) {
    size_t length = text.size();
    // The length takes seven bits to a byte, lowest first, with the high bit set while more
    // follow: 300 becomes AC 02, and 127 still fits in one byte.
    for (; length > 127; length >>= 7) PutByte(uint8_t(length | 128));
    PutByte(uint8_t(length));
    out_ += text;
  }

  void PutPrimitive(Value value) {
    if (value.type == TypeOf<DateTime>()) {
      auto& date = *static_cast<const DateTime*>(value.at);
      // Ticks lie in the low 62 bits and the kind in the top two, as ToDateTime expects them.
      return PutBits(uint64_t(date.ticks.count()) | uint64_t(date.kind) << 62, 8);
    }
    // The value's memory is copied as it is, which matches the format on little-endian machines
    // alone.
    static_assert(std::endian::native == std::endian::little);
    out_.append(static_cast<const char*>(value.at), value.type->bytes);
  }

  // A library stands before the first record that names it.
  int32_t Library(std::string_view name) {
    // A new name gets 0 here, which is no valid id since they start at 1. The reference stays good
    // because a map doesn't move its entries.
    int32_t& id = libraries_[name];
    if (id) return id;
    id = NextId();
    PutType(RecordType::BinaryLibrary);
    PutInt(id);
    PutText(name);
    return id;
  }
  // Library writes a record of its own for a new name, which would land in the middle of a record
  // already begun. Calling this beforehand makes the later calls merely look up the id.
  void PrepareLibrary(const ForeignType& type) {
    if (type.kind == BinaryType::Class) Library(type.library);
  }

  // What follows depends on the kind: a primitive's number, a system class's name, or another
  // class's name and library id. Other kinds, such as strings, add nothing.
  void PutTypeInfo(const ForeignType& type) {
    bool named = type.kind == BinaryType::SystemClass || type.kind == BinaryType::Class;
    bool primitive = type.kind == BinaryType::Primitive || type.kind == BinaryType::PrimitiveArray;
    if (primitive) PutByte(uint8_t(type.primitive));
    if (named) PutText(type.name);
    if (type.kind == BinaryType::Class) PutInt(Library(type.library));
  }

  // The first object of a class carries the full description, and later ones name that object's id
  // instead. Classes are told apart by name alone, so one name must stand for the same members in
  // the same order.
  void PutClass(int32_t id, const ForeignType& type, const std::vector<Member>& members) {
    auto [known, isNew] = classes_.emplace(type.name, id);
    if (isNew) {
      PrepareLibrary(type);
      for (const Member& member : members) PrepareLibrary(member.type);
      PutType(type.OfSystem() ? RecordType::SystemClassWithMembersAndTypes : RecordType::ClassWithMembersAndTypes);
      PutInt(id);
      PutText(type.name);
      PutInt(members.size());
      // The format wants all names first, then all kinds, then all further type details, hence the
      // separate loops.
      for (const Member& member : members) PutText(member.name);
      for (const Member& member : members) PutByte(uint8_t(member.type.kind));
      for (const Member& member : members) PutTypeInfo(member.type);
      if (!type.OfSystem()) PutInt(Library(type.library));
    } else {
      PutType(RecordType::ClassWithId);
      PutInt(id);
      PutInt(known->second);
    }
    // Values carry no names, so they must follow in the order of the description.
    for (const Member& member : members) member.put();
  }

  void PutRecord(int32_t id, Value record) {
    std::vector<Member> members;
    for (const Field& field : record.type->fields) {
      Value value{field.type(), field.In(record.at)};
      members.push_back({field.name, ForeignTypeOf({value.type, field.shape}), [=, this] { Put(value, field.shape); }});
    }
    PutClass(id, ForeignTypeOf({record.type}), members);
  }

  // Primitives go out as bare bytes, because the holder's description already states their type.
  // Enumerations and texts are written in place as records of their own, and the rest is put off.
  void Put(Value value, Field::Shape shape = Field::Shape::Element) {
    if (value.type->kind == Type::Optional) return PutOptional(value, shape);
    if (PrimitiveOf(value.type) != Primitive::None) return PutPrimitive(value);
    if (value.type->kind == Type::Enum) {
      int64_t number = value.type->EnumNumber(value.at);
      return PutClass(NextValueId(), ForeignTypeOf({value.type}), {Number("value__", number)});
    }
    if (value.type->kind == Type::Text) {
      PutType(RecordType::BinaryObjectString);
      PutInt(NextId());
      return PutText(*static_cast<const std::string*>(value.at));
    }
    PutLater([=, this](int32_t id) { PutObject(id, value, {value.type, shape}); });
  }

  // What lies inside another object instead of being referred to has a negative id.
  int32_t NextValueId() { return -NextId(); }

  void PutOptional(Value value, Field::Shape shape) {
    if (!value.type->size(value.at)) return PutType(RecordType::ObjectNull);
    Value inner{value.type->element(), value.type->at(value.at, 0)};
    // The holder declares a nullable class here, so a bare number would have no known type. An
    // optional int32_t of 5 is therefore written as the record type, the primitive's number and 05
    // 00 00 00.
    if (Primitive primitive = PrimitiveOf(inner.type); primitive != Primitive::None) {
      PutType(RecordType::MemberPrimitiveTyped);
      PutByte(uint8_t(primitive));
    }
    Put(inner, shape);
  }

  // The id is taken now, so that the reference can be written before the object it names.
  void PutLater(std::function<void(int32_t id)> put) {
    int32_t id = NextId();
    PutType(RecordType::MemberReference);
    PutInt(id);
    later_.push_back([=] { put(id); });
  }

  void PutObject(int32_t id, Value value, Written written) {
    if (value.type == TypeOf<Bytes>()) return PutBytes(id, static_cast<const Bytes*>(value.at)->data);
    if (value.type->kind == Type::Record) return PutRecord(id, value);
    if (value.type->kind == Type::Dictionary) return PutDictionary(id, value);
    if (written.IsTable()) return PutTable(id, value);
    if (written.IsArray()) return PutArray(id, value);
    if (!written.IsList()) throw std::logic_error(value.type->name + " has no binary form");
    PutList(id, value, written);
  }

  void PutBytes(int32_t id, std::string_view data) {
    PutType(RecordType::ArraySinglePrimitive);
    PutInt(id);
    PutInt(data.size());
    PutByte(uint8_t(Primitive::Byte));
    out_ += data;
  }

  Member Number(std::string_view name, int64_t number) {
    return {name, ForeignTypeOf({TypeOf<int32_t>()}), [=, this] { PutInt(number); }};
  }

  // A growing list or a queue, with no room to spare.
  void PutList(int32_t id, Value list, Written written) {
    int64_t size = list.type->size(list.at);
    ForeignType array = ForeignTypeOf({list.type, Field::Shape::Array});
    auto putArray = [=, this] { PutLater([=, this](int32_t inner) { PutArray(inner, list); }); };
    std::vector<Member> members = {{written.IsQueue() ? "_array" : "_items", array, putArray}};
    // The array is exactly full and starts at 0, so the tail has wrapped around: for 3 elements,
    // (0 + 3) % 3 is 0.
    if (written.IsQueue()) members.insert(members.end(), {Number("_head", 0), Number("_tail", 0)});
    members.insert(members.end(), {Number("_size", size), Number("_version", 0)});
    PutClass(id, ForeignTypeOf(written), members);
  }

  // Primitives and strings have shorter record forms that imply the array's shape; other elements
  // need a head that spells out shape and type.
  void PutArray(int32_t id, Value list) {
    size_t size = list.type->size(list.at);
    ForeignType element = ForeignTypeOf({list.type->element()});
    if (element.kind == BinaryType::Primitive) {
      PutType(RecordType::ArraySinglePrimitive);
      PutInt(id);
      PutInt(size);
      PutTypeInfo(element);
    } else if (element.kind == BinaryType::String) {
      PutType(RecordType::ArraySingleString);
      PutInt(id);
      PutInt(size);
    } else {
      PutArrayHead(id, ArrayType::Single, {size}, element);
    }
    for (size_t i = 0; i < size; i++) Put({list.type->element(), list.type->at(list.at, i)});
  }

  void PutArrayHead(int32_t id, ArrayType type, const std::vector<size_t>& lengths, const ForeignType& element) {
    PrepareLibrary(element);
    PutType(RecordType::BinaryArray);
    PutInt(id);
    PutByte(uint8_t(type));
    PutInt(lengths.size());
    for (size_t length : lengths) PutInt(length);
    PutByte(uint8_t(element.kind));
    PutTypeInfo(element);
  }

  void PutTable(int32_t id, Value table) {
    const Type& row = *table.type->element();
    size_t rows = table.type->size(table.at);
    // The first row sets the width, and a table without rows has none.
    size_t columns = rows ? row.size(table.type->at(table.at, 0)) : 0;
    PutArrayHead(id, ArrayType::Rectangular, {rows, columns}, ForeignTypeOf({row.element()}));
    for (size_t i = 0; i < rows; i++) {
      void* cells = table.type->at(table.at, i);
      // The head has promised rows times columns cells, so a row of another length would shift all
      // that follows.
      if (row.size(cells) != columns) throw std::logic_error("a table's rows differ in length");
      for (size_t k = 0; k < columns; k++) Put({row.element(), row.at(cells, k)});
    }
  }

  // All four members are written even for an empty dictionary, so BindDictionary finds
  // "KeyValuePairs" there too.
  void PutDictionary(int32_t id, Value dictionary) {
    const Type& type = *dictionary.type;
    int64_t size = type.size(dictionary.at);
    ForeignType comparer = ComparerOf(type);
    auto putComparer = [=, this] { PutLater([=, this](int32_t inner) { PutClass(inner, comparer, {}); }); };
    auto putPairs = [=, this] { PutLater([=, this](int32_t inner) { PutPairs(inner, dictionary); }); };
    std::vector<Member> members = {
        Number("Version", 0), {"Comparer", comparer, putComparer}, Number("HashSize", std::max<int64_t>(size, 1))};
    members.push_back({"KeyValuePairs", ArrayOf(PairOf(type)), putPairs});
    PutClass(id, ForeignTypeOf({&type}), members);
  }

  void PutPairs(int32_t id, Value dictionary) {
    const Type& type = *dictionary.type;
    ForeignType pair = PairOf(type);
    PutArrayHead(id, ArrayType::Single, {type.size(dictionary.at)}, pair);
    // Pairs lie inside the array itself, hence the negative ids. The first one describes the
    // class, and the others refer to it. The const_cast merely satisfies Value, as the key is just
    // read.
    type.visit(dictionary.at, [&](const void* key, void* value) {
      Value keyValue{type.key(), const_cast<void*>(key)};
      PutClass(NextValueId(), pair,
               {{"key", ForeignTypeOf({type.key()}), [=, this] { Put(keyValue); }},
                {"value", ForeignTypeOf({type.element()}), [=, this] {
                   Put({type.element(), value});
                 }}});
    });
  }

  std::string out_;
  // Negative ids draw on this counter too, so no number is used twice, whatever its sign.
  int32_t lastId_ = 0;
  std::deque<std::function<void()>> later_;
  std::map<std::string_view, int32_t> libraries_;
  std::map<std::string, int32_t> classes_;  // by name: the first object of each
};

}  // namespace

// A fresh Writer for each call starts the ids at 1 and carries no class or library over from
// another stream.
std::string WriteBinary(Value record) {
  return Writer().Write(record);
}

}  // namespace tumbro
