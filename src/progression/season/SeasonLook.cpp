#include "progression/season/SeasonLook.h"

#include "hud/display/shaman/Masks.h"
#include "platform/files/Texts.h"

namespace tumbro {

Type SeasonLook::Describe() {
  using Look = SeasonLook;
  return Described<Look>("SeasonLook",
                         {Field("title", &Look::title), Field("header", &Look::header), Field("emblem", &Look::emblem),
                          Field("scenery", &Look::scenery), Field("background", &Look::background),
                          Field("road", &Look::road), Field("masks", &Look::masks)});
}

void SeasonLook::Show(const BattlePassScheduleItem& season) {
  auto paint = [&](Ref<Image>& image, const char* part) {
    if (image) image->sprite = season.Picture(part);
  };
  paint(header, "header");
  paint(emblem, "emblem");
  paint(scenery, "valley");
  paint(background, "background");
  paint(road, "road");
  if (title) title->SetText(Texts::Get("txt_Season_" + season.theme));
  for (auto& mask : masks) mask->sprite = MaskPicture(season.seasonMasks.back().index);
}

}  // namespace tumbro
