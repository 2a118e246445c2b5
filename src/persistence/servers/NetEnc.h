// The envelope of every body between the game and its server: key, initialisation vector, ciphertext. The key travels
// along, so the secrecy is the secure connection's.
#pragma once
#include <stdexcept>
#include <string>
#include <string_view>

namespace tumbro {

struct BadEnvelope : std::runtime_error {
  using runtime_error::runtime_error;
};

class NetEnc {
 public:
  static std::string encContent(std::string_view text);
  static std::string decContent(std::string_view envelope);  // throws BadEnvelope
  static std::string getContentType() { return "application/octet-stream"; }
};

}  // namespace tumbro
