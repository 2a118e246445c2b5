#pragma once
#include <array>
#include <string>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

// The eyes of a plain brick. Its picture has them open; other looks lie over them.
class BrickFace final : public Component {
 public:
  enum class Eyes { Open, Up, Left, Right, Shut, Joy, Fear };

  static Type Describe();

  std::string eye;  // the pictures of one eye; ? stands for what it does

  void Wear(Eyes);                       // until told otherwise
  void Show(Eyes, float seconds);        // and then again what it wears
  void Wink(bool right, float seconds);  // with one eye
  void Frighten(bool afraid);            // instead of just looking
  bool Busy() const { return HasCall("face"); }

 private:
  void Put(Eyes left, Eyes right);
  void Put(const char* child, Eyes);
  Eyes worn_ = Eyes::Open;
  bool afraid_ = false;
};
inline auto Names(BrickFace::Eyes*) {
  return std::array{"Open", "Up", "Left", "Right", "Shut", "Joy", "Fear"};
}

}  // namespace tumbro
