/*
 * Shows the tokens gathered towards the next wild card and the wild cards held. Enabling the bar
 * reads both from the record; later changes appear only when one of the two methods is called.
 */
#include "progression/cards/TokenBar.h"

#include "platform/files/Numbers.h"
#include "progression/cards/CardAlbum.h"

namespace tumbro {

Type TokenBar::Describe() {
  using B = TokenBar;
  return Described<B>(
      "TokenBar", {Field("wildCardTokenProgressSlider", &B::wildCardTokenProgressSlider),
                   Field("wildCardTokenCount", &B::wildCardTokenCount),
                   Field("wildCardNotification", &B::wildCardNotification), Field("wildCardCount", &B::wildCardCount)});
}

void TokenBar::BecameEnabled() {
  ShowTokens(float(CardAlbum::Record().wildCardTokenCount));
  UpdateWildCardStatus();
}

void TokenBar::ShowTokens(float tokens) {
  constexpr int32_t whole = CardAlbum::tokensPerWildCard;
  wildCardTokenProgressSlider->maximum = float(whole);
  wildCardTokenProgressSlider->Set(tokens);
  // The slider takes fractions, but the text cuts them off: 7.9 tokens are written as 7.
  wildCardTokenCount->SetText(ShownNumber(int32_t(tokens)) + "/" + ShownNumber(whole));
}

void TokenBar::UpdateWildCardStatus() {
  int32_t held = CardAlbum::Record().wildCardCount;
  // With none held the whole badge goes, so its zero is not seen.
  wildCardNotification->SetActive(held > 0);
  wildCardCount->SetText(ShownNumber(held));
}

}  // namespace tumbro
