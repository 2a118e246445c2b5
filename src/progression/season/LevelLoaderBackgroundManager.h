#pragma once

namespace tumbro {

// In the third season, and in the week before it, devices in simplified Chinese show its landscape while the game
// loads.
class LevelLoaderBackgroundManager {
 public:
  void Init();

 private:
  static void ShowBackground();
};

}  // namespace tumbro
