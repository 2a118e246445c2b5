#pragma once
#include <cstdint>
#include <string>

namespace tumbro {

std::string MissingGems(int32_t price);  // says how many; empty when there are enough

}  // namespace tumbro
