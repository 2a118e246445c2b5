/*
 * Wraps a text for the way to the server and unwraps what comes back. An envelope is 32 random
 * bytes, which serve as key and vector, then the encrypted text, filled up with zero bytes to
 * whole blocks. Both directions go through Run, and each failure is thrown as BadEnvelope.
 */
#include "persistence/servers/NetEnc.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>

namespace tumbro {
namespace {

constexpr size_t block = 16;  // bytes: the key, the vector and a step of the cipher

// AES-128 in cipher feedback mode, a whole block fed back.
std::string Run(bool encrypt, std::string_view keyAndVector, std::string_view input) {
  std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  auto* key = reinterpret_cast<const unsigned char*>(keyAndVector.data());
  // In this mode the output is as long as the input, so the buffer fits exactly.
  std::string output(input.size(), '\0');
  int written = 0;
  bool done = cipher && EVP_CipherInit_ex(cipher.get(), EVP_aes_128_cfb128(), nullptr, key, key + block, encrypt) &&
              EVP_CipherUpdate(cipher.get(), reinterpret_cast<unsigned char*>(output.data()), &written,
                               reinterpret_cast<const unsigned char*>(input.data()), int(input.size()));
  if (!done) throw BadEnvelope("the cipher fails");
  return output;
}

}  // namespace

std::string NetEnc::encContent(std::string_view text) {
  std::string envelope(2 * block, '\0');
  if (RAND_bytes(reinterpret_cast<unsigned char*>(envelope.data()), int(envelope.size())) != 1) {
    throw BadEnvelope("no random bytes");
  }
  std::string padded(text);
  // Rounds up: 20 bytes become 35 / 16 * 16 = 32, while 16 stay 16.
  padded.resize((text.size() + block - 1) / block * block);
  return envelope + Run(true, envelope, padded);
}

std::string NetEnc::decContent(std::string_view envelope) {
  if (envelope.size() < 2 * block || envelope.size() % block) throw BadEnvelope("this is no envelope");
  std::string text = Run(false, envelope.substr(0, 2 * block), envelope.substr(2 * block));
  // If only zero bytes are left, npos + 1 is 0 and the text becomes empty.
  text.erase(text.find_last_not_of('\0') + 1);
  return text;
}

}  // namespace tumbro
