#pragma once

#include <cstdint>
#include <cstdio>
#include <string>

// Of everything that something is made from: tells whether it must be made again.
class Fingerprint {
 public:
  void Add(const std::string& text) {
    for (unsigned char byte : text) value_ = (value_ ^ byte) * 0x100000001b3;
    value_ = (value_ ^ text.size()) * 0x100000001b3;
  }
  std::string Text() const {
    char text[17];
    std::snprintf(text, sizeof text, "%016llx", static_cast<unsigned long long>(value_));
    return text;
  }

 private:
  uint64_t value_ = 0xcbf29ce484222325;
};
