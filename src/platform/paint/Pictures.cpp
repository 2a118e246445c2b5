/*
 * Finds sprites by name and keeps the pages that hold their pixels as textures. Indexes are read
 * at once, but a page's pixels are decoded by a worker when it is first asked for, and go into a
 * texture bit by bit in the paint phase. A page is known by its index in `pages_` and holds a way
 * to load its pixels, or the pixels themselves, so its texture can be dropped and made again.
 * After a change of size the new pages wait in `other_` until those of the shown groups are ready.
 * Pixels are premultiplied ARGB until Fill.
 */
#include "platform/paint/Pictures.h"

#include <SDL2/SDL_image.h>

#include <algorithm>
#include <limits>
#include <optional>
#include <stdexcept>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/base/Workers.h"
#include "platform/files/Folders.h"
#include "platform/paint/Screen.h"
#include "platform/scene/World.h"

namespace tumbro {

namespace {

// Wider screens than this would show the small pages' texels.
constexpr int widestForHalf = 640;

// Source plus what lies below times 1 - source alpha. A source with alpha 0 thus adds its colour
// and covers nothing, which is what Painter's `glow` builds on.
SDL_BlendMode PremultipliedBlending() {
  return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                    SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

// Rounds to the nearest: 200 at alpha 128 becomes 100. No part can exceed the alpha.
uint32_t PremultipliedColour(uint32_t argb) {
  uint32_t alpha = argb >> 24;
  auto part = [&](int shift) { return ((argb >> shift & 255) * alpha + 127) / 255 << shift; };
  return alpha << 24 | part(16) | part(8) | part(0);
}

// The way back, as near as bytes allow: 100 at alpha 128 gives 199, not the 200 it came from. A
// part larger than its alpha is held at 255, or it would spill into the next colour. Alpha 0 has
// no colour to restore.
uint32_t StraightColour(uint32_t argb) {
  uint32_t alpha = argb >> 24;
  if (alpha == 0) return 0;
  auto part = [&](int shift) { return std::min(((argb >> shift & 255) * 255 + alpha / 2) / alpha, 255u) << shift; };
  return alpha << 24 | part(16) | part(8) | part(0);
}

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// SDL remembers a thread's errors until it is told that the thread ends.
struct ForgottenThread {
  ~ForgottenThread() { SDL_TLSCleanup(); }
};

// The bytes are only borrowed and must last until this returns. The result has 32 bits for each
// pixel, as CopyPremultiplied reads them, and is null if reading or converting failed.
Surface OpenPicture(const void* bytes, size_t count) {
  Surface loaded(IMG_Load_RW(SDL_RWFromConstMem(bytes, int(count)), 1));
  if (loaded) loaded.reset(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0));
  return loaded;
}

// A surface's rows may be longer than its width, so each is found by the pitch. `to` gets them
// without gaps and needs room for width times height.
void CopyPremultiplied(const SDL_Surface& picture, uint32_t* to) {
  for (int y = 0; y < picture.h; ++y) {
    auto* row = reinterpret_cast<const uint32_t*>(static_cast<const char*>(picture.pixels) + y * picture.pitch);
    to = std::transform(row, row + picture.w, to, PremultipliedColour);
  }
}

struct PngHead {
  int width, height;
  bool opaque;
};

// Learns size and opacity without decoding. The signature, the first chunk's length and its name
// take 16 bytes, then come width, height, depth and the kind of colours, at byte 25.
std::optional<PngHead> ReadPngHead(const std::string& file) {
  constexpr size_t place = 16;
  if (file.size() < place + 10 || !file.starts_with("\x89PNG")) return {};
  auto number = [&](size_t at) {
    uint32_t value = 0;
    for (size_t i = at; i < at + 4; ++i) value = value << 8 | uint8_t(file[i]);
    return int(value);
  };
  constexpr int longest = 8192;
  constexpr int alpha = 4;  // a bit of the kind of colours
  int width = number(place), height = number(place + 4), colours = file[place + 9];
  // A number with its top bit set turns negative as an int and is caught here as well. The upper
  // limit also keeps width times height within an int.
  if (width <= 0 || height <= 0 || width > longest || height > longest) return {};
  // Transparency may also come from a tRNS chunk, which stands before the pixels. The same four
  // letters later on are chance within compressed data and don't count.
  bool seeThrough = colours & alpha || file.find("tRNS") < file.find("IDAT");
  return PngHead{width, height, !seeThrough};
}

// The index counts downwards from the top, a sprite upwards from the bottom. In a frame 100 high
// that starts at 0, a trim from 10 with height 60 gets its top at 90 and its bottom at 30.
Sprite SpriteOf(const Picture& picture, int page, const AtlasPage& source) {
  const PictureRect &texels = picture.texels, &frame = picture.frame, &trim = picture.trim;
  float width = float(source.width), height = float(source.height);
  Sprite sprite;
  sprite.page = page;
  sprite.u0 = texels.left / width;
  sprite.v0 = texels.top / height;
  sprite.u1 = (texels.left + texels.width) / width;
  sprite.v1 = (texels.top + texels.height) / height;
  sprite.size = {frame.width, frame.height};
  sprite.origin = {frame.left, frame.top};
  sprite.trim.left = trim.left - frame.left;
  sprite.trim.right = sprite.trim.left + trim.width;
  sprite.trim.top = frame.height - (trim.top - frame.top);
  sprite.trim.bottom = sprite.trim.top - trim.height;
  std::copy(picture.border, picture.border + 4, sprite.border);
  sprite.hollow = picture.hollow;
  const PictureRect& opaque = picture.opaque;
  if (opaque.width > 1 && opaque.height > 1) {  // at its edge half a texel mixes with the next
    // Art pixels per texel, as a page may hold fewer texels than the trim has art pixels. With 2
    // for each, ten opaque texels from 0 on give a box from 1 to 19.
    float wide = trim.width / texels.width, high = trim.height / texels.height;
    sprite.opaque.left = sprite.trim.left + (opaque.left + .5f) * wide;
    sprite.opaque.right = sprite.opaque.left + (opaque.width - 1) * wide;
    sprite.opaque.top = sprite.trim.top - (opaque.top + .5f) * high;
    sprite.opaque.bottom = sprite.opaque.top - (opaque.height - 1) * high;
  }
  return sprite;
}

}  // namespace

void Pictures::Init() {
  The<Screen>().onChange.Add([this] { ChooseSize(); });
  The<World>().During(Phase::Paint, [this] { TakeDecoded(); });
  // Reads the indexes now instead of waiting for the screen to change.
  ChooseSize();
}

Pictures::~Pictures() {
  Use(nullptr);
}

void Pictures::ChooseSize() {
  std::string wanted = The<Screen>().width > widestForHalf ? "full" : "half";
  if (size_ == wanted) return;
  size_ = wanted;
  // A change of size that hasn't been completed is given up, with its pages, before the next one
  // starts.
  FreePages(other_.groups);
  other_ = {};
  ReadIndexes(The<Folders>().built / "atlas" / size_);
  TakeOtherSize();
}

// What is shown stays until all of it is there in the other size.
void Pictures::TakeOtherSize() {
  if (other_.groups.empty()) return;
  bool ready = true;
  for (auto& [name, pages] : other_.groups) {
    // A group counts as shown if one of its pages has a texture or is being decoded. At the start
    // no group is, so the first indexes are taken at once, without pixels.
    bool shown = std::ranges::any_of(groups_[name], [&](int page) { return pages_[page].texture || IsComing(page); });
    for (int page : pages) {
      if (!shown) DropTexture(page);
      // Texture also asks for the page, so the loop goes on after the first one missing and has
      // them all decoded side by side.
      if (shown && !Texture(page)) ready = false;
    }
  }
  if (!ready) return;
  FreePages(groups_);
  groups_ = std::move(other_.groups);
  for (auto& [name, sprite] : other_.sprites) {
    missing_.erase(name);
    // Written into the entry that is already there, so a pointer from Find shows the new size
    // without being fetched again.
    sprites_[name] = sprite;
  }
  other_ = {};
}

void Pictures::FreePages(const Groups& groups) {
  for (auto& [name, pages] : groups) {
    for (int page : pages) FreePage(page);
  }
}

void Pictures::ReadIndexes(const std::filesystem::path& folder) {
  // With this a folder that can't be opened reads as empty instead of throwing, and ends in the
  // warning below.
  std::error_code none;
  for (auto& entry : std::filesystem::directory_iterator(folder, none)) {
    if (entry.path().extension() != ".atlas") continue;
    try {
      ReadIndex(entry.path());
    } catch (const std::exception& error) {
      // A broken index costs its own group, and the others are still read.
      LogError(error.what());
    }
  }
  if (other_.groups.empty()) LogWarning("no pictures in " + folder.string());
}

void Pictures::ReadIndex(const std::filesystem::path& index) {
  AtlasFile file = AtlasFile::Open(index);
  // Comes after Open, so a file that can't be opened leaves no empty group behind. The file's name
  // without its ending is the group's name.
  auto& pages = other_.groups[index.stem().string()];
  for (auto& source : file.pages) {
    const PictureRect& white = AtlasPage::white;
    Page page;
    page.width = source.width;
    page.height = source.height;
    page.white = {(white.left + white.width / 2) / float(source.width),
                  (white.top + white.height / 2) / float(source.height)};
    // Holds a copy of the source, since `file` is gone when a worker calls this.
    page.load = [source] { return source.Load(); };
    pages.push_back(NewPage(std::move(page)));
  }
  for (auto& picture : file.pictures) {
    // A picture names its page by the place in its file, and `pages` turns that into the index in
    // `pages_`.
    other_.sprites.emplace_back(picture.name, SpriteOf(picture, pages[picture.page], file.pages[picture.page]));
  }
}

// Never returns null. An unknown name gets a checked placeholder and keeps its entry, so the error
// is logged once and the entry can still become a real picture later.
const Sprite* Pictures::Find(std::string_view name) {
  static const Sprite white{.opaque = {0, 0, 1, 1}};
  if (name.empty()) return &white;
  auto [place, fresh] = sprites_.try_emplace(std::string(name));
  if (!fresh) return &place->second;
  LogError("no picture \"" + place->first + '"');
  // Remembers that the entry shows the shared placeholder: Has then denies it, and Show doesn't
  // free the placeholder's page.
  missing_.insert(place->first);
  constexpr int side = 8;
  if (placeholder_ < 0) {
    std::vector<uint32_t> checks(side * side);
    // Squares of 4 by 4 texels: i = 4 gives 1 + 0, odd, and i = 36, one square lower, gives 9 + 1,
    // even.
    for (int i = 0; i < side * side; ++i) checks[i] = (i / 4 + i / side / 4) % 2 ? 0xffff00ff : 0xffffff00;
    placeholder_ = AddPage(side, side, std::move(checks));
  }
  Sprite& sprite = place->second;
  sprite.page = placeholder_;
  sprite.u1 = sprite.v1 = 1;
  sprite.size = {104, 104};
  sprite.trim = {0, 0, 104, 104};
  return &sprite;
}

bool Pictures::Has(std::string_view name) const {
  std::string key(name);
  return sprites_.contains(key) && !missing_.contains(key);
}

bool Pictures::IsComing(int page) const {
  // DropTexture sets the page of a dropped decoding to -1, so that one isn't found here and the
  // page can be asked for again.
  return std::any_of(decoding_.begin(), decoding_.end(), [&](auto& decoding) { return decoding.page == page; });
}

void Pictures::Ask(int page) {
  if (!renderer_ || pages_[page].texture || IsComing(page)) return;
  // Progress counts from the last time that nothing was waiting.
  if (decoding_.empty()) asked_ = 0;
  decoding_.push_back({page, Decode(page)});
  ++asked_;
}

Promised<Pictures::Pixels> Pictures::Decode(int page) const {
  // The worker gets its own copy of `load`, because `pages_` may grow or the page be freed in the
  // meantime.
  return {The<Workers>(), [load = pages_[page].load] {
            ForgottenThread whenDone;
            return load();
          }};
}

void Pictures::ReadPixels(Decoding& decoding) {
  try {
    decoding.pixels = decoding.decoded.Take();
  } catch (const std::exception& error) {
    // Whatever loading threw is logged here and goes no further.
    LogError(error.what());
  }
  if (decoding.page < 0 || decoding.pixels) return;
  Page& page = pages_[decoding.page];  // shows nothing from now on, instead of trying every frame
  // Clear pixels. Texture loads only while `kept` is empty, so from now on it makes the texture
  // from these.
  page.kept.assign(size_t(page.width) * page.height, 0);
}

// One step of moving a decoded page into its texture. True means that the decoding is done with,
// be it finished, dropped or failed, and false that rows remain. A page 300 high takes steps of
// 128, 128 and 44 rows.
bool Pictures::Take(Decoding& decoding, int rows) {
  if (decoding.decoded) ReadPixels(decoding);
  if (decoding.page < 0 || !decoding.pixels || !renderer_) return true;
  Page& page = pages_[decoding.page];
  if (!decoding.texture) decoding.texture = TakeSpare(page);
  if (!decoding.texture) decoding.texture = MakeTexture(page);
  if (!decoding.texture) return true;
  rows = std::min(rows, page.height - decoding.rows);
  Fill(*decoding.texture, {0, decoding.rows, page.width, rows},
       &decoding.pixels[size_t(decoding.rows) * size_t(page.width)]);
  decoding.rows += rows;
  if (decoding.rows < page.height) return false;
  // Only a full texture reaches the page, so a half-filled one is never shown.
  page.texture = std::move(decoding.texture);
  Changed(decoding.page);
  return true;
}

Pictures::OwnTexture Pictures::TakeSpare(const Page& page) {
  for (OwnTexture& spare : spares_) {
    int width = 0, height = 0;
    SDL_QueryTexture(spare.get(), nullptr, nullptr, &width, &height);
    // An empty slot leaves both numbers at 0, which fits no page. Old pixels in a spare do no
    // harm, as Take overwrites all rows before showing it.
    if (width == page.width && height == page.height) return std::move(spare);
  }
  return nullptr;
}

void Pictures::LoadGroup(const std::string& group) {
  // What follows finishes everything that is waiting, not just this group.
  LoadInBackground(group);
  FinishLoading();
}

void Pictures::LoadInBackground(const std::string& group) {
  auto found = groups_.find(group);
  if (found == groups_.end()) return LogError("no group of pictures \"" + group + '"');
  for (int page : found->second) Ask(page);
}

// A large page takes several frames: making room for it, and then its pixels, would each fill one.
void Pictures::TakeDecoded() {
  using namespace std::chrono_literals;
  constexpr int rows = 128;
  auto begin = std::chrono::steady_clock::now();
  bool busy = false;
  std::erase_if(decoding_, [&](Decoding& next) {
    if (next.decoded && !next.decoded.IsReady()) return false;
    // The first step of a frame is always taken, however long it lasts. After it only pages that
    // already have a texture go on, and only within the 4 ms, so a frame makes at most one new
    // texture here.
    while (!busy || (next.texture && std::chrono::steady_clock::now() < begin + 4ms)) {
      // A dropped decoding costs next to nothing and doesn't use up the frame's first step.
      busy = next.page >= 0;
      if (Take(next, rows)) return true;
    }
    return false;
  });
  // Has to wait until the loop is over, since it may ask for pages and so add to `decoding_`.
  TakeOtherSize();
}

// Takes whole pages with no limit of time, but leaves those that workers are still busy with.
void Pictures::TakeAllDecoded() {
  std::erase_if(decoding_, [&](Decoding& next) {
    return (!next.decoded || next.decoded.IsReady()) && Take(next, std::numeric_limits<int>::max());
  });
}

void Pictures::FinishLoading() {
  // Includes decodings that aren't ready yet, unlike TakeAllDecoded.
  for (auto& decoding : decoding_) Take(decoding, std::numeric_limits<int>::max());
  decoding_.clear();
}

float Pictures::Progress() const {
  // With 4 asked for and 1 still waiting this is .75, and with nothing asked for it is 1.
  return asked_ ? 1 - float(decoding_.size()) / float(asked_) : 1;
}

void Pictures::DropGroup(const std::string& group) {
  auto found = groups_.find(group);
  if (found == groups_.end()) return;
  // Pages and sprites stay, so showing one of them again loads its page again.
  for (int page : found->second) DropTexture(page);
}

const Sprite* Pictures::Add(const std::string& name, int width, int height, std::vector<uint32_t> pixels) {
  return &Show(name, AddPage(width, height, std::move(pixels)));
}

Sprite& Pictures::Show(const std::string& name, int page) {
  Sprite& sprite = sprites_[name];
  // Frees the page that the name had before, unless it is the placeholder or one with a white
  // spot, as atlas pages have, which other sprites share.
  if (missing_.erase(name) == 0 && sprite.page >= 0 && !HasWhite(sprite.page)) FreePage(sprite.page);  // its own
  Vec2 size{float(pages_[page].width), float(pages_[page].height)};
  // Clears border, origin and opaque part of the earlier picture too, but keeps the entry, so
  // those who hold it see the new one.
  sprite = {};
  sprite.page = page;
  sprite.u1 = sprite.v1 = 1;
  sprite.size = size;
  sprite.trim = {0, 0, size.x, size.y};
  return sprite;
}

const Sprite* Pictures::AddBytes(const std::string& name, const void* bytes, size_t count) {
  // Decodes on the spot, in the caller's thread. AddPng leaves that to a worker.
  auto picture = OpenPicture(bytes, count);
  if (!picture) {
    LogWarning("\"" + name + "\" is no picture: " + SDL_GetError());
    return nullptr;
  }
  std::vector<uint32_t> pixels(size_t(picture->w) * picture->h);
  CopyPremultiplied(*picture, pixels.data());
  return Add(name, picture->w, picture->h, std::move(pixels));
}

const Sprite* Pictures::AddPng(const std::string& name, std::shared_ptr<const std::string> file) {
  auto head = ReadPngHead(*file);
  if (!head) {
    LogWarning("\"" + name + "\" is no PNG");
    return nullptr;
  }
  Page page;
  page.width = head->width;
  page.height = head->height;
  // Keeps hold of the file, so that the page can be decoded again after its texture was dropped.
  page.load = [name, file = std::move(file), width = head->width, height = head->height] {
    auto picture = OpenPicture(file->data(), file->size());
    // The sprite and the texture were sized by the head, so other pixels than it promised mustn't
    // reach them. The exception comes out in ReadPixels.
    if (!picture || picture->w != width || picture->h != height) throw std::runtime_error(name + " is damaged");
    auto pixels = std::make_unique_for_overwrite<uint32_t[]>(size_t(width) * height);
    CopyPremultiplied(*picture, pixels.get());
    return pixels;
  };
  int index = NewPage(std::move(page));
  // Starts decoding now instead of when the picture is first shown.
  Ask(index);
  Sprite& sprite = Show(name, index);
  if (head->opaque) sprite.opaque = sprite.trim;
  return &sprite;
}

void Pictures::Cut(const std::string& name, const std::map<std::string, SDL_Rect>& parts) {
  // A copy, because the loop adds entries to `sprites_`.
  const Sprite whole = *Find(name);
  for (const auto& [part, place] : parts) {
    std::string called = name + '/' + part;
    missing_.erase(called);
    // Parts share the page of the whole, and Remove finds them by this list.
    cuts_[name].push_back(called);
    Sprite& cut = sprites_[called] = {};
    cut.page = whole.page;
    // Takes the whole to fill its page from corner to corner, as pictures from Add and AddPng do.
    // A part at 32, 16 wide, in a picture 128 wide goes from .25 to .375.
    cut.u0 = float(place.x) / whole.size.x;
    cut.v0 = float(place.y) / whole.size.y;
    cut.u1 = float(place.x + place.w) / whole.size.x;
    cut.v1 = float(place.y + place.h) / whole.size.y;
    cut.size = {float(place.w), float(place.h)};
    cut.trim = {0, 0, cut.size.x, cut.size.y};
  }
}

void Pictures::Remove(const std::string& name) {
  auto found = sprites_.find(name);
  if (found == sprites_.end() || missing_.contains(name)) return;
  // The page goes entirely, so this is for pictures that have one to themselves. The parts cut
  // from it go too, since their pixels are gone.
  FreePage(found->second.page);
  std::vector<std::string> gone = std::move(cuts_[name]);
  cuts_.erase(name);
  gone.push_back(name);
  for (const std::string& each : gone) {
    sprites_[each] = {};  // stays, for those who still hold it
    missing_.insert(each);
  }
}

void Pictures::Use(SDL_Renderer* renderer) {
  // Textures belong to the renderer that made them, so they have to go before another takes over,
  // and pages make new ones when needed. Large ones land among the spares, which is why those are
  // emptied afterwards.
  for (int page = 0; page < int(pages_.size()); ++page) DropTexture(page);
  for (OwnTexture& spare : spares_) spare = nullptr;
  renderer_ = renderer;
  if (!renderer) return;
  SDL_Texture* probe = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, 1, 1);
  // Not every renderer knows composed blend modes, so one texel is tried. If it fails, Fill hands
  // over straight colours and MakeTexture uses ordinary blending.
  premultiplied_ = probe && SDL_SetTextureBlendMode(probe, PremultipliedBlending()) == 0;
  SDL_DestroyTexture(probe);
  if (!premultiplied_) LogWarning("this renderer can't add light: glowing things will look flat");
}

int Pictures::NewPage(Page page) {
  // Takes a freed slot if there is one and never moves the others, since sprites refer to pages by
  // index.
  auto spare = std::find_if(pages_.begin(), pages_.end(), [](auto& old) { return !old.used; });
  if (spare == pages_.end()) spare = pages_.emplace(spare);
  *spare = std::move(page);
  int index = int(spare - pages_.begin());
  Changed(index);
  return index;
}

int Pictures::AddPage(int width, int height, std::vector<uint32_t> pixels, Vec2 white) {
  Page page;
  page.white = white;
  page.width = width;
  page.height = height;
  page.kept = std::move(pixels);
  return NewPage(std::move(page));
}

void Pictures::FreePage(int page) {
  if (page < 0) return;
  // Also detaches a decoding that is under way, whose pixels would otherwise end up in whatever
  // page gets this index next.
  DropTexture(page);
  pages_[page] = {};
  pages_[page].used = false;
}

int Pictures::WhitePage() {
  // Made when first needed. Around the middle of 4 by 4 white texels, smooth scaling finds nothing
  // but white.
  if (white_ < 0) white_ = AddPage(4, 4, std::vector<uint32_t>(16, 0xffffffff), {.5f, .5f});
  return white_;
}

// Null means not now: there is no renderer, the page is free, its pixels are still being decoded
// or there was no room. Callers leave the picture out and ask again in a later frame.
SDL_Texture* Pictures::Texture(int index) {
  Page& page = pages_[index];
  if (page.texture || !renderer_ || !page.used) return page.texture.get();
  if (page.load && page.kept.empty()) {
    Ask(index);
    return nullptr;
  }
  // Kept pixels are at hand, so the texture is ready at once. A page with neither these nor a
  // loader gets one without defined content.
  page.texture = MakeTexture(page);
  if (page.texture && !page.kept.empty()) Fill(*page.texture, {0, 0, page.width, page.height}, page.kept.data());
  Changed(index);
  return page.texture.get();
}

Pictures::OwnTexture Pictures::MakeTexture(const Page& page) const {
  OwnTexture texture(
      SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, page.width, page.height));
  if (!texture) {
    LogError(std::string("no room for a page of pictures: ") + SDL_GetError());
    return nullptr;
  }
  SDL_SetTextureScaleMode(texture.get(), SDL_ScaleModeLinear);
  SDL_SetTextureBlendMode(texture.get(), premultiplied_ ? PremultipliedBlending() : SDL_BLENDMODE_BLEND);
  return texture;
}

void Pictures::Fill(SDL_Texture& texture, const SDL_Rect& rect, const uint32_t* pixels) const {
  std::vector<uint32_t> straight;
  // Has to match the blend mode that MakeTexture chose. `straight` is declared outside so that it
  // lives until SDL has copied the pixels.
  if (!premultiplied_) {
    straight.resize(size_t(rect.w) * size_t(rect.h));
    std::transform(pixels, pixels + straight.size(), straight.begin(), StraightColour);
    pixels = straight.data();
  }
  // Rows follow each other without gaps, each as wide as `rect`, not as the page.
  SDL_UpdateTexture(&texture, &rect, pixels, rect.w * 4);
}

void Pictures::Write(int index, const SDL_Rect& rect, const std::vector<uint32_t>& pixels) {
  // Makes the texture first if need be. The pixels go into the texture only, not into `kept`.
  if (!Texture(index)) return;
  Fill(*pages_[index].texture, rect, pixels.data());
  Changed(index);
}

void Pictures::DropTexture(int index) {
  for (Decoding& decoding : decoding_) {
    if (decoding.page != index) continue;
    // The entry itself stays, as a worker may still be busy with it. Take sees the -1, throws the
    // pixels away and reports it as done.
    decoding.page = -1;
    decoding.texture = nullptr;
  }
  Page& page = pages_[index];
  if (!page.texture) return;
  constexpr int large = 1 << 20;
  // From 1024 by 1024 texels on, textures are kept for TakeSpare. The slots are used in turn, and
  // the swap leaves the slot's older texture in the page, where the next line destroys it.
  if (page.width * page.height >= large) std::swap(page.texture, spares_[nextSpare_++ % spares_.size()]);
  page.texture = nullptr;
  Changed(index);
}

}  // namespace tumbro
