#include "persistence/FinancialHelper.h"

#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "platform/scene/Services.h"

namespace tumbro {

void FinancialHelper::UsePlayerGems(int32_t amount, GemSinkSources source) {
  UserPref& userPref = Player();
  userPref.gems -= amount;
  userPref.gemSpent += amount;
  SavePlayer();
  The<PlayerNews>().gemsSpent.Raise(amount, source);
}

}  // namespace tumbro
