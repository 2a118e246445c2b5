/*
 * Sets up the village first and then the progression features, one after the other.
 */
#include "progression/Prepare.h"

#include "platform/base/Services.h"
#include "progression/cards/Prepare.h"
#include "progression/developer/ProgressionTools.h"
#include "progression/gifts/Prepare.h"
#include "progression/gifts/RewardProvider.h"
#include "progression/quests/Prepare.h"
#include "progression/rank/RankRules.h"
#include "progression/season/Prepare.h"
#include "village/Prepare.h"

namespace tumbro {

void PrepareProgression() {
  PrepareVillage();
  // Provided as `RankUtility`, so that is the type to ask for; the features prepared below can
  // already find it.
  Services::Current().Provide<RankUtility>(std::make_unique<RankRules>());
  PrepareCards();
  PrepareGifts();
  PrepareSeason();
  PrepareQuests();
  The<RewardProvider>();  // the daily gifts may bring all that somebody can give
  PrepareProgressionTools();
}

}  // namespace tumbro
