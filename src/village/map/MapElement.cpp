/*
 * Shows one tribe of the map in one of four looks and answers taps on it. Created() places it and
 * lays its stones from the WorldMap's entry at tribeIndex, which must be set by then. Show()
 * stores the look and derives the visible parts from it. UnLockTribeWithAnimation() leads from the
 * look Next to Active and ends with a tap of its own, which enters the tribe.
 */
#include "village/map/MapElement.h"

#include <string>
#include <utility>

#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Mirroring.h"
#include "toolkit/animations/Movements.h"
#include "toolkit/sound/SoundTrigger.h"
#include "village/VillageNews.h"
#include "village/announcer/Announcer.h"
#include "village/clouds/VillageDoor.h"
#include "village/map/Map.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

constexpr Colour locked{.4f, .4f, .4f, 1};

const TribeData& DataOf(int tribe) {
  return The<TribesData>().tribes[size_t(tribe)];
}

}  // namespace

Type MapElement::Describe() {
  using E = MapElement;
  return Described<E>(
      "MapElement",
      {Field("PartLines", &E::PartLines), Field("tribeIcon", &E::tribeIcon), Field("namePlank", &E::namePlank),
       Field("lockedNamePlank", &E::lockedNamePlank), Field("tribeLockedText", &E::tribeLockedText),
       Field("tribeUpgradeSliderText", &E::tribeUpgradeSliderText), Field("tribeUpgradeSlider", &E::tribeUpgradeSlider),
       Field("lockIcon", &E::lockIcon), Field("lockedTextObj", &E::lockedTextObj),
       Field("ArrowAnnouncer", &E::ArrowAnnouncer), Field("foam", &E::foam), Field("activeFoam", &E::activeFoam),
       Field("mist", &E::mist), Field("star", &E::star), Field("glints", &E::glints),
       Field("myScaleAnimation", &E::myScaleAnimation), Field("giftIndicator", &E::giftIndicator)},
      {Operation("MapElementOnClick", &E::MapElementOnClick), Operation("ToggleGiftIndicator", &E::ToggleGiftIndicator),
       Operation("ToggleHarvestUpgradeIndicator", &E::ToggleHarvestUpgradeIndicator),
       Operation("PauseFloatingAnimation", &E::PauseFloatingAnimation)});
}

void MapElement::Created() {
  const MapTribe& tribe = The<WorldMap>().tribes[size_t(tribeIndex)];
  node->place.position = tribe.place;
  tribeIcon->sprite = DataOf(tribeIndex).IslandPicture();
  PartLines->Lay(tribe);
  // What can be upgraded may change while the look stays the same, so the arrow listens for
  // itself.
  The<VillageNews>().remarksChanged.Add(*this, [this] { ShowArrow(); });
  int side = 1;
  for (auto& puff : mist->Children()) {
    constexpr float drift = 10, seconds = 2.2f;
    // Neighbouring puffs drift in opposite directions: 10, -10, 10 and so on.
    Vec2 way{drift * float(side), 0};
    side = -side;
    The<Tweens>().MoveBy(*puff, way, seconds).Eased(ease::InOutSine).BackAndForth();
  }
}

void MapElement::Show(Look look) {
  look_ = look;
  bool open = IsUnlocked(), active = look == Look::Active, next = look == Look::Next;
  bool complete = The<TribeManager>().IsTribeComplete(tribeIndex);
  PartLines->SetActive(open);
  // Must follow SetActive(), which has just switched off the stones of a tribe that is not open;
  // HideAllLines() switches them on again, with the sunken picture.
  if (next) PartLines->HideAllLines();
  tribeIcon->colour = open ? Colour{} : locked;
  tribeIcon->node->place.scale = active ? Vec2{1.1f, 1.1f} : Vec2{1, 1};
  namePlank->place.position.y = active ? -131 : -113;
  foam->SetActive(!active);
  activeFoam->SetActive(active);
  lockIcon->SetActive(!open);
  mist->SetActive(!open);
  // The next tribe goes without the first puff, so its mist is thinner than that of the locked
  // ones.
  mist->Children().front()->SetActive(!next);
  star->SetActive(complete);
  WriteName(complete);
  UpdateTribeProgress();
  ShowArrow();
}

void MapElement::WriteName(bool complete) {
  constexpr float edges = 96;
  namePlank->SetActive(IsUnlocked());
  lockedNamePlank->SetActive(!IsUnlocked());
  Node& plank = IsUnlocked() ? *namePlank : *lockedNamePlank;
  auto* nameText = plank.GetBelow<Label>();
  nameText->SetText(ShownNumber(tribeIndex + 1) + ". " + Texts::Get(DataOf(tribeIndex).NameKey()));
  // Where Sign() is 1 this is -1: the star hangs at the left end, and the name moves 10 to the
  // right to make room.
  float beginning = -Mirroring::Sign(*node);  // where the star hangs
  nameText->node->place.position.x = complete ? -10 * beginning : 0;
  // Needs the text set above. A name 200 wide makes a plank of 296, with the star 148 - 8 = 140
  // from the middle.
  plank.place.size.x = nameText->NaturalSize().x + edges;
  star->place.position.x = beginning * (plank.place.size.x / 2 - 8);
}

void MapElement::UpdateTribeProgress() {
  bool shown = look_ == Look::Active;
  tribeUpgradeSlider->node->SetActive(shown);
  if (!shown) return;
  int done = The<TribeManager>().GetTribeCompletedUpgradeCount(tribeIndex);
  int total = The<TribeManager>().GetTribeTotalUpgradeCount(tribeIndex);
  // 3 of 12 upgrades fill a quarter of the slider.
  tribeUpgradeSlider->SetNormalised(float(done) / float(total));
  tribeUpgradeSliderText->SetText(ShownNumber(done) + "/" + ShownNumber(total));
}

void MapElement::ShowArrow() {
  ArrowAnnouncer->SetActive(IsUnlocked() && The<Announcer>().CanUpgradeIn(tribeIndex));
}

Routine MapElement::UnLockTribeWithAnimation(float linePartduration) {
  constexpr float colours = .4f, pulse = .3f;
  PartLines->ShowAnimation(linePartduration);
  co_await Seconds(linePartduration);
  LiftMist(colours);
  The<Tweens>().ColourTo(*tribeIcon->node, Colour(), colours);
  co_await Seconds(colours);
  // Only now, as Show() switches mist and lock off at once and would cut LiftMist() short if it
  // came earlier.
  Show(Look::Active);
  // Show() has just set the arrow by what can be upgraded; it is put away for the moment before
  // the tribe is entered.
  ArrowAnnouncer->SetActive(false);
  myScaleAnimation->ShowAnimation();
  glints->SetActive(true);
  co_await Seconds(pulse);
  node->GetInParents<Map>()->GoOn();  // the player may want to stay on it
  // Takes the way of a real tap: it clears OnTribeUp, so that the next map does not play the
  // unlocking again, and enters, since the look is Active by now.
  MapElementOnClick();
}

void MapElement::LiftMist(float seconds) {
  constexpr float apart = 220, hop = 90;
  Tweens& tweens = The<Tweens>();
  float side = -1;
  for (auto& puff : mist->Children()) {
    // The drift begun in Created() has no end and would work against the way apart.
    tweens.Cancel(*puff);
    tweens.MoveBy(*puff, {side * apart, 0}, seconds).Eased(ease::InQuad);
    side = -side;
  }
  tweens.FadeTo(*mist, 0, seconds);
  tweens.MoveBy(*lockIcon, {0, hop}, seconds).Eased(ease::OutBack);
  tweens.FadeTo(*lockIcon, 0, seconds).Eased(ease::InCubic);
}

void MapElement::PauseFloatingAnimation() {
  node->GetBelow<FloatingAnimation>()->Pause();
}

void MapElement::MapElementOnClick() {
  // A tap on a tribe counts as having seen the unlocking. Keep() runs only if there was something
  // to clear.
  if (std::exchange(The<MapUnlock>().OnTribeUp, false)) The<MapUnlock>().Keep();
  The<SoundTrigger>().PlayButtonClick();
  if (IsUnlocked()) return EnterTribe(tribeIndex);
  SayLocked();
}

void MapElement::SayLocked() {
  constexpr const char* hiding = "DeactivateLockedText";
  constexpr double seconds = 10;
  // Whichever locked tribe was tapped, the text names the newest open one, as that has to be
  // completed first.
  int missing = The<TribeManager>().NewestTribe();
  tribeLockedText->SetText(Texts::Format("txt_TribeLocked", Texts::Get(DataOf(missing).NameKey())));
  lockedTextObj->SetActive(true);
  The<Tweens>().PunchRotation(*lockIcon, 14, .5f);
  // Each tap starts the 10 seconds anew. After taps at 0 and 6 seconds the text goes at 16;
  // without the cancel the first call would hide it at 10.
  CancelCalls(hiding);
  After(
      seconds, [this] { lockedTextObj->SetActive(false); }, hiding);
}

}  // namespace tumbro
