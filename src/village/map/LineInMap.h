// The stepping stones that lead to a tribe.
#pragma once
#include <vector>

#include "platform/base/Describe.h"
#include "platform/paint/Image.h"
#include "platform/scene/Component.h"
#include "village/map/WorldMap.h"

namespace tumbro {

class LineInMap final : public Component {
 public:
  static Type Describe();

  void Lay(const MapTribe&);
  void SetActive(bool on);             // all stones lie there, or none
  void HideAllLines();                 // they lie under water
  void ShowAnimation(float duration);  // they come up one after the other

 private:
  struct Part {
    Ref<Image> stone;
    std::string picture;
  };
  Routine Rise(float pause);
  void PopUp(const Part&);

  std::vector<Part> lines;
};

}  // namespace tumbro
