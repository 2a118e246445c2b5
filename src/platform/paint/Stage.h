// Shows the world: every frame each camera paints what it sees. Without a renderer only the canvases are kept in place.
#pragma once
#include <SDL2/SDL.h>

#include <cstdint>
#include <filesystem>
#include <optional>
#include <vector>

#include "platform/paint/Changes.h"
#include "platform/paint/Painter.h"

namespace tumbro {

class Camera;
class Canvas;

class Stage {
 public:
  Painter painter;
  bool painting = true;  // off: frames pass unseen, `Paint` still works on demand

  void Init();
  // Call with nullptr before the renderer ends, and again after it has lost its textures.
  void Use(SDL_Renderer*);
  void Paint();    // what changed since the picture that was presented last; all of it where that can't be told
  void Present();  // shows it in the window
  void PaintAnew() { changes_.Forget(); }  // something may have happened to the window
  // What was painted last, as rows of RGBA8888 from the top; empty without a renderer.
  std::vector<uint32_t> Pixels() const;
  bool SavePicture(const std::filesystem::path& png, std::optional<Box> part = {}) const;

  // Cameras and canvases enter and leave by themselves.
  const std::vector<Camera*>& Cameras() const { return cameras_; }  // in their order
  void Enter(Camera&);
  void Leave(Camera&);
  void Enter(Canvas&);
  void Leave(Canvas&);
  void FitCanvases();

 private:
  void Clear();
  void PaintBackground(const Box& view, const Colour&);

  std::vector<Camera*> cameras_;
  std::vector<Canvas*> canvases_;
  SDL_Renderer* renderer_ = nullptr;
  bool keepsPicture_ = false;  // where the next one is painted
  Changes changes_;
};

}  // namespace tumbro
