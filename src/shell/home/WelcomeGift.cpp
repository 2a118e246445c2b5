/*
 * Gives the player a one-time present of gems and lets them fly to the counter as its panel
 * closes. IsDue tells whether it is still to be given, and Hide does the rest: it books the gems
 * first, then plays the flight, the shrinking and the sound, and cleans up when all that is over.
 */
#include "shell/home/WelcomeGift.h"

#include "hud/display/GemCounter.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/Rewards.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "platform/sound/Sounds.h"
#include "toolkit/animations/FlyingIcon.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

constexpr float whole = 1.8f;  // until the last gem has arrived

}  // namespace

Type WelcomeGift::Describe() {
  return Described<WelcomeGift>(
      "WelcomeGift", {Field("gems", &WelcomeGift::gems), Field("dialog", &WelcomeGift::dialog)}, {}, TypeOf<Dialog>());
}

bool WelcomeGift::IsDue() {
  const UserPref& player = Player();
  return player.count_TotalGameStart >= 1 && !player.welcomeGiftGiven;
}

void WelcomeGift::ScaleAnimationIn() {
  animationPart->place.scale = {.8f, .8f};
  The<Tweens>().ScaleTo(*animationPart, {1, 1}, .5f).Eased(ease::OutElastic).OnComplete([this] {
    StartEndActionRun();
  });
}

void WelcomeGift::Hide() {
  if (isHiding) return;
  // Set before anything else, so a second tap while the panel closes returns above.
  isHiding = isClickedHide = true;
  // Booked before the animation, so the gems aren't lost if the game is closed while they fly.
  Give();
  LetGemsFly();
  Tweens& tweens = The<Tweens>();
  // The opening may still be running and would work against the shrinking.
  tweens.Cancel(*animationPart);
  tweens.ScaleTo(*animationPart, {.5f, .5f}, .3f).OnComplete([this] { dialog->SetActive(false); });
  tweens.FadeTo(*dialog, 0, .3f);
  After(1, [] { The<Sounds>().Play("GemsEarned"_sound); });
  // The slowest gem sets out after .3 seconds and flies for one, so it lands at 1.3, well before
  // the panel that holds it is cleaned up.
  After(whole, [this] {
    The<PlayerNews>().stocksChanged.Raise();
    HideAndCleanUp();
  });
}

void WelcomeGift::Give() {
  // Asked again here, so that a panel opened by other means can't give the gems twice.
  if (!IsDue()) return;
  Player().welcomeGiftGiven = true;  // saved along with the gems
  Grant({{RewardKind::Gem, 60, GemEarnedSources::WelcomeGift}});
}

void WelcomeGift::LetGemsFly() {
  constexpr int count = 20;
  auto* counter = SingletonManager::Get<GemCounter>();
  // Without a counter there is no goal to fly to; the gems have been given all the same.
  if (!counter || !counter->gemsIconInGame) return;
  Vec2 goal = counter->gemsIconInGame->WorldPosition();
  Whim& whim = The<Whim>();
  for (int i = 0; i < count; ++i) {
    Node& gem = AddIcon(*gems, "icons/gem"_picture, gems->WorldPosition(), .8f);
    gem.place.position += {whim.Range(-100.f, 100.f), whim.Range(0.f, 100.f)};
    float delay = whim.Range(0.f, .3f);
    The<Tweens>().ScaleTo(gem, {.4f, .4f}, 1).Delayed(delay).Eased(ease::InBack);
    Fly(gem, {goal, 1, ease::InSine, delay});
  }
}

}  // namespace tumbro
