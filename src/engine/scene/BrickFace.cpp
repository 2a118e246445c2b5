/*
 * Lays pictures of eyes over a brick whose own picture has them open. One look is worn until
 * changed; Show and Wink lay another over it and leave a delayed call named "face" that brings the
 * worn one back. Fright needs no look of its own to be worn: it replaces open eyes at the moment
 * they are put on.
 */
#include "engine/scene/BrickFace.h"

#include <utility>

#include "platform/paint/Image.h"
#include "platform/scene/Node.h"

namespace tumbro {

Type BrickFace::Describe() {
  return Described<BrickFace>("BrickFace", {Field("eye", &BrickFace::eye)}, {Operation("Wear", &BrickFace::Wear)});
}

void BrickFace::Wear(Eyes eyes) {
  worn_ = eyes;
  CancelCalls("face");
  Put(eyes, eyes);
}

void BrickFace::Show(Eyes eyes, float seconds) {
  CancelCalls("face");
  Put(eyes, eyes);
  After(
      seconds, [this] { Put(worn_, worn_); }, "face");
}

void BrickFace::Wink(bool right, float seconds) {
  CancelCalls("face");
  Put(right ? worn_ : Eyes::Shut, right ? Eyes::Shut : worn_);
  After(
      seconds, [this] { Put(worn_, worn_); }, "face");
}

void BrickFace::Frighten(bool afraid) {
  // While disabled this returns before the exchange, so the change isn't swallowed and the same
  // call works later.
  if (!Enabled() || afraid == std::exchange(afraid_, afraid)) return;
  if (Node* mouth = node->Child("Front/Mouth")) mouth->SetActive(afraid);
  // During a passing look the eyes stay; the delayed call puts the worn ones back and picks up the
  // fright then.
  if (!Busy()) Put(worn_, worn_);
}

void BrickFace::Put(Eyes left, Eyes right) {
  if (!Enabled()) return;
  Put("Front/EyeLeft", left);
  Put("Front/EyeRight", right);
}

void BrickFace::Put(const char* child, Eyes eyes) {
  static constexpr std::array pictures{"", "up", "side", "side", "shut", "joy", "fear"};
  Node* over = node->Child(child);
  if (eyes == Eyes::Open && afraid_) eyes = Eyes::Fear;
  if (!over) return;
  over->SetActive(eyes != Eyes::Open);
  if (eyes == Eyes::Open) return;
  auto& image = *over->Get<Image>();
  image.sprite = eye;
  // With "eye-?-blue", Left gives "eye-side-blue". `eye` must hold a '?', or replace throws.
  image.sprite.replace(eye.find('?'), 1, pictures[size_t(eyes)]);
  image.flipX = eyes == Eyes::Left || (eyes == Eyes::Fear && over->name == "EyeRight");
}

}  // namespace tumbro
