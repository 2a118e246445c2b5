#include "platform/paint/Pictures.h"

#include <SDL2/SDL_image.h>

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/files/Folders.h"
#include "platform/paint/Screen.h"
#include "platform/scene/Services.h"
#include "platform/scene/World.h"

namespace tumbro {

namespace {

// Wider screens than this would show the small pages' texels.
constexpr int widestForHalf = 640;

SDL_BlendMode PremultipliedBlending() {
  return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                    SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

uint32_t PremultipliedColour(uint32_t argb) {
  uint32_t alpha = argb >> 24;
  auto part = [&](int shift) { return ((argb >> shift & 255) * alpha + 127) / 255 << shift; };
  return alpha << 24 | part(16) | part(8) | part(0);
}

uint32_t StraightColour(uint32_t argb) {
  uint32_t alpha = argb >> 24;
  if (alpha == 0) return 0;
  auto part = [&](int shift) { return std::min(((argb >> shift & 255) * 255 + alpha / 2) / alpha, 255u) << shift; };
  return alpha << 24 | part(16) | part(8) | part(0);
}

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
  const PictureRect& opaque = picture.opaque;
  if (opaque.width > 1 && opaque.height > 1) {  // at its edge half a texel mixes with the next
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
  The<Screen>().onChange.push_back([this] { ChooseSize(); });
  The<World>().During(Phase::Paint, [this] { TakeDecoded(); });
  ChooseSize();
}

Pictures::~Pictures() {
  Use(nullptr);
}

void Pictures::ChooseSize() {
  std::string wanted = The<Screen>().width > widestForHalf ? "full" : "half";
  if (size_ == wanted) return;
  size_ = wanted;
  decoding_.clear();
  asked_ = 0;
  for (auto& [name, pages] : groups_) {
    for (int page : pages) FreePage(page);
  }
  groups_.clear();
  ReadIndexes(The<Folders>().built / "atlas" / size_);
}

void Pictures::ReadIndexes(const std::filesystem::path& folder) {
  std::error_code none;
  for (auto& entry : std::filesystem::directory_iterator(folder, none)) {
    if (entry.path().extension() != ".atlas") continue;
    try {
      ReadIndex(entry.path());
    } catch (const std::exception& error) {
      LogError(error.what());
    }
  }
  if (groups_.empty()) LogWarning("no pictures in " + folder.string());
}

void Pictures::ReadIndex(const std::filesystem::path& index) {
  AtlasFile file = AtlasFile::Open(index);
  auto& pages = groups_[index.stem().string()];
  for (auto& source : file.pages) {
    const PictureRect& white = AtlasPage::white;
    Page page;
    page.width = source.width;
    page.height = source.height;
    page.white = {(white.left + white.width / 2) / float(source.width),
                  (white.top + white.height / 2) / float(source.height)};
    page.source = source;
    pages.push_back(NewPage(std::move(page)));
  }
  for (auto& picture : file.pictures) {
    missing_.erase(picture.name);
    sprites_[picture.name] = SpriteOf(picture, pages[picture.page], file.pages[picture.page]);
  }
}

const Sprite* Pictures::Find(std::string_view name) {
  static const Sprite white{.opaque = {0, 0, 1, 1}};
  if (name.empty()) return &white;
  auto [place, fresh] = sprites_.try_emplace(std::string(name));
  if (!fresh) return &place->second;
  LogError("no picture \"" + place->first + '"');
  missing_.insert(place->first);
  constexpr int side = 8;
  if (placeholder_ < 0) {
    std::vector<uint32_t> checks(side * side);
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

std::vector<int> Pictures::PagesToLoad(const std::string& group) const {
  auto found = groups_.find(group);
  if (found == groups_.end()) {
    LogError("no group of pictures \"" + group + '"');
    return {};
  }
  if (!renderer_) return {};
  std::vector<int> wanted;
  for (int page : found->second) {
    bool coming = std::any_of(decoding_.begin(), decoding_.end(), [&](auto& d) { return d.page == page; });
    if (!pages_[page].texture && !coming) wanted.push_back(page);
  }
  return wanted;
}

std::future<std::unique_ptr<uint32_t[]>> Pictures::Decode(int page) const {
  return std::async(std::launch::async, [source = pages_[page].source] { return source.Load(); });
}

void Pictures::Take(Decoding& decoding) {
  try {
    auto pixels = decoding.pixels.get();
    Page& page = pages_[decoding.page];
    if (renderer_ && !page.texture) Upload(page, pixels.get());
  } catch (const std::exception& error) {
    LogError(error.what());
    Page& page = pages_[decoding.page];  // shows nothing from now on, instead of trying every frame
    page.kept.assign(size_t(page.width) * page.height, 0);
  }
}

void Pictures::LoadGroup(const std::string& group) {
  std::vector<Decoding> now;
  for (int page : PagesToLoad(group)) now.push_back({page, Decode(page)});
  for (auto& decoding : now) Take(decoding);
}

void Pictures::LoadInBackground(const std::string& group) {
  if (decoding_.empty()) asked_ = 0;
  for (int page : PagesToLoad(group)) {
    decoding_.push_back({page, Decode(page)});
    ++asked_;
  }
}

void Pictures::TakeDecoded() {
  using namespace std::chrono_literals;
  auto ready = std::find_if(decoding_.begin(), decoding_.end(),
                            [](auto& decoding) { return decoding.pixels.wait_for(0s) == std::future_status::ready; });
  if (ready == decoding_.end()) return;
  Take(*ready);
  decoding_.erase(ready);
}

void Pictures::FinishLoading() {
  for (auto& decoding : decoding_) Take(decoding);
  decoding_.clear();
}

float Pictures::Progress() const {
  return asked_ ? 1 - float(decoding_.size()) / float(asked_) : 1;
}

void Pictures::DropGroup(const std::string& group) {
  auto found = groups_.find(group);
  if (found == groups_.end()) return;
  for (int page : found->second) DropTexture(pages_[page]);
}

const Sprite* Pictures::Add(const std::string& name, int width, int height, std::vector<uint32_t> pixels) {
  Sprite& sprite = sprites_[name];
  if (missing_.erase(name) == 0 && sprite.page >= 0 && !pages_[sprite.page].kept.empty()) FreePage(sprite.page);
  sprite = {};
  sprite.page = AddPage(width, height, std::move(pixels));
  sprite.u1 = sprite.v1 = 1;
  sprite.size = {float(width), float(height)};
  sprite.trim = {0, 0, float(width), float(height)};
  return &sprite;
}

const Sprite* Pictures::AddFile(const std::string& name, const std::filesystem::path& path) {
  std::string bytes;
  if (auto error = ReadFile(path, bytes)) {
    LogWarning(path.string() + ": " + error.message());
    return nullptr;
  }
  return AddBytes(name, bytes.data(), bytes.size());
}

const Sprite* Pictures::AddBytes(const std::string& name, const void* bytes, size_t count) {
  auto free = [](SDL_Surface* surface) { SDL_FreeSurface(surface); };
  std::unique_ptr<SDL_Surface, decltype(free)> loaded(IMG_Load_RW(SDL_RWFromConstMem(bytes, int(count)), 1), free);
  if (loaded) loaded.reset(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0));
  if (!loaded) {
    LogWarning("\"" + name + "\" is no picture: " + SDL_GetError());
    return nullptr;
  }
  std::vector<uint32_t> pixels;
  pixels.reserve(size_t(loaded->w) * loaded->h);
  for (int y = 0; y < loaded->h; ++y) {
    auto* row = reinterpret_cast<const uint32_t*>(static_cast<const char*>(loaded->pixels) + y * loaded->pitch);
    std::transform(row, row + loaded->w, std::back_inserter(pixels), PremultipliedColour);
  }
  return Add(name, loaded->w, loaded->h, std::move(pixels));
}

void Pictures::Remove(const std::string& name) {
  auto found = sprites_.find(name);
  if (found == sprites_.end() || missing_.contains(name)) return;
  FreePage(found->second.page);
  found->second = {};  // stays, for those who still hold it
  missing_.insert(name);
}

void Pictures::Use(SDL_Renderer* renderer) {
  for (Page& page : pages_) DropTexture(page);
  renderer_ = renderer;
  if (!renderer) return;
  SDL_Texture* probe = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, 1, 1);
  premultiplied_ = probe && SDL_SetTextureBlendMode(probe, PremultipliedBlending()) == 0;
  SDL_DestroyTexture(probe);
  if (!premultiplied_) LogWarning("this renderer can't add light: glowing things will look flat");
}

int Pictures::NewPage(Page page) {
  auto spare = std::find_if(pages_.begin(), pages_.end(), [](auto& old) { return !old.used; });
  if (spare == pages_.end()) {
    pages_.push_back(std::move(page));
    return int(pages_.size()) - 1;
  }
  *spare = std::move(page);
  return int(spare - pages_.begin());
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
  DropTexture(pages_[page]);
  pages_[page] = {};
  pages_[page].used = false;
}

int Pictures::WhitePage() {
  if (white_ < 0) white_ = AddPage(4, 4, std::vector<uint32_t>(16, 0xffffffff), {.5f, .5f});
  return white_;
}

SDL_Texture* Pictures::Texture(int index) {
  Page& page = pages_[index];
  if (page.texture || !renderer_ || !page.used) return page.texture;
  if (!page.kept.empty()) {
    Upload(page, page.kept.data());
  } else if (page.source.file.empty()) {
    Upload(page, nullptr);
  } else {
    Decoding now{index, Decode(index)};
    Take(now);
  }
  return page.texture;
}

void Pictures::Upload(Page& page, const uint32_t* pixels) {
  page.texture =
      SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, page.width, page.height);
  if (!page.texture) {
    LogError(std::string("no room for a page of pictures: ") + SDL_GetError());
    return;
  }
  SDL_SetTextureScaleMode(page.texture, SDL_ScaleModeLinear);
  SDL_SetTextureBlendMode(page.texture, premultiplied_ ? PremultipliedBlending() : SDL_BLENDMODE_BLEND);
  std::vector<uint32_t> straight;
  if (!pixels) {
    constexpr int strip = 64;
    std::vector<uint32_t> empty(size_t(page.width) * strip);
    for (int y = 0; y < page.height; y += strip) {
      SDL_Rect rows{0, y, page.width, std::min(strip, page.height - y)};
      SDL_UpdateTexture(page.texture, &rows, empty.data(), page.width * 4);
    }
    return;
  }
  if (!premultiplied_) {
    straight.resize(size_t(page.width) * page.height);
    std::transform(pixels, pixels + straight.size(), straight.begin(), StraightColour);
    pixels = straight.data();
  }
  SDL_UpdateTexture(page.texture, nullptr, pixels, page.width * 4);
}

void Pictures::Write(int index, const SDL_Rect& rect, std::vector<uint32_t> pixels) {
  SDL_Texture* texture = Texture(index);
  if (!texture) return;
  if (!premultiplied_) std::transform(pixels.begin(), pixels.end(), pixels.begin(), StraightColour);
  SDL_UpdateTexture(texture, &rect, pixels.data(), rect.w * 4);
}

void Pictures::DropTexture(Page& page) {
  if (page.texture) SDL_DestroyTexture(page.texture);
  page.texture = nullptr;
}

}  // namespace tumbro
