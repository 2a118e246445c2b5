#pragma once
#include <algorithm>

namespace tumbro {

// The first thing in a list that fits; null when none does.
template <class List, class Fits>
auto FirstOf(List& list, Fits fits) {
  auto found = std::find_if(list.begin(), list.end(), fits);
  return found == list.end() ? nullptr : &*found;
}

}  // namespace tumbro
