/*
 * Turns the place of a camera's node and the size of the screen into one matrix from world to
 * pixels; single points are converted with it or its inverse. Cameras enter the stage's list when
 * enabled and leave it when disabled, and the static lookups search that list.
 */
#include "platform/paint/Camera.h"

#include "platform/base/Services.h"
#include "platform/paint/Screen.h"
#include "platform/paint/Stage.h"

namespace tumbro {

Type Camera::Describe() {
  return Described<Camera>("Camera", {Field("halfHeight", &Camera::halfHeight), Field("layers", &Camera::layers),
                                      Field("order", &Camera::order), Field("background", &Camera::background)});
}

Camera* Camera::Main() {
  auto& cameras = The<Stage>().Cameras();
  return cameras.empty() ? nullptr : cameras.front();
}

const Camera* Camera::Of(const Node& node) {
  auto& cameras = The<Stage>().Cameras();
  // Goes from the end of the list, so that the last match wins. Layer 3 tests the bit of value 8;
  // layers must stay below 32.
  for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
    if ((*camera)->layers >> node.layer & 1) return *camera;
  }
  return nullptr;
}

Matrix Camera::Projection() const {
  auto& screen = The<Screen>();
  Matrix place = node->ToWorld();
  float pixels = float(screen.height) / (2 * halfHeight);
  // The node's own scale is left out, so only halfHeight zooms: with 1920 pixels and 5 units, one
  // unit takes 192 pixels.
  Matrix fromWorld = Placed({place.x, place.y}, place.Degrees(), {1, 1}).Inverse();
  return Matrix{pixels, 0, 0, pixels, float(screen.width) / 2, float(screen.height) / 2} * fromWorld;
}

Vec2 Camera::ToScreen(Vec2 world) const {
  return Projection() * world;
}
Vec2 Camera::ToWorld(Vec2 screen) const {
  return Projection().Inverse() * screen;
}

Box Camera::View() const {
  Vec2 middle = node->WorldPosition();
  Vec2 half{halfHeight / The<Screen>().Ratio(), halfHeight};
  return {middle.x - half.x, middle.y - half.y, middle.x + half.x, middle.y + half.y};
}

void Camera::BecameEnabled() {
  The<Stage>().Enter(*this);
}

void Camera::BecameDisabled() {
  if (Services::Current().Has<Stage>()) The<Stage>().Leave(*this);
}

}  // namespace tumbro
