/*
 * Turns UTF-8 text with tags into plain text, a list of letters and a list of marks. The reader
 * goes through the text once: a tag it understands adds a mark built from the current one, and the
 * letters after it store that mark's index until the matching end brings the earlier index back.
 * Marks are only appended, so stored indexes stay valid. A tag that fails changes nothing and is
 * read as letters.
 */
#include "platform/paint/TextMarkup.h"

#include <charconv>

#include "platform/base/Services.h"
#include "platform/paint/Pictures.h"

namespace tumbro {

namespace {

// Takes one letter off the front. Damaged bytes read as U+FFFD, one each.
uint32_t TakeLetter(std::string_view& text) {
  constexpr uint32_t damaged = 0xfffd;
  auto first = uint8_t(text.front());
  // The lead byte's high bits give the length, and the mask below keeps the rest: 0xC3 0xA9 has
  // length 2, 0xC3 & 0x1F is 3, and 3 << 6 | 0x29 makes 0xE9.
  size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
  if (length == 0 || length > text.size()) return text.remove_prefix(1), damaged;
  uint32_t code = length == 1 ? first : first & (0x7f >> length);
  for (size_t i = 1; i < length; ++i) {
    // Only the lead byte is dropped, so a whole letter right after a cut one is still read.
    if ((uint8_t(text[i]) & 0xc0) != 0x80) return text.remove_prefix(1), damaged;
    code = code << 6 | (uint8_t(text[i]) & 0x3f);
  }
  text.remove_prefix(length);
  return code;
}

std::string_view Unquoted(std::string_view value) {
  if (value.size() >= 2 && (value.front() == '"' || value.front() == '\'') && value.back() == value.front()) {
    return value.substr(1, value.size() - 2);
  }
  return value;
}

bool ReadNumber(std::string_view text, float& number) {
  // The number must fill the whole text: "48px" stops early and fails, and so does an empty text.
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size();
}

class MarkupReader {
 public:
  MarkupReader(MarkedText& text, const TextStyle& style) : text_(text), style_(style) {
    text_.marks.push_back({.size = style.size});
  }

  void Read(std::string_view rest) {
    while (!rest.empty()) {
      if (rest.front() == '<') {
        size_t end = rest.find('>');
        if (end != rest.npos && ReadTag(rest.substr(1, end - 1))) {
          rest.remove_prefix(end + 1);
          continue;
        }
      }
      // After a failed tag only its opening bracket is taken, so a tag that starts right behind it
      // is still found.
      std::string_view before = rest;
      uint32_t code = TakeLetter(rest);
      if (code != '\r') Add(code, before.substr(0, before.size() - rest.size()));
    }
  }

 private:
  struct Open {
    std::string name;
    uint32_t before;  // the mark to go back to
  };

  void Add(uint32_t code, std::string_view bytes) {
    text_.letters.push_back({code, uint32_t(text_.plain.size()), now_});
    text_.plain += bytes;
  }

  bool ReadTag(std::string_view tag) {
    if (tag.starts_with('/')) return Close(tag.substr(1));
    size_t equals = tag.find('=');
    std::string_view name = tag.substr(0, equals);
    std::string_view value = equals == tag.npos ? "" : Unquoted(tag.substr(equals + 1));
    MarkedText::Mark mark = text_.marks[now_];
    if (name == "b" && value.empty()) {
      mark.bold = true;
    } else if (name == "color") {
      mark.coloured = true;
      if (!TypeOf<Colour>()->Parse(&mark.colour, value)) return false;
    } else if (name == "size") {
      if (!ReadSize(value, mark.size)) return false;
    } else if (name == "sprite" && !value.empty()) {
      // A picture has no end tag: its mark serves one letter and the earlier mark returns at once,
      // so nothing goes onto open_.
      mark.sprite = SpriteCalled(value);
      uint32_t before = Use(mark);
      Add(MarkedText::pictureLetter, "\xEF\xBF\xBC");
      now_ = before;
      return true;
    } else {
      return false;
    }
    open_.push_back({std::string(name), Use(mark)});
    return true;
  }

  bool ReadSize(std::string_view value, float& size) {
    float number = 0;
    if (value.ends_with('%')) {
      if (!ReadNumber(value.substr(0, value.size() - 1), number) || number <= 0) return false;
      // Relative to the size around it: 120% inside 48 gives 57.6, and 50% inside that gives 28.8.
      size *= number / 100;
      return true;
    }
    if (!ReadNumber(value, number) || number <= 0) return false;
    size = number;
    return true;
  }

  const Sprite* SpriteCalled(std::string_view value) {
    float number = 0;
    if (!ReadNumber(value, number)) return The<Pictures>().Find(value);
    auto index = size_t(std::max(number, 0.f));
    // With 3 sprites in the style, 1 picks the second, while 7 is out of range and is looked up as
    // the name "7".
    return The<Pictures>().Find(index < style_.sprites.size() ? style_.sprites[index] : std::string(value));
  }

  bool Close(std::string_view name) {
    // Only the innermost open tag can end; an end out of order stays in the text.
    if (open_.empty() || open_.back().name != name) return false;
    now_ = open_.back().before;
    open_.pop_back();
    return true;
  }

  uint32_t Use(const MarkedText::Mark& mark) {
    text_.marks.push_back(mark);
    return std::exchange(now_, uint32_t(text_.marks.size() - 1));
  }

  MarkedText& text_;
  const TextStyle& style_;
  std::vector<Open> open_;
  uint32_t now_ = 0;
};

}  // namespace

MarkedText MarkedText::Read(std::string_view text, const TextStyle& style) {
  MarkedText marked;
  MarkupReader(marked, style).Read(text);
  return marked;
}

}  // namespace tumbro
