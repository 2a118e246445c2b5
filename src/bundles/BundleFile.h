// The file of a bundle: a mark, a checksum of all that follows, a table of the assets, their bytes.
#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

namespace tumbro {

struct BadBundle : std::runtime_error {
  using runtime_error::runtime_error;
};

using Assets = std::map<std::string, std::shared_ptr<const std::string>>;

std::string PackBundle(const Assets&);
Assets UnpackBundle(std::string_view file);     // throws BadBundle unless every byte is as it was packed
std::string BundleHash(std::string_view file);  // of the content: 32 hexadecimal digits

// 32 lower-case hexadecimal digits.
std::string MakeMD5(std::string_view bytes);
bool HasMD5(const std::filesystem::path&, std::string_view md5);  // false too when it can't be read

// RC4 as published. The same call enciphers and deciphers.
std::string EncryptRC4(std::string bytes, std::string_view key);

}  // namespace tumbro
