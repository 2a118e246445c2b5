/*
 * Shows the masks as cards, lets the player wear an owned one and leads to a purchase popup for
 * one that has a price. MaskCards takes the list from the MaskShop and makes a card for each;
 * Created has to come before Started, which scrolls to the worn one. The shop holds the state:
 * cards and scroll view listen to its changed event and read everything anew, so a tap never
 * updates a card directly.
 */
#include "shell/masks/MaskSelect.h"

#include <algorithm>

#include "analytics/GameLog.h"
#include "engine/outside/CanvasManager.h"
#include "hud/display/shaman/Masks.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "shell/masks/MaskShop.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type MaskSelectItem::Describe() {
  using I = MaskSelectItem;
  return Described<I>(
      "MaskSelectItem",
      {Field("maskImage", &I::maskImage), Field("lockedMask", &I::lockedMask), Field("gemImage", &I::gemImage),
       Field("txtCost", &I::txtCost), Field("unlockedMask", &I::unlockedMask), Field("selectedIcon", &I::selectedIcon),
       Field("eventMask", &I::eventMask)},
      {Operation("Clicked", &I::Clicked)});
}

void MaskSelectItem::Init(int32_t mask) {
  index = mask;
  maskImage->sprite = MaskPicture(mask);
  The<MaskShop>().changed.Add(*this, [this] { UpdateStatus(); });
  // The event tells only of later changes, so the first state is read here.
  UpdateStatus();
}

void MaskSelectItem::UpdateStatus() {
  const MaskShop& shop = The<MaskShop>();
  // A card shows one of four states: worn, owned, for sale, or still to be earned. The price tells
  // the last two apart, as it is empty for a mask that can't be bought.
  bool owned = shop.Owns(index), worn = index == shop.Worn();
  auto price = shop.PriceOf(index);
  if (price) txtCost->SetText(ShownNumber(*price));
  lockedMask->SetActive(!owned);
  gemImage->SetActive(!owned && price);
  eventMask->SetActive(!owned && !price);
  if (shop.IsOfAnotherSeason(index)) eventMask->GetBelow<Label>(true)->SetText(Texts::Get("txt_Mask_LaterSeason"));
  unlockedMask->SetActive(owned && !worn);
  selectedIcon->SetActive(worn);
  node->Get<Image>()->sprite = worn ? "ui/frame-gold"_picture : "ui/frame-wood"_picture;
}

void MaskSelectItem::Clicked() {
  MaskShop& shop = The<MaskShop>();
  if (shop.Owns(index)) return shop.Wear(index);
  auto price = shop.PriceOf(index);
  // One popup at a time: a second quick tap would otherwise stack another on top.
  if (!price || node->world.FindComponent<MaskSelectConfirmPopup>()) return;
  auto* popup = UILoader::Instance().PushDialog<MaskSelectConfirmPopup>(UIPrefabs::panelMaskPurchaseConfirm);
  if (popup) popup->Initialize(index, *price);
}

Type MaskCards::Describe() {
  return Described<MaskCards>("MaskCards", {Field("content", &MaskCards::content), Field("dots", &MaskCards::dots)});
}

int MaskCards::PageOfWorn() const {
  // Counts on masks_ having the order of the cards, so that the index is the page too. A worn mask
  // that isn't in the list gives one past the last.
  return int(std::find(masks_.begin(), masks_.end(), The<MaskShop>().Worn()) - masks_.begin());
}

void MaskCards::Created() {
  masks_ = The<MaskShop>().Masks();
  if (node->Get<ScrollView>()->pages) {
    // Turns the list so that the worn mask lands in the middle. With ten masks and the worn one at
    // 2, the list starts from 7, which moves the worn one to 5. Adding count keeps the number from
    // going negative.
    int count = int(masks_.size()), first = (PageOfWorn() + count - count / 2) % count;
    std::rotate(masks_.begin(), masks_.begin() + first, masks_.end());
  }
  for (int32_t mask : masks_) {
    Node& card = The<Templates>().Make("shell/MaskCard"_template, *content);
    card.name = "mask" + std::to_string(mask);
    card.Get<MaskSelectItem>()->Init(mask);
  }
}

void MaskCards::Started() {
  ScrollView& view = *node->Get<ScrollView>();
  if (view.pages) return Follow(view);
  // Without pages the worn card's share of the list becomes the scroll position: with eleven
  // cards, the one at index 5 gives .5. The vertical share runs the other way round.
  float share = float(PageOfWorn()) / float(content->Children().size() - 1);
  view.SetPosition({share, 1 - share});
}

void MaskCards::Follow(ScrollView& view) {
  // Jumps before the listener is added, so that opening the view doesn't play the sound of a
  // turned page.
  view.JumpToPage(PageOfWorn());
  ShowDots(view.page);
  view.onPageChange.push_back([this](int page) {
    The<SoundTrigger>().PlayMaskModalMaskchanged();
    ShowDots(page);
  });
  // Buying or wearing a mask elsewhere brings its page into sight.
  The<MaskShop>().changed.Add(*this, [this, &view] { view.ShowPage(PageOfWorn()); });
}

void MaskCards::ShowDots(int page) {
  if (dots) dots->Show(page, int(content->Children().size()));
}

Type MaskSelect::Describe() {
  return Described<MaskSelect>("MaskSelect", {}, {}, TypeOf<Dialog>());
}

void MaskSelect::Show() {
  Dialog::Show();
  The<GameLog>().LogMaskSelectionOpened(The<Scenes>().Active());
}

Type MaskSelectConfirmPopup::Describe() {
  using P = MaskSelectConfirmPopup;
  return Described<P>(
      "MaskSelectConfirmPopup",
      {Field("imgMaskItem", &P::imgMaskItem), Field("ButtonBuy", &P::ButtonBuy),
       Field("ButtonBuyPrice", &P::ButtonBuyPrice), Field("PurchaseCompleteMessage", &P::PurchaseCompleteMessage)},
      {Operation("Buy", &P::Buy)}, TypeOf<Dialog>());
}

void MaskSelectConfirmPopup::Initialize(int32_t mask, int32_t price) {
  // The price is only for show; Buy has the shop look it up again by the mask kept here.
  mask_ = mask;
  imgMaskItem->sprite = MaskPicture(mask);
  ButtonBuyPrice->SetText(ShownNumber(price));
}

void MaskSelectConfirmPopup::Buy() {
  if (IsHiding()) return;
  // A refusal leads to the offer of gems, with the mask's price or zero if it has none. The popup
  // stays, so the player can try again.
  if (!The<MaskShop>().BuyMask(mask_)) {
    return The<CanvasManager>().ShowBuyGemModal("MaskBuy_" + std::to_string(mask_),
                                                The<MaskShop>().PriceOf(mask_).value_or(0));
  }
  // With the button gone, the finished purchase can't be tapped again.
  ButtonBuy->SetActive(false);
  PurchaseCompleteMessage->SetActive(true);
}

}  // namespace tumbro
