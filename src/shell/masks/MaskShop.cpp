/*
 * Keeps the rules for which masks a player sees, owns, wears and may buy. Ownership and the worn
 * mask live in the player's data and not here; seasons come from RunningSeason. Wear and BuyMask
 * both save first and end in ShowWorn, which dresses the shaman and then raises changed for the
 * cards.
 */
#include "shell/masks/MaskShop.h"

#include <algorithm>

#include "analytics/DORevora.h"
#include "analytics/GameAnalytics.h"
#include "analytics/GameLog.h"
#include "engine/outside/RunningSeason.h"
#include "hud/display/shaman/Masks.h"
#include "hud/display/shaman/Shaman.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

constexpr int32_t regularPrice = 100;

int32_t SeasonOf(int32_t mask, int32_t& price) {
  return The<RunningSeason>().GetPriceOfMaskAndItsSeasonId(mask, price);
}

}  // namespace

std::vector<int32_t> MaskShop::Masks() const {
  std::vector<int32_t> found;
  for (int32_t mask = 0, price = 0; mask < MaskCount(); ++mask) {
    // A mask beyond the regular ones shows up if it is owned or some season has it, so an owned
    // one stays even when no season lists it.
    if (mask < regularMasks || Owns(mask) || SeasonOf(mask, price) >= 0) found.push_back(mask);
  }
  return found;
}

bool MaskShop::Owns(int32_t mask) const {
  const auto& owned = Player().shamanMaskIndexesUnlocked;
  return std::find(owned.begin(), owned.end(), mask) != owned.end();
}

int32_t MaskShop::Worn() const {
  return Player().shamanMaskIndex;
}

std::optional<int32_t> MaskShop::PriceOf(int32_t mask) const {
  if (mask < 0 || mask >= MaskCount()) return {};
  if (mask < regularMasks) return regularPrice;
  int32_t price = 0, season = SeasonOf(mask, price);
  // If it isn't known whether the season has finished, it counts as running and the mask isn't for
  // sale.
  bool over = season >= 0 && The<RunningSeason>().IsSeasonFinished(season).value_or(false);
  return over ? std::optional(price) : std::nullopt;
}

bool MaskShop::IsOfAnotherSeason(int32_t mask) const {
  int32_t price = 0;
  return The<RunningSeason>().IsThereAny() && SeasonOf(mask, price) != Player().battlePassId;
}

void MaskShop::ShowWorn() {
  The<ShamanRanking>().WearMask();
  changed.Raise();
}

void MaskShop::Wear(int32_t mask) {
  // Wearing the same mask again neither saves nor logs nor raises the event.
  if (!Owns(mask) || mask == Worn()) return;
  Player().shamanMaskIndex = mask;
  SavePlayer();
  ShowWorn();
  The<DORevora>().LogMaskSelected(false, mask);
}

bool MaskShop::BuyMask(int32_t mask) {
  if (Owns(mask)) {
    Wear(mask);
    return true;
  }
  auto price = PriceOf(mask);
  // Owning and wearing go into the same save, so a bought mask is never stored without being put
  // on.
  auto handOver = [mask] {
    Player().shamanMaskIndexesUnlocked.push_back(mask);
    Player().shamanMaskIndex = mask;
    SavePlayer();
  };
  // The price is tested first, as an empty one can't be read for the payment.
  if (!price || !Pay(*price, GemSinkSources::Mask, handOver)) return false;
  ShowWorn();
  The<GameAnalytics>().NewResourceEvent(GameAnalytics::FlowType::Sink, "Gem", *price, "Mask",
                                        "mask_" + std::to_string(mask));
  The<GameLog>().LogMaskPurchased(mask);
  The<DORevora>().LogMaskSelected(true, mask);
  return true;
}

}  // namespace tumbro
