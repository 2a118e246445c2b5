#pragma once
#include <string>

#include "platform/paint/Image.h"

namespace tumbro {

// The scenery behind the board: five of them, in turn with the levels.
class LevelBackground final : public Component {
 public:
  static Type Describe();

  // The farthest layer's picture is "bg_1" to "bg_5" in the folder of the look: big texts over the board go by it.
  Ref<Image> imgBgFon;
  Ref<Image> imgBgMountains, imgBgLeftPlant, imgBgMidPlant, imgBgRightPlant;
  Ref<Image> topLine;  // above it all, on screens that have room

  static std::string SkyOf(int32_t level);
  void ShowLevel();

  void Created() override;
  void Started() override;

 private:
  void ShowSky();
};

}  // namespace tumbro
