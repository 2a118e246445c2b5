#pragma once
#include <vector>

#include "platform/paint/Image.h"
#include "platform/scene/Node.h"

namespace tumbro {

// What happens around a picture that is finished: night falls, its frame turns golden, and it is praised.
class PuzzleFinale final : public Component {
 public:
  static constexpr float untilTheFrameShines = .35f;  // the last piece finds its place first
  static Type Describe();

  Ref<Node> night, tray, bar, light;
  Ref<Image> goldFrame;
  std::vector<Ref<Node>> arrives;

  void Show(bool atOnce);

 private:
  void LetTheFrameShine();
};

}  // namespace tumbro
