/*
 * Checks that Raise gets through its listeners even when one throws or when an owner dies on the
 * way.
 */
#include "platform/base/Event.h"

#include <gtest/gtest.h>

#include <stdexcept>
#include <string>

#include "platform/base/Log.h"

namespace tumbro {
namespace {

TEST(EventTest, AListenerThatFailsIsNamedAndStopsNobody) {
  std::string log;
  LogListener listener([&](LogLevel level, std::string_view text) {
    if (level == LogLevel::Error) log += text;
  });
  Event<int> event;
  int heard = 0;
  event.Add([](int) { throw std::runtime_error("no room"); });
  event.Add([&](int told) { heard += told; });
  event.Raise(3);
  EXPECT_EQ(heard, 3);
  // A listener is named by the source file where it was added, followed by what it threw.
  EXPECT_TRUE(log.starts_with("the listener of EventTest.cpp:") && log.ends_with("no room")) << log;
}

TEST(EventTest, ListenersGoWithTheirOwnersEvenMeanwhile) {
  Event<> event;
  int heard = 0;
  auto owner = std::make_unique<Object>();
  // Added first, so the owner is gone before its own listener's turn in the same Raise.
  event.Add([&] { owner.reset(); });
  event.Add(*owner, [&] { ++heard; });
  event.Raise();
  event.Raise();
  EXPECT_EQ(heard, 0);
}

}  // namespace
}  // namespace tumbro
