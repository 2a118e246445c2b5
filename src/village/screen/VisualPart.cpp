/*
 * Draws one building and animates it on news from the village. The news tells of every building,
 * so each part compares the element with its own before it reacts. An upgrade runs in two halves:
 * at the start come dust, sound and, except for totems, a delayed shrinking; at the end the new
 * picture springs up from the small size. Scaling goes through the TWEEN that is added on
 * creation, while rocking and jumping use the general tweens.
 */
#include "village/screen/VisualPart.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Templates.h"
#include "toolkit/animations/BaseAnimation.h"
#include "toolkit/sound/SoundTrigger.h"
#include "village/VillageNews.h"
#include "village/buildings/TribeElements.h"

namespace tumbro {

Type VisualPart::Describe() {
  return Described<VisualPart>("VisualPart", {Field("picture", &VisualPart::permanentSprite)});
}

void VisualPart::Created() {
  building = node->Get<TribeElements>();
  tween = permanentSprite->node->Add<TWEEN>();
  VillageNews& news = The<VillageNews>();
  news.tribeShown.Add(*this, [this](Tribe&) { ShowLevel(); });
  news.elementTapped.Add(*this, [this](TribeElements& element) {
    if (building == Ref(element)) OnClickAnimation();
  });
  news.elementChanged.Add(*this, [this](TribeElements& element, ElementChange change) {
    if (building != Ref(element)) return;
    if (change == ElementChange::UpgradeEnter) OnUpgradeAnimation();
    if (change == ElementChange::UpgradeComplete) ScaleUp();
  });
}

void VisualPart::ShowLevel() {
  std::string picture = building->Picture(building->GetCurrentLevel());
  // A level without a picture hides the image, and Roof then answers 0.
  permanentSprite->SetEnabled(The<Pictures>().Has(picture));
  permanentSprite->sprite = picture;
}

float VisualPart::Roof() const {
  if (!permanentSprite->Enabled()) return 0;
  const Sprite& picture = permanentSprite->Picture();
  // With the visible top at 300, a height of 320 and a pivot of .1, the roof is 300 - 32 = 268
  // above the foot.
  return picture.trim.top - permanentSprite->node->place.pivot.y * picture.size.y;
}

// It rocks on its foot; when it is finished, it shines.
void VisualPart::LiveABit() {
  constexpr float lean = 1.6f, seconds = 1.4f;
  Node& picture = *permanentSprite->node;
  if (building->upgradeManager.GetUpgradeUIState() == UpgradeUIState::Upgrading) {
    if (building->data->totem) ShowParticleEffect();  // the other builders are done before theirs would end
    return;
  }
  The<Tweens>().PunchRotation(picture, lean, seconds);
  // The glint is only for buildings that have no further level.
  if (building->HasNextLevel()) return;
  Node& glint = The<Templates>().Make("village/Glint"_template, *picture.Parent());
  glint.place.position.y = Roof() * .8f;
}

void VisualPart::Scale(const char* name, float from, float to, float seconds, Pattern pattern, float power,
                       OnFinish then) {
  tween->Initialize(name, Vec2{from, from}, Vec2{to, to}, seconds, ScaleOf(*permanentSprite->node), pattern, false,
                    false, power, std::move(then));
}

void VisualPart::OnClickAnimation() {
  // The second half starts when the first is done, from the size that it ended with; both take
  // half a second together.
  Scale("OnClickpart1", 1, .8f, .05f, Pattern::powerOut, 2,
        [this] { Scale("OnClickPart2", .8f, 1, .45f, Pattern::backOut, 1); });
}

void VisualPart::ShowParticleEffect() {
  The<Templates>().Make("village/BuildingDust"_template, *permanentSprite->node->Parent());
}

void VisualPart::OnUpgradeAnimation() {
  constexpr float shrinking = .6f;
  ShowLevel();
  ShowParticleEffect();
  if (building->data->totem) return The<SoundTrigger>().PlayTribeBuildingStart();  // this takes a while
  The<SoundTrigger>().PlayTribeBuildingComplete();
  // Waits so long that the shrinking ends just as upgradeSeconds are over. It ends at .3, where
  // ScaleUp goes on.
  After(TribeElements::upgradeSeconds - shrinking,
        [this] { Scale("scaleDown", 1, .3f, shrinking, Pattern::elasticIn, .5f); });
}

void VisualPart::ScaleUp() {
  constexpr float jump = 46;
  // The new level is put in while the building is small, before it grows.
  ShowLevel();
  The<Templates>().Make("village/BuildingParty"_template, *permanentSprite->node->Parent());
  Scale("OnClickPart2", .3f, 1, .6f, Pattern::elasticOut, .35f);
  Node& picture = *permanentSprite->node;
  // The way down starts only when the way up is done, and ends at zero, the picture's place at
  // rest.
  The<Tweens>().MoveTo(picture, {0, jump}, .18f).Eased(ease::OutQuad).OnComplete([&picture] {
    The<Tweens>().MoveTo(picture, {}, .34f).Eased(ease::OutBounce);
  });
}

}  // namespace tumbro
