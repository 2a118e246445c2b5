/*
 * Makes the gift components known to the templates, puts the daily button on the home screen and
 * keeps the flags of the visit up to date.
 */
#include "progression/gifts/Prepare.h"

#include "persistence/PlayerNews.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "progression/gifts/BasicRewardItem.h"
#include "progression/gifts/DailyRewardManager.h"
#include "progression/gifts/DailyRewardUI_Integrator.h"
#include "progression/gifts/GiftsOfThisVisit.h"
#include "progression/gifts/OfflineRewardManager.h"
#include "progression/gifts/OfflineRewardPanel.h"
#include "shell/home/HomePlaces.h"

namespace tumbro {

void PrepareGifts() {
  Templates& templates = The<Templates>();
  templates.Know<BasicRewardItem, RewardItemHitAnimator>();
  templates.Know<DailyRewardManager, ManualDailyReward, DailyRewardUI_Integrator, RewardDay>();
  templates.Know<OfflineRewardManager, OfflineRewardPanel, MaxOfflineTimePopup>();
  The<HomePlaces>().Add(HomePlace::Right, 40, "progression/DailyButton"_template);
  // Another record is judged afresh.
  The<PlayerNews>().recordsReadFromServer.Add([] { The<GiftsOfThisVisit>() = {}; });
  // Replacing the whole struct sets its flags back to false, so on a new visit the calendar may
  // open by itself again and an offline gift refused earlier may be offered.
  The<TimeManager_>().newVisit.Add([] { The<GiftsOfThisVisit>() = {}; });
}

}  // namespace tumbro
