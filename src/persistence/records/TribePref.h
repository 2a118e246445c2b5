// The village's record: texts and numbers in numbered slots, whose meaning the village knows.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Describe.h"

namespace tumbro {

struct TribePref {
  std::vector<std::string> stringData = std::vector<std::string>(10);
  std::vector<float> floatData = std::vector<float>(3);

  bool IsValid() const { return !stringData.empty() && !floatData.empty(); }

  static Type Describe();
};

}  // namespace tumbro
