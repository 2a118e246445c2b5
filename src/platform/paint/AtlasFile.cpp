/*
 * Reads an atlas's index, words parted by white space, and unpacks the pixels of its pages. Open
 * builds both lists and checks them as it goes. A page only gets its path and size there; its file
 * is first read by Load. Damage found in either ends in a runtime_error.
 */
#include "platform/paint/AtlasFile.h"

#include <zstd.h>

#include <sstream>
#include <stdexcept>

#include "platform/files/Folders.h"

namespace tumbro {

namespace {

std::string ReadAll(const std::filesystem::path& path) {
  std::string bytes;
  if (auto error = ReadFile(path, bytes)) throw std::runtime_error(path.string() + ": " + error.message());
  return bytes;
}

std::istream& operator>>(std::istream& in, PictureRect& rect) {
  return in >> rect.left >> rect.top >> rect.width >> rect.height;
}

bool Lies(const PictureRect& texels, const AtlasPage& page) {
  return texels.left >= 0 && texels.top >= 0 && texels.left + texels.width <= float(page.width) &&
         texels.top + texels.height <= float(page.height);
}

}  // namespace

std::unique_ptr<uint32_t[]> AtlasPage::Load() const {
  std::string packed = ReadAll(file);
  size_t count = size_t(width) * size_t(height);
  auto pixels = std::make_unique_for_overwrite<uint32_t[]>(count);
  size_t size = ZSTD_decompress(pixels.get(), count * sizeof(uint32_t), packed.data(), packed.size());
  // zstd writes no more than the room it is given and reports errors as huge sizes, so this one
  // comparison catches broken data as well as a page of the wrong size.
  if (size != count * sizeof(uint32_t)) throw std::runtime_error(file.string() + " is damaged");
  return pixels;
}

AtlasFile AtlasFile::Open(const std::filesystem::path& index) {
  AtlasFile atlas;
  std::istringstream in(ReadAll(index));
  std::string kind, fingerprint;
  bool sound = in >> kind >> fingerprint && kind == "atlas";
  while (sound && in >> kind) {
    if (kind == "page") {
      std::string name;
      AtlasPage page;
      sound = in >> name >> page.width >> page.height && page.width > 0 && page.height > 0;
      page.file = index.parent_path() / name;
      atlas.pages.push_back(std::move(page));
    } else {
      // Any word but "page" starts a picture; the word itself isn't kept.
      Picture picture;
      in >> picture.name >> picture.page >> picture.texels >> picture.frame >> picture.trim;
      for (float& side : picture.border) in >> side;
      in >> picture.opaque >> picture.hollow;
      // A picture may only name a page listed before it. The range test must come before Lies,
      // which would otherwise read past the pages.
      sound = in && picture.page >= 0 && size_t(picture.page) < atlas.pages.size() &&
              Lies(picture.texels, atlas.pages[picture.page]);
      atlas.pictures.push_back(std::move(picture));
    }
  }
  if (!sound) throw std::runtime_error(index.string() + " is damaged");
  return atlas;
}

}  // namespace tumbro
