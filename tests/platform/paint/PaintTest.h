// A small stage with a real renderer. One world unit is ten pixels; the world's origin is the middle of the screen.
#pragma once
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <cstdint>
#include <cstdlib>
#include <string>
#include <vector>

#include "platform/base/Services.h"
#include "platform/paint/Camera.h"
#include "platform/paint/DriverMemory.h"
#include "platform/paint/Image.h"
#include "platform/paint/Pictures.h"
#include "platform/paint/Screen.h"
#include "platform/paint/Stage.h"

namespace tumbro {

class PaintTest : public testing::Test {
 protected:
  static constexpr int width = 100, height = 200;

  static SDL_Renderer* Renderer() {
    static SDL_Renderer* renderer = [] {
      DriverMemory driverMemory;
      setenv("LIBGL_ALWAYS_SOFTWARE", "1", 1);  // with a graphics card all is painted anew
      SDL_InitSubSystem(SDL_INIT_VIDEO);
      SDL_Window* window = SDL_CreateWindow("test", 0, 0, width, height, SDL_WINDOW_HIDDEN);
      return SDL_CreateRenderer(window, -1, 0);
    }();
    return renderer;
  }

  void SetUp() override {
    ASSERT_TRUE(Renderer()) << SDL_GetError();
    world.fault = [](const std::string& text) { ADD_FAILURE() << text; };
    The<Screen>().Resize(width, height);
    The<Stage>().Use(Renderer());
    world.Scene().Add("camera").Add<Camera>().halfHeight = 10;
    AddPicture("white", {0xffffffff});
  }
  void TearDown() override { world.Clear(); }

  // One row of pixels, or as many as `across` divides them into.
  static const Sprite* AddPicture(const std::string& name, std::vector<uint32_t> pixels, int across = 0) {
    int columns = across ? across : int(pixels.size());
    int rows = int(pixels.size()) / columns;
    return The<Pictures>().Add(name, columns, rows, std::move(pixels));
  }

  Image& AddImage(Node& parent, const std::string& sprite, Vec2 position, Vec2 size, Colour colour = {}) {
    Node& node = parent.Add(sprite);
    node.place.position = position;
    node.place.size = size;
    Image& image = node.Add<Image>();
    image.sprite = sprite;
    image.colour = colour;
    return image;
  }
  Image& AddImage(const std::string& sprite, Vec2 position, Vec2 size, Colour colour = {}) {
    return AddImage(world.Scene(), sprite, position, size, colour);
  }

  void Show() {
    world.Frame(1 / 60.f);
    pixels = The<Stage>().Pixels();
    ASSERT_EQ(pixels.size(), size_t(width * height));
  }

  // For what was painted without the stage.
  void End(Painter& painter) {
    Changes all;
    all.Begin(width, height, false);
    painter.End(Renderer(), The<Pictures>(), all);
    pixels = The<Stage>().Pixels();
  }

  // "#RRGGBB" at a world point of the last picture.
  std::string At(float x, float y) const {
    int column = int(float(width) / 2 + x * 10), row = int(float(height) / 2 - y * 10);
    uint32_t rgba = pixels[size_t(row * width + column)];
    char text[8];
    std::snprintf(text, sizeof text, "#%02X%02X%02X", rgba & 255, rgba >> 8 & 255, rgba >> 16 & 255);
    return text;
  }

  Services services;
  World& world = The<World>();
  std::vector<uint32_t> pixels;
};

}  // namespace tumbro
