/*
 * Plays a chest that hands out its gifts one by one. init fills the queue and OpenChestUp starts
 * the steps, each of which begins the next when its tween ends. OnCompleteGoDown shows a gift in
 * its own dialog, whose closing leads to GoOn; that either closes the chest or lets it jump and
 * land for the next gift. A tap calls the step in currentAnimation again, and Hurried then
 * shortens what is left of it.
 */
#include "hud/results/DialogChestBox.h"

#include <algorithm>

#include "hud/results/DialogCongratulations.h"
#include "persistence/PlayerNews.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/input/Pointers.h"
#include "platform/motion/Tweens.h"
#include "toolkit/animations/BaseAnimation.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
Type DialogChestBox::Describe() {
  using D = DialogChestBox;
  return Described<D>(
      "DialogChestBox",
      {Field("imgChestClosed", &D::imgChestClosed), Field("imgChestOpen", &D::imgChestOpen),
       Field("OpenChestEffect", &D::OpenChestEffect), Field("tapHint", &D::tapHint),
       Field("rankUpTitle", &D::rankUpTitle), Field("welcome", &D::welcome), Field("LastPos", &D::LastPos),
       Field("UpPointInJump", &D::UpPointInJump), Field("FirstPos", &D::FirstPos)},
      {Operation("OpenChestUp", &D::OpenChestUp)}, TypeOf<Dialog>());
}

void DialogChestBox::Created() {
  constexpr Vec2 lower{0, -47};
  tween = node->Add<TWEEN>();
  imgChestClosed->place.position = FirstPos + lower;
  imgChestOpen->place.position = FirstPos;
}

void DialogChestBox::init(std::deque<Gift> all, const std::string& title) {
  gifts = std::move(all);
  rankUpTitle->SetText(title);
  imgChestClosed->SetActive(true);
  imgChestOpen->SetActive(false);
  SetOnHideCompleteAction([] { The<SoundTrigger>().StopChestOpeningBg(); });
  The<SoundTrigger>().StartChestOpeningBg();
}

void DialogChestBox::OpenChestUp() {
  // A second tap on an open chest must not start the steps again, as that would take gifts out of
  // turn.
  if (imgChestOpen->Active() || isHiding) return;
  if (gifts.empty()) return Close();
  if (tapHint) tapHint->SetActive(false);
  imgChestClosed->SetActive(false);
  imgChestOpen->SetActive(true);
  OpenChestEffect->SetActive(true);
  Wait();
}

void DialogChestBox::Destroyed() {
  if (!isHiding) The<SoundTrigger>().StopChestOpeningBg();  // its scene has ended around it
  VillageDialog::Destroyed();
}

// Hurries the chest instead of closing it. `speedUp` is an optional, and the test asks whether it
// holds a value, not whether that is true; before the chest is opened it holds none.
void DialogChestBox::Back() {
  if (speedUp) SetSpeedUp(true);
}

void DialogChestBox::Update() {
  if (speedUp && The<Pointers>().Tapped()) SetSpeedUp(true);
}

void DialogChestBox::SetSpeedUp(bool wanted) {
  if (speedUp == wanted) return;
  speedUp = wanted;
  // While a gift's dialog is open no step is present, so a tap is only noted, and GoOn clears it.
  if (wanted && currentAnimation) (this->*currentAnimation)();
}

// A step that finds itself already present has been called again by a tap and gets a tenth of its
// remaining time. Tapped .2 s into its .5 s, Wait has .03 s left, and GoDown after it takes .05 s
// instead of .5 s. The first step also gives `speedUp` its first value, from which on taps count.
float DialogChestBox::Hurried(Step step, float duration) {
  if (currentAnimation == step) return std::max(0.f, tween->GetHowMuchTimeIsRemained(0)) / 10;
  currentAnimation = step;
  bool hurry = speedUp == true;
  if (!hurry) speedUp = false;
  return hurry ? duration / 10 : duration;
}

OnFinish DialogChestBox::Then(Step next) {
  return [this, next] { (this->*next)(); };
}

// Starts from where the chest is now, so a hurried step continues without a jump.
void DialogChestBox::Glide(const char* name, Vec2 to, float seconds, Pattern pattern, float power, Step next) {
  tween->Initialize(name, imgChestOpen->place.position, to, seconds, PositionOf(*imgChestOpen), pattern, false, false,
                    power, Then(next));
}

void DialogChestBox::Wait() {
  float seconds = Hurried(&DialogChestBox::Wait, .5f);
  tween->Initialize(
      "Wait", 0, 1, seconds, [](Vec3) {}, Pattern::linear, false, false, 1, Then(&DialogChestBox::GoDown));
}

void DialogChestBox::GoDown() {
  float seconds = Hurried(&DialogChestBox::GoDown, .5f);
  The<Tweens>().FadeTo(*welcome, 0, seconds / 2);
  Glide("GoDown", LastPos, seconds, Pattern::linear, 1, &DialogChestBox::OnCompleteGoDown);
}

void DialogChestBox::OnCompleteGoDown() {
  currentAnimation = nullptr;
  The<SoundTrigger>().PlayChestOpened();
  OpenChestEffect->SetActive(false);
  welcome->SetActive(false);
  // Copied before pop_front, which destroys the element.
  Gift gift = gifts.front();
  gifts.pop_front();
  auto* congratulations = UILoader::Instance().PushDialog<DialogCongratulations>(UIPrefabs::panelCongratulationsBg);
  // If the dialog can't be opened, the chest still goes on to the next gift or closes.
  if (!congratulations) return GoOn();
  congratulations->init(gift);
  congratulations->SetOnHideCompleteAction(Then(&DialogChestBox::GoOn));
}

void DialogChestBox::GoOn() {
  The<PlayerNews>().stocksChanged.Raise();
  if (gifts.empty()) return Close();
  // Each further gift starts at full length again, even if the player hurried the one before.
  speedUp = false;
  SmallJump();
}

void DialogChestBox::SmallJump() {
  float seconds = Hurried(&DialogChestBox::SmallJump, .2f);
  OpenChestEffect->SetActive(true);
  Glide("fast jump_ Go Up", UpPointInJump, seconds, Pattern::powerOut, 3, &DialogChestBox::Land);
}

void DialogChestBox::Land() {
  float seconds = Hurried(&DialogChestBox::Land, .5f);
  Glide("fast jump_go Down", LastPos, seconds, Pattern::bounceOut, 1, &DialogChestBox::OnCompleteGoDown);
}

void DialogChestBox::Close() {
  if (!isHiding) HideAndCleanUp();
}

}  // namespace tumbro
