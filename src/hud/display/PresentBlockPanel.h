// Holds the present of a cleared brick until the player claims it.
#pragma once
#include "platform/base/Geometry.h"

namespace tumbro {

class PresentBlockPanel {
 public:
  virtual ~PresentBlockPanel() = default;

  virtual void InitiateBlockPanel() {}
  virtual void ShowPresentBlockContainer() {}
  virtual void InitiateCountDown() {}
  virtual Vec2 Position() { return {3.5f, 4.5f}; }  // of the prize in it, in the world
};

}  // namespace tumbro
