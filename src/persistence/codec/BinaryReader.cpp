/*
 * Binds a parsed stream to a described record. ReadBinary first parses the whole stream into a
 * Graph, then a Binder walks the record's description and the graph together from the root down,
 * resolving references as it meets them and writing through type-erased Values. The description
 * leads: it says which shape is expected, and a datum of another shape ends in BadRecord. Calls
 * share one step budget that is not refilled, so cycles and heavy sharing come to an end.
 */
#include <algorithm>
#include <bit>
#include <cmath>
#include <functional>
#include <limits>
#include <numeric>

#include "persistence/codec/BinaryGraph.h"
#include "persistence/codec/BinaryRecords.h"
#include "platform/base/DateTime.h"
#include "platform/files/Bytes.h"

namespace tumbro {
namespace {

using namespace nrbf;

// The low 62 bits are ticks and the top two the kind. Masking the kind away leaves ticks that
// can't be negative, so the upper bound is the one check needed. With the top bit alone set, the
// ticks are 0 and the kind is number 2.
DateTime ToDateTime(uint64_t bits) {
  Ticks ticks{int64_t(bits & ~(3ull << 62))};
  if (ticks > DateTime::maximum) throw BadRecord("a date is out of range");
  auto kind = bits >> 62;  // 3 is local as well, in the hour that repeats
  return {ticks, kind == 3 ? DateTime::Kind::Local : DateTime::Kind(kind)};
}

// Fills a described record from a stream's objects.
class Binder {
 public:
  // The constant lets small streams unfold freely, and the factor ties the work to the length: 100
  // bytes allow 10'400 steps.
  Binder(const Graph& graph, size_t streamSize) : graph_(graph), budget_(10'000 + 4 * streamSize) {}

  // Any datum may be a reference, so it is resolved before its shape is tested. DateTime and Bytes
  // are told by the identity of their type, ahead of the tests by kind.
  void Bind(const Datum& source, Value into) {
    Spend(1);
    Datum datum = graph_.Resolve(source);
    const Type& type = *into.type;
    // A present optional comes back here with its element type and so costs a second step.
    if (type.kind == Type::Optional) return BindOptional(datum, into);
    if (into.type == TypeOf<DateTime>()) {
      Number number = AsNumber(datum, type);
      *static_cast<DateTime*>(into.at) = ToDateTime(number.bits);
    } else if (into.type == TypeOf<Bytes>()) {
      static_cast<Bytes*>(into.at)->data = AsBytes(datum, type);
    } else if (type.kind == Type::Text) {
      BindText(datum, into);
    } else if (type.IsNumber()) {
      BindNumber(AsNumber(datum, type), into);
    } else if (type.kind == Type::Enum) {
      // An enumeration is either an object around its number or the bare number. An object without
      // "value__" yields an empty Datum, which AsNumber refuses.
      const Holder* boxed = graph_.AsHolder(datum);
      const Datum* number = boxed ? graph_.Member(*boxed, "value__") : &datum;
      type.SetEnumNumber(into.at, ToInteger(AsNumber(number ? *number : Datum(), type), type));
    } else if (type.kind == Type::List) {
      BindList(datum, into);
    } else if (type.kind == Type::Dictionary) {
      BindDictionary(datum, into);
    } else if (type.kind == Type::Record) {
      BindRecord(datum, into);
    } else {
      throw std::logic_error(type.name + " has no binary form");
    }
  }

 private:
  // Objects may be shared, so a short stream could otherwise stand for an endless record.
  void Spend(size_t steps) {
    // Comparing before subtracting keeps the unsigned budget from wrapping around.
    if (steps > budget_) throw BadRecord("it unfolds to too much");
    budget_ -= steps;
  }

  [[noreturn]] static void Refuse(const Type& wanted) {
    throw BadRecord("it holds something else where " + wanted.name + " belongs");
  }

  static Number AsNumber(const Datum& datum, const Type& wanted) {
    auto* number = std::get_if<Number>(&datum);
    if (!number) Refuse(wanted);
    return *number;
  }

  // The bits have zeros above the number's own width, so signed types are narrowed first to get
  // their sign back: 0xFF is -1 as SByte but 255 as Byte. A UInt64 beyond INT64_MAX falls through
  // to the refusal, as do reals and anything else that isn't an integer.
  static int64_t ToInteger(Number number, const Type& wanted) {
    switch (number.type) {
      case Primitive::SByte:
        return int8_t(number.bits);
      case Primitive::Int16:
        return int16_t(number.bits);
      case Primitive::Int32:
        return int32_t(number.bits);
      case Primitive::Int64:
        return int64_t(number.bits);
      case Primitive::Boolean:
      case Primitive::Byte:
      case Primitive::UInt16:
      case Primitive::UInt32:
        return int64_t(number.bits);
      case Primitive::UInt64:
        if (number.bits <= uint64_t(INT64_MAX)) return int64_t(number.bits);
        [[fallthrough]];
      default:
        Refuse(wanted);
    }
  }

  template <class T>
  static void SetInteger(Number number, Value into) {
    // ToInteger goes through int64_t and would refuse the upper half of this range, so the bits
    // are taken as they are.
    if (std::is_same_v<T, uint64_t> && number.type == Primitive::UInt64) {
      *static_cast<T*>(into.at) = T(number.bits);
      return;
    }
    int64_t value = ToInteger(number, *into.type);
    // The stream's type may differ from the field's as long as the value fits: an Int32 of 200
    // goes into a uint8_t, while 300 or -1 is refused.
    if (!std::in_range<T>(value)) Refuse(*into.type);
    *static_cast<T*>(into.at) = T(value);
  }

  // Real numbers are stored as bit patterns, a Single's in the low 32 bits. Integers are accepted
  // too and converted by value.
  static double ToReal(Number number, const Type& wanted) {
    if (number.type == Primitive::Single) return std::bit_cast<float>(uint32_t(number.bits));
    if (number.type == Primitive::Double) return std::bit_cast<double>(number.bits);
    return double(ToInteger(number, wanted));
  }

  static void BindNumber(Number number, Value into) {
    switch (into.type->kind) {
      case Type::Bool:
        *static_cast<bool*>(into.at) = number.bits != 0;
        break;
      case Type::Int8:
        SetInteger<int8_t>(number, into);
        break;
      case Type::Uint8:
        SetInteger<uint8_t>(number, into);
        break;
      case Type::Int16:
        SetInteger<int16_t>(number, into);
        break;
      case Type::Uint16:
        SetInteger<uint16_t>(number, into);
        break;
      case Type::Int32:
        SetInteger<int32_t>(number, into);
        break;
      case Type::Uint32:
        SetInteger<uint32_t>(number, into);
        break;
      case Type::Int64:
        SetInteger<int64_t>(number, into);
        break;
      case Type::Uint64:
        SetInteger<uint64_t>(number, into);
        break;
      case Type::Float:
        *static_cast<float*>(into.at) = float(ToReal(number, *into.type));
        break;
      default:
        *static_cast<double*>(into.at) = ToReal(number, *into.type);
        break;
    }
  }

  static bool IsNull(const Datum& datum) { return std::holds_alternative<std::monostate>(datum); }

  // A null text becomes an empty string, so the two can't be told apart afterwards.
  static void BindText(const Datum& datum, Value into) {
    auto* text = std::get_if<std::string_view>(&datum);
    if (!text && !IsNull(datum)) Refuse(*into.type);
    *static_cast<std::string*>(into.at) = text ? *text : std::string_view();
  }

  // Clearing comes first, so null leaves the optional empty and an old value can't survive.
  // Otherwise append makes the element and Bind fills it in place.
  void BindOptional(const Datum& datum, Value into) {
    into.type->clear(into.at);
    if (!IsNull(datum)) Bind(datum, {into.type->element(), into.type->append(into.at)});
  }

  std::string_view AsBytes(const Datum& datum, const Type& wanted) const {
    if (IsNull(datum)) return {};
    const Holder* array = graph_.AsHolder(datum);
    // An empty array passes whatever its elements are, since it has none to misread.
    bool bytes = array && !array->classIndex && (array->primitive == Primitive::Byte || array->Count() == 0);
    if (!bytes) Refuse(wanted);
    return array->raw;
  }

  // Members are found by name, so their order in the stream doesn't matter, and the object's class
  // name isn't compared. The budget is charged for unknown members as well.
  void BindRecord(const Datum& datum, Value into) {
    const Holder* object = graph_.AsHolder(datum);
    if (!object || !object->classIndex) Refuse(*into.type);
    Spend(object->items.size());
    size_t known = 0;
    for (const Field& field : into.type->fields) {
      if (const Datum* member = graph_.Member(*object, field.name)) {
        known++;
        Bind(*member, {field.type(), field.In(into.at)});
      } else if (HasDamagedName(*object, *into.type, field.name)) {
        throw BadRecord("the name of " + std::string(field.name) + " is damaged");
      }
    }
    // If no field was found although both sides have members, the object is taken for something
    // else, not for an older or newer form of this record.
    if (known == 0 && !into.type->fields.empty() && !object->items.empty()) {
      throw BadRecord("it names other members than " + into.type->name + " has");
    }
  }

  // Damage changes letters, but not how many there are.
  bool HasDamagedName(const Holder& object, const Type& type, std::string_view name) const {
    const auto& members = graph_.classes[*object.classIndex].members;
    return std::any_of(members.begin(), members.end(), [&](const Class::Member& member) {
      if (member.name.size() != name.size()) return false;
      // Counts the positions where the letters agree; the equal lengths checked above keep this
      // within both names. "Lexel" for "Level" agrees in 4 of 5, and 8 >= 5 makes it damaged. A
      // member that is itself a field is exempt, so "Slot1" doesn't make a missing "Slot2" look
      // damaged.
      auto same =
          std::inner_product(name.begin(), name.end(), member.name.begin(), size_t(0), std::plus(), std::equal_to());
      return 2 * same >= name.size() && !type.FindField(member.name);
    });
  }

  // An array, a growing list, a queue or a table with rows.
  void BindList(const Datum& datum, Value into) {
    into.type->clear(into.at);
    if (IsNull(datum)) return;
    const Holder* object = graph_.AsHolder(datum);
    if (!object) Refuse(*into.type);
    if (!object->classIndex) return BindArray(*object, into);

    Spend(object->items.size());
    const Datum* items = graph_.Member(*object, "_items");
    const Datum* ring = graph_.Member(*object, "_array");
    // A growing list keeps its elements in "_items", a queue in "_array". Either may be a
    // reference, hence the Resolve.
    const Holder* array = items || ring ? graph_.AsHolder(graph_.Resolve(items ? *items : *ring)) : nullptr;
    size_t size = Position(*object, "_size", *into.type);
    size_t head = ring && !items ? Position(*object, "_head", *into.type) : 0;
    // An empty list needs no array at all. Past this line the size is at least 1 and may not
    // exceed the count, so the remainder below can't divide by zero.
    if (size == 0) return;
    if (!array || array->classIndex || size > array->Count() || head >= array->Count()) Refuse(*into.type);
    // A queue may wrap around its array: with 4 places, head 3 and size 2, places 3 and 0 are
    // read. A list has head 0, and its spare places are left out.
    for (size_t i = 0; i < size; i++) Append(array->At((head + i) % array->Count()), into);
  }

  // A missing member counts as -1 and is refused just like a negative one.
  size_t Position(const Holder& object, std::string_view name, const Type& wanted) const {
    const Datum* member = graph_.Member(object, name);
    int64_t position = member ? ToInteger(AsNumber(*member, wanted), wanted) : -1;
    if (position < 0) Refuse(wanted);
    return size_t(position);
  }

  void Append(const Datum& datum, Value list) { Bind(datum, {list.type->element(), list.type->append(list.at)}); }

  void BindArray(const Holder& array, Value into) {
    if (array.lengths.size() == 1) {
      for (size_t i = 0; i < array.Count(); i++) Append(array.At(i), into);
      return;
    }
    const Type& row = *into.type->element();
    if (array.lengths.size() != 2 || row.kind != Type::List) Refuse(*into.type);
    size_t columns = array.lengths[1];
    // Elements lie row by row. With 3 columns, element 3 starts a new row, since 3 % 3 is 0, and
    // goes into row 3 / 3 = 1. The row's place is asked for anew for each element, as append may
    // have moved it.
    for (size_t i = 0; i < array.Count(); i++) {
      if (i % columns == 0) into.type->append(into.at);
      Append(array.At(i), {&row, into.type->at(into.at, i / columns)});
    }
  }

  void BindDictionary(const Datum& datum, Value into) {
    const Type& type = *into.type;
    type.clear(into.at);
    if (IsNull(datum)) return;
    const Holder* object = graph_.AsHolder(datum);
    if (!object || !object->classIndex) Refuse(type);
    Spend(object->items.size());
    const Datum* member = graph_.Member(*object, "KeyValuePairs");
    // WriteBinary gives a dictionary four members, "KeyValuePairs" among them, so four or more
    // without that name can't be an empty one.
    if (!member && object->items.size() > 3) Refuse(type);  // a damaged name
    if (!member) return;                                    // an empty one has none
    const Holder* pairs = graph_.AsHolder(graph_.Resolve(*member));
    if (!pairs || pairs->classIndex) Refuse(type);
    for (size_t i = 0; i < pairs->Count(); i++) {
      const Holder* pair = graph_.AsHolder(graph_.Resolve(pairs->At(i)));
      if (pair) Spend(pair->items.size());
      const Datum* key = pair ? graph_.Member(*pair, "key") : nullptr;
      const Datum* value = pair ? graph_.Member(*pair, "value") : nullptr;
      if (!key || !value) Refuse(type);
      // The key is bound inside the callback, before insert hands back the place for its value.
      void* place = type.insert(into.at, [&](void* keyAt) {
        Bind(*key, {type.key(), keyAt});
        return true;
      });
      Bind(*value, {type.element(), place});
    }
  }

  // Held by reference, so the graph must outlive the Binder.
  const Graph& graph_;
  size_t budget_;
};

}  // namespace

// An unsound stream throws while the graph is built, before the record is touched; later failures
// leave it partly filled. The bytes must stay alive throughout, because the graph's texts lie in
// them.
void ReadBinary(std::string_view bytes, Value record) {
  Graph graph(bytes);
  Binder(graph, bytes.size()).Bind(graph.Root(), record);
}

}  // namespace tumbro
