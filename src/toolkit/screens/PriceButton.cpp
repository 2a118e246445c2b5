/*
 * Dresses a button by its look and writes what something costs, marking a shortage in colour. The
 * amounts last shown are remembered, and the shake is decided by them, so a price has to be shown
 * before ShowUnsatisfiedAnimation can judge it.
 */
#include "toolkit/screens/PriceButton.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"

namespace tumbro {
namespace {

constexpr const char* tooLow = "<color=#FF9C90>";

struct Dress {
  std::string picture;
  Colour line;
};

// Picture and outline colour come as a pair, so that the label's line suits the button under it.
Dress DressOf(PriceButton::Look look) {
  switch (look) {
    case PriceButton::Look::Next:
      return {"ui/button-green"_picture, Tone(0x1F5410)};
    case PriceButton::Look::Going:
      return {"ui/button-blue"_picture, Tone(0x0F3C78)};
    case PriceButton::Look::Waiting:
      return {"ui/button-waiting"_picture, Tone(0x43305F)};
    // Look::Always comes here.
    default:
      return {"ui/button-wood"_picture, Tone(0x5A2A10)};
  }
}

std::string Written(int32_t amount) {
  return ShownNumber(amount);
}

}  // namespace

Type PriceButton::Describe() {
  return Described<PriceButton>("PriceButton",
                                {Field("price", &PriceButton::price), Field("amount", &PriceButton::amount),
                                 Field("button", &PriceButton::button), Field("label", &PriceButton::label)},
                                {Operation("Click", &PriceButton::Click)});
}

void PriceButton::SetLook(Look look, std::string text) {
  Dress dress = DressOf(look);
  button->node->Get<Image>()->sprite = dress.picture;
  label->line = dress.line;
  label->SetText(std::move(text));
}

void PriceButton::SetAction(std::function<void()> action) {
  // Takes the place of the earlier action, so setting it at each refresh doesn't pile up calls.
  button->onClick = {std::move(action)};
}

void PriceButton::ShowPrice(int32_t needed, int32_t held) {
  needed_ = needed;
  held_ = held;
  // The colour tag stays open because the number is the whole text. Equal amounts are enough and
  // get no colour.
  amount->SetText((held < needed ? tooLow : "") + Written(needed));
}

void PriceButton::ShowHeldAndPrice(int32_t needed, int32_t held) {
  ShowPrice(needed, held);
  // Replaces the text that ShowPrice has just written; that call is needed for the remembered
  // amounts. Here the tag is closed after the held amount, so with 80 held of 120 the 80 is
  // coloured and " / 120" is not.
  amount->SetText((held < needed ? tooLow + Written(held) + "</color>" : Written(held)) + " / " + Written(needed));
}

void PriceButton::ShowUnsatisfiedAnimation() {
  // Equal amounts shake as well, though they aren't coloured.
  if (held_ <= needed_ && price->Active()) ShakeMissing(*price);
}

void ShakeMissing(Node& node) {
  Tweens& tweens = The<Tweens>();
  tweens.PunchScale(node, {.12f, .12f}, .4f);
  tweens.ShakeRotation(node, 6, .4f);
}

}  // namespace tumbro
