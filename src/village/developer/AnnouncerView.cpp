/*
 * Shows the announcer's four record lists as table lines or as one plain text, and puts sample
 * records in or takes them out again. A view keeps nothing but a reference to the shared
 * Announcer, so a temporary one will do for each call and sees the lists as they are at that
 * moment. Samples go into that same Announcer, not into a copy.
 */
#include "village/developer/AnnouncerView.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "village/records/DateText.h"

namespace tumbro {
namespace {

// A comma or a space ends a part, so "T1,E1,StorageIsFull" gives "T1" at index 0 and
// "StorageIsFull" at 2. A comma followed by a space counts as two separators with an empty part
// between them. An index past the last part gives an empty string.
std::string Part(const std::string& text, size_t index) {
  constexpr std::string_view separators = ", ";
  size_t from = 0;
  for (; index > 0 && from != text.npos; --index) {
    from = text.find_first_of(separators, from);
    if (from != text.npos) ++from;
  }
  return from == text.npos ? "" : text.substr(from, text.find_first_of(separators, from) - from);
}

// "Shamo Needed To Upgrade ' red 25 '" tells the amounts at its end.
std::string AmountsIn(const std::string& description) {
  constexpr std::string_view before = "Upgrade ";
  size_t at = description.find(before);
  // The minimum keeps substr from throwing when the description has fewer than seven characters
  // and no "Upgrade " in it.
  return description.substr(std::min(description.size(), at == description.npos ? 7 : at + before.size()));
}

}  // namespace

Announcer& AnnouncerView::Current() {
  return The<Announcer>();
}

auto AnnouncerView::TableGetWholeOfTheInformation() const -> std::vector<Line> {
  std::vector<Line> lines;
  auto add = [&](const Records& records, const char* event, auto last) {
    for (const auto& record : records) {
      // Without a fixed event text, the third part of the name tells the event. Names such as
      // "T1,E1" have no third part, so the shamo lists pass a text.
      lines.push_back(
          {Part(record.name, 0), event ? event : Part(record.name, 2), Part(record.description, 0), last(record)});
    }
  };
  auto amounts = [](const auto& record) { return AmountsIn(record.description); };
  add(announcer_.ReadyEventToInform, nullptr, [](const auto&) { return std::string(); });
  add(announcer_.ReadyShamoInNeed, "Ready Shamo In Need", amounts);
  add(announcer_.ShamoInNeedData, "Waiting Shamo In Need", amounts);
  add(announcer_.TimeEventData, nullptr, [](const auto& record) { return ToDateText(record.eventTime); });
  return lines;
}

std::string AnnouncerView::GetWholeOfTheInformation() const {
  std::string text;
  auto add = [&](const char* heading, const Records& records, bool withTime = false) {
    text += heading;
    for (const auto& record : records) {
      text += record.name + "   " + record.description + (withTime ? ToDateText(record.eventTime) : "") + '\n';
    }
  };
  add("Ready_event\n", announcer_.ReadyEventToInform);
  add("-------------\nReadyShamo\n", announcer_.ReadyShamoInNeed);
  add("-------------\nWaitingShamo\n", announcer_.ShamoInNeedData);
  add("-------------\nTimeEvent\n", announcer_.TimeEventData, true);
  return text;
}

void AnnouncerView::AddButton() {
  auto need = [&](const char* name, const char* description, Announcer::ShamoAmounts amounts) {
    // Asking by name first keeps a second tap from adding the same need twice.
    if (!Announcer::Has(announcer_.ShamoInNeedData, name)) {
      announcer_.ShamoInNeedData.push_back({name, description, amounts, {}});
    }
  };
  need("T1,E1", "Needs 1000 shamo to upgrade level2", {100, 1000});
  need("T2,E2", "Needs 1000 shamo to upgrade level3", {200, 2000});
  announcer_.OnShamoChange();

  DateTime now = DateTime::UtcNow(), later = now.AddSeconds(200), soon = now.AddSeconds(40);
  LogInfo(ToDateText(later) + "  " + ToDateText(soon));
  announcer_.Place({"T1,E1,StorageIsFull", "upgrade complete", {}, later});
  announcer_.Place({"T1,E2,TotemUpgradeAvailabe", "upgrade complete", {}, soon});
  // Comes after both Place calls, so that the timer is set up with both samples handed over.
  announcer_.InitializeTimer();
}

void AnnouncerView::RemoveButton() {
  // The names must match those given to Place in AddButton letter for letter, odd spelling
  // included.
  Announcer::Remove(announcer_.ReadyEventToInform, "T1,E2,TotemUpgradeAvailabe");
  Announcer::Remove(announcer_.ReadyEventToInform, "T1,E1,StorageIsFull");
}

}  // namespace tumbro
