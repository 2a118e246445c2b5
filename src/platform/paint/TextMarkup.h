// Reads <color=#FF6060>, <size=48>, <size=120%>, <b>, <sprite=icons/gem>, <sprite=0> and their ends out of a text.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/paint/TextLayout.h"

namespace tumbro {

struct MarkedText {
  static constexpr uint32_t pictureLetter = 0xfffc;

  struct Mark {
    float size = 0;
    bool bold = false;
    bool coloured = false;
    Colour colour{};
    const Sprite* sprite = nullptr;
    bool operator==(const Mark&) const = default;
  };
  struct Letter {
    uint32_t code;
    uint32_t byte;  // in `plain`
    uint32_t mark;
  };

  std::string plain;
  std::vector<Letter> letters;
  std::vector<Mark> marks;

  // What is no known tag stays in the text.
  static MarkedText Read(std::string_view text, const TextStyle&);
};

}  // namespace tumbro
