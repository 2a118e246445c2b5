/*
 * Connects the shop to the rest of the game. PrepareShop hands the component types to the
 * templates, provides the services Shop and OfferManager, and adds the film button to the home
 * screen. Callers then reach the dialogs through the Shop interface, without knowing their
 * classes.
 */
#include "monetisation/shop/Prepare.h"

#include "hud/flow/Shop.h"
#include "monetisation/shop/BoosterOffer.h"
#include "monetisation/shop/DialogFullScreenShop.h"
#include "monetisation/shop/DialogSpecialOffer.h"
#include "monetisation/shop/GemFilm.h"
#include "monetisation/shop/MoreRows.h"
#include "monetisation/shop/OfferClock.h"
#include "monetisation/shop/ShopStall.h"
#include "monetisation/shop/WatchAdPanel.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "shell/home/HomePlaces.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"

namespace tumbro {
namespace {

class ShopInScene final : public Shop {
 public:
  void Show(int32_t price) override {
    // A second shop isn't put on top of an open one: that one shows its film instead, and the
    // price isn't used.
    if (auto* open = The<World>().FindComponent<DialogFullScreenShop>()) return open->ShowFilm();
    auto* shop = UILoader::Instance().PushDialog<DialogFullScreenShop>(UIPrefabs::panelFullScreenShop);
    // The push may give no dialog, and then the request ends here.
    if (shop) shop->ComeFor(price);
  }
  void ShowBooster(BoosterName name) override {
    if (auto* offer = UILoader::Instance().PushDialog<DialogBuyBoosters>(UIPrefabs::panelBuyBoosters)) {
      offer->init(name);
    }
  }
  int32_t PriceOf(BoosterName name) const override { return BoosterOffer::PriceOf(name); }
  bool BuyBooster(BoosterName name, Node& from) override { return BoosterOffer::Buy(name, from); }
};

}  // namespace

// Needs Templates, HomePlaces and Random among the services already: the constructor of OfferClock
// draws a random number at once.
void PrepareShop() {
  The<Templates>()
      .Know<WatchAdPanel, VideoAd, GemFilm, MoreRows, BoosterOffer, DialogBuyBoosters, DialogFullScreenShop,
            DialogSpecialOffer, ShopStall>();
  Services::Current().Provide<Shop>(std::make_unique<ShopInScene>());
  Services::Current().Provide<OfferManager>(std::make_unique<OfferClock>());
  The<HomePlaces>().Add(HomePlace::Left, 30, "monetisation/FilmButton"_template);
}

}  // namespace tumbro
