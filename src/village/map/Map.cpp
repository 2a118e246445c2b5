/*
 * Makes one MapElement for each tribe, gives it its look and plays the unlocking of a new tribe.
 * Show() puts the map aside and Open() slides it in once its pictures are loaded. GoOn() then
 * chooses what follows: the honour still due, the unlocking, or a map that can be touched. It is
 * called again after the unlocking, and the flag cleared by then leads it further. MapUnlock keeps
 * in the Preferences what the player has still to see.
 */
#include "village/map/Map.h"

#include <string>
#include <utility>

#include "engine/outside/CanvasManager.h"
#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Preferences.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "toolkit/sound/SoundTrigger.h"
#include "village/clouds/CloudTribeController.h"
#include "village/clouds/VillageDoor.h"
#include "village/screen/TribeCelebration.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

constexpr const char* pictures = "map";
constexpr const char* completedTribe = "completedTribe";  // counted from 1: all is seen that came before
constexpr const char* missedHonour = "tribeHonourIsDue";

}  // namespace

Type MapUnlock::Describe() {
  return Described<MapUnlock>(
      "MapUnlock", {Field("OnTribeUp", &MapUnlock::OnTribeUp), Field("honourIsDue", &MapUnlock::honourIsDue)});
}

void MapUnlock::Init() {
  const Preferences& kept = The<Preferences>();
  int last = The<TribeManager>().LastTribeId();
  // The kept number must still be that of the last tribe: if 2 was kept and the last is now 3,
  // nothing is left to see. Keep() writes 0 for nothing, which is why the last must be above 0.
  OnTribeUp = last > 0 && kept.GetInt(completedTribe) == last;
  honourIsDue = OnTribeUp && kept.GetBool(missedHonour);
}

void MapUnlock::Keep() const {
  Preferences& kept = The<Preferences>();
  kept.SetInt(completedTribe, OnTribeUp ? The<TribeManager>().LastTribeId() : 0);
  kept.SetBool(missedHonour, honourIsDue);
  kept.Save();
}

Type Map::Describe() {
  return Described<Map>("Map",
                        {Field("scrollRect", &Map::scrollRect), Field("tribes", &Map::tribes),
                         Field("shaman", &Map::shaman), Field("txtGems", &Map::txtGems)},
                        {Operation("Back", &Map::Back), Operation("OpenShop", &Map::OpenShop)}, TypeOf<Dialog>());
}

// The last tribe first: what stands further down the river lies over it.
void Map::Created() {
  myCanvasGroup = node->Get<FadeGroup>();
  The<Pictures>().LoadInBackground(pictures);
  myElements.resize(TribeManager::numberOfTribes);
  for (int id = TribeManager::numberOfTribes - 1; id >= 0; --id) {
    // MapElement::Created() already reads tribeIndex, so the number is handed to Make() instead of
    // being set afterwards.
    auto number = [id](Node& element) { element.Get<MapElement>()->tribeIndex = id; };
    myElements[size_t(id)] = The<Templates>().Make("village/MapElement"_template, *tribes, number).Get<MapElement>();
  }
  ShowTribes();
}

// The shop may open over the map.
void Map::Update() {
  // The exchange stores the present gems and returns the old ones, so the label is written only on
  // a change. The -1 that gems_ starts with makes the first one happen.
  if (std::exchange(gems_, Player().gems) != Player().gems) txtGems->SetText(ShownNumber(gems_));
}

void Map::Destroyed() {
  Dialog::Destroyed();
  The<Pictures>().DropGroup(pictures);
}

int Map::FindLastUnlockedTribe() const {
  return The<TribeManager>().NewestTribe();
}

void Map::ShowTribes() {
  newest_ = FindLastUnlockedTribe();
  bool isNew = newest_ > 0 && !The<TribeManager>().IsTribeComplete(newest_);
  unlocking_ = The<MapUnlock>().OnTribeUp && isNew;
  // While the unlocking has still to play, the newest tribe is shown as the next one. With newest_
  // 3, next is then 3 and the shaman stands at tribe 2; otherwise next is 4 and he stands at 3.
  int next = unlocking_ ? newest_ : newest_ + 1;
  for (auto& element : myElements) {
    int id = element->tribeIndex;
    MapElement::Look look = id == newest_ ? MapElement::Look::Active : MapElement::Look::Open;
    if (id >= next) look = id == next ? MapElement::Look::Next : MapElement::Look::Locked;
    element->Show(look);
  }
  shaman->MoveTo(*myElements[size_t(next - 1)]->tribeIcon->node);
  ScrollTo(float(next - 1));
}

void Map::ScrollTo(float tribe) {
  // Tribe 0 gives 0 and the last tribe gives 1. Fractions occur while a tween scrolls from one
  // tribe to another.
  scrollRect->SetVertical(tribe / float(TribeManager::numberOfTribes - 1));
}

void Map::Show() {
  isHiding = isClickedHide = false;
  // Stays off through the slide, the honour and the unlocking, until GoOn() finds nothing more to
  // play.
  myCanvasGroup->touchable = false;
  node->place.position.x = node->Extent().x;
  Run(Open());
}

Routine Map::Open() {
  co_await Until([] { return The<Pictures>().Progress() == 1; });
  Move(node->Extent().x, 0).OnComplete([this] { GoOn(); });
}

void Map::GoOn() {
  // Honour goes first and leaves unlocking_ as it is, for a later call.
  if (The<MapUnlock>().honourIsDue) return CelebrateTribe();
  // Cleared as it is read, so the GoOn() that ends the unlocking does not start it over.
  if (std::exchange(unlocking_, false)) return Run(ShowOnTribeLvlUpAnimation());
  myCanvasGroup->touchable = true;
  StartEndActionRun();
}

Tween& Map::Move(float from, float to) {
  constexpr float openDuration = .25f;
  auto move = [this](float x) { node->place.position.x = x; };
  return The<Tweens>().ValueTo(*this, from, to, openDuration, move).Eased(ease::OutCubic);
}

Routine Map::ShowOnTribeLvlUpAnimation() {
  constexpr float pause = .5f, scrollUpDuration = 1.1f;
  co_await Seconds(pause);
  // The map scrolls from the old tribe to the new one in the same 1.1 seconds in which the stones
  // come up.
  The<Tweens>().ValueTo(*this, float(newest_ - 1), float(newest_), scrollUpDuration,
                        [this](float at) { ScrollTo(at); });
  MapElement& element = *myElements[size_t(newest_)];
  element.Run(element.UnLockTribeWithAnimation(scrollUpDuration));
}

void Map::Back() {
  if (!myCanvasGroup->touchable || CloudTribeController::Instance().Covers()) return;
  The<SoundTrigger>().PlayButtonClick();
  if (The<Scenes>().Active() == "Tribe") return LeaveVillage();
  Hide();
}

void Map::Hide() {
  // A second call during the slide would start another and clean up twice.
  if (isClickedHide) return;
  isClickedHide = isHiding = true;
  myCanvasGroup->touchable = false;
  Move(0, node->Extent().x).OnComplete([this] { HideAndCleanUp(); });
}

void Map::OpenShop() {
  The<CanvasManager>().ShowBuyGemModal("Map");
}

}  // namespace tumbro
