// Writes messages one after another, so that a reader can tell them apart: a byte for the kind, the length in four,
// then what was written. Numbers begin with their low byte; a text is its length in bytes, again in four, and its
// UTF-8.
#pragma once
#include <bit>
#include <concepts>
#include <cstdint>
#include <ostream>
#include <string>
#include <string_view>
#include <type_traits>

namespace tumbro {

class PacketWriter {
 public:
  void BeginMessage(uint8_t kind) {
    message_ = kind;
    packet_.clear();
  }

  template <class T>
  requires std::is_arithmetic_v<T>
  void Write(T value) {
    static_assert(std::endian::native == std::endian::little);
    packet_.append(reinterpret_cast<const char*>(&value), sizeof value);
  }
  void Write(std::string_view text) {
    Write(uint32_t(text.size()));
    packet_ += text;
  }
  void WriteBytes(std::string_view bytes) { packet_ += bytes; }

  void EndMessage(std::ostream& stream) {
    std::string payload = std::move(packet_);
    BeginMessage(message_);
    Write(message_);
    Write(uint32_t(payload.size()));
    stream << packet_ << payload;
    BeginMessage(0);
  }

 private:
  uint8_t message_ = 0;
  std::string packet_;
};

}  // namespace tumbro
