/*
 * Chooses a face for each letter and keeps pictures of glyphs on shared pages. Init must come
 * first: it loads the faces and sets the size of the pages. After that FaceFor gives the number
 * under which Shaper and Picture know a face, and Picture draws a glyph once, has Store put it on
 * a page and remembers it. When the pictures are forgotten, picturesLife_ goes up, and whoever
 * holds page coordinates has to ask again.
 */
#include "platform/paint/Fonts.h"

#include <harfbuzz/hb-ot.h>
#include <harfbuzz/hb.h>

#include <cmath>
#include <filesystem>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/paint/GlyphDrawer.h"
#include "platform/paint/Pictures.h"
#include "platform/paint/Screen.h"

namespace tumbro {

namespace {

constexpr int white = 4;  // texels of each page's white block

// In the order in which they are asked for a letter.
constexpr const char* files[] = {"truetype/comfortaa/Comfortaa-Bold.ttf", "truetype/noto/NotoSans-Bold.ttf",
                                 "truetype/noto/NotoSansArabic-Bold.ttf", "opentype/noto/NotoSansCJK-Bold.ttc"};

// Which of the East Asian file's faces has the language's shapes.
int FaceInCollection(std::string_view language) {
  if (language == "Korean") return 1;
  if (language == "ChineseSimplified") return 2;
  return language == "ChineseTraditional" ? 3 : 0;
}

// Fonts that come with the program go before those of the system. Whether the second path exists
// shows only when the face is opened.
std::filesystem::path Find(const std::filesystem::path& file) {
  auto own = The<Folders>().built / "fonts" / file.filename();
  return std::filesystem::exists(own) ? own : "/usr/share/fonts" / file;
}

}  // namespace

// One face, for HarfBuzz to measure and for FreeType to draw, both reading the same bytes. Until
// Open is called, shaper and drawn are null.
struct Fonts::Face {
  hb_blob_t* file;
  hb_font_t* shaper = nullptr;
  FT_Face drawn = nullptr;
  float unitsPerEm = 1000;
  int index;  // in its file

  Face(const std::string& path, int index) : file(hb_blob_create_from_file(path.c_str())), index(index) {}
  ~Face() {
    hb_font_destroy(shaper);
    hb_blob_destroy(file);
  }
  void Open(GlyphDrawer& drawer) {
    unsigned length = 0;
    const char* bytes = hb_blob_get_data(file, &length);
    drawn = drawer.Open({bytes, length}, index);
    hb_face_t* face = hb_face_create(file, unsigned(index));
    shaper = hb_font_create(face);
    unitsPerEm = float(hb_face_get_upem(face));
    // The font holds its own reference to the face, so this one can go.
    hb_face_destroy(face);
  }
};

Fonts::Fonts() : drawer_(new GlyphDrawer) {}
Fonts::~Fonts() {
  // Members are destroyed in reverse order, so without this the blobs in faces_ would go before
  // the drawer that still uses them.
  drawer_.reset();
}  // its faces read the files' bytes

void Fonts::Init() {
  for (const char* file : files) {
    std::string path = Find(file).string();
    auto face = std::make_unique<Face>(path, 0);
    face->Open(*drawer_);
    if (!face->drawn) {
      LogWarning("no font " + path + ": some letters will be missing");
      continue;
    }
    int together = int(hb_face_count(face->file));
    // A face's number is its place in faces_, not in files, since unreadable files are skipped.
    // The other faces of a collection follow directly after its first, unopened.
    if (together > 1) eastAsian_ = int(faces_.size());
    faces_.push_back(std::move(face));
    for (int i = 1; i < together; ++i) faces_.push_back(std::make_unique<Face>(path, i));
  }
  if (faces_.empty()) throw std::runtime_error("no font can be read: install fonts-comfortaa");
  MeasureMainFace();
  The<Screen>().onChange.Add([this] { DropPictures(); });
  // This first call also sets pageSide_, without which no glyph would fit on a page.
  DropPictures();
  // What faceOf_ remembers stays right, because FaceFor adds the language's share afterwards; only
  // those who keep a face's number must ask again.
  The<Texts>().languageChanged.Add([this] { ++facesLife_; });
}

void Fonts::MeasureMainFace() {
  hb_font_extents_t extents{};
  hb_font_t* main = faces_[0]->shaper;
  hb_font_get_h_extents(main, &extents);
  hb_position_t cap = 0;
  hb_ot_metrics_get_position_with_fallback(main, HB_OT_METRICS_TAG_CAP_HEIGHT, &cap);
  float em = faces_[0]->unitsPerEm;
  ascent_ = float(extents.ascender) / em;
  // The descender is negative, below the baseline: with 800, -200, no gap and an em of 1000 the
  // line height is 1.
  lineHeight_ = float(extents.ascender - extents.descender + extents.line_gap) / em;
  capHeight_ = float(cap) / em;
}

// Those of the East Asian languages wait until one of their letters is shown.
Fonts::Face& Fonts::Opened(int face) {
  Face& opened = *faces_[size_t(face)];
  if (!opened.drawn) opened.Open(*drawer_);
  return opened;
}

int Fonts::FaceFor(uint32_t letter, std::string_view language) {
  int face = FirstWith(letter);
  if (face != eastAsian_) return face;
  // If the collection starts at 3, Korean gets 4. A file with fewer faces than expected falls back
  // to its first.
  int own = face + FaceInCollection(language.empty() ? std::string_view(The<Texts>().Language()) : language);
  return own < int(faces_.size()) ? own : face;
}

int Fonts::FirstWith(uint32_t letter) {
  // Entered as 0 at once, so a letter that no face has stays with the main face and isn't searched
  // for again.
  auto [place, fresh] = faceOf_.try_emplace(letter, 0);
  if (!fresh) return place->second;
  bool cyrillic = letter >= 0x400 && letter < 0x530;  // of which the main face has handwritten forms
  // Of a collection only the first face is asked: the later ones may not be open yet and then have
  // no shaper.
  size_t count = eastAsian_ < 0 ? faces_.size() : size_t(eastAsian_) + 1;
  for (size_t i = cyrillic && count > 1; i < count; ++i) {
    hb_codepoint_t glyph = 0;
    if (hb_font_get_nominal_glyph(faces_[i]->shaper, letter, &glyph)) return place->second = int(i);
  }
  return 0;
}

hb_font_t* Fonts::Shaper(int face) {
  return Opened(face).shaper;
}
float Fonts::UnitsPerEm(int face) {
  return Opened(face).unitsPerEm;
}

const Fonts::Glyph& Fonts::Picture(int face, uint32_t index, float pixels, float stroke) {
  auto sixteenths = [](float size) { return uint64_t(std::lround(size * 16)); };
  // The low 16 bits hold the stroke, the next 20 the size, then 20 for the glyph and 8 for the
  // face. A size of 24.5 is stored as 392, and sizes that round to the same sixteenth share a
  // picture. The parts stay apart only while strokes are below 4096 pixels and sizes below 65536.
  uint64_t key = uint64_t(face) << 56 | uint64_t(index) << 36 | sixteenths(pixels) << 16 | sixteenths(stroke);
  auto [place, fresh] = glyphs_.try_emplace(key);
  if (!fresh) return place->second;
  GlyphPicture drawn = drawer_->Draw(Opened(face).drawn, index, pixels, stroke);
  // A blank or oversized glyph is remembered without a page. The 5 texels are the white block and
  // its gap, which take up the start of a new page, so whatever passes here fits on one.
  if (drawn.coverage.empty() || drawn.width + 5 > pageSide_ || drawn.height > pageSide_) return place->second;
  Glyph glyph = Store(drawn.width, drawn.height, drawn.coverage);
  // Half a pixel is taken off each side, to match the texture coordinates from Store: a picture 10
  // wide with its left at -1 covers -.5 to 8.5.
  glyph.box = {float(drawn.left) + .5f, float(drawn.top - drawn.height) + .5f, float(drawn.left + drawn.width) - .5f,
               float(drawn.top) - .5f};
  return place->second = glyph;
}

Fonts::Glyph Fonts::Store(int width, int height, const std::vector<uint8_t>& coverage) {
  auto& pictures = The<Pictures>();
  // Glyphs stand side by side on shelves; a full shelf is closed and the next begins below its
  // tallest glyph.
  if (shelfX_ + width > pageSide_) {
    shelfX_ = 0;
    shelfY_ += std::exchange(shelfHeight_, 0);
  }
  if (usedPages_ == 0 || shelfY_ + height > pageSide_) {
    // Pages left over from earlier pictures are written over before a new one is made.
    if (usedPages_++ == pages_.size()) AddPage();
    shelfX_ = white + 1;
    shelfY_ = 0;
    // Even under low glyphs the next shelf starts below the white block, which is written only
    // once, when the page is made.
    shelfHeight_ = white + 1;
  }
  std::vector<uint32_t> pixels;
  pixels.reserve(coverage.size());
  // The same share goes into all four channels: 0x80 becomes 0x80808080.
  for (uint8_t share : coverage) pixels.push_back(share * 0x01010101u);
  int page = pages_[usedPages_ - 1];
  pictures.Write(page, {shelfX_, shelfY_, width, height}, std::move(pixels));
  // From the middle of its outermost texels, which are empty: nothing mixes with what lies beyond them.
  auto place = [&](int texel, float half) { return (float(texel) + half) / float(pageSide_); };
  Glyph glyph{page, place(shelfX_, .5f), place(shelfY_, .5f), place(shelfX_ + width, -.5f),
              place(shelfY_ + height, -.5f)};
  shelfX_ += width;
  shelfHeight_ = std::max(shelfHeight_, height);
  return glyph;
}

void Fonts::AddPage() {
  auto& pictures = The<Pictures>();
  pages_.push_back(pictures.AddPage(pageSide_, pageSide_, {}, Vec2{1, 1} * (white / 2.f / float(pageSide_))));
  pictures.Write(pages_.back(), {0, 0, white, white}, std::vector<uint32_t>(white * white, 0xffffffff));
}

void Fonts::Tidy() {
  // Large letters often come together, and a new page alone takes half a frame.
  bool halfFull = shelfY_ > pageSide_ / 2;
  // Made ahead of need, and only if no spare page is left.
  if (halfFull && usedPages_ == pages_.size()) AddPage();
  // After a fresh start, the pages in use now are taken as what the screen needs. If that is 1,
  // reaching a third page makes all glyphs start over.
  if (needed_ == 0) needed_ = usedPages_;
  if (usedPages_ > needed_ + 1) ForgetPictures();
}

// The pages themselves stay for reuse, but references that Picture returned are no longer valid.
void Fonts::ForgetPictures() {
  ++picturesLife_;
  needed_ = usedPages_ = 0;
  glyphs_.clear();
  shelfX_ = shelfY_ = shelfHeight_ = 0;
}

void Fonts::DropPictures() {
  ForgetPictures();
  for (int page : pages_) The<Pictures>().FreePage(page);
  // All pages must go before the side changes, as Store computes coordinates with one side for all
  // of them.
  pages_.clear();
  pageSide_ = The<Screen>().width > 800 ? 2048 : 1024;  // one page should do: each more costs batches
}

}  // namespace tumbro
