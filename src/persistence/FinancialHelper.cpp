/*
 * Takes gems from the balance, adds them to the sum spent, saves, and only then tells the
 * listeners.
 */
#include "persistence/FinancialHelper.h"

#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/records/Sums.h"
#include "platform/base/Services.h"

namespace tumbro {

void FinancialHelper::UsePlayerGems(int32_t amount, GemSinkSources source) {
  UserPref& userPref = Player();
  // Widened before the minus, so that the negation can't overflow.
  AddTo(userPref.gems, -int64_t(amount));
  AddTo(userPref.gemSpent, amount);
  SavePlayer();
  The<PlayerNews>().gemsSpent.Raise(amount, source);
  The<PlayerNews>().stocksChanged.Raise();
}

}  // namespace tumbro
