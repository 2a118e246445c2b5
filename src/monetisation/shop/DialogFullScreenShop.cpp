/*
 * Keeps the shop's gem counter and its note about missing gems up to date. Both follow
 * stocksChanged, and ComeFor sets the price that the note is measured against.
 */
#include "monetisation/shop/DialogFullScreenShop.h"

#include "hud/display/Counting.h"
#include "hud/results/PiggyBankPanel.h"
#include "monetisation/shop/GemFilm.h"
#include "monetisation/shop/MissingGems.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Pictures.h"

namespace tumbro {

Type DialogFullScreenShop::Describe() {
  using D = DialogFullScreenShop;
  return Described<D>(
      "DialogFullScreenShop",
      {Field("scrollRect", &D::scrollRect), Field("film", &D::film), Field("piggyBank", &D::piggyBank),
       Field("fullScreenShopCurrentGems", &D::fullScreenShopCurrentGems), Field("missing", &D::missing)},
      {}, TypeOf<Dialog>());
}

void DialogFullScreenShop::Created() {
  The<Pictures>().LoadInBackground("home");  // the valley and the monster, wherever it opens
  piggyBank->SetActive(The<PiggyBankPanel>().IsPiggyOfferActive());
  The<PlayerNews>().stocksChanged.Add(*this, [this] { ShowGems(); });
  ShowGems();
}

void DialogFullScreenShop::ShowGems() {
  // shown_ starts at -1, which no real balance equals, so the first call has something to write.
  Count(*fullScreenShopCurrentGems, shown_, Player().gems, 1);
  ShowMissing();
}

void DialogFullScreenShop::ComeFor(int32_t price) {
  price_ = price;
  ShowMissing();
}

// Runs after a new price and after every change of stocks, so the note vanishes once the gems
// suffice.
void DialogFullScreenShop::ShowMissing() {
  std::string text = MissingGems(price_);
  missing->node->SetActive(!text.empty());
  missing->SetText(text);
}

void DialogFullScreenShop::ShowFilm() {
  // During the pause there is no film to point at, so neither the scrolling nor the pulse happens.
  if (GemFilm::Pause()) return;
  scrollRect->SetVertical(1);
  The<Tweens>().PunchScale(*film, {.06f, .06f}, .6f);
}

}  // namespace tumbro
