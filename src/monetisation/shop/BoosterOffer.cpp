/*
 * Sells boosters in packs of howMany. BoosterOffer shows one pack and its Open leads to
 * DialogBuyBoosters, which holds an offer of its own and buys through the static Buy. After a
 * refusal the dialog stays open and explains what is missing, until the player has enough gems.
 */
#include "monetisation/shop/BoosterOffer.h"

#include "engine/boosters/BoosterManager.h"
#include "engine/outside/CanvasManager.h"
#include "hud/flow/Shop.h"
#include "monetisation/shop/FlyHome.h"
#include "monetisation/shop/GemFilm.h"
#include "monetisation/shop/MissingGems.h"
#include "persistence/FinancialHelper.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {

Type BoosterOffer::Describe() {
  using B = BoosterOffer;
  return Described<B>(
      "BoosterOffer",
      {Field("kind", &B::kind), Field("picture", &B::picture), Field("price", &B::price), Field("lock", &B::lock)},
      {Operation("Open", &B::Open)});
}

// The pack's price is howMany times the cost of one, so a refreshCost of 8 gives 24. A booster
// that is not in the records costs 0.
int32_t BoosterOffer::PriceOf(BoosterName name) {
  const Booster* booster = The<PlayerRecords>().gameBoosters.Find(name);
  return howMany * (booster ? booster->refreshCost : 0);
}

// BuyBooster settles the purchase first, and FlyHome then only shows it. On failure the modal for
// gems opens under the booster's name with "_BoosterBuy" added, and false tells the caller to stay
// open.
bool BoosterOffer::Buy(BoosterName name, Node& from) {
  int32_t price = PriceOf(name);
  if (!The<BoosterManager>().BuyBooster(name, howMany, price)) {
    The<CanvasManager>().ShowBuyGemModal(TypeOf<BoosterName>()->Print(&name) + "_BoosterBuy", price);
    return false;
  }
  FlyHome({KindOf(name), howMany, GemEarnedSources::Purchase}, from);
  return true;
}

void BoosterOffer::Show(BoosterName name) {
  kind = name;
  picture->sprite = The<SkinManager>().GetCurrentSkin().GetBoosterIcon(name, SkinBoosterIconType::SUNNY);
  price->SetText(ShownNumber(PriceOf(name)));
  // The lock is optional, so an offer without one can still be shown.
  if (lock) lock->SetActive(!IsUnlocked());
}

bool BoosterOffer::IsUnlocked() const {
  return The<PlayerRecords>().gameBoosters.IsUnlocked(kind);
}

void BoosterOffer::Open() {
  if (!IsUnlocked()) {
    Tell(Texts::Get("txt_BoosterLocked"));
  } else if (!DialogBuyBoosters::Above(*node->GetInParents<Dialog>())) {
    The<Shop>().ShowBooster(kind);
  }
}

Type DialogBuyBoosters::Describe() {
  using D = DialogBuyBoosters;
  return Described<D>("DialogBuyBoosters",
                      {Field("offer", &D::offer), Field("txtBuyBoosterTitle", &D::txtBuyBoosterTitle),
                       Field("txtBuyBoostersBoosterDefinition", &D::txtBuyBoostersBoosterDefinition)},
                      {Operation("BuyGameBooster_Clicked", &D::BuyGameBooster_Clicked)}, TypeOf<Dialog>());
}

// A higher sibling index means that the dialog lies further in front. Returns null if no buying
// dialog does.
DialogBuyBoosters* DialogBuyBoosters::Above(const Dialog& other) {
  for (auto* each : other.node->world.FindComponents<DialogBuyBoosters>()) {
    if (each->node->SiblingIndex() > other.node->SiblingIndex()) return each;
  }
  return nullptr;
}

void DialogBuyBoosters::init(BoosterName name) {
  offer->Show(name);
  txtBuyBoosterTitle->SetText(Texts::Get(The<SkinManager>().GetCurrentSkin().GetBoosterName(name)));
  Explain();
}

// What it does or, once it was refused, what is missing and where to get that.
void DialogBuyBoosters::Explain() {
  std::string missing = MissingGems(BoosterOffer::PriceOf(offer->kind));
  // The refusal lasts only while gems are missing. Once there are enough, the description returns
  // and Update stops asking.
  refused_ = refused_ && !missing.empty();
  std::string what = Texts::Get(The<SkinManager>().GetCurrentSkin().GetBoosterDesc(offer->kind));
  // A pause means that no film can be had for gems just now, so the text points elsewhere.
  std::string where = Texts::Get(GemFilm::Pause() ? "txt_WhereGemsAre" : "txt_GemsFromFilm");
  txtBuyBoostersBoosterDefinition->SetText(refused_ ? missing + "\n" + where : what);
}

void DialogBuyBoosters::Update() {
  if (refused_) Explain();  // gems may have come, and films fall asleep and wake
}

void DialogBuyBoosters::BuyGameBooster_Clicked() {
  if (isHiding) return;
  if (BoosterOffer::Buy(offer->kind, *offer->picture->node)) return Hide();
  // Update picks this up and rewrites the text in each frame, so the reason appears without a call
  // to Explain here.
  refused_ = true;
  The<Tweens>().PunchScale(*txtBuyBoostersBoosterDefinition->node, {.08f, .08f}, .4f);
}

}  // namespace tumbro
