/*
 * Plays the flight of gems that the bank has already dealt with. Catch sends them off, brings the
 * piggy in to meet them, and raises OnChange only when they land, so that views of the bank change
 * at that moment. Burnt gems go to the monster's teeth instead and the piggy stays hidden. The
 * steps are held together by times alone, with flight as the common one.
 */
#include "monetisation/presents/PiggyInGame.h"

#include "hud/display/BoardAlarm.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "platform/paint/Mirroring.h"
#include "platform/scene/Templates.h"
#include "toolkit/animations/FlyingIcon.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr float aside = -180;
// Seconds from a gem's appearance to its landing. SendGem's waits and Catch's timers must both
// agree with it.
constexpr float flight = 4;
constexpr Vec2 small = {.4f, .4f}, large = {.8f, .8f};

// Out of the present, a moment of wonder, and off.
void SendGem(Vec2 from, Vec2 to, std::function<void()> arrived) {
  Node& gem = The<Templates>().Make("monetisation/PiggyGem"_template, The<World>().Scene(), [&](Node& made) {
    made.place.position = from;
    made.place.scale = small;
  });
  Tweens& tweens = The<Tweens>();
  Whim& whim = The<Whim>();
  tweens.MoveToWorld(gem, from + Vec2{whim.Range(-1.f, .5f), whim.Range(-.5f, 1.f)}, 1).Eased(ease::OutExpo);
  tweens.ScaleTo(gem, large, 1);
  tweens.ShakeRotation(gem, 30, 3).Delayed(1);
  tweens.ScaleTo(gem, small, 2).Delayed(2).Eased(ease::InCubic);
  // Gems set out at different moments but land together: the wait of 2 + late and the flight of 2
  // - late always make 4. With late at .5, a gem waits 2.5 seconds and flies for 1.5.
  float late = whim.Range(0.f, .5f);
  Fly(gem, {to, 2 - late, ease::InSine, 2 + late}, std::move(arrived));
}

}  // namespace

Type PiggyInGame::Describe() {
  return Described<PiggyInGame>("PiggyInGame", {Field("piggy", &PiggyInGame::piggy)});
}

void PiggyInGame::Created() {
  piggy->SetActive(false);
}

void PiggyInGame::Catch(Vec2 from, int32_t gems, PiggyBank::Fate fate) {
  constexpr float peeks = 1.6f;
  bool burnt = fate == PiggyBank::Fate::Burnt;
  Node* teeth = The<World>().Find("imgMonsterTopTeeth");
  // If the scene has no teeth, burnt gems fly to this node like the others.
  Vec2 to = burnt && teeth ? teeth->WorldPosition() : node->WorldPosition();
  // Fewer than 10 gems send 3, 10 also send 3, and 50 send 11.
  int count = gems < 10 ? 3 : gems / 5 + 1;
  for (int i = 0; i < count; ++i) {
    // The piggy may be gone when a gem lands, so the gem holds a Ref and asks it first.
    SendGem(from, to, [self = Ref<PiggyInGame>(*this), burnt] {
      if (self && !burnt) self->Swallow();
    });
  }
  if (burnt) {
    auto* alarm = SingletonManager::Get<BoardAlarm>();
    if (!alarm) return;
    alarm->EnableBoardAlarm(false);
    // The timer runs on the alarm, which is the one to be set right again after the gems have
    // landed.
    return alarm->After(flight, [alarm] { alarm->ManageBoardAlarm(); });
  }
  piggy->SetActive(true);
  piggy->place.position.x = aside * Mirroring::Sign(*piggy);
  // Swallow enlarges the piggy and nothing shrinks it afterwards, so each visit starts from full
  // size.
  piggy->place.scale = {1, 1};
  // It waits 1.6 seconds and slides for .4, so it is in place at 2, two seconds before the gems
  // land.
  The<Tweens>().MoveTo(*piggy, {0, 0}, .4f).Delayed(peeks).Eased(ease::OutBack);
  bool filled = fate == PiggyBank::Fate::Filled;
  if (filled) {
    After(flight, [this] {
      The<SoundTrigger>().PlayBlockNoMove();
      The<Templates>().Make("effects/StarBurst"_template, The<World>().Scene(),
                            [&](Node& burst) { burst.place.position = node->WorldPosition(); });
    });
  }
  // A bank that has just become full gets one more second for its sound and star burst.
  After(filled ? flight + 1 : flight, [this] {
    The<PiggyBank>().OnChange.Raise();
    The<SoundTrigger>().PlayGemsEarned();
    Leave();
  });
}

void PiggyInGame::Swallow() {
  constexpr float more = 1.04f;
  The<Tweens>().ScaleTo(*piggy, piggy->place.scale * more, .08f);
}

void PiggyInGame::Leave() {
  The<Tweens>()
      .MoveTo(*piggy, {aside * Mirroring::Sign(*piggy), 0}, .3f)
      .Delayed(.6f)
      .Eased(ease::InBack)
      .OnComplete([this] { piggy->SetActive(false); });
}

void BonusGemPiggy::Started() {
  constexpr float seconds = 1.5f;
  The<PiggyBank>().AddGem();
  auto* piggy = node->world.FindComponent<PiggyInGame>();
  // Without a piggy in the scene the gem's goal is its own place, but OnChange is still raised
  // after the 1.5 seconds.
  Vec2 to = piggy ? piggy->node->WorldPosition() : node->WorldPosition();
  node->place.scale = small;
  Fly(*node, {to, seconds, ease::InSine}, [] { The<PiggyBank>().OnChange.Raise(); });
}

}  // namespace tumbro
