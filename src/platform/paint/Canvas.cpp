/*
 * Keeps a node laid over the view of a camera. How the screen compares with the reference gives a
 * scale, which Fit turns into the node's size, place, scale and rotation below its parent. The
 * stage knows the canvas while it is enabled.
 */
#include "platform/paint/Canvas.h"

#include "platform/base/Services.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Screen.h"
#include "platform/paint/Stage.h"

namespace tumbro {

Type Canvas::Describe() {
  return Described<Canvas>(
      "Canvas", {Field("reference", &Canvas::reference), Field("match", &Canvas::match),
                 Field("expand", &Canvas::expand), Field("order", &Canvas::order), Field("camera", &Canvas::camera)});
}

float Canvas::PixelsPerUnit() const {
  auto& screen = The<Screen>();
  // In logarithms doubling and halving cancel out: twice the reference's width and half its height
  // give 1 and -1, so a match of .5 yields 1 pixel, while expand takes the smaller one, .5.
  float byWidth = std::log2(float(screen.width) / reference.x);
  float byHeight = std::log2(float(screen.height) / reference.y);
  return std::exp2(expand ? std::min(byWidth, byHeight) : Mix(byWidth, byHeight, match));
}

void Canvas::Fit() {
  auto& screen = The<Screen>();
  float pixels = PixelsPerUnit();
  Matrix wanted;
  if (const Camera* seen = camera ? camera.Get() : Camera::Main()) {
    Matrix toWorld = seen->Projection().Inverse();
    Vec2 middle = toWorld * Vec2{float(screen.width) / 2, float(screen.height) / 2};
    wanted = Placed(middle, toWorld.Degrees(), Vec2{1, 1} * (pixels * toWorld.ScaleX()));
  }
  Matrix local = node->Parent()->ToWorld().Inverse() * wanted;
  Place& place = node->place;
  place.size = Vec2{float(screen.width), float(screen.height)} / pixels;
  place.pivot = place.anchorMin = place.anchorMax = {.5f, .5f};
  place.scale = {local.ScaleX(), local.ScaleY()};
  place.rotation = local.Degrees();
  Vec2 room = node->Parent()->Extent();
  // The position counts from the anchor, so the anchor's distance from the parent's pivot is taken
  // off: 50 for a parent 100 wide with its pivot at 0.
  place.position = Vec2{local.x, local.y} - room * (place.anchorMin - node->Parent()->place.pivot);
}

void Canvas::BecameEnabled() {
  The<Stage>().Enter(*this);
}

void Canvas::BecameDisabled() {
  if (Services::Current().Has<Stage>()) The<Stage>().Leave(*this);
}

void Canvas::Inherit(Look& look) {
  look.canvas = order;
  look.unit = 1;
}

}  // namespace tumbro
