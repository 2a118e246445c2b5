/*
 * Draws single glyphs with FreeType into pictures of one byte of coverage per pixel. Draw loads
 * the outline, widens a copy of it if a stroke is wanted, and merges the bitmaps of both into one
 * picture with an empty margin. A glyph that can't be loaded or has no extent gives a picture
 * without coverage.
 */
#include "platform/paint/GlyphDrawer.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include FT_GLYPH_H

namespace tumbro {

namespace {

// Frees the glyph on each way out of Draw. Rendering replaces the outline by a bitmap in the same
// pointer, so this frees whichever is there last.
struct GlyphKeeper {
  FT_Glyph glyph = nullptr;
  ~GlyphKeeper() {
    if (glyph) FT_Done_Glyph(glyph);
  }
};

// Lays the bitmap's coverage into the picture, the stronger one wins.
void Merge(GlyphPicture& picture, const FT_BitmapGlyph from) {
  const FT_Bitmap& bitmap = from->bitmap;
  for (unsigned y = 0; y < bitmap.rows; ++y) {
    const uint8_t* source = bitmap.buffer + std::ptrdiff_t(y) * bitmap.pitch;
    // Both tops count upwards from the baseline: with the picture's at 11 and the bitmap's at 10,
    // its first row goes to row 1, below the margin.
    int row = picture.top - from->top + int(y);
    uint8_t* target = &picture.coverage[size_t(row * picture.width + from->left - picture.left)];
    for (unsigned x = 0; x < bitmap.width; ++x) target[x] = std::max(target[x], source[x]);
  }
}

// Wide outlines leave pinholes where they meet inside a letter's bowl: a gap of a few pixels, covered all round.
void FillPinholes(GlyphPicture& picture) {
  constexpr int reach = 4;
  auto& coverage = picture.coverage;
  auto covered = [&](size_t from, std::ptrdiff_t step) {
    for (int i = 1; i <= reach; ++i) {
      if (coverage[size_t(std::ptrdiff_t(from) + i * step)] == 255) return true;
    }
    return false;
  };
  // Staying `reach` pixels away from the edges keeps each lookup within the picture. Pixels filled
  // on the way count as covered for those that follow.
  for (int y = reach; y < picture.height - reach; ++y) {
    for (int x = reach; x < picture.width - reach; ++x) {
      size_t at = size_t(y * picture.width + x);
      if (coverage[at] == 255 || !covered(at, 1) || !covered(at, -1)) continue;
      if (covered(at, picture.width) && covered(at, -picture.width)) coverage[at] = 255;
    }
  }
}

}  // namespace

GlyphDrawer::GlyphDrawer() {
  if (FT_Init_FreeType(&library_) || FT_Stroker_New(library_, &stroker_)) throw std::runtime_error("no FreeType");
}

GlyphDrawer::~GlyphDrawer() {
  // The stroker belongs to the library and has to go first; the library then takes the faces that
  // are still open with it.
  FT_Stroker_Done(stroker_);
  FT_Done_FreeType(library_);
}

// FreeType doesn't copy the bytes, so they must outlive the face. Returns nullptr if they hold no
// readable face with that index.
FT_Face GlyphDrawer::Open(std::span<const char> file, int index) {
  FT_Face face = nullptr;
  auto* bytes = reinterpret_cast<const FT_Byte*>(file.data());
  return FT_New_Memory_Face(library_, bytes, FT_Long(file.size()), index, &face) ? nullptr : face;
}

GlyphPicture GlyphDrawer::Draw(FT_Face face, uint32_t index, float size, float stroke) {
  GlyphPicture picture;
  GlyphKeeper inside, around;
  // Sizes are in 64ths of a point, and at 72 dpi a point is a pixel: 24.5 becomes 1568.
  FT_Set_Char_Size(face, 0, std::lround(size * 64), 72, 72);
  if (FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return picture;
  if (FT_Get_Glyph(face->glyph, &inside.glyph)) return picture;
  if (stroke > 0 && FT_Glyph_Copy(inside.glyph, &around.glyph) == 0) {
    FT_Stroker_Set(stroker_, std::lround(stroke * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Glyph_Stroke(&around.glyph, stroker_, 1);
  }
  FT_BBox box{};
  // Has to be measured before rendering turns the outlines into bitmaps. The widened outline
  // encloses the plain one, so its box has room for both.
  FT_Glyph_Get_CBox(around.glyph ? around.glyph : inside.glyph, FT_GLYPH_BBOX_PIXELS, &box);
  if (box.xMax <= box.xMin || box.yMax <= box.yMin) return picture;
  // One empty pixel on each side: an outline from 0 to 8 gives left -1 and width 10. Fonts relies
  // on this margin when it samples from the middle of the outermost texels.
  picture.left = int(box.xMin) - 1;
  picture.top = int(box.yMax) + 1;
  picture.width = int(box.xMax - box.xMin) + 2;
  picture.height = int(box.yMax - box.yMin) + 2;
  picture.coverage.resize(size_t(picture.width) * size_t(picture.height));
  for (FT_Glyph* glyph : {&inside.glyph, &around.glyph}) {
    if (*glyph && FT_Glyph_To_Bitmap(glyph, FT_RENDER_MODE_NORMAL, nullptr, 1) == 0) {
      Merge(picture, reinterpret_cast<FT_BitmapGlyph>(*glyph));
    }
  }
  if (stroke > 2) FillPinholes(picture);
  return picture;
}

}  // namespace tumbro
