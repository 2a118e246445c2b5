/*
 * Writes and reads the bundle format, and has the MD5 and RC4 helpers that go with such files. A
 * file is 8 bytes of mark, 16 of checksum, then the content from byte 24: the number of assets,
 * and for each one the length of its name, the name, the length of its bytes, the bytes. Packing
 * builds the content first because the checksum before it covers all of it; unpacking checks mark
 * and checksum before it believes a single length.
 */
#include "bundles/BundleFile.h"

#include <openssl/evp.h>

#include <array>
#include <numeric>

#include "platform/files/Folders.h"

namespace tumbro {
namespace {

constexpr std::string_view mark = "TUMBRO1\n";
constexpr size_t checksumBytes = 16;

std::string Digest(const EVP_MD* kind, std::string_view bytes) {
  // Room for the longest digest OpenSSL has; the resize cuts it to what this kind wrote, 32 bytes
  // for SHA-256 and 16 for MD5.
  std::string digest(EVP_MAX_MD_SIZE, '\0');
  unsigned length = 0;
  if (!EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<unsigned char*>(digest.data()), &length, kind,
                  nullptr)) {
    throw std::runtime_error("no checksums on this machine");
  }
  digest.resize(length);
  return digest;
}

std::string Checksum(std::string_view bytes) {
  return Digest(EVP_sha256(), bytes).substr(0, checksumBytes);
}

std::string Hexadecimal(std::string_view bytes) {
  std::string text;
  for (unsigned char byte : bytes) {
    text += "0123456789abcdef"[byte >> 4];
    text += "0123456789abcdef"[byte & 15];
  }
  return text;
}

// Four bytes, the lowest first: 258 becomes 02 01 00 00. A number has to fit in 32 bits.
void AddNumber(std::string& file, size_t number) {
  for (int shift = 0; shift < 32; shift += 8) file += char(number >> shift);
}

// Hands out views into the file and copies nothing, so the file's bytes must outlive the reader
// and all it has given.
class Reader {
 public:
  explicit Reader(std::string_view rest) : rest_(rest) {}

  std::string_view Take(size_t count) {
    // Lengths come from the file itself, so one that points past the end is refused here, before a
    // view is made of it.
    if (count > rest_.size()) throw BadBundle("it ends too early");
    std::string_view taken = rest_.substr(0, count);
    rest_.remove_prefix(count);
    return taken;
  }
  uint32_t Number() {
    uint32_t number = 0;
    int shift = 0;
    for (unsigned char byte : Take(4)) {
      number |= uint32_t(byte) << shift;
      shift += 8;
    }
    return number;
  }
  bool AtEnd() const { return rest_.empty(); }

 private:
  std::string_view rest_;
};

}  // namespace

// The map is sorted by name, so equal assets give equal files and equal hashes, in whatever order
// they were added.
std::string PackBundle(const Assets& assets) {
  std::string content;
  AddNumber(content, assets.size());
  for (const auto& [name, bytes] : assets) {
    AddNumber(content, name.size());
    content += name;
    AddNumber(content, bytes->size());
    content += *bytes;
  }
  return std::string(mark) + Checksum(content) + content;
}

Assets UnpackBundle(std::string_view file) {
  Reader reader(file);
  if (reader.Take(mark.size()) != mark) throw BadBundle("this is no bundle");
  std::string_view checksum = reader.Take(checksumBytes);
  // The two calls of Take before have proved that the file has these 24 bytes, so substr can't
  // throw.
  if (Checksum(file.substr(mark.size() + checksumBytes)) != checksum) throw BadBundle("it is damaged");
  Assets assets;
  for (uint32_t left = reader.Number(); left > 0; --left) {
    std::string name(reader.Take(reader.Number()));
    // The inner call reads the length before the outer one takes as many bytes. When a name comes
    // twice, the later asset replaces the earlier.
    assets[name] = std::make_shared<const std::string>(reader.Take(reader.Number()));
  }
  if (!reader.AtEnd()) throw BadBundle("something follows its end");
  return assets;
}

// Reads the checksum that is stored in the file and doesn't compute it, so it vouches for nothing:
// UnpackBundle does the comparing. A file shorter than the mark makes substr throw
// std::out_of_range.
std::string BundleHash(std::string_view file) {
  return Hexadecimal(file.substr(mark.size(), checksumBytes));
}

std::string MakeMD5(std::string_view bytes) {
  return Hexadecimal(Digest(EVP_md5(), bytes));
}

// The comparison is by character, so an MD5 in capitals doesn't match.
bool HasMD5(const std::filesystem::path& path, std::string_view md5) {
  std::string bytes;
  return !ReadFile(path, bytes) && MakeMD5(bytes) == md5;
}

std::string EncryptRC4(std::string bytes, std::string_view key) {
  // The key schedule takes i modulo the key's length, which would divide by zero for an empty key.
  if (key.empty()) throw BadBundle("there is no key for it");
  std::array<uint8_t, 256> state;
  std::iota(state.begin(), state.end(), 0);
  for (size_t i = 0, j = 0; i < state.size(); ++i) {
    j = (j + state[i] + uint8_t(key[i % key.size()])) % state.size();
    std::swap(state[i], state[j]);
  }
  // Both wrap from 255 to 0 by their type, the modulo 256 that RC4 needs. The sum in the index is
  // an int, so it's cut by hand: 200 + 100 gives 44.
  uint8_t i = 0, j = 0;
  for (char& byte : bytes) {
    j += state[++i];
    std::swap(state[i], state[j]);
    byte ^= char(state[uint8_t(state[i] + state[j])]);
  }
  return bytes;
}

}  // namespace tumbro
