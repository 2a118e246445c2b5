/*
 * Makes the village screen's component types known to the templates, and sees to it that a tribe
 * gets its totems when it is shown. The listener has to be in place before `tribeShown` is sent: a
 * tribe shown earlier would get no totem from here.
 */
#include "village/screen/Prepare.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "village/VillageNews.h"
#include "village/screen/BuildingSigns.h"
#include "village/screen/GemFlight.h"
#include "village/screen/Hammering.h"
#include "village/screen/RewardRepresentor.h"
#include "village/screen/TitleAnimation.h"
#include "village/screen/TotalShamosMonitor.h"
#include "village/screen/TribeCelebration.h"
#include "village/screen/TribeGOSelector.h"
#include "village/screen/TribeIPhoneXFix.h"
#include "village/screen/TribeNavigator.h"
#include "village/screen/VillageCamera.h"
#include "village/screen/VillageHud.h"
#include "village/screen/VillageLand.h"
#include "village/screen/VillageShaman.h"
#include "village/screen/VisualPart.h"
#include "village/totem/TotalWisdomMonitor.h"
#include "village/totem/TotemPoints.h"
#include "village/totem/TotemSigns.h"
#include "village/tribe/Tribe.h"

namespace tumbro {
namespace {

void EquipTotems(Tribe& tribe) {
  for (TribeElements* element : tribe.GetElements()) {
    // The totem is made below its building's node, so it moves along with it. Elements whose data
    // has no totem are passed over.
    if (element->data->totem) The<Templates>().Make("village/Totem"_template, *element->node);
  }
}

}  // namespace

void PrepareVillageScreen() {
  Templates& templates = The<Templates>();
  templates.Know<VillageCamera, VillageLand, VisualPart, BuildingSigns, Hammering, Shaman_tribe_Animation>();
  templates.Know<VillageHud, BubbleAnimationHandler, RewardRepresentor, GemCounterUI, GemInTribeReward>();
  templates
      .Know<TribeCelebration, DialogTribeComplete, TribeNavigator, TribeGOSelector, TribeIPhoneXFix, titleAnimation>();
  templates.Know<TimePlank, BoardOfUpgrading, TotemRewardBubbleLevel5, TotalShamosMonitor, TotalWisdomMonitor>();
  templates.Know<TotemPointBar, TotemHitReciever, HarvestIcon, HarvestAnimator>();
  // Added without an owner, unlike the components' listeners, which pass themselves: this one
  // belongs to no node of the scene.
  The<VillageNews>().tribeShown.Add(EquipTotems);
}

}  // namespace tumbro
