// A game whose reports are written down instead of sent: "game_start theme=CLASSIC ig_level:1". Texts follow "=",
// numbers ":".
#pragma once
#include <gtest/gtest.h>

#include "analytics/Attribution.h"
#include "analytics/DORevora.h"
#include "analytics/EngineAnalytics.h"
#include "analytics/GameLog.h"
#include "analytics/MobileAnalytics.h"
#include "analytics/Prepare.h"
#include "analytics/SocialEvents.h"
#include "analytics/TGAnalytics.h"
#include "persistence/IOManager.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/files/Folders.h"
#include "platform/files/Preferences.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/World.h"

namespace tumbro {

// Each property is led by a space, and its sign shows the kind: the number 7 gives ":7", the text
// "7" gives "=7", a truth ":yes" or ":no", a list ",a,b". So a test can tell a number from a text
// that looks like one.
inline std::string Written(const Properties& properties) {
  std::string text;
  for (const auto& [name, value] : properties) {
    text += ' ' + name;
    if (auto* number = std::get_if<int64_t>(&value)) text += ':' + std::to_string(*number);
    if (auto* real = std::get_if<double>(&value)) text += ':' + PlainNumber(*real);
    if (auto* truth = std::get_if<bool>(&value)) text += *truth ? ":yes" : ":no";
    if (auto* same = std::get_if<std::string>(&value)) text += '=' + *same;
    if (auto* list = std::get_if<std::vector<std::string>>(&value)) {
      for (const std::string& each : *list) text += ',' + each;
    }
  }
  return text;
}

struct HeardEvents : EventAnalytics {
  std::string& heard;
  explicit HeardEvents(std::string& heard) : heard(heard) {}

  void Track(const std::string& event, Properties properties, Time) override {
    if (event == "player_id") return;  // who the device is
    // Kept whole, because the next step takes the day, guid and time fields out of the written
    // text and Common() still has to find them.
    common = properties;
    std::erase_if(properties, [](const Property& each) {
      return each.name == "installed_days" || each.name == "guid" || each.name.starts_with("event_time_");
    });
    heard += event + Written(properties) + "; ";
  }
  void ChangeUser(UserChange, const Properties& properties, Time) override { players += Written(properties) + ';'; }

  Properties common;    // all of the last event
  std::string players;  // what was told of the player
};

struct ReportsTest : testing::Test {
  ScratchFolder folder;
  std::unique_ptr<Services> services;
  std::string heard;
  // Owned by the services. Each Start() makes a new one, so a copy of the pointer mustn't be kept
  // across it.
  HeardEvents* events;
  DateTime now = DateTime::Of(2026, 1, 31, 20, 30, 5, DateTime::Kind::Utc);

  struct FixedClock : WallClock {
    // A reference, so a test moves the clock by assigning to the fixture's now.
    const DateTime& now;
    explicit FixedClock(const DateTime& now) : now(now) {}
    Moment Now() const override { return now.ToMoment(); }
  };

  ReportsTest() { Start(); }

  void Start() {
    // The old services go first, so that what they write at their end is there for the new ones.
    // The folder stays, which makes a second Start() the same player coming back.
    services.reset();
    services = std::make_unique<Services>();
    The<Folders>().data = folder.path;
    services->Replace<WallClock>(std::make_unique<FixedClock>(now));
    auto fake = std::make_unique<HeardEvents>(heard);
    events = fake.get();
    services->Replace<EventAnalytics>(std::move(fake));
    if (beforeStart) beforeStart();
    // The folder, the clock and the listener have to be in place by now, since the reports begin
    // here. beforeStart is still empty on the constructor's run; a test sets it and calls Start()
    // again.
    PrepareAnalytics();
    The<IOManager>().LoadPlayerRecords();
    Frames(2);
    started = std::exchange(heard, "");
  }
  std::string started;  // what the start told
  std::function<void()> beforeStart;

  static void Frames(int count) {
    while (count-- > 0) The<World>().Frame(.25f);
  }
  std::string Heard() { return std::exchange(heard, ""); }
  std::string Common(const std::string& name) const {
    for (const Property& each : events->common) {
      // Cuts off the space, the name and the sign: from " guid=ab" the first 4 + 2 characters go.
      if (each.name == name) return Written({each}).substr(name.size() + 2);
    }
    return "none";
  }
};

}  // namespace tumbro
