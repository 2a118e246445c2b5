/*
 * Writes a building's present figure and, if there is one, the next level's beside it. Each script
 * turns its numbers into text and passes them to the shared Show, where an empty optional stands
 * for no next level.
 */
#include "village/figures/InfoMenuScripts.h"

#include "platform/files/Numbers.h"

namespace tumbro {
namespace {

template <class Figure>
Type DescribeFigure(const char* name) {
  return Described<Figure>(
      name, {Field("current", &Figure::current), Field("next", &Figure::next), Field("arrow", &Figure::arrow)});
}

// Rates come per second: 0.5 gives "1800 P/h".
std::string Hourly(float rate) {
  constexpr float hour = 3600;
  return FormatNumber(rate * hour, "F0") + " P/h";
}

}  // namespace

void GrowingFigure::Show(const std::string& present, const std::optional<std::string>& following) {
  Vec2& place = current->node->place.position;
  // Remembered before the first move. Once the label has been set to 0, its place beside the arrow
  // could not be read back from it.
  if (!beside_) beside_ = place.x;
  place.x = following ? *beside_ : 0;
  arrow->SetActive(following.has_value());
  next->node->SetActive(following.has_value());
  current->SetText(present);
  next->SetText(following.value_or(""));
}

Type InfoMenuProductScript::Describe() {
  return DescribeFigure<InfoMenuProductScript>("InfoMenuProductScript");
}

void InfoMenuProductScript::ShowProductRate(float currentRate, float nextRate) {
  // The -1 is tested before the conversion, which would make it -3600.
  Show(Hourly(currentRate), nextRate == -1 ? std::nullopt : std::optional(Hourly(nextRate)));
}

void InfoMenuProductScript::Present(const MenuInfo& info) {
  ShowProductRate(info.currentRate, info.nextRate);
}

Type InfoMenuShamoMultiplierScript::Describe() {
  return DescribeFigure<InfoMenuShamoMultiplierScript>("InfoMenuShamoMultiplierScript");
}

void InfoMenuShamoMultiplierScript::ShowShamoMultiplier(float currentMultiplier, float nextMultiplier) {
  auto written = [](float multiplier) { return FormatNumber(multiplier, "F2"); };
  Show(written(currentMultiplier), nextMultiplier == -1 ? std::nullopt : std::optional(written(nextMultiplier)));
}

void InfoMenuShamoMultiplierScript::Present(const MenuInfo& info) {
  node->SetActive(info.currentBonus >= 0);
  // An empty icon means there is no next level, whatever nextBonus holds. A negative present bonus
  // hides the whole figure.
  if (info.currentBonus >= 0) ShowShamoMultiplier(info.currentBonus, info.nextIcon.empty() ? -1 : info.nextBonus);
}

}  // namespace tumbro
