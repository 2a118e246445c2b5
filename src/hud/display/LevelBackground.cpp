#include "hud/display/LevelBackground.h"

#include "engine/outside/GUIManager.h"
#include "platform/base/Services.h"
#include "platform/scene/Node.h"

namespace tumbro {
namespace {

constexpr int sceneries = 5;

std::string Layer(const std::string& name, int32_t level) {
  return name + "_" + std::to_string((level - 1) % sceneries + 1);
}

}  // namespace

Type LevelBackground::Describe() {
  return Described<LevelBackground>(
      "LevelBackground",
      {Field("imgBgFon", &LevelBackground::imgBgFon), Field("imgBgMountains", &LevelBackground::imgBgMountains),
       Field("imgBgLeftPlant", &LevelBackground::imgBgLeftPlant),
       Field("imgBgMidPlant", &LevelBackground::imgBgMidPlant),
       Field("imgBgRightPlant", &LevelBackground::imgBgRightPlant), Field("topLine", &LevelBackground::topLine)});
}

std::string LevelBackground::SkyOf(int32_t level) {
  return Layer("valley/sky/bg", level);
}

// A resumed game stands at a later level, which is known once the whole scene has started.
void LevelBackground::Started() {
  After(0, [] { The<GUIManager>().WriteProcessCurrentLevelBgDesignonUI(); });
}

// The winter's picture holds all that grows in it.
void LevelBackground::ShowLevel(int32_t level, bool winter, int32_t skinIndex) {
  for (auto* layer : {&imgBgMountains, &imgBgLeftPlant, &imgBgMidPlant, &imgBgRightPlant}) {
    (*layer)->node->SetActive(!winter);
  }
  if (topLine) topLine->sprite = Layer(winter ? "winter/top" : "valley/top", level);
  if (winter) {
    imgBgFon->sprite = Layer("winter/sky/bg", level);
    return;
  }
  SetBackGroundBasedOnSkin(level, skinIndex);
  imgBgMountains->sprite = Layer("valley/mountains", level);
  imgBgLeftPlant->sprite = Layer("valley/left", level);
  imgBgMidPlant->sprite = Layer("valley/mid", level);
  imgBgRightPlant->sprite = Layer("valley/right", level);
}

void LevelBackground::SetBackGroundBasedOnSkin(int32_t level, int32_t skinIndex) {
  imgBgFon->sprite = skinIndex == 0 ? SkyOf(level) : Layer("skin-cat/sky/bg", level);
}

}  // namespace tumbro
