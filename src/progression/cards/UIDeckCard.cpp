/*
 * Draws a single card as owned or missing, with its badges, selection marks and speech bubble.
 * Show or ShowMissing comes first and stores a copy of the card, which WriteName and GetCard then
 * use. Badges, selection and the side that lies up are set apart from that, by whoever places the
 * card.
 */
#include "progression/cards/UIDeckCard.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Pictures.h"

namespace tumbro {

Type UIDeckCard::Describe() {
  using D = UIDeckCard;
  return Described<D>("UIDeckCard",
                      {Field("face", &D::face), Field("back", &D::back), Field("cardIcon", &D::cardIcon),
                       Field("frame", &D::frame), Field("cardName", &D::cardName), Field("badgeNew", &D::badgeNew),
                       Field("badgeCount", &D::badgeCount), Field("count", &D::count), Field("chosen", &D::chosen),
                       Field("tick", &D::tick), Field("speechBubble", &D::speechBubble)});
}

void UIDeckCard::Show(const Card& card) {
  card_ = card;
  cardIcon->node->SetActive(true);
  The<Pictures>().LoadInBackground("cards-" + std::to_string(card.collectionId));  // it may lie face down at first
  cardIcon->sprite = card.GetCardSprite();
  frame->sprite = card.IsRare() ? "cards/frame-rare"_picture : "cards/frame-normal"_picture;
  WriteName(false);
}

void UIDeckCard::ShowMissing(const Card& card) {
  card_ = card;
  // The picture is hidden rather than replaced, and Show turns it on again if the same view later
  // gets an owned card.
  cardIcon->node->SetActive(false);
  frame->sprite = card.IsRare() ? "cards/missing-rare"_picture : "cards/missing-normal"_picture;
  WriteName(true);
  ShowBadges(false);
}

void UIDeckCard::WriteName(bool missing) {
  constexpr Colour brown = Tone(0x5A2E12), faded = Tone(0x7A5A40), plum = Tone(0x4C2C84);
  bool golden = card_.IsRare() && !missing;
  cardName->SetText(Texts::Get(card_.GetLocalizationKey()));
  cardName->style = golden ? Label::Style::Outlined : Label::Style::Plain;
  // An owned rare card gets the default colour with an outline. The rest are plain: plum for a
  // missing rare one, faded for a missing common one, brown for an owned common one.
  cardName->colour = golden ? Colour() : missing ? card_.IsRare() ? plum : faded : brown;
}

void UIDeckCard::ShowBadges(bool isNew, int32_t howOften) {
  badgeNew->SetActive(isNew);
  // The two badges never show together: three copies give "x3", but only once the card is no
  // longer new. A single copy shows no number.
  badgeCount->SetActive(!isNew && howOften > 1);
  count->SetText("x" + ShownNumber(howOften));
}

void UIDeckCard::ShowSpeechBubble() {
  constexpr float popping = .3f, staying = 1;
  Tweens& tweens = The<Tweens>();
  // A second click may come while the bubble still moves; without this the old animation would go
  // on and hide the new bubble.
  tweens.Cancel(*speechBubble);
  speechBubble->SetActive(true);
  speechBubble->place.scale = {};
  tweens.ScaleTo(*speechBubble, {1, 1}, popping).Eased(ease::OutBack).OnComplete([this] {
    // Chained to the end of the first, so the bubble pops up in 0.3 s, stays for 1 s and shrinks
    // in 0.3 s.
    The<Tweens>().ScaleTo(*speechBubble, {}, popping).Eased(ease::InBack).Delayed(staying).OnComplete([this] {
      speechBubble->SetActive(false);
    });
  });
}

void UIDeckCard::Select(bool on) {
  chosen->SetActive(on);
  tick->SetActive(on);
}

void UIDeckCard::Turn(bool faceUp) {
  face->SetActive(faceUp);
  back->SetActive(!faceUp);
}

}  // namespace tumbro
