/*
 * Reads JSON into records and writes them as JSON, led by the type descriptions alone. `Read` goes
 * down through lists, dictionaries, records and optionals, and `ReadSingle` hands each single
 * value to its type as text; `ToJson` takes the same way back. What doesn't fit ends in `Refuse`,
 * which throws with the path to the value, and `ReadJson` puts the source before it. `LineOfItem`
 * parses a text once more, just to find a line.
 */
#include <algorithm>
#include <cctype>
#include <nlohmann/json.hpp>
#include <sstream>
#include <tuple>

#include "platform/files/Records.h"

namespace tumbro {
namespace {

// What is read may have any number of members: `ordered_json` looks through all of them for each.
using Json = nlohmann::json;
using OrderedJson = nlohmann::ordered_json;

// `path` leads to the value, for the message: "cards.3.id".
void Read(const Json& json, Value into, const std::string& path);

[[noreturn]] void Refuse(const std::string& path, const Type& type, const Json& json) {
  static const std::pair<Type::Kind, const char*> shapes[] = {
      {Type::Record, "an object"}, {Type::Dictionary, "an object"}, {Type::List, "a list"}};
  std::string takes = type.takes;
  for (auto& [kind, name] : shapes) {
    if (type.kind == kind) takes = name;
  }
  std::string found = json.is_object() ? "{…}" : "[…]";  // a hostile text may be nested too deeply to be written
  // Single values, `{}` and `[]` have no depth and are written out. Broken UTF-8 is replaced, else
  // `dump` would throw its own error instead of this message.
  if (json.empty() || !json.is_structured()) found = json.dump(-1, ' ', false, Json::error_handler_t::replace);
  if (found.size() > 60) found = found.substr(0, 60) + "…";
  throw BadRecord((path.empty() ? "it" : path) + " takes " + takes + ", not " + found);
}

// Servers don't agree with themselves about capitals.
const Field* FieldCalled(const Type& type, std::string_view name) {
  // An exact match goes first, so fields that differ only in capitals can still be told apart.
  if (const Field* exact = type.FindField(name)) return exact;
  auto same = [](char a, char b) { return std::tolower(uint8_t(a)) == std::tolower(uint8_t(b)); };
  for (const Field& field : type.fields) {
    // With both ends given, `equal` also compares the lengths: "id" doesn't match "idle".
    if (std::equal(field.name.begin(), field.name.end(), name.begin(), name.end(), same)) return &field;
  }
  return nullptr;
}

void ReadSingle(const Json& json, Value into, const std::string& path) {
  const Type& type = *into.type;
  // A text goes on and takes null as "".
  if (json.is_null() && type.kind != Type::Text) return;  // keeps what the record starts with
  // An enum may come as a number, which skips `Parse`, or as a string, which goes through it.
  if (type.kind == Type::Enum && json.is_number_integer()) return type.SetEnumNumber(into.at, json.get<int64_t>());
  if (json.is_structured()) Refuse(path, type, json);
  std::string text = json.is_string() ? json.get<std::string>() : json.is_null() ? "" : json.dump();
  // 5.0 is dumped as "5.0" and reaches `Parse` as "5", just as 5 does.
  if (json.is_number_float() && text.ends_with(".0")) text.resize(text.size() - 2);  // a whole number after all
  if (!type.Parse(into.at, text)) Refuse(path, type, json);
}

void Read(const Json& json, Value into, const std::string& path) {
  const Type& type = *into.type;
  auto inner = [&](const std::string& name) { return path.empty() ? name : path + '.' + name; };
  if (type.IsText()) return ReadSingle(json, into, path);
  // Comes before the look at null, so null clears a list, while a number that is null keeps its
  // value. What was there before doesn't mix with what is read.
  if (type.clear) type.clear(into.at);
  if (json.is_null()) return;
  // The path stays the same, as an optional is no level of its own in the text.
  if (type.kind == Type::Optional) return Read(json, {type.element(), type.append(into.at)}, path);
  if (type.kind == Type::List ? !json.is_array() : !json.is_object()) Refuse(path, type, json);

  if (type.kind == Type::List) {
    for (size_t i = 0; i < json.size(); ++i) {
      Read(json[i], {type.element(), type.append(into.at)}, inner(std::to_string(i)));
    }
    return;
  }
  for (auto& [name, member] : json.items()) {
    if (type.kind == Type::Dictionary) {
      // Names in JSON are strings whatever the key's type is, so that type parses them. No value
      // back means that it refused the name.
      void* value = type.insert(into.at, [&](void* key) { return type.key()->Parse(key, name); });
      if (!value) Refuse(inner(name) + " as a key", *type.key(), name);
      Read(member, {type.element(), value}, inner(name));
    } else if (const Field* field = FieldCalled(type, name)) {
      // Members without a field are passed over, and fields without a member keep what they have.
      Read(member, {field->type(), field->In(into.at)}, inner(name));
    }
  }
}

// Only an optional can count as nothing: an empty list or text is still written.
bool HoldsNothing(Value value) {
  return value.type->kind == Type::Optional && !value.type->size(value.at);
}

}  // namespace

void FromJson(const Json& json, Value into) {
  Read(json, into, "");
}

void ReadJson(std::string_view text, std::string_view source, Value record) {
  try {
    // Parsed completely before the first value is set: bad syntax leaves the record untouched,
    // while a value that doesn't fit may leave it half read.
    FromJson(Json::parse(text), record);
  } catch (const Json::exception& error) {
    throw BadRecord(std::string(source) + ": " + error.what());
  } catch (const BadRecord& error) {
    throw BadRecord(std::string(source) + ": " + error.what());
  }
}

int32_t LineOfItem(const std::string& json, size_t index) {
  std::istringstream in(json);
  std::streamoff at = 0;
  auto see = [&](int depth, Json::parse_event_t event, const Json&) {
    if (depth == 1 && event == Json::parse_event_t::object_start && index-- == 0) at = in.tellg();
    return true;
  };
  std::ignore = Json::parse(in, see);
  return 1 + int32_t(std::count(json.begin(), json.begin() + at, '\n'));
}

OrderedJson ToJson(Value value, Nulls nulls) {
  const Type& type = *value.type;
  if (type.kind == Type::Enum) return type.EnumNumber(value.at);
  if (type.kind == Type::Text || type.kind == Type::Written) return type.Print(value.at);
  if (type.IsText()) {
    // Without exceptions: text that isn't JSON comes back as discarded and is written as null.
    // Widened directly, the float 0.1 would become 0.10000000149011612.
    OrderedJson number = OrderedJson::parse(type.Print(value.at), nullptr, false);  // a float in its shortest form, too
    if (type.kind == Type::Float || type.kind == Type::Double) {
      if (number.is_number()) return number.get<double>();  // "5.0", not "5"
    }
    return number.is_discarded() ? OrderedJson() : number;  // JSON knows no infinity
  }
  if (type.kind == Type::Optional && type.size(value.at)) return ToJson({type.element(), type.at(value.at, 0)}, nulls);

  // Stays null for an empty optional, which none of the branches below takes.
  OrderedJson json;
  auto add = [&](const std::string& name, Value member) {
    if (nulls == Nulls::LeftOut && HoldsNothing(member)) return;
    // Appends directly, as the ordered object would first compare the name with all before it.
    // `json` must already be an object here, else `get_ref` throws.
    json.get_ref<OrderedJson::object_t&>().emplace_back(name, ToJson(member, nulls));  // names are never twice the same
  };
  if (type.kind == Type::List) {
    json = OrderedJson::array();
    for (size_t i = 0; i < type.size(value.at); ++i) {
      // Null items are written even with `Nulls::LeftOut`, else those after them would move up.
      json.push_back(ToJson({type.element(), type.at(value.at, i)}, nulls));
    }
  } else if (type.kind == Type::Dictionary) {
    json = OrderedJson::object();
    type.visit(value.at, [&](const void* key, void* held) { add(type.key()->Print(key), {type.element(), held}); });
  } else if (type.kind == Type::Record) {
    json = OrderedJson::object();
    for (const Field& field : type.fields) add(std::string(field.name), {field.type(), field.In(value.at)});
  }
  return json;
}

std::string WriteJson(Value record, Nulls nulls, int indent) {
  return ToJson(record, nulls).dump(indent, ' ', false, OrderedJson::error_handler_t::replace);
}

}  // namespace tumbro
