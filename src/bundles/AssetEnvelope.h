// The envelope of every body between the game and the asset server: a fresh AES key that only the receiver can read,
// then the text in counter mode.
#pragma once
#include <stdexcept>
#include <string>
#include <string_view>

namespace tumbro {

struct BadAssetEnvelope : std::runtime_error {
  using runtime_error::runtime_error;
};

class AssetEnvelope {
 public:
  // Keys as Base64: the server's is a SubjectPublicKeyInfo, the client's an RSAPrivateKey.
  AssetEnvelope(std::string serverKey, std::string clientKey)
      : serverKey_(std::move(serverKey)), clientKey_(std::move(clientKey)) {}

  // Both throw BadAssetEnvelope.
  std::string encContent(std::string_view text) const;
  std::string decContent(std::string_view envelope) const;

 private:
  std::string serverKey_, clientKey_;
};

}  // namespace tumbro
