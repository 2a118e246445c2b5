/*
 * Seals and opens the bodies exchanged with the asset server. Sealing draws a random AES key,
 * wraps it with the server's RSA key and puts the wrapped key in front of the enciphered text;
 * opening cuts the envelope at the length of the client's RSA key, unwraps the front and deciphers
 * the rest. Both parse their RSA key anew on each call, so no state is shared between calls.
 */
#include "bundles/AssetEnvelope.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/rsa.h>
#include <openssl/x509.h>

#include <memory>

#include "platform/files/Bytes.h"

namespace tumbro {
namespace {

constexpr size_t keyBytes = 16;

// Turns a C function that frees into a deleter type, so the OpenSSL objects are also freed when an
// exception leaves a method half way.
template <class T, void (*free)(T*)>
struct Free {
  void operator()(T* gone) const { free(gone); }
};
using Key = std::unique_ptr<EVP_PKEY, Free<EVP_PKEY, EVP_PKEY_free>>;
using Exchange = std::unique_ptr<EVP_PKEY_CTX, Free<EVP_PKEY_CTX, EVP_PKEY_CTX_free>>;
using Cipher = std::unique_ptr<EVP_CIPHER_CTX, Free<EVP_CIPHER_CTX, EVP_CIPHER_CTX_free>>;

const unsigned char* Raw(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

unsigned char* Raw(std::string& text) {
  return reinterpret_cast<unsigned char*>(text.data());
}

template <class Read>
Key ReadKey(const std::string& base64, Read read) {
  // Text that isn't Base64 becomes empty DER, which gives no key, so both faults end in the same
  // exception below.
  std::string der = FromBase64(base64).value_or("");
  // The d2i functions move the pointer they are given past what they read, so they get this one
  // and not the string's own.
  const unsigned char* start = Raw(der);
  Key key(read(&start, long(der.size())));
  if (!key) throw BadAssetEnvelope("a key for the asset server can't be read");
  return key;
}

// OAEP with SHA-1.
template <class Init, class Run>
std::string Exchanged(EVP_PKEY* key, std::string_view input, Init init, Run run) {
  Exchange exchange(EVP_PKEY_CTX_new(key, nullptr));
  // Goes in as the room there is and comes back as the bytes written. With a 2048-bit key both are
  // 256 when a key is wrapped, but unwrapping a 16-byte key gives back 16, hence the resize at the
  // end.
  size_t length = size_t(EVP_PKEY_get_size(key));
  std::string output(length, '\0');
  bool done = exchange && init(exchange.get()) > 0 &&
              EVP_PKEY_CTX_set_rsa_padding(exchange.get(), RSA_PKCS1_OAEP_PADDING) > 0 &&
              run(exchange.get(), Raw(output), &length, Raw(input), input.size()) > 0;
  if (!done) throw BadAssetEnvelope("the envelope is for another key");
  output.resize(length);
  return output;
}

// AES-128 in counter mode, counted from 1. Both ways are the same.
std::string Count(std::string_view key, std::string_view input) {
  // The count may start at the same value each time only because encContent draws a new key for
  // each envelope. Two texts under one key would share their key stream.
  const unsigned char first[keyBytes] = {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1};
  Cipher cipher(EVP_CIPHER_CTX_new());
  std::string output(input.size(), '\0');
  int written = 0;
  bool done = cipher && EVP_EncryptInit_ex(cipher.get(), EVP_aes_128_ctr(), nullptr, Raw(key), first) &&
              EVP_EncryptUpdate(cipher.get(), Raw(output), &written, Raw(input), int(input.size()));
  if (!done) throw BadAssetEnvelope("the cipher fails");
  return output;
}

}  // namespace

std::string AssetEnvelope::encContent(std::string_view text) const {
  Key server = ReadKey(serverKey_, [](auto... der) { return d2i_PUBKEY(nullptr, der...); });
  std::string key(keyBytes, '\0');
  if (RAND_bytes(Raw(key), int(key.size())) != 1) throw BadAssetEnvelope("no random bytes");
  return Exchanged(server.get(), key, EVP_PKEY_encrypt_init, EVP_PKEY_encrypt) + Count(key, text);
}

std::string AssetEnvelope::decContent(std::string_view envelope) const {
  Key client = ReadKey(clientKey_, [](auto... der) { return d2i_PrivateKey(EVP_PKEY_RSA, nullptr, der...); });
  // RSA output is as long as the modulus, so this is where the text begins: with a 2048-bit key an
  // envelope of 300 bytes has 256 of wrapped key and 44 of text. One of exactly 256 holds an empty
  // text.
  size_t wrapped = size_t(EVP_PKEY_get_size(client.get()));
  if (envelope.size() < wrapped) throw BadAssetEnvelope("this is no envelope");
  std::string key = Exchanged(client.get(), envelope.substr(0, wrapped), EVP_PKEY_decrypt_init, EVP_PKEY_decrypt);
  // AES-128 reads 16 bytes from the pointer without knowing the string's length, so a shorter key
  // would be read past its end.
  if (key.size() != keyBytes) throw BadAssetEnvelope("its key has another length");
  return Count(key, envelope.substr(wrapped));
}

}  // namespace tumbro
