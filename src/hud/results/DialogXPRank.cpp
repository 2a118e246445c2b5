/*
 * Plays the rank ring as a chain of acts, each started when the tween of the one before ends. init
 * turns XP into ring fills and starts Act0. A new rank leads through Act1 to Act5, which fill the
 * ring, change the number, raise the earned XP and fill the ring again; otherwise Act1 passes on
 * to Act6 and Act7. Both ways meet in Act8, and Act10 closes the dialog. A tap runs the present
 * act again, which then continues from what is on the screen in a fraction of the time left.
 */
#include "hud/results/DialogXPRank.h"

#include <algorithm>

#include "hud/results/Nightfall.h"
#include "hud/results/RankUtility.h"
#include "hud/results/XPRankCircle.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/input/Pointers.h"
#include "platform/paint/Groups.h"
#include "platform/scene/World.h"
#include "toolkit/animations/BaseAnimation.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/SoundTrigger.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {
namespace {

using Track = TWEEN_NODE;
constexpr float unitTime = .2f;  // for a tenth of the ring
constexpr Vec3 earnedFrom{-15, 175}, earnedTo{-15, 397};

}  // namespace

Type DialogXPRank::Describe() {
  using D = DialogXPRank;
  return Described<D>(
      "DialogXPRank",
      {Field("progressBar", &D::progressBar), Field("rankText", &D::rankText), Field("rankObj", &D::rankObj),
       Field("rankUpEffect1", &D::rankUpEffect1), Field("rankUpEffect2", &D::rankUpEffect2),
       Field("txtXpEarned", &D::txtXpEarned), Field("night", &D::night), Field("joy", &D::joy), Field("dusk", &D::dusk),
       Field("lift", &D::lift)},
      {}, TypeOf<Dialog>());
}

void DialogXPRank::Created() {
  tween = node->Add<TWEEN>();
}

void DialogXPRank::init(int32_t oldRank_, int32_t oldXP, int32_t newRank_, int32_t newXP_, int32_t increment) {
  oldRank = oldRank_;
  newRank = newRank_;
  newXP = newXP_;
  auto share = [](int32_t rank, int32_t xp) {
    return std::min(1.f, The<RankUtility>().CalculateXpPercentInCurrentRank(rank, xp));
  };
  oldFill = share(oldRank, oldXP);
  newFill = share(newRank, newXP);
  txtXpEarned->SetText("+" + ShownNumber(increment));
  // Only a new rank moves `lift` and leaves the Nightfall of `night` running. Act9 cancels it in
  // either case.
  if (newRank != oldRank) {
    The<Tweens>().MoveTo(*lift->node, {0, 0}, .5f).Delayed(1).Eased(ease::InOutQuad);
  } else {
    The<Tweens>().Cancel(*night->node->Get<Nightfall>());
  }
  Act0();
}

void DialogXPRank::Update() {
  if (The<Pointers>().Tapped()) SetSpeedUp(true);
}

// A second tap within the same act does nothing. Enter clears the flag for each new act, so every
// act needs a tap of its own to be hurried.
void DialogXPRank::SetSpeedUp(bool wanted) {
  if (wanted == speedUp) return;
  speedUp = wanted;
  if (speedUp && currentAnimation) (this->*currentAnimation)();
}

// True only when a tap has called the present act again. On the first entry it records the act and
// returns false, so an act must ask before it does anything that may happen only once.
bool DialogXPRank::Enter(Step step) {
  if (currentAnimation != step) {
    currentAnimation = step;
    speedUp = false;
  }
  return speedUp;
}

// Tracks are numbered in the order in which they were given to Initialize: in Act6, 0 is the
// rising text and 1 the ring; in Act9, 2 is the fade.
float DialogXPRank::Remaining(int track) const {
  return std::max(0.f, tween->GetHowMuchTimeIsRemained(track));
}

OnFinish DialogXPRank::Then(Step next) {
  return [this, next] { (this->*next)(); };
}

void DialogXPRank::Wait(float time, Step next) {
  tween->Initialize(
      "Wait", 0, 1, time, [](Vec3) {}, Pattern::linear, false, false, 1, Then(next));
}

void DialogXPRank::Fill(float start, float end, float duration, Step next) {
  tween->Initialize({Filling(start, end, duration, Then(next))});
}

std::shared_ptr<Track> DialogXPRank::Filling(float start, float end, float duration, OnFinish then) {
  auto fill = [this](Vec3 v) { progressBar->fill = v.x; };
  return std::make_shared<Track>("Filling Rank", start, end, duration, fill, Pattern::linear, false, false, 1,
                                 std::move(then));
}

// The third component isn't a depth but the alpha of the text, so `start` has to carry an alpha
// there, as EarnedNow and ShowEarned both provide.
std::shared_ptr<Track> DialogXPRank::Rising(Vec3 start, float duration, OnFinish then) {
  auto rise = [this](Vec3 v) {
    txtXpEarned->node->place.position = {v.x, v.y};
    txtXpEarned->colour.a = v.z;
  };
  return std::make_shared<Track>("move the text of the XpEarned and change the color", start, earnedTo, duration, rise,
                                 Pattern::linear, false, false, 1, std::move(then));
}

Vec3 DialogXPRank::EarnedNow() const {
  return {txtXpEarned->node->place.position, txtXpEarned->colour.a};
}

// For the first entry of an act, since it plays the sound and starts from the lowest point. A
// hurried act uses EarnedNow instead and continues from where the text is.
Vec3 DialogXPRank::ShowEarned() {
  txtXpEarned->node->SetActive(true);
  The<SoundTrigger>().PlayXpEarned();
  return {earnedFrom, txtXpEarned->colour.a};
}

// The text is gone for good after this, so no later act may touch it.
void DialogXPRank::DropEarned() {
  if (txtXpEarned) node->world.Destroy(*txtXpEarned->node);
}

void DialogXPRank::Act0() {
  // Tapped after .2 s of the .6 s, this leaves .4 s, of which half is still waited.
  if (Enter(&DialogXPRank::Act0)) return Wait(Remaining(0) / 2, &DialogXPRank::Act1);
  rankUpEffect1->SetActive(false);
  rankUpEffect2->SetActive(false);
  progressBar->fill = oldFill;
  rankText->SetText(ShownNumber(oldRank));
  txtXpEarned->node->SetActive(false);
  Wait(.6f, &DialogXPRank::Act1);
}

void DialogXPRank::Act1() {
  if (Enter(&DialogXPRank::Act1)) return Fill(progressBar->fill, 1, Remaining(0) / 10, &DialogXPRank::Act2);
  if (oldRank == newRank) return Act6();
  // The ring fills at an even pace, .2 s for each tenth: from .75 it takes .25 * 10 * .2 = .5 s.
  // With an unchanged rank Act6 has taken over at once, so a tap can't bring that case back here.
  Fill(oldFill, 1, (1 - oldFill) * 10 * unitTime, &DialogXPRank::Act2);
}

void DialogXPRank::Act2() {
  bool hurry = Enter(&DialogXPRank::Act2);
  // The number, the vibration and the effects come once; a hurried entry only shortens the
  // scaling. The number goes straight to the new rank, even if several were gained.
  if (!hurry) {
    rankText->SetText(ShownNumber(newRank));
    iOSHapticFeedback::Instance().Trigger(iOSFeedbackType::Success);
    rankUpEffect1->SetActive(true);
    rankUpEffect2->SetActive(true);
  }
  Vec3 start = hurry ? Vec3(rankObj->place.scale) : Vec3(.8f, .8f);
  tween->Initialize("Scale the rank", start, {1, 1}, hurry ? Remaining(0) / 10 : .2f, ScaleOf(*rankObj),
                    Pattern::backOut, false, false, 1, Then(&DialogXPRank::Act3));
}

void DialogXPRank::Act3() {
  bool hurry = Enter(&DialogXPRank::Act3);
  Vec3 start = hurry ? EarnedNow() : ShowEarned();
  tween->Initialize({Rising(start, hurry ? Remaining(0) / 10 : 1.2f, Then(&DialogXPRank::Act4))});
}

void DialogXPRank::Act4() {
  // Returns before DropEarned, as the first entry has already removed the text.
  if (Enter(&DialogXPRank::Act4)) return Wait(Remaining(0) / 50, &DialogXPRank::Act5);
  DropEarned();
  Wait(.06f, &DialogXPRank::Act5);
}

void DialogXPRank::Act5() {
  if (Enter(&DialogXPRank::Act5)) return Fill(progressBar->fill, newFill, Remaining(0) / 10, &DialogXPRank::Act8);
  if (newXP <= 0) return Act8();
  Fill(0, newFill, 2, &DialogXPRank::Act8);
}

void DialogXPRank::Act6() {
  if (!Enter(&DialogXPRank::Act6)) {
    // Only the rising text leads on to Act7, because at 2 s it outlasts the ring's 1 s.
    return tween->Initialize({Rising(ShowEarned(), 2, Then(&DialogXPRank::Act7)), Filling(oldFill, newFill, 1)});
  }
  // Both times are read before the tracks are replaced. Tapped after .5 s, the text has 1.5 / 20 =
  // .075 s left and the ring .5 / 20 = .025 s; a ring that is already full gets no time and stays
  // at newFill.
  float rising = Remaining(0) / 20, filling = Remaining(1) / 20;
  tween->Initialize(
      {Rising(EarnedNow(), rising, Then(&DialogXPRank::Act7)), Filling(progressBar->fill, newFill, filling)});
}

// Doesn't call Enter, since it has no tween of its own that a tap could hurry.
void DialogXPRank::Act7() {
  DropEarned();
  Act8();
}

void DialogXPRank::Act8() {
  bool hurry = Enter(&DialogXPRank::Act8);
  Wait(hurry ? Remaining(0) / 10 : .4f, &DialogXPRank::Act9);
}

void DialogXPRank::Act9() {
  bool hurry = Enter(&DialogXPRank::Act9);
  // If more follows, the fade lasts as long as the flight; otherwise it is over after .6 s of the
  // flight's 1 s.
  float flight = hurry ? Remaining(0) / 10 : 1, fading = hurry ? Remaining(2) / 10 : moreFollows ? flight : .6f;
  auto* circle = SingletonManager::Get<XPRankCircle>();
  Vec3 from = rankObj->WorldPosition();
  // Without a circle to fly to, the rank shrinks where it stands, and the chain still reaches
  // Act10.
  Vec3 to = circle ? Vec3(circle->rankCircleMask->node->WorldPosition()) : from;
  // Both would otherwise go on changing the alphas that `fade` is about to set.
  for (auto& dark : {night, dusk}) The<Tweens>().Cancel(*dark->node->Get<Nightfall>());
  auto fade = [this](Vec3 v) {
    // `v.x` falls to 0, and min and max keep each layer from jumping back: a dusk already at .4
    // stays there until `v.x` drops below it, and a night at .6 until 1 - `v.x` exceeds it.
    dusk->alpha = std::min(dusk->alpha, v.x);
    if (!moreFollows) return;
    joy->alpha = lift->alpha = v.x;
    night->alpha = std::max(night->alpha, 1 - v.x);
  };
  tween->Initialize({std::make_shared<Track>("moveRankObject", from, to, flight, WorldPositionOf(*rankObj),
                                             Pattern::linear, false, false, 1, Then(&DialogXPRank::Act10)),
                     std::make_shared<Track>("Scale Rank Object", rankObj->place.scale, Vec3(.42f, .42f), flight,
                                             ScaleOf(*rankObj), Pattern::linear),
                     std::make_shared<Track>("change the color", lift->alpha, 0, fading, fade, Pattern::linear)});
}

void DialogXPRank::Act10() {
  // With no present act, a tap during the hiding has nothing to run again.
  currentAnimation = nullptr;
  HideAndCleanUp();
}

}  // namespace tumbro
