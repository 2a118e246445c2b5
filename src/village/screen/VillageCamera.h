// Looks at the village. Fingers drag it sideways over the land, the wheel pushes it, and it glides to a building that
// was chosen in a menu.
#pragma once
#include "toolkit/screens/Scrollviewer.h"

namespace tumbro {

class Tribe;

class VillageCamera final : public Scrollviewer {
 public:
  static Type Describe();

  void GoToXaxis(float xPos);  // only if it isn't well in view
  void Push(float way);

  void Created() override;
  void Update() override;

 protected:
  void OnDragStart() override;

 private:
  void SetBoundaries();
  bool CheckForPlatform(int tribeId);  // how near it is; true: it may rest anywhere on the land
  void Glide(float x, float seconds);

  Ref<Tribe> tribe;
  float usualSize = 0;  // on a screen of the usual shape
  float ratio = 0;      // of the screen that the areas were made for
  bool onLand = false;  // the finger is there
};

}  // namespace tumbro
