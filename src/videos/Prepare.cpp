/*
 * Ties the videos to the rest of the game: makes their components known to the templates, answers
 * analytics, and passes on the configuration and the high value flag.
 */
#include "videos/Prepare.h"

#include "analytics/DORevora.h"
#include "analytics/Prepare.h"
#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "persistence/PlayerNews.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "videos/AdmobManager.h"
#include "videos/AdsRequestHelper.h"
#include "videos/FilmDriver.h"
#include "videos/FilmHouse.h"
#include "videos/FilmOffer.h"

namespace tumbro {

void PrepareVideos() {
  PrepareAnalytics();
  The<Templates>().Know<FilmHouse, FilmCue, FilmOffer, AdmobManager>();
  The<FilmNetwork>();
  The<DORevora>().hasInterstitial = [] { return The<AdsRequestHelper>().getInterstitialAdapter(0).isLoaded(); };
  The<PlayerNews>().adsConfigReceived.Add([](auto& json) { The<AdsRequestHelper>().UpdateAdsConfig(json); });
  The<GameNews>().boardReady.Add([] {
    // The flag is raised here but not lowered. RewardedVideo::onLoad raises it for a video that
    // arrives later.
    if (The<AdsRequestHelper>().isHighValueAdsLoaded()) The<GameData>().highEcpmFlag = true;
  });
}

}  // namespace tumbro
