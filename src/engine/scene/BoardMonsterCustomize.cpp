/*
 * Puts the current skin's pictures on the parts of a rig, with snow and ice over some of them in
 * the winter theme. Created subscribes to skin changes and then dresses the figure once itself, so
 * it looks right before the first change.
 */
#include "engine/scene/BoardMonsterCustomize.h"

#include "engine/scene/BrickDesign.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {
namespace {

// Empty: the part stays as it is.
std::string WinterPicture(std::string_view part) {
  if (part == "moss") return "winter/snow-on-head"_picture;
  if (part == "snow-left" || part == "snow-right") return "winter/snow-on-foot"_picture;
  return part == "icicles" ? "winter/icicles"_picture : "";
}

}  // namespace

Type BoardMonsterCustomize::Describe() {
  using Dresser = BoardMonsterCustomize;
  return Described<Dresser>("BoardMonsterCustomize",
                            {Field("rig", &Dresser::rig), Field("boardLeft", &Dresser::boardLeft)});
}

void BoardMonsterCustomize::Created() {
  The<SkinManager>().skinChangedEvent.Add(*this, [this] { OnSkinChanged(); });
  OnSkinChanged();
}

void BoardMonsterCustomize::OnSkinChanged() {
  int skin = The<SkinManager>().GetCurrentSkin().Id();
  if (boardLeft) boardLeft->place.position.x = skin == 0 ? -7.561f : -7.585f;
  if (!rig) return;
  // Only a figure with a boardLeft gets winter pictures; others wear just the skin.
  bool winter = boardLeft && Player().currentActiveTheme == "winter";
  // Walks the rig's data instead of the parts now shown: part.picture is still the classic one
  // there, so one skin is never built upon another.
  for (const RigData::Part& part : The<Rigs>().Find(rig->rig).parts) {
    std::string snow = winter ? WinterPicture(part.name) : "";
    rig->PartNamed(part.name).picture = snow.empty() ? MonsterPicture(skin, part.name, part.picture) : snow;
  }
}

}  // namespace tumbro
