/*
 * Fills one line of a building's table, either with the present and next amounts and an arrow
 * between them, or with a single amount. Present picks the numbers by the bar's unit, and
 * InitializeBar decides which form fits.
 */
#include "village/figures/TribeElementUpgradeBar.h"

#include "platform/files/Texts.h"

namespace tumbro {
namespace {

constexpr std::string_view perHour = "/h";

}  // namespace

Type TribeElementUpgradeBar::Describe() {
  using B = TribeElementUpgradeBar;
  return Described<B>(
      "TribeElementUpgradeBar",
      {Field("titleText", &B::titleText), Field("infoText", &B::infoText), Field("currentText", &B::currentText),
       Field("nextText", &B::nextText), Field("arrow", &B::arrow), Field("title", &B::title), Field("unit", &B::unit)});
}

void TribeElementUpgradeBar::InitializeBar(float currentAmount, float nextAmount, const std::string& name,
                                           const std::string& unitOfAmounts) {
  bool hourly = unitOfAmounts == perHour;
  auto written = [&](float amount) {
    std::string number = FormatNumber(amount, "F0");
    if (unitOfAmounts == "%") return Texts::Format("txt_Percent", number);
    return hourly ? Texts::Format("txt_PerHour", number) : number + unitOfAmounts;
  };
  // An hourly or plain amount up to 1 counts as nothing yet, a percentage only up to 0. From 0 to
  // 5 percent the bar thus shows just the gain, with a plus before it.
  float nothingYet = hourly || unitOfAmounts.empty() ? 1 : 0;
  // The gain is cut to a whole number: 120 to 150 gets the arrow, 120 to 120.4 only the present
  // amount.
  bool begins = currentAmount <= nothingYet, grows = !begins && int(nextAmount - currentAmount) >= 1;
  titleText->SetText(name);
  currentText->SetText(written(currentAmount));
  nextText->SetText(written(nextAmount));
  infoText->SetText(begins ? (hourly ? "" : " + ") + written(nextAmount) : written(currentAmount));
  infoText->node->SetActive(!grows);
  for (Node* part : {arrow.Get(), currentText->node, nextText->node}) part->SetActive(grows);
}

void TribeElementUpgradeBar::Present(const MenuInfo& info) {
  constexpr float hour = 3600;
  bool production = unit == perHour;
  float current = production ? info.currentRate * hour : info.currentBonus;
  float next = production ? info.nextRate * hour : info.nextBonus;
  node->SetActive(current >= 0);
  // A negative next amount means there is none. Multiplying by 3600 keeps the sign, so this works
  // for rates too, and passing the present amount twice leaves no gain to show.
  if (current >= 0) InitializeBar(current, next < 0 ? current : next, Texts::Get(title), unit);
}

}  // namespace tumbro
