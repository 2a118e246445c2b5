/*
 * Fills the basket's panel from one event and one offer. Init asks the manager for the event's
 * skin, starts loading the picture groups, and then sets pictures, texts and countdown. The name
 * of the skin's group is kept in pictures_ from Init to Destroyed, which lets the group go again.
 */
#include "monetisation/events/ThemedOfferPanelManager.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/paint/Pictures.h"

namespace tumbro {
namespace {

// Each limit belongs to the larger pile: 99 gems show the first picture, 100 the second, 300 the
// third and 800 the fourth.
std::string GemPicture(int32_t gems) {
  if (gems < 100) return "shop/gems-1"_picture;
  if (gems < 300) return "shop/gems-2"_picture;
  return gems < 800 ? "shop/gems-3"_picture : "shop/gems-4"_picture;
}

}  // namespace

Type ThemedOfferPanelManager::Describe() {
  using P = ThemedOfferPanelManager;
  return Described<P>(
      "ThemedOfferPanelManager",
      {Field("themedOfferEventNameText", &P::themedOfferEventNameText),
       Field("eventRemainingTimeText", &P::eventRemainingTimeText), Field("discountText", &P::discountText),
       Field("gemText", &P::gemText), Field("collectorCountText", &P::collectorCountText),
       Field("smasherCountText", &P::smasherCountText), Field("chargerCountText", &P::chargerCountText),
       Field("ribbon", &P::ribbon), Field("sign", &P::sign), Field("popupBackgroundImage", &P::popupBackgroundImage),
       Field("popupBackgroundGlowImage", &P::popupBackgroundGlowImage),
       Field("clockBackgroundImage", &P::clockBackgroundImage), Field("gemImage", &P::gemImage)},
      {}, TypeOf<Dialog>());
}

void ThemedOfferPanelManager::Init(const ThemedOfferEvent& event, const ThemedOffer& offer) {
  const ThemedOfferSkin& skin = The<ThemedOfferManager>().GetThemeSkin(event.id);
  // The group is named after the theme, so events that share a theme share their pictures too.
  pictures_ = "offer-" + skin.theme;
  The<Pictures>().LoadInBackground(pictures_);
  The<Pictures>().LoadInBackground("home");  // the gems, wherever it opens
  popupBackgroundImage->sprite = skin.Picture("panel");
  popupBackgroundGlowImage->sprite = skin.Picture("glow");
  clockBackgroundImage->sprite = skin.Picture("clock");
  sign->sprite = skin.Picture("sign");
  ribbon->sprite = skin.ribbon;
  gemImage->sprite = GemPicture(offer.gem);

  themedOfferEventNameText->SetText(Texts::Get(event.localizationKey));
  eventRemainingTimeText->RunTo(event.endDate);
  // The rate goes through Texts because a row may hold either the key of a text or the words
  // themselves.
  discountText->SetText(Texts::Get(offer.discountRate));
  gemText->SetText(ShownNumber(offer.gem));
  // One number serves the three boosters: a booster value of 2 puts "x2" beside each kind.
  for (auto& count : {collectorCountText, smasherCountText, chargerCountText}) {
    count->SetText("x" + ShownNumber(offer.booster));
  }
}

void ThemedOfferPanelManager::Destroyed() {
  DialogInTurn::Destroyed();
  // The name is empty if Init never ran, and then there is no group to drop. The "home" group
  // isn't dropped here.
  if (!pictures_.empty()) The<Pictures>().DropGroup(pictures_);
}

}  // namespace tumbro
