// Bytes that mean nothing to the record that holds them. Written as Base64 where a record becomes text.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "platform/base/Describe.h"

namespace tumbro {

struct Bytes {
  std::string data;

  bool operator==(const Bytes&) const = default;
  static Type Describe();
};

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // nothing when it isn't Base64

}  // namespace tumbro
