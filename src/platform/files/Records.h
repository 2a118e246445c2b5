// Described records as XML and JSON. Members keep the order of their description.
//
// XML: a field is a child element unless it is marked Attribute(); a list is an element that holds one element an item,
// named like the item's type, unless it is marked Repeated(). Both ways of writing a single value are understood.
#pragma once
#include <nlohmann/json_fwd.hpp>
#include <stdexcept>
#include <string>
#include <string_view>

#include "platform/base/Describe.h"

namespace tumbro {

// Tells every mistake, one a line: "levels.xml:12: Brick has no field "Lenght" (it has …)".
struct BadRecord : std::runtime_error {
  using runtime_error::runtime_error;
};

enum class Blanks { Refused, Skipped };  // numbers, switches and choices without a text; Skipped: they stay as they are

// `source` names the text in messages. The outermost element must be called like the record's type.
void ReadXml(std::string_view text, std::string_view source, Value record, Blanks = Blanks::Refused);
std::string WriteXml(Value record);

enum class Nulls { Written, LeftOut };  // members that hold nothing

// Unknown members are skipped: an answer may know more than this version of the game.
void ReadJson(std::string_view text, std::string_view source, Value record);
std::string WriteJson(Value record, Nulls = Nulls::Written, int indent = -1);
int32_t LineOfItem(const std::string& json, size_t index);  // where an object of the outermost list begins

void FromJson(const nlohmann::json&, Value into);
nlohmann::ordered_json ToJson(Value, Nulls = Nulls::Written);

template <class T>
Value ValueOf(T& object) {
  return {TypeOf<T>(), &object};
}

template <class T>
T RecordFromXml(std::string_view text, std::string_view source, Blanks blanks = Blanks::Refused) {
  T record{};
  ReadXml(text, source, ValueOf(record), blanks);
  return record;
}

template <class T>
T RecordFromJson(std::string_view text, std::string_view source) {
  T record{};
  ReadJson(text, source, ValueOf(record));
  return record;
}

}  // namespace tumbro
