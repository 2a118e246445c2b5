// Every picture by its name: "ui/button-green", "bricks/brick-blue-2". Pages of pixels are read when their group is
// loaded, or at the latest when one of their pictures is painted. Painting never waits for them: what isn't there yet
// appears a few frames later.
#pragma once
#include <SDL2/SDL.h>

#include <array>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "platform/base/LimitedConcurrencyLevelTaskScheduler.h"
#include "platform/paint/AtlasFile.h"
#include "platform/paint/Sprite.h"

namespace tumbro {

class Pictures {
 public:
  void Init();
  ~Pictures();

  // Never null and valid for good: a picture that doesn't exist is logged once and shows as a loud placeholder.
  const Sprite* Find(std::string_view name);
  bool Has(std::string_view name) const;

  void LoadGroup(const std::string& group);
  // Decodes on worker threads. In each frame a few rows go to the renderer, and a page shows once it is whole.
  void LoadInBackground(const std::string& group);
  float Progress() const;  // of everything asked for in the background: 0 to 1
  void FinishLoading();    // waits for all of it
  void TakeAllDecoded();   // what is ready, at once: a frame may take longer, but waiting ends sooner
  void DropGroup(const std::string& group);

  // A picture made or fetched at run time. A new one takes an older one's place.
  const Sprite* Add(const std::string& name, int width, int height, std::vector<uint32_t> premultipliedArgb);
  const Sprite* AddBytes(const std::string& name, const void* bytes, size_t count);  // nullptr when they are no picture
  // Decoded in the background, and again whenever it is needed.
  const Sprite* AddPng(const std::string& name, std::shared_ptr<const std::string> file);
  // Parts of one of those, in its pixels: "NAME/PART" from now on, until it's removed.
  void Cut(const std::string& name, const std::map<std::string, SDL_Rect>& parts);
  void Remove(const std::string& name);

  // Textures belong to a renderer: without one nothing is uploaded. Pages come back by themselves after a change.
  void Use(SDL_Renderer*);
  SDL_Renderer* Renderer() const { return renderer_; }
  bool Premultiplied() const { return premultiplied_; }  // off: this renderer can only blend straight alpha

  // For painting; null while it is on its way. A page without pixels is written piece by piece, shows only what was
  // written, and is lost with the renderer.
  SDL_Texture* Texture(int page);
  uint32_t Version(int page) const { return page < 0 ? 0 : pages_[page].version; }  // another with every change
  bool HasWhite(int page) const { return page >= 0 && pages_[page].white.x > 0; }
  Vec2 WhitePoint(int page) const { return pages_[page].white; }
  int WhitePage();  // one that has a white point
  int AddPage(int width, int height, std::vector<uint32_t> pixels = {}, Vec2 white = {});
  void Write(int page, const SDL_Rect&, const std::vector<uint32_t>& pixels);
  void FreePage(int page);

 private:
  using Pixels = std::unique_ptr<uint32_t[]>;
  struct FreeTexture {
    void operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }
  };
  using OwnTexture = std::unique_ptr<SDL_Texture, FreeTexture>;
  struct Page {
    OwnTexture texture{};
    int width = 0, height = 0;
    Vec2 white;                    // a place without colour of its own; 0: none
    std::function<Pixels()> load;  // on any thread: where the pixels come from…
    std::vector<uint32_t> kept;    // …or they themselves
    bool used = true;
    uint32_t version = 0;
  };
  struct Decoding {
    int page;  // -1: nobody wants it any more
    Promised<Pixels> decoded;
    Pixels pixels{};
    OwnTexture texture{};  // has the first `rows` of them
    int rows = 0;
  };

  using Groups = std::unordered_map<std::string, std::vector<int>>;  // of pages

  void ChooseSize();
  void TakeOtherSize();
  void FreePages(const Groups&);
  void ReadIndexes(const std::filesystem::path& folder);
  void ReadIndex(const std::filesystem::path& index);
  bool IsComing(int page) const;
  void Ask(int page);
  Promised<Pixels> Decode(int page) const;
  void TakeDecoded();
  void ReadPixels(Decoding&);
  bool Take(Decoding&, int rows);  // true: those were the last
  OwnTexture MakeTexture(const Page&) const;
  OwnTexture TakeSpare(const Page&);
  void Fill(SDL_Texture&, const SDL_Rect&, const uint32_t* pixels) const;
  void Changed(int page) { pages_[page].version = ++versions_; }
  void DropTexture(int page);
  int NewPage(Page);
  Sprite& Show(const std::string& name, int page);  // all of it

  SDL_Renderer* renderer_ = nullptr;
  bool premultiplied_ = true;
  std::string size_;  // "full" or "half"
  std::unordered_map<std::string, Sprite> sprites_;
  std::unordered_set<std::string> missing_;
  std::unordered_map<std::string, std::vector<std::string>> cuts_;  // by the picture that they are parts of
  Groups groups_;
  struct {
    Groups groups;
    std::vector<std::pair<std::string, Sprite>> sprites;
  } other_;  // on its way, for a screen of another size
  std::vector<Page> pages_;
  std::vector<Decoding> decoding_;
  size_t asked_ = 0;
  std::array<OwnTexture, 2> spares_;  // of large pages that were dropped: making a new one may take half a frame
  size_t nextSpare_ = 0;
  uint32_t versions_ = 0;
  int placeholder_ = -1;
  int white_ = -1;
};

}  // namespace tumbro
