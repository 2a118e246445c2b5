/*
 * Stores a new size, each side at least 1 so that Ratio can divide, and raises onChange only for a
 * real difference.
 */
#include "platform/paint/Screen.h"

namespace tumbro {

void Screen::Resize(int newWidth, int newHeight, const Box& newSafeArea) {
  newWidth = std::max(newWidth, 1);
  newHeight = std::max(newHeight, 1);
  if (width == newWidth && height == newHeight && safeArea == newSafeArea) return;
  width = newWidth;
  height = newHeight;
  safeArea = newSafeArea;
  onChange.Raise();
}

}  // namespace tumbro
