// Without a graphics card SDL paints by itself, and its whole numbers overflow in large triangles: they show another
// part of their picture, or end the game. These reach it in parts that are small enough.
#pragma once
#include <SDL2/SDL.h>

#include <span>

namespace tumbro {

// Takes the place of SDL's own, whatever paints.
void RenderGeometry(SDL_Renderer*, SDL_Texture*, std::span<const SDL_Vertex>, std::span<const int> indices);

}  // namespace tumbro
