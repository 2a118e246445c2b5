/*
 * Gives each plain type its description: how its value is printed as text and read back through an
 * untyped address. TypeOf hands out a pointer to a static description made at first use, so the
 * pointer stays good for the rest of the run. Enumerations and records get theirs from EnumType
 * and DescribedRecord, which copy what they need into a Type by value. On top of that, Value::Find
 * follows a path from description to description down to an address, and Operation::Call parses
 * its argument by the argument type's description before it runs the method.
 */
#include "platform/base/Describe.h"

#include <cxxabi.h>

#include <charconv>
#include <cmath>
#include <cstdlib>
#include <cstring>

namespace tumbro {
namespace {

template <class T>
bool ParseNumber(const Type&, void* value, std::string_view text) {
  const char* end = text.data() + text.size();
  auto result = std::from_chars(text.data(), end, *static_cast<T*>(value));
  // The whole text must be used up: "12a" fails although 12 has been stored by then. A number out
  // of range, such as "300" for a uint8_t, fails as well.
  return result.ec == std::errc{} && result.ptr == end;
}

template <class T>
std::string PrintNumber(const Type&, const void* value) {
  // Room enough without a check: an int64_t takes at most 20 characters and the shortest exact
  // form of a double at most 24.
  char text[32];
  return {text, std::to_chars(text, text + sizeof text, *static_cast<const T*>(value)).ptr};
}

template <class T>
const Type* Number(Type::Kind kind, const char* name) {
  const char* takes = std::is_floating_point_v<T> ? "a number" : "a whole number";
  // One static for each T, so the kind and name of the first call stay; a given T must always be
  // asked for with the same ones.
  static const Type type{
      .kind = kind, .name = name, .takes = takes, .print = PrintNumber<T>, .parse = ParseNumber<T>, .bytes = sizeof(T)};
  return &type;
}

std::string PrintBool(const Type&, const void* value) {
  return *static_cast<const bool*>(value) ? "true" : "false";
}

bool ParseBool(const Type&, void* value, std::string_view text) {
  *static_cast<bool*>(value) = text == "true" || text == "1";
  return text == "true" || text == "false" || text == "1" || text == "0";
}

std::string PrintText(const Type&, const void* value) {
  return *static_cast<const std::string*>(value);
}

bool ParseText(const Type&, void* value, std::string_view text) {
  *static_cast<std::string*>(value) = text;
  return true;
}

std::string PrintEnum(const Type& type, const void* value) {
  int64_t number = type.EnumNumber(value);
  for (const Type::Member& member : type.members) {
    // Where two members share a value, the earlier one gives the name.
    if (member.value == number) return std::string(member.name);
  }
  return std::to_string(number);
}

bool ParseEnum(const Type& type, void* value, std::string_view text) {
  for (const Type::Member& member : type.members) {
    if (member.name != text) continue;
    // Reached only on an exact match, case included; an unknown name leaves the value as it was.
    type.SetEnumNumber(value, member.value);
    return true;
  }
  return false;
}

std::string PrintFloats(const float* numbers, size_t count) {
  std::string text;
  for (size_t i = 0; i < count; ++i) {
    if (i) text += ' ';
    text += TypeOf<float>()->Print(numbers + i);
  }
  return text;
}

// Numbers with spaces or commas between them.
bool ParseFloats(float* numbers, size_t count, std::string_view text) {
  for (size_t i = 0; i < count; ++i) {
    size_t start = text.find_first_not_of(i ? ", " : " ");
    // Only spaces may precede the first number, and each later one needs a separator: "1,2"
    // passes, but "1-2" stops here because "-2" follows the 1 directly.
    if (start == text.npos || (i && start == 0)) return false;
    text.remove_prefix(start);
    auto result = std::from_chars(text.data(), text.data() + text.size(), numbers[i]);
    if (result.ec != std::errc{}) return false;
    text.remove_prefix(result.ptr - text.data());
  }
  // Whatever is left besides spaces is one number too many, so "1 2 3" is no point.
  return text.find_first_not_of(' ') == text.npos;
}

std::string PrintPoint(const Type&, const void* value) {
  const Vec2& point = *static_cast<const Vec2*>(value);
  // The temporary array lives until the end of this full expression, long enough for PrintFloats
  // to read it.
  return PrintFloats(std::array{point.x, point.y}.data(), 2);
}

bool ParsePoint(const Type&, void* value, std::string_view text) {
  float numbers[2];
  if (!ParseFloats(numbers, 2, text)) return false;
  *static_cast<Vec2*>(value) = {numbers[0], numbers[1]};
  return true;
}

std::string PrintColour(const Type&, const void* value) {
  const Colour& colour = *static_cast<const Colour*>(value);
  std::array channels{colour.r, colour.g, colour.b, colour.a};
  std::string text = "#";
  for (float channel : channels) {
    float level = std::round(channel * 255);
    // Hex is used only if it reads back as exactly the same floats. 0.5 gives level 128, and 128 /
    // 255 is not 0.5, so such a colour is printed as four numbers instead. The negated range test
    // also sends NaN this way.
    if (!(level >= 0 && level <= 255) || level / 255 != channel) return PrintFloats(channels.data(), 4);
    // Seven characters mean that red, green and blue are written and this is alpha; a full one is
    // left out, as ParseColour assumes it.
    if (text.size() == 7 && level == 255) break;
    text += "0123456789ABCDEF"[int(level) / 16];
    text += "0123456789ABCDEF"[int(level) % 16];
  }
  return text;
}

bool ParseColour(const Type&, void* value, std::string_view text) {
  // Alpha stays 1 when the text has only six digits.
  float channels[4] = {1, 1, 1, 1};
  if (!text.starts_with('#')) {
    if (!ParseFloats(channels, 4, text)) return false;
  } else {
    if (text.size() != 7 && text.size() != 9) return false;
    for (size_t i = 1; i < text.size(); i += 2) {
      uint8_t level = 0;
      // Both characters must be hex digits. Positions 1, 3, 5 and 7 fill channels 0 to 3, so
      // "#FF8000" gives 1, 128 / 255, 0 and the alpha of 1.
      if (std::from_chars(&text[i], &text[i] + 2, level, 16).ptr != &text[i] + 2) return false;
      channels[i / 2] = level / 255.f;
    }
  }
  *static_cast<Colour*>(value) = {channels[0], channels[1], channels[2], channels[3]};
  return true;
}

// The first match wins. The result points into the vector and holds only while that isn't changed.
template <class Named>
const Named* FindNamed(const std::vector<Named>& all, std::string_view name) {
  for (const Named& one : all) {
    if (one.name == name) return &one;
  }
  return nullptr;
}

template <class Named>
std::string JoinNames(const std::vector<Named>& all) {
  std::string text;
  for (const Named& one : all) {
    if (!text.empty()) text += ", ";
    text += one.name;
  }
  return text;
}

// "Colour" for tumbro::Brick::Colour.
std::string LastName(const std::type_info& type) {
  char* whole = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
  // The demangler returns null on failure, and then the raw name serves; freeing null is harmless.
  // Without a colon, rfind gives npos, and adding 1 wraps to 0, which keeps the whole name.
  std::string name = whole ? whole : type.name();
  std::free(whole);
  return name.substr(name.rfind(':') + 1);
}

}  // namespace

template <>
const Type* TypeOf<int8_t>() {
  return Number<int8_t>(Type::Int8, "byte");
}
template <>
const Type* TypeOf<uint8_t>() {
  return Number<uint8_t>(Type::Uint8, "unsignedByte");
}
template <>
const Type* TypeOf<int16_t>() {
  return Number<int16_t>(Type::Int16, "short");
}
template <>
const Type* TypeOf<uint16_t>() {
  return Number<uint16_t>(Type::Uint16, "unsignedShort");
}
template <>
const Type* TypeOf<int32_t>() {
  return Number<int32_t>(Type::Int32, "int");
}
template <>
const Type* TypeOf<uint32_t>() {
  return Number<uint32_t>(Type::Uint32, "unsignedInt");
}
template <>
const Type* TypeOf<int64_t>() {
  return Number<int64_t>(Type::Int64, "long");
}
template <>
const Type* TypeOf<uint64_t>() {
  return Number<uint64_t>(Type::Uint64, "unsignedLong");
}
template <>
const Type* TypeOf<float>() {
  return Number<float>(Type::Float, "float");
}
template <>
const Type* TypeOf<double>() {
  return Number<double>(Type::Double, "double");
}

template <>
const Type* TypeOf<bool>() {
  static const Type type{.kind = Type::Bool,
                         .name = "boolean",
                         .takes = "true or false",
                         .print = PrintBool,
                         .parse = ParseBool,
                         .bytes = 1};
  return &type;
}

template <>
const Type* TypeOf<std::string>() {
  static const Type type{.kind = Type::Text, .name = "string", .takes = "text", .print = PrintText, .parse = ParseText};
  return &type;
}

template <>
const Type* TypeOf<Vec2>() {
  static const Type type = WrittenType("point", "two numbers", PrintPoint, ParsePoint);
  return &type;
}

template <>
const Type* TypeOf<Colour>() {
  static const Type type = WrittenType("colour", "#RRGGBB, #RRGGBBAA or four numbers", PrintColour, ParseColour);
  return &type;
}

template <>
const Type* TypeOf<Action>() {
  // Has neither print nor parse, so IsText() is false and an Action can't be given as text.
  static const Type type{.kind = Type::Call, .name = "operation", .takes = "an operation"};
  return &type;
}

Type WrittenType(std::string name, std::string takes, std::string (*print)(const Type&, const void*),
                 bool (*parse)(const Type&, void*, std::string_view)) {
  return {.kind = Type::Written, .name = std::move(name), .takes = std::move(takes), .print = print, .parse = parse};
}

Type EnumType(const std::type_info& of, size_t bytes, bool isSigned, std::vector<Type::Member> members) {
  Type type{.kind = Type::Enum,
            .name = LastName(of),
            .print = PrintEnum,
            .parse = ParseEnum,
            .bytes = bytes,
            .isSigned = isSigned};
  // Must come before the move, which empties the list of names.
  type.takes = "one of " + JoinNames(members);
  type.members = std::move(members);
  return type;
}

// The base's offsets are taken over unchanged, which holds only for a base that begins where the
// record does. As its entries come first, a field of the same name in the descendant is not found
// by FindField.
Type DescribedRecord(std::string name, std::vector<Field> fields, std::vector<Operation> operations, const Type* base) {
  Type type{.kind = Type::Record, .name = std::move(name)};
  if (base) {
    type.fields = base->fields;
    type.operations = base->operations;
  }
  type.fields.insert(type.fields.end(), fields.begin(), fields.end());
  type.operations.insert(type.operations.end(), operations.begin(), operations.end());
  return type;
}

const Field* Type::FindField(std::string_view wanted) const {
  return FindNamed(fields, wanted);
}
const Operation* Type::FindOperation(std::string_view wanted) const {
  return FindNamed(operations, wanted);
}
std::string NamesOf(const std::vector<Field>& fields) {
  return JoinNames(fields);
}
std::string NamesOf(const std::vector<Operation>& operations) {
  return JoinNames(operations);
}

int64_t Type::EnumNumber(const void* value) const {
  int64_t number = 0;
  std::memcpy(&number, value, bytes);  // little-endian, as every device the game runs on
  int unused = 64 - int(bytes) * 8;
  // Shifting up and back down spreads the sign bit. A one-byte -1 is read as 255; with 56 unused
  // bits it becomes -1 again.
  return isSigned ? number << unused >> unused : number;
}

// Writes only the low bytes of the number, so neighbouring members stay untouched.
void Type::SetEnumNumber(void* value, int64_t number) const {
  std::memcpy(value, &number, bytes);
}

// Needs an operation with an argument; Call gets here only through read_, which is set together
// with it. Types that aren't text, such as records, are refused.
bool Operation::ReadArgument(void* value, std::string_view text) const {
  const Type& type = *argument();
  return type.IsText() && type.Parse(value, text);
}

bool Operation::Call(void* record, std::string_view text) const {
  if (!run_) return false;
  if (read_) return read_(*this, record, text);
  // Without an argument to take it, text is refused rather than ignored.
  if (!text.empty()) return false;
  run_(record, method_, nullptr);
  return true;
}

Value Value::Find(std::string_view path) const {
  Value found = *this;
  // Optionals take no step in the path: they are opened here, nested ones too, and an empty one
  // ends the search.
  while (found && found.type->kind == Type::Optional) {
    found = found.type->size(found.at) ? Value{found.type->element(), found.type->at(found.at, 0)} : Value{};
  }
  if (path.empty() || !found) return found;
  size_t dot = std::min(path.find('.'), path.size());
  std::string_view step = path.substr(0, dot);
  // At the last step there is no dot, and the limit keeps substr from throwing; the rest is then
  // empty and the next Find returns the value itself.
  std::string_view rest = path.substr(std::min(dot + 1, path.size()));
  const Type& type = *found.type;
  if (type.kind == Type::Record) {
    const Field* field = type.FindField(step);
    return field ? Value{field->type(), field->In(found.at)}.Find(rest) : Value{};
  }
  if (type.kind == Type::List) {
    uint32_t index = 0;
    // Parsing as unsigned rejects "-1" and "x" before the index is compared with the size.
    bool there = TypeOf<uint32_t>()->Parse(&index, step) && index < type.size(found.at);
    return there ? Value{type.element(), type.at(found.at, index)}.Find(rest) : Value{};
  }
  Value inner;
  if (type.kind == Type::Dictionary && type.key()->IsText()) {
    type.visit(found.at, [&](const void* key, void* value) {
      // Keys are compared as printed, so the number 7 is found by "7" but not by "07". This visits
      // the whole dictionary, and a key containing a dot can't be reached, since the step ends at
      // the first one.
      if (type.key()->Print(key) == step) inner = {type.element(), value};
    });
  }
  return inner ? inner.Find(rest) : Value{};
}

}  // namespace tumbro
