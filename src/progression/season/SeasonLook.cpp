/*
 * Fills the images and labels of whichever screen carries this component with the pictures and
 * name of one season. The panels fetch it from their own node and call it with the season they
 * show. Most of the parts are optional, so screens with different layouts can share it.
 */
#include "progression/season/SeasonLook.h"

#include "persistence/records/RewardKind.h"
#include "platform/base/Named.h"
#include "platform/files/Texts.h"
#include "platform/scene/Node.h"
#include "progression/season/BattlePassRewardItem.h"

namespace tumbro {

Type SeasonLook::Describe() {
  using Look = SeasonLook;
  return Described<Look>("SeasonLook",
                         {Field("title", &Look::title), Field("header", &Look::header), Field("emblem", &Look::emblem),
                          Field("scenery", &Look::scenery), Field("background", &Look::background),
                          Field("road", &Look::road), Field("signs", &Look::signs), Field("prizes", &Look::prizes)});
}

void SeasonLook::Show(const BattlePassScheduleItem& season) {
  // An unbound image is skipped here, which is what lets a screen leave parts out.
  auto paint = [&](Ref<Image>& image, const char* part) {
    if (image) image->sprite = season.Picture(part);
  };
  paint(header, "header");
  paint(emblem, "emblem");
  paint(scenery, "valley");
  paint(background, "background");
  paint(road, "road");
  for (auto& sign : signs) paint(sign, "symbol");
  if (title) title->SetText(Texts::Get("txt_Season_" + season.theme));
  Reward last = season.LastPrize();
  bool gems = last.kind == RewardKind::Gem;   // where a mask shows else: a heap of them
  constexpr Vec2 ofMask{}, ofIcon{250, 250};  // masks and the heap are as large as they are drawn
  // These entries are used without a check, so a listed prize must be bound.
  for (auto& prize : prizes) {
    prize->sprite = gems ? "shop/gems-4"_picture : BattlePassRewardItem::PictureOf(last);
    // A size of zero stands for the picture's drawn size. An icon, such as a booster's, gets 250
    // by 250 instead.
    prize->node->place.size = gems || last.kind == RewardKind::Mask ? ofMask : ofIcon;
  }
}

}  // namespace tumbro
