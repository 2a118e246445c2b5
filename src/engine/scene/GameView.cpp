/*
 * Works out the camera's height from the screen's shape, then sets the canvases, side edges,
 * fillers and ground to suit. It is asked every frame but acts only when the ratio has changed.
 */
#include "engine/scene/GameView.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/paint/Image.h"
#include "platform/paint/Screen.h"

namespace tumbro {

Type GameView::Describe() {
  return Described<GameView>("GameView",
                             {Field("canvases", &GameView::canvases), Field("ground", &GameView::ground),
                              Field("leftEdge", &GameView::leftEdge), Field("rightEdge", &GameView::rightEdge),
                              Field("tallOnly", &GameView::tallOnly)});
}

float GameView::HalfHeight(float ratio) {
  constexpr float halfWidth = 4.85f;  // narrower views would cut the board's frame
  // At a ratio of 2.4 the width decides, 4.85 * 2.4 = 11.64; at 1.78 it would need only 8.63, so
  // 8.8 stands.
  return std::max(ratio >= 2 ? 10.8f : 8.8f, halfWidth * ratio);
}

void GameView::Fit() {
  float ratio = The<Screen>().Ratio();
  // `ratio_` starts at 0, so the first call goes through.
  if (ratio == ratio_) return;
  ratio_ = ratio;
  auto& camera = *node->Get<Camera>();
  camera.halfHeight = HalfHeight(ratio);
  // On broad screens the height is short, on narrow ones the width.
  for (auto& canvas : canvases) canvas->match = ratio < canvas->reference.y / canvas->reference.x;
  // The ratio is height / width: a half height of 10.8 at ratio 2 gives a width of 10.8.
  float width = 2 * camera.halfHeight / ratio;
  if (leftEdge) leftEdge->place.position.x = node->place.position.x - width / 2;
  if (rightEdge) rightEdge->place.position.x = node->place.position.x + width / 2;
  for (auto& filler : tallOnly) filler->SetActive(ratio >= 2);
  if (!ground) return;
  auto* image = ground->Get<Image>();
  // Grows evenly in both directions, and never below its natural size.
  ground->place.scale = Vec2{1, 1} * std::max(1.f, width / image->NaturalSize().x);
}

}  // namespace tumbro
