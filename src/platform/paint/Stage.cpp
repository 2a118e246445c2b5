/*
 * Paints the world through its cameras, shows the result in the window and reads it back. Init
 * ties the canvases to the screen's changes and to the Paint phase; Paint takes the cameras in
 * order and has the painter gather what each one sees until End, while Present is a step of its
 * own. changes_ links the frames: Use forgets it, Paint asks it what is still there, Present tells
 * it that the picture is out. Cameras and canvases are borrowed pointers, so they must leave
 * before they end.
 */
#include "platform/paint/Stage.h"

#include <SDL2/SDL_image.h>
#include <SDL2/SDL_opengl.h>

#include <algorithm>
#include <string_view>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Fonts.h"
#include "platform/paint/Pictures.h"
#include "platform/paint/Screen.h"

namespace tumbro {
namespace {

// Mesa without a graphics card copies each picture to the window. Cards may give back an older one, or none; and SDL's
// own painting shows a part a little differently.
bool KeepsPicture(SDL_Renderer* renderer) {
  SDL_RendererInfo info{};
  // OpenGL is asked only when SDL's renderer is an OpenGL one, since glGetString needs a current
  // context. Any missing answer means false, and the previous picture isn't relied on.
  if (SDL_GetRendererInfo(renderer, &info) || !std::string_view(info.name).starts_with("opengl")) return false;
  auto* ask = reinterpret_cast<decltype(glGetString)*>(SDL_GL_GetProcAddress("glGetString"));
  auto* painter = ask ? reinterpret_cast<const char*>(ask(GL_RENDERER)) : nullptr;
  return painter && std::string_view(painter).starts_with("llvmpipe");
}

}  // namespace

// Both handlers hold `this`, so the stage must stay at its address. Canvases are fitted in the
// Paint phase even while painting is off.
void Stage::Init() {
  The<Screen>().onChange.Add([this] { FitCanvases(); });
  The<World>().During(Phase::Paint, [this] {
    FitCanvases();
    if (painting) Paint();
  });
}

void Stage::Use(SDL_Renderer* renderer) {
  renderer_ = renderer;
  keepsPicture_ = renderer && KeepsPicture(renderer);
  changes_.Forget();
  The<Pictures>().Use(renderer);
  The<Fonts>().DropPictures();
}

void Stage::Enter(Camera& camera) {
  auto later = [](const Camera* a, const Camera* b) { return a->order < b->order; };
  // A camera goes behind those of equal order, so the one that entered later is painted later. The
  // list is sorted only on entering.
  cameras_.insert(std::upper_bound(cameras_.begin(), cameras_.end(), &camera, later), &camera);
  FitCanvases();
}

void Stage::Leave(Camera& camera) {
  std::erase(cameras_, &camera);
}

void Stage::Enter(Canvas& canvas) {
  canvases_.push_back(&canvas);
  canvas.Fit();
}

void Stage::Leave(Canvas& canvas) {
  std::erase(canvases_, &canvas);
}

void Stage::FitCanvases() {
  for (Canvas* canvas : canvases_) canvas->Fit();
}

void Stage::Paint() {
  if (!renderer_) return;
  auto& screen = The<Screen>();
  auto& pictures = The<Pictures>();
  World& world = The<World>();
  The<Fonts>().Tidy();
  painter.batches = painter.triangles = 0;
  // Several cameras paint over each other, and a see-through one over what was there: then all of it is painted.
  bool alone = cameras_.size() == 1 && cameras_.front()->background.a == 1;
  changes_.Begin(screen.width, screen.height, alone && keepsPicture_);
  if (!changes_.KnowsWhatIsThere()) Clear();
  for (Camera* camera : cameras_) {
    // SDL's rows run downwards: with a height of 1920, y = 0 becomes 1920 and 1920 becomes 0.
    Matrix upsideDown{1, 0, 0, -1, 0, float(screen.height)};
    painter.Begin(upsideDown * camera->Projection(), screen.width, screen.height, pictures.Premultiplied());
    if (camera->background.a > 0) PaintBackground(camera->View(), camera->background);
    auto show = [&](Node& node, const Look& look) {
      // One bit for each layer: a camera whose layers are 5 shows layers 0 and 2.
      if (camera->layers >> node.layer & 1) TreeWalk::Paint(node, painter, look);
    };
    TreeWalk::From(world.Scene(), {}, show);
    TreeWalk::From(world.Kept(), {}, show);
    painter.End(renderer_, pictures, changes_);
  }
}

// Bars at the sides stay black.
void Stage::Clear() {
  SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
  SDL_RenderClear(renderer_);
}

void Stage::Present() {
  SDL_RenderPresent(renderer_);
  changes_.Shown();
}

void Stage::PaintBackground(const Box& view, const Colour& colour) {
  Look look;
  // This depth and canvas put the quad behind what the camera shows.
  look.canvas = -32768;
  look.placement.z = 1e9f;
  painter.Quad(look, view, *The<Pictures>().Find(""), colour);
}

// Call it between Paint and Present: once presented, SDL leaves open what the back buffer holds.
std::vector<uint32_t> Stage::Pixels() const {
  if (!renderer_) return {};
  auto& screen = The<Screen>();
  std::vector<uint32_t> pixels(size_t(screen.width) * size_t(screen.height));
  SDL_Rect all{};
  SDL_RenderGetViewport(renderer_, &all);  // beside it are bars
  all.w = screen.width;
  all.h = screen.height;
  if (SDL_RenderReadPixels(renderer_, &all, SDL_PIXELFORMAT_RGBA32, pixels.data(), screen.width * 4)) {
    LogError(std::string("can't read the picture back: ") + SDL_GetError());
    return {};
  }
  return pixels;
}

bool Stage::SavePicture(const std::filesystem::path& png, std::optional<Box> part) const {
  std::vector<uint32_t> pixels = Pixels();
  if (pixels.empty()) return false;
  int width = The<Screen>().width, height = The<Screen>().height;
  Box screen{0, 0, float(width), float(height)};
  Box saves = part ? part->Intersection(screen) : screen;
  if (saves.Width() < 1 || saves.Height() < 1) return false;
  // Boxes count y from below, rows from above: in 1080 by 1920, a part with left 100 and top 1820
  // starts at row 100, so at index 100 * 1080 + 100 = 108100.
  uint32_t* first = &pixels[size_t(float(height) - saves.top) * size_t(width) + size_t(saves.left)];
  // The surface borrows the pixels, so the vector must outlive it. The pitch is that of the whole
  // picture, which lets a narrower part skip to its next row.
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(first, int(saves.Width()), int(saves.Height()), 32,
                                                            width * 4, SDL_PIXELFORMAT_RGBA32);
  bool saved = surface && IMG_SavePNG(surface, png.string().c_str()) == 0;
  SDL_FreeSurface(surface);
  if (!saved) LogError(png.string() + ": " + SDL_GetError());
  return saved;
}

}  // namespace tumbro
