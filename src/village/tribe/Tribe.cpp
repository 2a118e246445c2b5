/*
 * Holds the buildings of the tribe on the screen and passes startup, saving, state changes and
 * completion on to them. InitializeTribeElement has to come first, for the other methods walk the
 * list it stores. Counts and the rows of the overall list are worked out afresh from the buildings
 * at each call. Completion goes in two steps: the record is marked at once, the buildings hear of
 * it at the end of the frame.
 */
#include "village/tribe/Tribe.h"

#include <algorithm>

#include "analytics/GameLog.h"
#include "persistence/AllOrNothing.h"
#include "persistence/Player.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/UILoader.h"
#include "village/VillageNews.h"
#include "village/shamo/WisdomManager.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {

Type Tribe::Describe() {
  return Described<Tribe>("Tribe", {});
}

std::string Tribe::Name() const {
  return Texts::Get(data->NameKey());
}

// Takes the first match in the table's order. Null means that this tribe has no such building, so
// callers must check.
TribeElements* Tribe::Find(elementsType kind) const {
  auto found = std::find_if(elements.begin(), elements.end(), [&](auto* each) { return each->AreYou(kind); });
  return found == elements.end() ? nullptr : *found;
}

bool Tribe::IsThesePrerequisiteSatisfied(elementsType kind, int requiredLevel) const {
  // A building that the tribe lacks counts as a level not reached: the question is answered with
  // no, and the log tells of it.
  if (TribeElements* element = Find(kind)) return element->MeetTheLevel(requiredLevel);
  LogWarning("this part of the code must not be met, it shows we did not have element : " + NameOf(kind));
  return false;
}

int Tribe::ReadyToUpgradeCounter() const {
  return int(std::count_if(elements.begin(), elements.end(), [](auto* each) {
    return each->upgradeManager.GetUpgradeUIState() == UpgradeUIState::ReadyToUpgrade;
  }));
}

void Tribe::InitializeTribeElement(std::vector<TribeElements*> buildings) {
  elements = std::move(buildings);
  for (TribeElements* element : elements) element->Start_(*this);
  // A second loop on purpose: by the time the first state is loaded, every building has been
  // started and knows its tribe.
  for (TribeElements* element : elements) element->upgradeManager.LoadCurrentState();
}

void Tribe::DefineStates() {
  for (TribeElements* element : elements) element->upgradeManager.DefineState();
}

void Tribe::SetFocusedTribeElement(TribeElements* element) {
  // The focus is stored before the news goes out, because listeners such as the upgrade board ask
  // HasTribeElementFocus while they handle it.
  currentFocusedTribeElement = element;
  The<VillageNews>().focusMoved.Raise();
}

void Tribe::SendDataForPacking() {
  for (TribeElements* element : elements) element->SendDataForPacking();
}

std::vector<OverallInfo> Tribe::GetOverallInfo() const {
  std::vector<OverallInfo> infos;
  for (TribeElements* element : elements) infos.push_back(element->GetOverallInfo());
  constexpr int longest = 1;  // the tribe with most buildings helps to find the next one
  auto place = [&](const OverallInfo& info) {
    bool ready = info.uState == UpgradeUIState::ReadyToUpgrade;
    // Pairs compare their first part first, and false sorts before true, so in tribe 1 the ready
    // ones lead, each group by rising shamo: ready 50, ready 80, then unready 20. Elsewhere the
    // first part is the same for all and defaultOrder decides. Equal rows keep the table's order,
    // as the sort is stable.
    return Id() == longest ? std::pair(!ready, int(info.shamoAmount)) : std::pair(false, info.defaultOrder);
  };
  std::stable_sort(infos.begin(), infos.end(), [&](auto& a, auto& b) { return place(a) < place(b); });
  return infos;
}

void Tribe::SendDataToDORevoraLog(bool onEnter, bool isTheLastTribe) const {
  std::map<std::string, std::string> texts{{"step", onEnter ? "ENTERY_TRIBE" : "EXIT_TRIBE"}};
  std::map<std::string, int32_t> numbers{{"tribe", Id()},
                                         {"shamo", The<ShamoManager>().GetShamoAmount(shamo_type::red)},
                                         {"gem", Player().gems},
                                         {"wisdom_point", The<WisdomManager>().Whole()}};
  for (size_t i = 0; i < elements.size(); ++i) {
    // Keys follow the place in the table: the first building gives "building0" for its name and
    // "building0_level" for its level.
    std::string key = "building" + std::to_string(i);
    texts[key] = elements[i]->NameKey();
    numbers[key + "_level"] = elements[i]->GetCurrentLevel();
  }
  The<GameLog>().LogTribe(texts, numbers, !onEnter && isTheLastTribe);
}

void Tribe::SetComplete() {
  // True only when the record changes now. A finished tribe that is shown again also passes here;
  // its dialogs are closed and its buildings told, but tribeCompleted isn't raised again.
  bool first = The<TribeManager>().SetTribeComplete(Id());
  if (UILoader* dialogs = node->world.FindComponent<UILoader>()) dialogs->RemoveAllDialogs();
  Run(FinishCompletion(first));
}

Routine Tribe::FinishCompletion(bool first) {
  // The guard lives in the routine, so it lasts over the wait until the buildings and the
  // listeners are done.
  AllOrNothing whole;
  co_await EndOfFrame();  // the totem's own last upgrade may bring a reward, too
  for (TribeElements* element : elements) element->OnTribeComplete();
  if (first) The<VillageNews>().tribeCompleted.Raise(Id());
}

}  // namespace tumbro
