#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

namespace tumbro {

struct PictureRect {
  float left = 0, top = 0, width = 0, height = 0;
};

// A picture on an atlas page. `frame` and `trim` are in art pixels, y down: the drawing's whole window, and the
// part of it that `texels` show. `border` (left, top, right, bottom) stays whole when the frame is stretched.
struct Picture {
  std::string name;
  int page = 0;
  PictureRect texels;
  PictureRect frame;
  PictureRect trim;
  float border[4] = {};
  PictureRect opaque;   // the largest part that lets nothing through, in texels of this picture
  bool hollow = false;  // nothing lies between the borders

  bool Stretches() const { return border[0] + border[1] + border[2] + border[3] > 0; }
};

struct AtlasPage {
  // Every page has a white block here, for filled shapes.
  static constexpr PictureRect white = {2, 2, 8, 8};

  std::filesystem::path file;
  int width = 0, height = 0;

  // Reads the pixels: rows of premultiplied ARGB8888 without gaps. May be called on any thread.
  // Throws std::runtime_error when the file is missing or damaged.
  std::unique_ptr<uint32_t[]> Load() const;
};

// The index of an atlas as the build wrote it.
struct AtlasFile {
  std::vector<Picture> pictures;
  std::vector<AtlasPage> pages;

  // Throws std::runtime_error when the index is missing or damaged.
  static AtlasFile Open(const std::filesystem::path& index);
};

}  // namespace tumbro
