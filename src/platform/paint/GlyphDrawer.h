// Draws single glyphs, fattened or not, as coverage of 0 to 255.
#pragma once
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_STROKER_H

#include <cstdint>
#include <span>
#include <vector>

namespace tumbro {

struct GlyphPicture {
  int left = 0, top = 0;  // of the upper left pixel, from the baseline's start, y up
  int width = 0, height = 0;
  std::vector<uint8_t> coverage;
};

class GlyphDrawer {
 public:
  GlyphDrawer();
  ~GlyphDrawer();
  GlyphDrawer(const GlyphDrawer&) = delete;

  // The bytes must outlive the drawer. nullptr when they hold no such face.
  FT_Face Open(std::span<const char> file, int index);
  // `size` and `stroke` in pixels. An empty border of one pixel lies around the picture.
  GlyphPicture Draw(FT_Face, uint32_t index, float size, float stroke);

 private:
  FT_Library library_ = nullptr;
  FT_Stroker stroker_ = nullptr;
};

}  // namespace tumbro
