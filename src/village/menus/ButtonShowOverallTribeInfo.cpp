/*
 * Keeps a button in step with the upgrades that are ready, and opens the list of buildings on a
 * tap. Count draws the button anew from the current tribe; it runs at the start, on news of a
 * tribe or an element, and once the list has gone. ShowInfo makes the button unresponsive while
 * the list is open, and GetPrepared undoes that.
 */
#include "village/menus/ButtonShowOverallTribeInfo.h"

#include <algorithm>

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/paint/Image.h"
#include "platform/widgets/Button.h"
#include "shell/tutorial/TutorialManager.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/sound/SoundTrigger.h"
#include "village/VillageNews.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {

Type ButtonShowOverallTribeInfo::Describe() {
  using B = ButtonShowOverallTribeInfo;
  return Described<B>("ButtonShowOverallTribeInfo",
                      {Field("badge", &B::badge), Field("ReadyUpgradeCounter", &B::ReadyUpgradeCounter),
                       Field("arrowUpgrade", &B::arrowUpgrade), Field("label", &B::label)},
                      {Operation("ShowInfo", &B::ShowInfo)});
}

void ButtonShowOverallTribeInfo::Started() {
  The<VillageNews>().tribeShown.Add(*this, [this](auto&) { Count(); });
  The<VillageNews>().elementChanged.Add(*this, [this](auto&, auto) { Count(); });
  // News from before the listeners were added doesn't reach them, so the first count is made by
  // hand.
  Count();
}

void ButtonShowOverallTribeInfo::ShowInfo() {
  Button& button = *node->Get<Button>();
  if (!button.interactable) return;
  The<SoundTrigger>().PlayButtonClick();
  auto* list = UILoader::Instance().PushDialog<Dialog>(UIPrefabs::panelAllTribeElements);
  if (!list) return;
  // This waits until the list exists: had the push failed, nothing would ever make the button
  // answer again.
  button.interactable = false;
  arrowUpgrade->SetActive(false);
  list->AddOnHideCompleteAction([self = Ref(this)] {
    if (self) self->GetPrepared();
  });
}

void ButtonShowOverallTribeInfo::GetPrepared() {
  // Must come before Count, which shows the arrow only on a button that answers.
  node->Get<Button>()->interactable = true;
  Count();
}

void ButtonShowOverallTribeInfo::Count() {
  Tribe* tribe = The<TribeManager>().CurrentTribe();
  // Without a tribe, or while the tutorial lends shamo, the count is 0, so the badge and the arrow
  // stay hidden.
  int ready = tribe && !The<TutorialManager>().LendsShamo() ? tribe->ReadyToUpgradeCounter() : 0;
  badge->SetActive(ready > 0);
  ReadyUpgradeCounter->SetText(ShownNumber(ready));
  // With nothing to build, it isn't the next thing to do.
  node->Get<Image>()->sprite = ready > 0 ? "ui/button-green"_picture : "ui/button-wood"_picture;
  label->line = Tone(ready > 0 ? 0x1F5410 : 0x5A2A10);
  arrowUpgrade->SetActive(ready > 0 && node->Get<Button>()->interactable);
  // The word turns to "txt_Info" only when a tribe is there and none of its elements has a next
  // level.
  bool grows = !tribe || std::ranges::any_of(tribe->GetElements(), &TribeElements::HasNextLevel);
  label->key = grows ? "txt_Build" : "txt_Info";
}

}  // namespace tumbro
