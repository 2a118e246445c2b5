// The surface the game is shown on, in pixels. y grows upwards from the lower left corner.
#pragma once
#include "platform/base/Event.h"
#include "platform/base/Geometry.h"

namespace tumbro {

class Screen {
 public:
  int width = 1080;
  int height = 1920;
  Box safeArea{0, 0, 1080, 1920};  // free of notches and rounded corners
  bool watched = false;            // without being touched: the display mustn't go dark
  Event<> onChange;                // after size or safe area have changed

  float Ratio() const { return float(height) / float(width); }
  void Resize(int newWidth, int newHeight) { Resize(newWidth, newHeight, {0, 0, float(newWidth), float(newHeight)}); }
  void Resize(int newWidth, int newHeight, const Box& newSafeArea);
};

}  // namespace tumbro
