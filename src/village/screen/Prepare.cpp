#include "village/screen/Prepare.h"

#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"
#include "village/screen/BuildingSigns.h"
#include "village/screen/GemFlight.h"
#include "village/screen/RewardRepresentor.h"
#include "village/screen/TribeCelebration.h"
#include "village/screen/VillageCamera.h"
#include "village/screen/VillageHud.h"
#include "village/screen/VillageLand.h"
#include "village/screen/VillageShaman.h"
#include "village/screen/VisualPart.h"

namespace tumbro {

void PrepareVillageScreen() {
  Templates& templates = The<Templates>();
  templates.Know<VillageCamera, VillageLand, VisualPart, BuildingSigns, Shaman_tribe_Animation>();
  templates.Know<VillageHud, BubbleAnimationHandler, RewardRepresentor, GemCounterUI, GemInTribeReward>();
  templates.Know<TribeCelebration, DialogTribeComplete>();
}

}  // namespace tumbro
