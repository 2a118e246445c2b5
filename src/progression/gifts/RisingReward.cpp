/*
 * Makes a card from a template, lets it pop up, fade and rise, and destroys it at the end of the
 * rise.
 */
#include "progression/gifts/RisingReward.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

void ShowRisingReward(Node& layer, Vec2 place, const std::string& picture, const std::string& text) {
  // Of the 1.8 s, the card grows for .3, waits until .6 and flies for 1.2. It fades from 1.3 to
  // 1.54, so it is invisible before it is destroyed.
  constexpr float growing = .3f, flying = risingRewardSeconds - 2 * growing, fadingAfter = 1;
  constexpr Vec2 away{0, 420};
  Node& reward = The<Templates>().Make("progression/CardReward"_template, layer, [&](Node& made) {
    made.SetWorldPosition(place);
    // Starts at nothing, so that the card is not seen at full size before it grows.
    made.place.scale = {};
    made.Child("icon")->Get<Image>()->sprite = picture;
    made.Child("text")->Get<Label>()->SetText(text);
  });
  The<SoundTrigger>().PlayShamanTreasureAfterClaimGiftItemAppear();
  Tweens& tweens = The<Tweens>();
  tweens.ScaleTo(reward, {1, 1}, growing).Eased(ease::OutBack);
  tweens.FadeTo(reward, 0, flying / 5).Eased(ease::OutQuad).Delayed(growing + fadingAfter);
  tweens.MoveBy(reward, away, flying).Eased(ease::InExpo).Delayed(2 * growing).InRealTime().OnComplete([&reward] {
    reward.world.Destroy(reward);
  });
}

}  // namespace tumbro
