// What a report says besides its name. Who receives it tells the text "7" from the number 7.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/files/Numbers.h"

namespace tumbro {

using PropertyValue = std::variant<int64_t, double, bool, std::string, std::vector<std::string>>;
struct Property {
  std::string name;
  PropertyValue value;
};
using Properties = std::vector<Property>;  // in this order, each name once

std::string ToJson(const Properties&);

// One that is always sent as text, whatever it is made of. Without a text its whole event is dropped.
struct TextProperty {
  std::string name;
  std::optional<std::string> text;

  template <class T>
  TextProperty(std::string name, const T& value) : name(std::move(name)), text(TextOf(value)) {}

 private:
  template <class T>
  static std::optional<std::string> TextOf(const T& value) {
    if constexpr (std::is_same_v<T, bool>) {
      return value ? "True" : "False";
    } else if constexpr (std::is_arithmetic_v<T>) {
      return FormatNumber(value);
    } else if constexpr (std::is_enum_v<T>) {
      return TypeOf<T>()->Print(&value);
    } else {
      return value;
    }
  }
};
using TextProperties = std::vector<TextProperty>;
using NumberProperties = std::vector<std::pair<std::string_view, int32_t>>;

}  // namespace tumbro
