/*
 * Remembers what the player waits for, be it a time or enough Shamo. Timed events lie in
 * TimeEventData, earliest first, and one timer moves those that are due on to ReadyEventToInform.
 * Prices lie in ShamoInNeedData, and OnShamoChange picks from them those the wallet can pay. Init
 * must run before events are added, as it makes the timer. All lists are saved as one text.
 */
#include "village/announcer/Announcer.h"

#include <algorithm>

#include "persistence/ShamoManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"
#include "toolkit/services/CommonTools.h"
#include "village/VillageNews.h"
#include "village/guide/FTUEManager.h"
#include "village/records/DateText.h"
#include "village/records/TribeElementDataPacker.h"
#include "village/records/TribedataSaver.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

constexpr char partSeparator = '~';
constexpr char recordSeparator = ';';
constexpr char fieldSeparator = '|';

std::vector<std::string_view> Split(std::string_view text, char separator) {
  std::vector<std::string_view> pieces;
  for (;;) {
    pieces.push_back(text.substr(0, text.find(separator)));
    // The last piece is the one with no separator behind it. So an empty text gives one empty
    // piece, and "a~~" gives "a" and two empty ones. The pieces point into the text, which must
    // outlive them.
    if (pieces.back().size() == text.size()) return pieces;
    text.remove_prefix(pieces.back().size() + 1);
  }
}

std::string MakeKey(int tribeId, int tribeElementId) {
  return std::to_string(tribeId) + ',' + std::to_string(tribeElementId);
}

std::string MakeKey(int tribeId, int tribeElementId, AnnouncerAction action) {
  // Element 2 of tribe 0 gives "0,2,UpgradeComplete". Fire looks for such names as literal text,
  // so the printed names of the actions matter.
  return MakeKey(tribeId, tribeElementId) + ',' + TypeOf<AnnouncerAction>()->Print(&action);
}

}  // namespace

void Announcer::Init() {
  timer = The<World>().Kept().Add("Announcer").Add<Component>();
  ReloadDataAfterReadFromCloud();
}

bool Announcer::Remove(Records& records, std::string_view name) {
  // The result tells callers whether anything has changed and needs an update.
  return std::erase_if(records, [&](const Record& record) { return record.name == name; }) > 0;
}

bool Announcer::Has(const Records& records, std::string_view name) {
  return std::any_of(records.begin(), records.end(), [&](const Record& record) { return record.name == name; });
}

// Buildings tell their price once their village is entered. Who has begun and knows none has something new to see.
bool Announcer::CanUpgradeSomewhere() const {
  if (!ShamoInNeedData.empty()) return !ReadyShamoInNeed.empty();
  bool hasBegun = The<TribeElementDataPacker>().IsOpenedBefore(0);
  return hasBegun && The<TribeManager>().LastTribeId() < TribeManager::numberOfTribes;
}

bool Announcer::CanUpgradeIn(int tribeId) const {
  // The comma keeps tribe 1 from matching "12,3".
  std::string tribe = std::to_string(tribeId) + ',';
  return std::any_of(ReadyShamoInNeed.begin(), ReadyShamoInNeed.end(),
                     [&](const Record& record) { return record.name.starts_with(tribe); });
}

void Announcer::AddEvent(int tribeId, int tribeElementId, AnnouncerAction action, std::string description,
                         const DateTime& due) {
  std::string name = MakeKey(tribeId, tribeElementId, action);
  Remove(TimeEventData, name);  // it has moved
  Place({name, std::move(description), {}, due});
  // The new event may be due before the one the timer waits for.
  InitializeTimer();
}

void Announcer::Place(Record record) {
  auto later = [](const DateTime& due, const Record& other) { return due < other.eventTime; };
  // Equal times keep their order of arrival. std::move is a mere cast, so eventTime is still whole
  // when upper_bound reads it.
  TimeEventData.insert(std::upper_bound(TimeEventData.begin(), TimeEventData.end(), record.eventTime, later),
                       std::move(record));
}

void Announcer::RemoveEvent(int tribeId, int tribeElementId, AnnouncerAction action) {
  std::string name = MakeKey(tribeId, tribeElementId, action);
  Remove(ReadyEventToInform, name);
  // Only a reward is also taken from the events to come. An UpgradeComplete keeps its time and
  // still fires.
  if (action == AnnouncerAction::RewardAvailable && Remove(TimeEventData, name)) InitializeTimer();
}

void Announcer::ValidateAnnouncement(const Tribe& tribe) {
  const auto& buildings = tribe.GetElements();
  auto gives = [](const TribeElements* each) {
    bool soon = each->upgradeManager.GetUpgradeUIState() == UpgradeUIState::Upgrading;
    return soon || each->HasReward();
  };
  // One building that gives a reward, or is being upgraded, is enough to leave all announcements
  // of the tribe alone.
  if (std::any_of(buildings.begin(), buildings.end(), gives)) return;
  for (const TribeElements* building : buildings) {
    std::string name = MakeKey(tribe.Id(), building->data->id, AnnouncerAction::RewardAvailable);
    if (!Remove(ReadyEventToInform, name)) continue;
    LogError("There is no available reward but in announcer the element which is located in tribe " +
             std::to_string(tribe.Id()) + " elementId " + building->Key() +
             " has a reward announcement, this announcement is removed forcely");
  }
}

void Announcer::InitializeTimer() {
  // One call waits at a time, for the earliest event. If the first was due 3 seconds ago and the
  // next is due in 10, the first fires now and the call is set for 10 seconds. With no events
  // nothing is set.
  timer->CancelAllCalls();
  while (!TimeEventData.empty()) {
    double wait = Seconds(TimeEventData.front().eventTime - DateTime::UtcNow());
    if (wait > 0) return timer->After(wait, [this] { InitializeTimer(); });
    Fire();
  }
}

void Announcer::Fire() {
  Record due = std::move(TimeEventData.front());
  // Taken off before anything else happens, as the loop in InitializeTimer goes on until the front
  // lies in the future.
  TimeEventData.erase(TimeEventData.begin());
  // A finished upgrade isn't announced; it matters here only for the tutorial below.
  bool upgrade = due.name.ends_with(",UpgradeComplete");
  if (!upgrade && !Has(ReadyEventToInform, due.name)) ReadyEventToInform.push_back(due);
  // The step is checked too, so that the event can't complete it a second time.
  if (due.name == "0,2,UpgradeComplete" && due.description == "Tutorial" && The<FTUEManager>().GetFTUEstep() == 1) {
    The<FTUEManager>().CompleteTutorialStep(1);
  }
}

void Announcer::AddShamoInNeedData(int tribeId, int tribeElementId, std::string description, ShamoAmounts amounts) {
  std::string name = MakeKey(tribeId, tribeElementId);
  Remove(ShamoInNeedData, name);  // an update of the game may have changed the price
  ShamoInNeedData.push_back({name, std::move(description), amounts, {}});
  OnShamoChange();
}

void Announcer::RemoveShamoInNeed(int tribeId, int tribeElementId) {
  if (Remove(ShamoInNeedData, MakeKey(tribeId, tribeElementId))) OnShamoChange();
}

void Announcer::OnShamoChange() {
  ShamoManager& wallet = The<ShamoManager>();
  // Built anew each time, so a price that has become too high drops out again.
  ReadyShamoInNeed.clear();
  std::copy_if(ShamoInNeedData.begin(), ShamoInNeedData.end(), std::back_inserter(ReadyShamoInNeed),
               [&](const Record& record) {
                 // Each price is compared with the whole wallet. With 10 red Shamo, prices of 6
                 // and 8 are both ready, though only one can be paid.
                 return wallet.GetShamoAmount(shamo_type::red) >= record.shamoInNeed[0] &&
                        wallet.GetShamoAmount(shamo_type::green) >= record.shamoInNeed[1];
               });
  The<VillageNews>().remarksChanged.Raise();
}

std::string Announcer::Written(const Records& records, std::string (*third)(const Record&)) {
  std::string text;
  for (const Record& record : records) {
    if (!text.empty()) text += recordSeparator;
    // A price of 6 red and no green reads "1,2|name|6!0". Descriptions must be free of the
    // separators, since nothing is escaped.
    text += record.name + fieldSeparator + record.description;
    if (third) text += fieldSeparator + third(record);
  }
  return text;
}

void Announcer::SaveData() const {
  auto amounts = [](const Record& record) {
    return CommonTools::ConvertIntArrayToString({record.shamoInNeed.begin(), record.shamoInNeed.end()}, "!");
  };
  auto time = [](const Record& record) { return ToDateText(record.eventTime); };
  // Four parts in this order. The last is written though reading derives it anew, because a text
  // without exactly four parts is refused.
  The<TribedataSaver>().SetString(StringDataTypes::AnnouncerData,
                                  Written(ShamoInNeedData, amounts) + partSeparator + Written(TimeEventData, time) +
                                      partSeparator + Written(ReadyEventToInform, nullptr) + partSeparator +
                                      Written(ReadyShamoInNeed, amounts));
}

void Announcer::Read(Records& records, std::string_view part, bool (*readThird)(Record&, std::string_view)) {
  if (part.empty()) return;
  for (std::string_view piece : Split(part, recordSeparator)) {
    auto fields = Split(piece, fieldSeparator);
    Record record{std::string(fields[0]), fields.size() > 1 ? std::string(fields[1]) : "", {}, {}};
    // The count is checked before fields[2] is touched. A bad record is logged and left out while
    // the others are still read; of two with the same name the first stays.
    if (fields.size() < 2 || (readThird && (fields.size() != 3 || !readThird(record, fields[2])))) {
      LogError("The string is not in good format in the AnnouncerData " + std::string(piece));
    } else if (!Has(records, record.name)) {
      records.push_back(std::move(record));
    }
  }
}

void Announcer::ReloadDataAfterReadFromCloud() {
  // ReadyShamoInNeed is missing here because OnShamoChange clears it.
  for (Records* records : {&ShamoInNeedData, &TimeEventData, &ReadyEventToInform}) records->clear();
  const std::string& text = The<TribedataSaver>().GetString(StringDataTypes::AnnouncerData);
  auto parts = Split(text, partSeparator);
  if (parts.size() == 4) {
    Read(ShamoInNeedData, parts[0], [](Record& record, std::string_view third) {
      auto amounts = CommonTools::ConvertStringToIntArray(third, '!');
      // A wrong count of amounts would make the copy below run past the array or leave it half
      // filled.
      if (!amounts || amounts->size() != record.shamoInNeed.size()) return false;
      std::copy(amounts->begin(), amounts->end(), record.shamoInNeed.begin());
      return true;
    });
    // Read keeps the written order, but the timer looks at the front alone. So the events go
    // through Place, which sorts them.
    Records events;
    Read(events, parts[1], [](Record& record, std::string_view third) {
      auto due = FromDateText(third);
      record.eventTime = due.value_or(DateTime());
      return due.has_value();
    });
    for (Record& event : events) Place(std::move(event));
    Read(ReadyEventToInform, parts[2], nullptr);
  } else if (!text.empty()) {
    // An empty text is no error: nothing has been saved yet.
    LogError("the main data is loaded wrongly with the length " + std::to_string(parts.size()));
  }
  OnShamoChange();
  // Events that came due meanwhile fire at once. The list of ready ones must be read by then, so
  // that Fire finds those already in it.
  InitializeTimer();
}

}  // namespace tumbro
