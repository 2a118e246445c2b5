/*
 * Turns news about tribes, buildings and shamo into what the top of the village shows. Showing a
 * tribe notes the present shamo and sets the gems, name and progress; finished upgrades then move
 * the slider, and changes of the shamo are compared with the noted amount. Gains go to the bubble,
 * which adds up what arrives while it is still waiting to fade. The bubble also hears of earned
 * shamo by itself, so it needs no VillageHud around it.
 */
#include "village/screen/VillageHud.h"

#include "engine/GameNews.h"
#include "engine/outside/CanvasManager.h"
#include "persistence/Player.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Mirroring.h"
#include "toolkit/animations/FlyingIcon.h"
#include "village/VillageNews.h"
#include "village/content/TribesData.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {

Type BubbleAnimationHandler::Describe() {
  using B = BubbleAnimationHandler;
  return Described<B>("BubbleAnimationHandler", {Field("bubble", &B::bubble), Field("text", &B::text),
                                                 Field("durationInScene", &B::durationInScene),
                                                 Field("durationDisappear", &B::durationDisappear)});
}

void BubbleAnimationHandler::Created() {
  bubble->alpha = 0;
  The<GameNews>().shamoEarned.Add(*this, [this](int32_t amount) { ShowAimation(amount); });
}

void BubbleAnimationHandler::ShowAimation(int32_t added) {
  constexpr float growing = .3f;
  constexpr std::string_view waiting = "disappearing";
  // The waiting call tells that the bubble is still up, so it must be asked for before it is
  // cancelled below. With 5 and then 3 soon after, the text says +8; once the fade has begun, it
  // starts again at +3.
  shown_ = added + (HasCall(waiting) ? shown_ : 0);
  text->SetText("+" + ShownNumber(shown_));
  // The fade runs on the group and the growth on its node, so both are cancelled. An old fade
  // would otherwise pull the new text back to nothing.
  The<Tweens>().Cancel(*bubble);
  The<Tweens>().Cancel(*bubble->node);
  CancelCalls(waiting);
  bubble->alpha = 1;
  bubble->node->place.scale = {};
  The<Tweens>().ScaleTo(*bubble->node, {1, 1}, growing).Eased(ease::OutBack);
  After(
      durationInScene, [this] { The<Tweens>().To(*bubble, bubble->alpha, 0, durationDisappear); }, waiting);
}

Type VillageHud::Describe() {
  using V = VillageHud;
  return Described<V>("VillageHud",
                      {Field("gems", &V::gems), Field("shamo", &V::shamo), Field("shamoBubble", &V::shamoBubble),
                       Field("tribeProgressSlider", &V::tribeProgressSlider),
                       Field("tribeProgressSliderStatusText", &V::tribeProgressSliderStatusText),
                       Field("tribeProgressSliderAreaText", &V::tribeProgressSliderAreaText), Field("goal", &V::goal)},
                      {Operation("OpenShop", &V::OpenShop)});
}

void VillageHud::Created() {
  VillageNews& news = The<VillageNews>();
  news.tribeShown.Add(*this, [this](Tribe& tribe) { Enter(tribe.Id()); });
  news.elementChanged.Add(*this, [this](TribeElements& element, ElementChange change) {
    // Progress counts finished upgrades, while the icons fly as soon as one begins.
    if (change == ElementChange::UpgradeComplete) UpdateTribeProgress(element.myTribe->Id());
    if (change == ElementChange::UpgradeEnter && !element.data->totem) ThrowShamo(*element.node);
  });
  The<ShamoManager>().changed.Add(*this, [this] { TellNewShamo(); });
}

void VillageHud::OpenShop() {
  The<CanvasManager>().ShowBuyGemModal("Tribe");
}

void VillageHud::Enter(int tribeId) {
  // From here on TellNewShamo compares with this amount, so what came before gives no bubble.
  knownShamo = The<ShamoManager>().GetShamoAmount(shamo_type::red);
  gems->CountTo(Player().gems);
  // The sideways shift changes its sign with the mirroring.
  const Vec2 alone{0, 10}, overProgress{-8 * Mirroring::Sign(*node), 36};
  TribeManager& valley = The<TribeManager>();
  tribeProgressSliderAreaText->SetText(Texts::Get(The<TribesData>().tribes[size_t(tribeId)].NameKey()));
  // A finished tribe needs no slider, and its name takes the place that is left free.
  bool done = valley.GetTribeCompletedUpgradeCount(tribeId) == valley.GetTribeTotalUpgradeCount(tribeId);
  tribeProgressSlider->node->SetActive(!done);
  tribeProgressSliderAreaText->node->place.position = done ? alone : overProgress;
  UpdateTribeProgress(tribeId);
}

void VillageHud::UpdateTribeProgress(int tribeId) {
  TribeManager& manager = The<TribeManager>();
  int done = manager.GetTribeCompletedUpgradeCount(tribeId), total = manager.GetTribeTotalUpgradeCount(tribeId);
  float share = float(done) / float(total);
  // Compared before the slider starts to move. Going from 3 of 12 to 4 of 12 raises .25 to .33,
  // and the goal hops; going to a tribe with a smaller share lowers the slider without a hop.
  bool grown = share > tribeProgressSlider->value;
  The<Tweens>().Cancel(*tribeProgressSlider);
  The<Tweens>().To(*tribeProgressSlider, tribeProgressSlider->value, share, .5f).Eased(ease::OutCubic);
  tribeProgressSliderStatusText->SetText(ShownNumber(done) + "/" + ShownNumber(total));
  if (grown) The<Tweens>().PunchScale(*goal, {.3f, .3f}, .5f);
}

void VillageHud::TellNewShamo() {
  if (knownShamo < 0) return;  // the player isn't there yet
  int32_t now = The<ShamoManager>().GetShamoAmount(shamo_type::red);
  // The noted amount follows losses too. From 40, spending 15 gives -15 and no bubble, but notes
  // 25, so that a later 35 is told as +10.
  int32_t added = now - std::exchange(knownShamo, now);
  if (added > 0) shamoBubble->ShowAimation(added);
}

// What was paid goes into the building.
void VillageHud::ThrowShamo(const Node& building) {
  constexpr int some = 7;
  constexpr float apart = .08f, seconds = .5f;
  constexpr Vec2 above{0, .4f};
  Vec2 from = shamo->node->WorldPosition(), to = building.WorldPosition() + above;
  // The number of icons doesn't depend on the price. The last one sets out after 6 * .08 = .48
  // seconds and lands at .98.
  for (int i = 0; i < some; ++i) {
    Node& flying = AddIcon(*node, "icons/shamo-red"_picture, from, .6f);
    float delay = float(i) * apart;
    // Has the delay and length of the flight, so that each icon shrinks just while it flies.
    The<Tweens>().ScaleTo(flying, {.4f, .4f}, seconds).Delayed(delay);
    Fly(flying, {to, seconds, ease::InQuad, delay});
  }
}

}  // namespace tumbro
