/*
 * Dresses the monster and keeps the shaman on the home screen alive. HomeMonster chooses its
 * picture when created and again at each change of skin. The shaman lives by two timers that
 * Started sets going, one for winks and one for larger gestures; both look at winter_, which Wear
 * sets, to decide what he does.
 */
#include "shell/home/HomeFigures.h"

#include "engine/scene/BrickDesign.h"
#include "hud/display/shaman/Masks.h"
#include "hud/display/shaman/ShamanFigure.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Whim.h"
#include "shell/home/HomeThemes.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {

Type HomeMonster::Describe() {
  return Described<HomeMonster>("HomeMonster", {Field("winter", &HomeMonster::winter)});
}

void HomeMonster::Created() {
  Rig& rig = *node->Get<Rig>();
  for (const char* thing : {"hats", "snow"}) {
    rig.PartNamed(thing).shown = winter ? Rig::Shown::Always : Rig::Shown::Never;
  }
  The<SkinManager>().skinChangedEvent.Add(*this, [this] { Dress(); });
  Dress();
}

void HomeMonster::Dress() {
  // In its winter things the monster keeps its picture, whatever skin is chosen.
  if (winter) return;
  const UserPref& player = Player();
  bool own = ActiveTheme() == HomeTheme::Classic;
  int32_t skin = own ? player.selectedSkinIndex : player.selectedSkinIndex_PreviousSelection;
  node->Get<Rig>()->PartNamed("monster").picture = MonsterPicture(skin, "monster", "people/monster");
}

Type ShamanWinterOnIntro::Describe() {
  return Described<ShamanWinterOnIntro>("ShamanWinterOnIntro", {});
}

void ShamanWinterOnIntro::Started() {
  constexpr double pause = .9, untilHeStirs = 3;
  Every(pause, [this] { Wink(); });
  After(untilHeStirs, [this] { LiveABit(); });
}

void ShamanWinterOnIntro::LiveABit() {
  // Set again before the check below, so a turn that falls into another animation is skipped
  // without ending the chain.
  After(winter_ ? 6 : 5, [this] { LiveABit(); });
  if (!Running() || !node->Get<Rig>()->IsPlaying("idle")) return;
  int mood = The<Whim>().Below(3);
  if (winter_) return WaitForSpring(mood);
  // One turn in three brings two or three cheers.
  if (mood == 2) Cheer(2 + The<Whim>().Below(2));
}

// Mood 0 lays a look round over the idling, 1 waves once, and 2 waves, looks round and waves
// again. The waves must end in idle, for LiveABit does nothing until it finds that playing.
void ShamanWinterOnIntro::WaitForSpring(int mood) {
  Rig& rig = *node->Get<Rig>();
  if (mood == 0) {
    rig.Overlay("look-round");
    return;
  }
  rig.Play("wave");
  if (mood == 2) {
    rig.Queue("look-round");
    rig.Queue("wave");
  }
  rig.Queue("idle");
}

// The first cheer plays at once and the rest are queued, so even 0 gives one.
void ShamanWinterOnIntro::Cheer(int times) {
  Rig& rig = *node->Get<Rig>();
  rig.Play("cheer");
  while (--times > 0) rig.Queue("cheer");
  rig.Queue("idle");
}

void ShamanWinterOnIntro::Wear(bool winter) {
  winter_ = winter;
  ShowEyes(winter);
  if (!winter) return node->Get<ShamanFigure>()->WearMask();
  WearMaskPicture(*node->Get<Rig>(), "people/winter-mask"_picture);
}

void ShamanWinterOnIntro::ShowEyes(bool open) {
  for (const char* eye : {"winter-eye-left", "winter-eye-right"}) {
    node->Get<Rig>()->PartNamed(eye).shown = open ? Rig::Shown::Always : Rig::Shown::Never;
  }
}

void ShamanWinterOnIntro::Wink() {
  constexpr double shut = .15;
  // One try in three, each .9 seconds apart: a wink about every 2.7 seconds.
  if (!winter_ || The<Whim>().Below(3) != 0) return;
  ShowEyes(false);
  // Asks winter_ anew, since the mask may have changed while the eyes were shut.
  After(shut, [this] { ShowEyes(winter_); });
}

}  // namespace tumbro
