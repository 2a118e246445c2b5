/*
 * Reads a stream of MS-NRBF records into a flat graph. `Parser` goes through the bytes once, front
 * to back, and puts objects and arrays into `objects` and member lists into `classes`. Values
 * point to each other by index (`Child`) or by stream id (`Reference`); ids are looked up only
 * later, by `Resolve`, so a reference may come before its object. Unsound input throws
 * `BadRecord`. Texts and raw numbers are views into the stream, whose bytes must therefore outlive
 * the graph.
 */
#include "persistence/codec/BinaryGraph.h"

#include "platform/files/Records.h"

namespace tumbro::nrbf {
namespace {

// Real records nest five deep or so.
constexpr int deepest = 64;
// Elements that a stream claims without spending a byte on each: unused room of its lists.
constexpr size_t mostNulls = 100'000;

}  // namespace

// 0 means no fixed size: `Char` and `Decimal` vary in length, and unknown values end here too.
// Callers test for it before they divide or take bytes.
size_t SizeOf(Primitive type) {
  switch (type) {
    case Primitive::Boolean:
    case Primitive::Byte:
    case Primitive::SByte:
      return 1;
    case Primitive::Int16:
    case Primitive::UInt16:
      return 2;
    case Primitive::Int32:
    case Primitive::UInt32:
    case Primitive::Single:
      return 4;
    case Primitive::Int64:
    case Primitive::UInt64:
    case Primitive::Double:
    case Primitive::TimeSpan:
    case Primitive::DateTime:
      return 8;
    default:
      return 0;
  }
}

// Starts at the last byte, the highest: 2C 01 gives 1 * 256 + 44 = 300. The sign isn't extended,
// so an Int16 of -1 comes out as 65535 and must be narrowed by its type.
uint64_t LittleEndian(std::string_view bytes) {
  uint64_t value = 0;
  for (size_t i = bytes.size(); i-- > 0;) value = value << 8 | uint8_t(bytes[i]);
  return value;
}

// Twelve raw bytes of `Int32` are 3 elements. The size can't be 0 here, since `ReadPrimitives`
// keeps only numbers of fixed size as raw bytes.
size_t Holder::Count() const {
  return primitive == Primitive::None ? items.size() : raw.size() / SizeOf(primitive);
}

// `index` must be below `Count()`. Raw numbers are decoded anew at each call.
Datum Holder::At(size_t index) const {
  if (primitive == Primitive::None) return items[index];
  size_t size = SizeOf(primitive);
  return Number{primitive, LittleEndian(raw.substr(index * size, size))};
}

// Each reading method takes its bytes off the front of `rest_`, so the order of the calls is the
// layout of the format.
class Parser {
 public:
  Parser(std::string_view stream, Graph& graph) : graph_(graph), rest_(stream) {}

  void Run() {
    if (ReadType() != RecordType::SerializedStreamHeader) Refuse("it doesn't begin like one");
    graph_.root_ = ReadInt();
    ReadInt();
    if (ReadInt() != 1 || ReadInt() != 0) Refuse("its version is unknown");
    // Values returned at the top are dropped, as the graph already holds them under their ids. A
    // stream without `MessageEnd` is refused when its bytes run out.
    while (true) {
      RecordType type = ReadType();
      if (type == RecordType::MessageEnd) return;
      ReadRecord(type, 0);
    }
  }

 private:
  [[noreturn]] static void Refuse(const char* why) {
    throw BadRecord(std::string("not a sound record stream: ") + why);
  }

  // All bytes are taken through here, so this one check keeps every read within the stream.
  std::string_view Take(size_t count) {
    if (count > rest_.size()) Refuse("it ends too early");
    std::string_view taken = rest_.substr(0, count);
    rest_.remove_prefix(count);
    return taken;
  }
  uint8_t ReadByte() { return uint8_t(Take(1)[0]); }
  int32_t ReadInt() { return int32_t(LittleEndian(Take(4))); }
  RecordType ReadType() { return RecordType(ReadByte()); }
  // A negative length would turn into a huge `size_t`, so it is refused before the conversion.
  size_t ReadLength() {
    int32_t length = ReadInt();
    if (length < 0) Refuse("a length is negative");
    return length;
  }

  // The length comes in groups of 7 bits, lowest first; a high bit says that another follows. AC
  // 02 is 44 + 2 * 128 = 300. Five bytes are the most.
  std::string_view ReadText() {
    uint32_t length = 0;
    for (int shift = 0; shift < 35; shift += 7) {
      uint8_t part = ReadByte();
      length |= uint32_t(part & 127) << shift;
      if (part < 128) return Take(length);
    }
    Refuse("a text is too long");
  }

  Primitive ReadPrimitiveType() {
    auto type = Primitive(ReadByte());
    if (!SizeOf(type) && type != Primitive::Char && type != Primitive::Decimal) Refuse("a kind of number is unknown");
    return type;
  }

  Datum ReadPrimitive(Primitive type) {
    if (type == Primitive::Decimal) return ReadText();
    if (type == Primitive::Char) {
      // The first byte of a UTF-8 character tells its length: E2 means 3 bytes. At the stream's
      // end the 0 asks for one byte, which `Take` refuses.
      uint8_t first = uint8_t(rest_.empty() ? 0 : rest_[0]);
      return Take(first < 0x80 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4);
    }
    return Number{type, LittleEndian(Take(SizeOf(type)))};
  }

  // What stands for a value somewhere; also anything at the stream's top.
  Datum ReadRecord(RecordType type, int depth) {
    // Nested values recurse, so without a limit a damaged stream could use up the call stack.
    if (depth > deepest) Refuse("it nests too deeply");
    switch (type) {
      case RecordType::ClassWithId: {
        int32_t id = ReadInt();
        // The second number is the id of the object that brought the class definition along, not
        // an id of the class itself.
        auto known = classById_.find(ReadInt());
        if (known == classById_.end()) Refuse("a class is missing");
        return ReadInstance(id, known->second, depth);
      }
      case RecordType::SystemClassWithMembers:
      case RecordType::ClassWithMembers:
      case RecordType::SystemClassWithMembersAndTypes:
      case RecordType::ClassWithMembersAndTypes:
        return ReadClass(type, depth);
      case RecordType::BinaryObjectString: {
        int32_t id = ReadInt();
        return Keep(id, ReadText());
      }
      case RecordType::BinaryArray:
        return ReadArray(depth);
      case RecordType::ArraySinglePrimitive: {
        // Id and length go into variables first, because C++ doesn't fix the order in which
        // arguments are evaluated.
        int32_t id = ReadInt();
        size_t length = ReadLength();
        return ReadPrimitives(id, {int32_t(length)}, length, ReadPrimitiveType());
      }
      case RecordType::ArraySingleObject:
      case RecordType::ArraySingleString: {
        int32_t id = ReadInt();
        size_t length = ReadLength();
        return ReadElements(id, {int32_t(length)}, length, {}, depth);
      }
      case RecordType::MemberPrimitiveTyped:
        return ReadPrimitive(ReadPrimitiveType());
      case RecordType::MemberReference:
        return Reference{ReadInt()};
      case RecordType::ObjectNull:
        return {};
      case RecordType::BinaryLibrary:
        ReadInt();
        ReadText();
        // Counting the library as a level also bounds a chain of libraries.
        return depth ? ReadRecord(ReadType(), depth + 1) : Datum();  // stands before the value that needs it
      default:
        Refuse("a record's kind is unknown");
    }
  }

  // Id 0 isn't recorded, so nothing can refer to such an object. Strings are kept as well as
  // objects, since references may name either.
  Datum Keep(int32_t id, Datum datum) {
    if (id != 0 && !graph_.byId_.emplace(id, datum).second) Refuse("two objects have the same id");
    return datum;
  }

  Datum ReadClass(RecordType type, int depth) {
    int32_t id = ReadInt();
    ReadText();
    // Nothing is reserved for this count: each name costs at least a byte, so a false count soon
    // meets the stream's end.
    size_t count = ReadLength();
    Class definition;
    while (definition.members.size() < count) definition.members.push_back({ReadText()});
    if (type >= RecordType::SystemClassWithMembersAndTypes) {
      // The stream has the kinds of all members first and their details after that, hence two
      // loops.
      for (Class::Member& member : definition.members) member.binaryType = BinaryType(ReadByte());
      for (Class::Member& member : definition.members) ReadTypeInfo(member);
    }
    bool ofSystem = type == RecordType::SystemClassWithMembers || type == RecordType::SystemClassWithMembersAndTypes;
    if (!ofSystem) ReadInt();  // its library

    auto index = uint32_t(graph_.classes.size());
    // The class is entered before its first instance is read, because a member may already hold
    // another instance of it.
    graph_.classes.push_back(std::move(definition));
    classById_.emplace(id, index);
    return ReadInstance(id, index, depth);
  }

  // Only the primitive kind is kept. The other details are read to get past them: otherwise the
  // next record would start at the wrong byte.
  void ReadTypeInfo(Class::Member& member) {
    switch (member.binaryType) {
      case BinaryType::Primitive:
        member.primitive = ReadPrimitiveType();
        break;
      case BinaryType::PrimitiveArray:
        ReadPrimitiveType();
        break;
      case BinaryType::SystemClass:
        ReadText();
        break;
      case BinaryType::Class:
        ReadText();
        ReadInt();
        break;
      case BinaryType::String:
      case BinaryType::Object:
      case BinaryType::ObjectArray:
      case BinaryType::StringArray:
        break;
      default:
        Refuse("a member's kind is unknown");
    }
  }

  // Gives out an index rather than a pointer, as `objects` moves its contents when it grows.
  Child Add(int32_t id, Holder object) {
    Child child{uint32_t(graph_.objects.size())};
    graph_.objects.push_back(std::move(object));
    Keep(id, child);
    return child;
  }

  // The object takes its place before its members are read, so inner objects come after it. The
  // items are gathered apart and stored by index at the end, since inner reads may move `objects`.
  Datum ReadInstance(int32_t id, uint32_t classIndex, int depth) {
    Child child = Add(id, {.classIndex = classIndex});
    std::vector<Datum> items;
    size_t nulls = 0;
    // By index: an inner value may bring new classes.
    for (size_t i = 0; i < graph_.classes[classIndex].members.size(); i++) {
      items.push_back(ReadItem(graph_.classes[classIndex].members[i], nulls, depth));
    }
    if (nulls) Refuse("it holds more than it has room for");
    graph_.objects[child.index].items = std::move(items);
    return child;
  }

  // `nulls` are left over from a record that told several at once.
  Datum ReadItem(const Class::Member& kind, size_t& nulls, int depth) {
    // A record that tells 3 nulls serves three calls: the first reads it and leaves 2, the next
    // two take those without touching the stream.
    if (nulls) {
      nulls--;
      return {};
    }
    if (kind.binaryType == BinaryType::Primitive) return ReadPrimitive(kind.primitive);
    RecordType type = ReadType();
    bool few = type == RecordType::ObjectNullMultiple256;
    if (!few && type != RecordType::ObjectNullMultiple) return ReadRecord(type, depth + 1);
    nulls = few ? ReadByte() : ReadLength();
    // Added up over the whole stream, so that many small runs can't get round the limit either.
    nulls_ += nulls;
    if (nulls == 0 || nulls_ > mostNulls) Refuse("it claims too much room");
    nulls--;
    return {};
  }

  // The list grows only as elements arrive. `count` is merely a claim, and each element costs a
  // byte or counts towards `mostNulls`.
  Datum ReadElements(int32_t id, std::vector<int32_t> lengths, size_t count, const Class::Member& kind, int depth) {
    Child child = Add(id, {.lengths = std::move(lengths)});
    std::vector<Datum> items;
    size_t nulls = 0;
    while (items.size() < count) items.push_back(ReadItem(kind, nulls, depth));
    if (nulls) Refuse("it holds more than it has room for");
    graph_.objects[child.index].items = std::move(items);
    return child;
  }

  Datum ReadPrimitives(int32_t id, std::vector<int32_t> lengths, size_t count, Primitive type) {
    size_t size = SizeOf(type);
    // `Char` and `Decimal` must be read one by one. Depth 0 will do, as they never nest.
    if (!size) return ReadElements(id, std::move(lengths), count, {{}, BinaryType::Primitive, type}, 0);
    // Dividing instead of multiplying keeps a large count from overflowing.
    if (count > rest_.size() / size) Refuse("it ends too early");
    return Add(id, {.lengths = std::move(lengths), .primitive = type, .raw = Take(count * size)});
  }

  Datum ReadArray(int depth) {
    int32_t id = ReadInt();
    auto arrayType = ArrayType(ReadByte());
    size_t rank = ReadLength();
    if (arrayType > ArrayType::RectangularOffset || rank < 1 || rank > 32) Refuse("an array's shape is unknown");
    std::vector<int32_t> lengths;
    size_t count = 1;
    for (size_t i = 0; i < rank; i++) {
      size_t length = ReadLength();
      lengths.push_back(int32_t(length));
      // Checked before multiplying: for 50000 by 50000, INT32_MAX / 50000 is 42949, so the second
      // length is refused. A length of 0 skips the division and makes the array empty.
      if (length && count > INT32_MAX / length) Refuse("an array is too large");
      count *= length;
    }
    if (arrayType >= ArrayType::SingleOffset) Take(rank * 4);  // where its indices begin
    Class::Member kind{{}, BinaryType(ReadByte())};
    ReadTypeInfo(kind);
    if (kind.binaryType == BinaryType::Primitive) return ReadPrimitives(id, std::move(lengths), count, kind.primitive);
    return ReadElements(id, std::move(lengths), count, kind, depth);
  }

  Graph& graph_;
  std::string_view rest_;
  // From the id of the object that brought a class to its index in `classes`.
  std::unordered_map<int32_t, uint32_t> classById_;
  size_t nulls_ = 0;
};

Graph::Graph(std::string_view stream) {
  Parser(stream, *this).Run();
}

// Anything but a reference comes back unchanged. An id that no object had is found out only here,
// not while parsing.
Datum Graph::Resolve(const Datum& datum) const {
  auto* reference = std::get_if<Reference>(&datum);
  if (!reference) return datum;
  auto found = byId_.find(reference->id);
  if (found == byId_.end()) throw BadRecord("not a sound record stream: an object is missing");
  return found->second;  // never a reference itself
}

// Null for numbers, texts and nulls, and also for a reference: resolve that first.
const Holder* Graph::AsHolder(const Datum& datum) const {
  auto* child = std::get_if<Child>(&datum);
  return child ? &objects[child->index] : nullptr;
}

// Null for an array or an unknown name. Items lie in the order of the class's members, so one
// index serves both lists.
const Datum* Graph::Member(const Holder& object, std::string_view name) const {
  if (!object.classIndex) return nullptr;
  const std::vector<Class::Member>& members = classes[*object.classIndex].members;
  for (size_t i = 0; i < members.size(); i++) {
    if (members[i].name == name) return &object.items[i];
  }
  return nullptr;
}

}  // namespace tumbro::nrbf
