// Opens the world map. Each place that has such a button calls an operation of its own.
#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

class MapButton final : public Component {
 public:
  static Type Describe();

  void MapButtonClick();         // at home
  void MapButtonClick_Ingame();  // only while the board rests
  void MapButtonGameOverPanel();
  void MapButtonClickFromTribe();

 private:
  void Open(const std::string& source);
};

}  // namespace tumbro
