/*
 * Shows the great words over the board when a combo grows or a new level begins, and a rising text
 * for gems earned. The first two reuse nodes of the scene, so each new showing cancels the tweens
 * of the one before and sets its start values again; the gem text is made anew each time and
 * destroys itself. Combo and level words can stand together, and PlaceCombo then gives the combo a
 * lower place and a smaller size. Both hold the Attention while they are shown and must release it
 * when they go.
 */
#include "hud/display/RichTextHelper.h"

#include <algorithm>
#include <array>

#include "analytics/GameLog.h"
#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type RichTextHelper::Describe() {
  return Described<RichTextHelper>("RichTextHelper",
                                   {Field("RisingPointTextMultiplier", &RichTextHelper::risingPointTextMultiplier),
                                    Field("TxtLevelUp", &RichTextHelper::txtLevelUp),
                                    Field("TxtLevelUpSubTextTitle", &RichTextHelper::txtLevelUpSubTextTitle),
                                    Field("delay", &RichTextHelper::delay)},
                                   {Operation("PopGemBonusAnimation", &RichTextHelper::PopGemBonusAnimation)});
}

void RichTextHelper::Created() {
  GameNews& news = The<GameNews>();
  news.comboGrown.Add(*this, [this](int multiplier) { PopRisingPointMultiplier(multiplier); });
  news.levelUp.Add(*this, [this](auto&) { PopLevelUpString(The<GameData>().board.currentLevel); });
}

bool RichTextHelper::HasComboWord(int multiplier) {
  // Each number here needs a text "txt_Combo_" with that number; other multipliers are shown
  // without a word.
  constexpr std::array words = {2, 4, 8, 12, 16, 20, 24, 28, 32, 36, 40, 44, 52, 56, 60};
  return std::find(words.begin(), words.end(), multiplier) != words.end();
}

void RichTextHelper::PopRisingPointMultiplier(int multiplier) {
  // Ends the combo before completely, with its tweens and its hold on the Attention, so that its
  // late OnComplete can't hide the new one.
  HideRisingPointMultiplier();
  Node& shout = *risingPointTextMultiplier;
  std::string number = std::to_string(multiplier);
  shout.Child("multiplier")->Get<Label>()->SetText("x" + number);
  shout.Child("word")->Get<Label>()->SetText(HasComboWord(multiplier) ? Texts::Get("txt_Combo_" + number) : "");
  shout.SetActive(true);

  The<Attention>().Hold(shout);
  Tweens& tweens = The<Tweens>();
  shout.place.scale = {.5f, .5f};
  // Zero seconds puts it in its place at once; only its size still grows, from the half set above.
  PlaceCombo(0);
  FadeGroup& group = *shout.Get<FadeGroup>();
  group.alpha = 1;
  // Greater combos fade more slowly: x4 takes 1.8 seconds, x10 takes 3 and x23 takes 5.6. From 24
  // on it stays at 5.8, which is just what the formula gives for 24, so there is no jump.
  float seconds = multiplier < 24 ? 1 + .2f * float(multiplier) : 5.8f;
  // The fade also carries the sound and the clean-up. Cancelling the shout's tweens during the
  // first half second therefore drops the sound of that combo as well.
  tweens.ValueTo(shout, 1, 0, seconds, [&group](float alpha) { group.alpha = alpha; })
      .Delayed(.5f)
      .Eased(ease::InExpo)
      .OnStart([this, multiplier] { The<SoundTrigger>().PlayRowDestroyed_Combo(multiplier, delay); })
      .OnComplete([this] { HideRisingPointMultiplier(); });

  Whim& whim = The<Whim>();
  // To the right of the words and a little below, varied so that the fireworks don't burst at the
  // same spot each time. They are put into the scene itself, so hiding the words doesn't hide
  // them.
  Vec2 beside = shout.WorldPosition() + Vec2{whim.Range(1.1f, 1.4f), -whim.Range(1.1f, 1.5f)};
  Node& fireworks = The<Templates>().Create("effects/Effect_FireworksGreen"_template, node->world.Scene(), beside);
  fireworks.place.z = -4;
  if (multiplier > 8) The<GameLog>().LogComboMoves(multiplier);
}

void RichTextHelper::HideRisingPointMultiplier() {
  Node& shout = *risingPointTextMultiplier;
  // Also reached from the fade's own OnComplete, and before each new combo, when the node may be
  // hidden already.
  if (shout.Active()) The<Tweens>().Cancel(shout);
  shout.SetActive(false);
  The<Attention>().Release(shout);
}

// Below the words for a new level, and smaller, while those stand.
void RichTextHelper::PlaceCombo(float seconds) {
  constexpr Vec2 alone{0, -30}, aside{0, -80};
  constexpr Vec2 whole{1, 1}, small{.66f, .66f};
  Node& shout = *risingPointTextMultiplier;
  // Asks whether the level words are active at this moment, so they must be switched on before
  // this is called for a combo that has to make way.
  bool shared = txtLevelUp->Active();
  The<Tweens>().MoveTo(shout, shared ? aside : alone, seconds).Eased(ease::OutCubic);
  The<Tweens>().ScaleTo(shout, shared ? small : whole, .22f).Eased(ease::OutBack);
}

void RichTextHelper::PopLevelUpString(int level) {
  constexpr float stays = 4, leaves = .14f;
  Node& title = *txtLevelUp;
  Label& points = *txtLevelUpSubTextTitle;
  Tweens& tweens = The<Tweens>();
  // A second level within four seconds would otherwise be hidden by the first one's OnComplete.
  // This also stops the fade of the points, which hangs on the title.
  tweens.Cancel(title);
  tweens.Cancel(*points.node);
  title.Child("title")->Get<Label>()->SetText(Texts::Format("txt_NewLevel", level));
  title.place.position = {0, 268};
  title.place.scale = {.1f, .2f};
  title.SetActive(false);  // those before may have made room already
  title.SetActive(true);
  The<Attention>().Hold(title);
  // After the title has become active, or PlaceCombo would still take the combo to be alone.
  if (risingPointTextMultiplier->Active()) PlaceCombo(.2f);
  tweens.ScaleTo(title, {1, 1}, .5f).Eased(ease::OutElastic);
  // The slow rise is also the clock of the whole showing: when it ends, title and points are
  // hidden and the Attention is released.
  tweens.MoveTo(title, {0, 360}, stays).OnComplete([&title, &points] {
    title.SetActive(false);
    points.node->SetActive(false);
    The<Attention>().Release(title);
  });
  // The last showing shrank it to nothing, and no other tween makes it grow again.
  points.node->place.scale = {1, 1};
  for (Node* leaving : {&title, points.node}) {
    // Starts at 4 - .14 = 3.86 seconds, so the shrinking ends together with the rise that hides
    // both.
    tweens.ScaleTo(*leaving, {0, 0}, leaves).Delayed(stays - leaves).Eased(ease::InBack);
  }

  points.node->SetActive(false);
  points.SetText(Texts::Format("txt_LevelUpPoints", level));
  // The points follow a second after the title. The tween hangs on the title, not on the points,
  // whose node is still inactive while it waits.
  tweens.ValueTo(title, .5f, 1, 1, [&points](float alpha) { points.colour.a = alpha; })
      .Delayed(1)
      .Eased(ease::OutExpo)
      .OnStart([&points] { points.node->SetActive(true); });
}

void RichTextHelper::PopGemBonusAnimation(int gemsEarned) {
  constexpr float seconds = 2;
  Node& label = The<Templates>().Make("hud/RisingPointGemEarned"_template, node->world.Scene(), [&](Node& made) {
    // The height varies, so that texts in quick succession don't always cover each other.
    made.place.position = {3.5f, 8 - float(The<Whim>().Below(4))};
    made.Get<Label>()->SetText(Texts::Format("txt_EarnedGems", gemsEarned));
  });
  // Moves and fades for the same two seconds, so the label is fully transparent when it is
  // destroyed.
  The<Tweens>().MoveBy(label, {0, 1}, seconds).OnComplete([&label] { label.world.Destroy(label); });
  The<Tweens>().FadeTo(label, 0, seconds).Eased(ease::OutQuad);
}

}  // namespace tumbro
