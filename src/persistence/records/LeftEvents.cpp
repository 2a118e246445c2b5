/*
 * Remembers the progress of seasons and treasures the player has left, for one player at a time,
 * and saves it at each change. `Init` loads the saved list, so it has to run before `Keep`, which
 * writes the whole list back.
 */
#include "persistence/records/LeftEvents.h"

#include <utility>

#include "persistence/FileNames.h"
#include "persistence/Player.h"
#include "persistence/SaveFile.h"
#include "platform/base/FirstOf.h"
#include "platform/base/Log.h"

namespace tumbro {
namespace {

SaveFile Save() {
  return SaveFile(Constants::FileNames::LeftEventsFile);
}

}  // namespace

Type LeftEvent::Describe() {
  using L = LeftEvent;
  return Described<L>("LeftEvent",
                      {Field("Kind", &L::kind), Field("Id", &L::id), Field("Step", &L::step), Field("Stars", &L::stars),
                       Field("QuestTutorial", &L::questTutorial), Field("Quests", &L::quests)});
}

Type LeftEvents::Describe() {
  return Described<LeftEvents>("LeftEvents",
                               {Field("Player", &LeftEvents::player_), Field("Events", &LeftEvents::events_)});
}

void LeftEvents::Init() {
  if (auto kept = Save().Read<LeftEvents>()) *this = std::move(*kept);
}

// Another player's list is dropped first. An event left again replaces its old entry and moves to
// the end, so it counts as the latest; a thirteenth entry pushes out the oldest.
void LeftEvents::Keep(LeftEvent left) {
  constexpr size_t most = 12;
  if (player_ != Player().saveDataId) events_.clear();
  player_ = Player().saveDataId;
  std::erase_if(events_, [&](const LeftEvent& each) { return each.kind == left.kind && each.id == left.id; });
  events_.push_back(std::move(left));
  if (events_.size() > most) events_.erase(events_.begin());
  // A failed write is only logged: the event stays in memory for this run.
  try {
    Save().Write(*this);
  } catch (const std::exception& error) {
    LogError(error.what());
  }
}

// Entries of another player count as not found, even before the next `Keep` clears them.
LeftEvent LeftEvents::Find(LeftEvent::Kind kind, int32_t id) const {
  auto* found = FirstOf(events_, [&](const LeftEvent& each) { return each.kind == kind && each.id == id; });
  return found && player_ == Player().saveDataId ? *found : LeftEvent{.kind = kind, .id = id};
}

}  // namespace tumbro
