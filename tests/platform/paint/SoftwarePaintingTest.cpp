/*
 * Paints one huge textured shape through RenderGeometry() with SDL's software renderer and counts
 * colours on the screen, to show that the right part of a large page appears even when the corners
 * lie far outside. Each size is tried upright and turned.
 */
#include "platform/paint/SoftwarePainting.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

namespace tumbro {
namespace {

// A green field at the far corner of a blue page: what shows blue is another part of it.
TEST(SoftwarePainting, LargeShapesShowTheirOwnPicture) {
  constexpr int page = 2048, field = 128, width = 800, height = 900;
  constexpr uint32_t green = 0xff00ff00, blue = 0xff0000ff;
  SDL_Surface* screen = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(screen);
  SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, page, page);
  std::vector<uint32_t> pixels(page * page, blue);
  for (int y = page - field; y < page; ++y) std::fill_n(&pixels[size_t(y * page + page - field)], field, green);
  SDL_UpdateTexture(texture, nullptr, pixels.data(), page * 4);

  // Pixels 1928 to 2040 of the page, 8 away from the field's edges at 1920 and 2048, so a little
  // blending at the border brings in no blue.
  constexpr float from = 1 - 120.f / page, to = 1 - 8.f / page;
  for (float reach : {1200.f, 30'000.f}) {
    // A quarter of the reach turns the shape by about 8 degrees, and it still covers the whole
    // screen.
    for (float turn : {0.f, reach / 4}) {
      SDL_FillRect(screen, nullptr, 0xff000000);
      auto corner = [](float x, float y, float u, float v) {
        return SDL_Vertex{{width / 2 + x, height / 2 + y}, {255, 255, 255, 255}, {u, v}};
      };
      SDL_Vertex corners[] = {corner(turn - reach, -reach, from, from), corner(reach, turn - reach, to, from),
                              corner(reach - turn, reach, to, to), corner(-reach, reach - turn, from, to)};
      int indices[] = {0, 1, 2, 0, 2, 3};
      RenderGeometry(renderer, texture, corners, indices);
      // SDL may queue what is drawn; the surface has it after the flush.
      SDL_RenderFlush(renderer);
      auto* shown = static_cast<const uint32_t*>(screen->pixels);
      EXPECT_EQ(std::count(shown, shown + width * height, blue), 0) << reach << ' ' << turn;
      EXPECT_GT(std::count(shown, shown + width * height, green), width * height * .999) << reach << ' ' << turn;
    }
  }
  // The renderer owns its textures and draws into the surface, hence this order.
  SDL_DestroyTexture(texture);
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(screen);
}

}  // namespace
}  // namespace tumbro
