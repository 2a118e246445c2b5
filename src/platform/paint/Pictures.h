// Every picture by its name: "ui/button-green", "bricks/brick-blue-2". Pages of pixels are read when their group is
// loaded, or at the latest when one of their pictures is painted.
#pragma once
#include <SDL2/SDL.h>

#include <cstdint>
#include <filesystem>
#include <future>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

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
  // Decodes on worker threads; the pages go to the renderer one a frame.
  void LoadInBackground(const std::string& group);
  float Progress() const;  // of everything asked for in the background: 0 to 1
  void FinishLoading();    // waits for all of it
  void DropGroup(const std::string& group);

  // A picture made or fetched at run time. A new one takes an older one's place.
  const Sprite* Add(const std::string& name, int width, int height, std::vector<uint32_t> premultipliedArgb);
  const Sprite* AddFile(const std::string& name, const std::filesystem::path&);  // nullptr when it can't be read
  const Sprite* AddBytes(const std::string& name, const void* bytes, size_t count);
  void Remove(const std::string& name);

  // Textures belong to a renderer: without one nothing is uploaded. Pages come back by themselves after a change.
  void Use(SDL_Renderer*);
  SDL_Renderer* Renderer() const { return renderer_; }
  bool Premultiplied() const { return premultiplied_; }  // off: this renderer can only blend straight alpha

  // For painting. A page without pixels starts empty, is written piece by piece, and is lost with the renderer.
  SDL_Texture* Texture(int page);
  bool HasWhite(int page) const { return page >= 0 && pages_[page].white.x > 0; }
  Vec2 WhitePoint(int page) const { return pages_[page].white; }
  int WhitePage();  // one that has a white point
  int AddPage(int width, int height, std::vector<uint32_t> pixels = {}, Vec2 white = {});
  void Write(int page, const SDL_Rect&, std::vector<uint32_t> pixels);
  void FreePage(int page);

 private:
  struct Page {
    SDL_Texture* texture = nullptr;
    int width = 0, height = 0;
    Vec2 white;                  // a place without colour of its own; 0: none
    AtlasPage source;            // where the pixels come from…
    std::vector<uint32_t> kept;  // …or they themselves
    bool used = true;
  };
  struct Decoding {
    int page;
    std::future<std::unique_ptr<uint32_t[]>> pixels;
  };

  void ChooseSize();
  void ReadIndexes(const std::filesystem::path& folder);
  void ReadIndex(const std::filesystem::path& index);
  std::vector<int> PagesToLoad(const std::string& group) const;
  std::future<std::unique_ptr<uint32_t[]>> Decode(int page) const;
  void Take(Decoding&);
  void TakeDecoded();
  void Upload(Page&, const uint32_t* pixels);  // nullptr: all clear
  void DropTexture(Page&);
  int NewPage(Page);

  SDL_Renderer* renderer_ = nullptr;
  bool premultiplied_ = true;
  std::string size_;  // "full" or "half"
  std::unordered_map<std::string, Sprite> sprites_;
  std::unordered_set<std::string> missing_;
  std::unordered_map<std::string, std::vector<int>> groups_;
  std::vector<Page> pages_;
  std::vector<Decoding> decoding_;
  size_t asked_ = 0;
  int placeholder_ = -1;
  int white_ = -1;
};

}  // namespace tumbro
