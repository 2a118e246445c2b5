/*
 * Turns raw bytes into Base64 and back with OpenSSL's block coder, and hands both directions to
 * the type description, so that a record's text form and a direct call give the same result.
 */
#include "platform/files/Bytes.h"

#include <openssl/evp.h>

#include <climits>

namespace tumbro {
namespace {

std::string Print(const Type&, const void* value) {
  return ToBase64(static_cast<const Bytes*>(value)->data);
}

bool Parse(const Type&, void* value, std::string_view text) {
  std::optional<std::string> data = FromBase64(text);
  // Text that isn't Base64 leaves the old bytes as they were.
  if (data) static_cast<Bytes*>(value)->data = std::move(*data);
  return data.has_value();
}

}  // namespace

std::string ToBase64(std::string_view bytes) {
  // Four characters for each begun group of three: 4 bytes take (4 + 2) / 3 * 4 = 8, and one more
  // for the zero, which the returned length doesn't count.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // a zero follows the text
  text.resize(EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()), reinterpret_cast<const uint8_t*>(bytes.data()),
                              int(bytes.size())));
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  size_t padding = text.ends_with("==") ? 2 : text.ends_with('=');
  // "TQ==" has its first '=' at 2 = 4 - 2, so it passes, decodes to 3 bytes and is cut to 1.
  // Without any '=' `find` gives `npos`, larger than all positions.
  if (text.size() % 4 || text.size() > INT_MAX || text.find('=') < text.size() - padding) return {};
  std::string bytes(text.size() / 4 * 3, '\0');
  int size = EVP_DecodeBlock(reinterpret_cast<uint8_t*>(bytes.data()), reinterpret_cast<const uint8_t*>(text.data()),
                             int(text.size()));
  // Less comes back when there was white space at an end, which the decoder skips, and -1 for a
  // wrong character.
  if (size != int(bytes.size())) return {};
  bytes.resize(size - padding);
  return bytes;
}

Type Bytes::Describe() {
  return WrittenType("base64Binary", "Base64 text", Print, Parse);
}

}  // namespace tumbro
