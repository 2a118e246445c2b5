// The faces a text can fall back on, and pictures of their glyphs at the sizes the screen needs.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/files/Texts.h"
#include "platform/paint/Sprite.h"

struct hb_font_t;

namespace tumbro {

class GlyphDrawer;

class Fonts {
 public:
  // A glyph's picture: `box` is where it goes, in pixels from the baseline's start, y up. No page: nothing to see.
  struct Glyph {
    int page = -1;
    float u0 = 0, v0 = 0, u1 = 0, v1 = 0;
    Box box{};
  };

  Fonts();
  ~Fonts();
  void Init();

  // The first that has the letter. Chinese, Japanese and Korean share letters, but not their shapes: those are the
  // language's, which is the player's unless it is named.
  int FaceFor(uint32_t letter, std::string_view language = {});
  hb_font_t* Shaper(int face);  // measures in units of the em
  float UnitsPerEm(int face);
  // Of the main face, as shares of the size.
  float Ascent() const { return ascent_; }
  float LineHeight() const { return lineHeight_; }
  float CapHeight() const { return capHeight_; }

  // `pixels` is the font's size, `stroke` how far the outline is moved outwards, both on the screen.
  const Glyph& Picture(int face, uint32_t index, float pixels, float stroke);

  // Count how often glyph pictures, or the faces' letters, have become others: what holds on to them is made anew.
  int PicturesLife() const { return picturesLife_; }
  int FacesLife() const { return facesLife_; }
  void DropPictures();
  // Between frames: sizes that nobody shows any more don't fill page after page.
  void Tidy();

 private:
  struct Face;
  Face& Opened(int face);
  int FirstWith(uint32_t letter);
  void MeasureMainFace();
  void ForgetPictures();  // others take their places
  void AddPage();
  Glyph Store(int width, int height, const std::vector<uint8_t>& coverage);

  std::unique_ptr<GlyphDrawer> drawer_;
  std::vector<std::unique_ptr<Face>> faces_;
  std::unordered_map<uint64_t, Glyph> glyphs_;
  std::unordered_map<uint32_t, int> faceOf_;
  int eastAsian_ = -1;  // the first of a file's faces, one for each language
  std::vector<int> pages_;
  size_t usedPages_ = 0;  // the others are there already, for later
  int pageSide_ = 0;
  size_t needed_ = 0;                              // pages for what is shown; 0: to be seen after the next frame
  int shelfX_ = 0, shelfY_ = 0, shelfHeight_ = 0;  // on the last used page
  float ascent_ = 0, lineHeight_ = 0, capHeight_ = 0;
  int picturesLife_ = 0, facesLife_ = 0;
};

}  // namespace tumbro
