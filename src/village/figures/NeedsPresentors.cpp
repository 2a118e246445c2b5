/*
 * Turns a MenuInfo into rows: the buildings that must stand first, and the price and time of the
 * next level. Copies makes as many rows as asked for, and a callback fills each by its index.
 * ShamoItemPresentor has two such lists, one for rows without a time and one for rows with it, and
 * its Present decides which is used.
 */
#include "village/figures/NeedsPresentors.h"

#include <algorithm>

#include "platform/files/Numbers.h"
#include "toolkit/services/CommonTools.h"
#include "village/menus/StandingPicture.h"

namespace tumbro {

Type PrerequisiteItemPresentor::Describe() {
  return Described<PrerequisiteItemPresentor>("PrerequisiteItemPresentor", {});
}

void PrerequisiteItemPresentor::MakePrequisiteItems(std::vector<prerequisiteItem> rows) {
  // Changes the order within the list itself, which is why the rows are taken by value: the
  // MenuInfo they come from is shared with the other presenters.
  MissingFirst(rows);
  // Without prerequisites the whole part goes away, and it returns with the next building that has
  // some.
  node->SetActive(!rows.empty());
  node->Get<Copies>()->Show(rows.size(), [&](Node& made, size_t i) {
    made.Child("Icon")->Get<StandingPicture>()->Show(rows[i].icon);
    made.Child("Text")->Get<Label>()->key = rows[i].name;
    made.Child("number")->Get<Label>()->SetText(ShownNumber(rows[i].levelInNeed));
  });
}

Type ItemOfShamo::Describe() {
  using I = ItemOfShamo;
  return Described<I>("ItemOfShamo",
                      {Field("shamoInNeedText", &I::shamoInNeedText), Field("currentShamoText", &I::currentShamoText),
                       Field("ShamoTypeText", &I::ShamoTypeText)});
}

void ItemOfShamo::SetShamoInfo(int32_t needed, int32_t held, const std::string& type) {
  shamoInNeedText->SetText(ShownNumber(needed));
  currentShamoText->SetText(ShownNumber(held));
  ShamoTypeText->SetText(type);
}

Type ShamoAndTimeElement::Describe() {
  using E = ShamoAndTimeElement;
  return Described<E>("ShamoAndTimeElement",
                      {Field("shamo", &E::shamo), Field("time", &E::time), Field("shamoPanel", &E::shamoPanel),
                       Field("shamoIcon", &E::shamoIcon), Field("wisdomIcon", &E::wisdomIcon)});
}

void ShamoAndTimeElement::Initialize(const shamoRequiredItem& row, int seconds, bool paidWithWisdom) {
  auto written = [](int32_t amount) { return FormatNumber(amount, "##,#"); };
  std::string held = written(row.currentShamo), needed = " / " + written(row.shamoInNeed);
  // Must come before the panel is switched on, because it switches it off; the other way round the
  // price would stay hidden.
  InitializeOnlyTime(seconds);
  shamoPanel->SetActive(true);
  // Only the held amount is coloured when it falls short: with 80 of 120, the 80 turns red and " /
  // 120" keeps its colour.
  shamo->SetText(row.IsSatisfied() ? held + needed : "<color=#FF5F60>" + held + "</color>" + needed);
  wisdomIcon->SetActive(paidWithWisdom);
  shamoIcon->SetActive(!paidWithWisdom);
}

void ShamoAndTimeElement::InitializeOnlyTime(int seconds) {
  shamoPanel->SetActive(false);
  time->SetText(CommonTools::ConvertSecondToDateTimeString(seconds));
}

Type ShamoItemPresentor::Describe() {
  using P = ShamoItemPresentor;
  return Described<P>("ShamoItemPresentor",
                      {Field("title", &P::title), Field("item", &P::item), Field("newItem", &P::newItem)});
}

// Shows the part again after Present may have hidden it, and empties both lists, so that changing
// from rows with a time to rows without one leaves no old rows standing.
void ShamoItemPresentor::Clear(const char* heading) {
  node->SetActive(true);
  title->SetText(heading);
  for (auto& each : {item, newItem}) each->Show(0, {});
}

void ShamoItemPresentor::MakeItems(const char* heading, const std::vector<shamoRequiredItem>& rows, const char* type) {
  Clear(heading);
  item->Show(rows.size(), [&](Node& made, size_t i) {
    made.Get<ItemOfShamo>()->SetShamoInfo(rows[i].shamoInNeed, rows[i].currentShamo, type);
  });
}

void ShamoItemPresentor::MakeShamoItems(std::vector<shamoRequiredItem> rows) {
  MissingFirst(rows);
  MakeItems("Shamo In Need", rows, "red");
}

void ShamoItemPresentor::MakeWisdomItem(const shamoRequiredItem& row) {
  MakeItems("Wisdom In Need", {row}, "Wisdom Point");
}

void ShamoItemPresentor::MakeShamoAndTimeItem(const std::vector<shamoRequiredItem>& rows, int seconds,
                                              bool paidWithWisdom) {
  Clear("");
  newItem->Show(rows.size(), [&](Node& made, size_t i) {
    made.Get<ShamoAndTimeElement>()->Initialize(rows[i], seconds, paidWithWisdom);
  });
}

// One row with its price panel off, for an upgrade that is already paid and running.
void ShamoItemPresentor::MakeOnlyTimeItem(int seconds) {
  Clear("");
  newItem->Show(1, [&](Node& made, size_t) { made.Get<ShamoAndTimeElement>()->InitializeOnlyTime(seconds); });
}

// The order of the tests matters. An empty list hides the part, which also makes front() below
// valid. A running upgrade shows only its time, held at 0 or above. Otherwise a negative time
// means there is none to show: 90 seconds lead to price and time together, -1 to the price alone,
// headed as wisdom or shamo.
void ShamoItemPresentor::Present(const MenuInfo& info) {
  if (info.shamos.empty()) return node->SetActive(false);
  if (info.uState == UpgradeUIState::Upgrading) return MakeOnlyTimeItem(std::max(0, info.seconds));
  if (info.seconds >= 0) return MakeShamoAndTimeItem(info.shamos, info.seconds, info.paidWithWisdom);
  info.paidWithWisdom ? MakeWisdomItem(info.shamos.front()) : MakeShamoItems(info.shamos);
}

}  // namespace tumbro
