/*
 * Decides which signs hang over a building: the gift, the arrow for a ready upgrade, or the plus
 * on an empty site. News of a shown tribe, a changed element or a changed reward leads to Show,
 * which works out all of them again from the building's state. The reward is remembered separately
 * in rewarded_, which changes only with its own news.
 */
#include "village/screen/BuildingSigns.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "shell/tutorial/TutorialManager.h"
#include "village/VillageNews.h"
#include "village/buildings/TribeElements.h"
#include "village/screen/VisualPart.h"

namespace tumbro {

Type BuildingSigns::Describe() {
  return Described<BuildingSigns>("BuildingSigns",
                                  {Field("reward", &BuildingSigns::reward), Field("arrow", &BuildingSigns::arrow),
                                   Field("plus", &BuildingSigns::plus)});
}

void BuildingSigns::Created() {
  building = node->Get<TribeElements>();
  VillageNews& news = The<VillageNews>();
  news.tribeShown.Add(*this, [this](Tribe&) { Show(); });
  news.elementChanged.Add(*this, [this](TribeElements& element, ElementChange change) {
    // The news tells of every building, and each one's signs answer only to their own.
    if (building != Ref(element)) return;
    // It may be on its way to yet another state; and a new level is let grow first.
    constexpr double growing = .7;
    // Drops a call still waiting, so that after several quick changes only the last one draws the
    // signs.
    CancelCalls("show");
    After(
        change == ElementChange::UpgradeComplete ? growing : 0, [this] { Show(); }, "show");
  });
  news.rewardChanged.Add(*this, [this](TribeElements& element) {
    if (building != Ref(element)) return;
    // HasReward may turn true before this news comes; until then the gift's sign stays away.
    rewarded_ = building->HasReward();
    Show();
  });
}

void BuildingSigns::Show() {
  constexpr float above = 24, highest = 440, pale = .55f;
  UpgradeUIState state = building->upgradeManager.GetUpgradeUIState();
  bool ready = state == UpgradeUIState::ReadyToUpgrade;
  bool site = building->GetCurrentLevel() == 0;
  // What a beginner can't tap doesn't call him.
  const TutorialManager& tutorial = The<TutorialManager>();
  // While shamo is lent only the statue answers, so the plus on other sites is pale even when they
  // are ready.
  bool answers = !tutorial.LendsShamo() || building->AreYou(elementsType::statue);
  reward->SetActive(rewarded_ && !tutorial.LeadsThroughVillage());
  // Asks the building directly instead of rewarded_, so the arrow goes as soon as there is a
  // reward.
  arrow->SetActive(!building->HasReward() && ready && !site);  // nor while the gift is on its way
  // A site shows its plus even when it isn't ready, only paler; it goes once building has begun.
  plus->node->SetActive(!rewarded_ && site && state != UpgradeUIState::Upgrading);
  plus->alpha = ready && answers ? 1 : pale;
  // Both signs share one height over the roof, with a ceiling: a roof at 400 puts them at 424, one
  // at 430 at 440 instead of 454.
  reward->place.position.y = arrow->place.position.y = std::min(highest, node->Get<VisualPart>()->Roof() + above);
}

}  // namespace tumbro
