#include "persistence/FinancialHelper.h"

#include "persistence/IOManager.h"
#include "persistence/PlayerNews.h"
#include "platform/scene/Services.h"

namespace tumbro {

void FinancialHelper::UsePlayerGems(int32_t amount, GemSinkSources source) {
  UserPref& userPref = The<PlayerRecords>().userPref;
  userPref.gems -= amount;
  userPref.gemSpent += amount;
  The<IOManager>().SaveUserPref(userPref, false);
  The<PlayerNews>().gemsSpent.Raise(amount, source);
}

}  // namespace tumbro
