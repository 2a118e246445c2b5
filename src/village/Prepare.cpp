/*
 * Joins the village to the rest of the game. PrepareVillage makes services and components known,
 * says how Shamo is paid out, and then subscribes the village's parts to each other's news. The
 * small functions before it hold one group of subscriptions each; their actions run later, when
 * the news is raised, and look up the current tribe only then.
 */
#include "village/Prepare.h"

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "persistence/FinancialHelper.h"
#include "persistence/PlayerNews.h"
#include "persistence/Rewards.h"
#include "persistence/records/RewardKind.h"
#include "persistence/records/TribePref.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "shell/Prepare.h"
#include "village/VillageNews.h"
#include "village/announcer/Announcer.h"
#include "village/clouds/CloudTribeController.h"
#include "village/clouds/VillageDoor.h"
#include "village/content/TribesData.h"
#include "village/developer/TestScales.h"
#include "village/developer/VillageTools.h"
#include "village/guide/FTUEManager.h"
#include "village/map/Map.h"
#include "village/map/MapButton.h"
#include "village/map/MapLand.h"
#include "village/map/WorldMap.h"
#include "village/menus/Prepare.h"
#include "village/records/TribeElementDataPacker.h"
#include "village/screen/Prepare.h"
#include "village/shamo/ShamoStore.h"
#include "village/shamo/WisdomManager.h"
#include "village/tribe/TribeManager.h"
#include "village/tutorial/TutorialRepresentor.h"
#include "village/tutorial/TutorialStage.h"

namespace tumbro {
namespace {

void FollowShamo() {
  The<ShamoManager>().changed.Add([] {
    // There may be no current tribe; the announcer must hear of the change even so. It comes
    // second because it raises remarksChanged, and the buildings' states should be up to date by
    // then.
    if (Tribe* tribe = The<TribeManager>().CurrentTribe()) tribe->DefineStates();
    The<Announcer>().OnShamoChange();
    // The guide depends on the purse in step 0 alone.
    if (The<FTUEManager>().GetFTUEstep() == 0) The<VillageNews>().guideMoved.Raise();
  });
}

void FollowWisdom() {
  The<WisdomManager>().changed.Add([](float) {
    // The announcer isn't told, since it compares only red and green Shamo with its prices.
    if (Tribe* tribe = The<TribeManager>().CurrentTribe()) tribe->DefineStates();
  });
}

void FollowRecord() {
  The<PlayerNews>().tribeReplaced.Add([](const TribePref&, bool) {
    // The tribe built from the old record goes first. The announcer comes last, because its reload
    // raises remarksChanged and whoever then asks it for upgrades makes it ask the packer.
    The<TribeManager>().ForgetTribe();
    The<TribeElementDataPacker>().ResetDataAfterReadFromCloud();
    The<MapUnlock>().Init();
    The<Announcer>().ReloadDataAfterReadFromCloud();
  });
}

void LetGuideFollow() {
  VillageNews& news = The<VillageNews>();
  news.tribeShown.Add([](Tribe& tribe) { The<FTUEManager>().Follow(tribe); });
  news.elementChanged.Add([](auto& element, ElementChange change) { The<FTUEManager>().Follow(element, change); });
  news.elementHarvested.Add([](TribeElements& element) { The<FTUEManager>().FollowTap(element); });
}

void LetMapFollow() {
  // Only leaves a mark for the map to find later.
  The<VillageNews>().tribeCompleted.Add([](int) { The<MapUnlock>().OnTribeUp = true; });
  The<Scenes>().onLoaded.Add(CheckForMapToGamePartActions);
}

}  // namespace

void PrepareVillage() {
  PrepareShell();
  The<TribesData>();
  The<WorldMap>();
  The<Templates>().Know<VillageScene, Tribe, TribeElements>();
  The<Templates>().Know<Cloud, CloudCurtain, TribeLoader, VillageDoor>();
  The<Templates>().Know<Map, MapButton, MapElement, MapLand, LineInMap>();
  The<Templates>().Know<TutorialRepresentor, TutorialStage1, TutorialStage2, TutorialStage3>();
  The<Templates>().Know<TutorialStage4, TutorialStage5, TutorialStage6>();
  // Must come before FollowShamo, which subscribes to whatever ShamoManager is provided at that
  // time.
  Services::Current().Provide<ShamoManager>(std::make_unique<ShamoStore>());
  The<Rewards>().Know(RewardKind::Shamo, [](const Reward& reward) {
    // Tells Shamo earned in a running game from all other sources; AddShamo gets the opposite as
    // its flag. The amount is always added as red.
    bool ofGame = reward.source == GemEarnedSources::RunningGame;
    The<ShamoManager>().AddShamo(reward.amount, shamo_type::red, !ofGame, {}, true);
    return Rewards::Record::SavedByPayer;
  });
  The<GameNews>().brickCleared.Add([](int32_t) {
    GameData& game = The<GameData>();
    // One Shamo for each report of a cleared brick, whatever number it carries, but none on an
    // activity's board. The source given here is the one that the payer above tests.
    if (!game.board.IsActivity()) game.Earn({RewardKind::Shamo, 1, GemEarnedSources::RunningGame});
  });
  FollowShamo();
  FollowWisdom();
  FollowRecord();
  LetGuideFollow();
  LetMapFollow();
  PrepareMenus();
  PrepareVillageScreen();
  PrepareVillageTools();
  PrepareTestScales();
  // Whoever asks for ScenesBehindClouds gets the village's own clouds.
  Services::Current().Provide<ScenesBehindClouds>(std::make_unique<VillageClouds>());
}

}  // namespace tumbro
