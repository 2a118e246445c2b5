/*
 * Checks the order, the limit and the waiting of tasks that Promised puts on a scheduler. A limit
 * of 0 keeps tasks queued until it is raised, which lets a test set the scene first; Take runs a
 * task itself if no thread has begun it.
 */
#include <gtest/gtest.h>

#include "platform/base/Eventually.h"
#include "platform/base/LimitedConcurrencyLevelTaskScheduler.h"

namespace tumbro {
namespace {

using Scheduler = LimitedConcurrencyLevelTaskScheduler;

TEST(TaskScheduler, RunsNoMoreAtOnceThanItMay) {
  EXPECT_THROW(Scheduler(-1), std::out_of_range);
  Scheduler scheduler(0);
  std::atomic<int> running = 0, most = 0;
  std::atomic<bool> several = false;
  std::vector<Promised<int>> results;
  for (int i = 0; i < 40; ++i) {
    results.emplace_back(scheduler, [&, i] {
      int now = ++running;
      // Raises most to now unless another thread has put it higher; a failed exchange loads the
      // new value into before.
      for (int before = most; before < now && !most.compare_exchange_weak(before, now);) continue;
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      // Once several is set, a task stays until two have run together, so a scheduler that runs
      // one at a time would fail.
      EXPECT_TRUE(Eventually([&] { return most > 1 || !several; }, [] {}));
      --running;
      return i;
    });
  }
  EXPECT_EQ(scheduler.GetScheduledTasks().size(), 40) << "nothing runs yet";
  EXPECT_EQ(results[39].Take(), 39) << "whoever can't wait does it himself";
  // The task run by Take above has already counted as one.
  most = 0;
  several = true;
  scheduler.ChangeMaxDegreeOfParallelism(3);
  scheduler.Finish();
  EXPECT_TRUE(results[38].IsReady());
  for (int i = 0; i < 39; ++i) EXPECT_EQ(results[i].Take(), i);
  EXPECT_LE(most, 3);
}

TEST(TaskScheduler, AWorkerMayRunAWaitingTaskItself) {
  Scheduler scheduler(1);
  std::string done;
  auto inner = std::make_shared<const std::function<void()>>([&] { done += "inner "; });
  EXPECT_FALSE(scheduler.TryExecuteTaskInline(inner, false)) << "this isn't one of its threads";
  // Awaited without Take, which could run it on this thread, where running inner inline is
  // refused. It fills the only worker, so inner can't begin elsewhere.
  Promised<bool> outer(scheduler, [&] {
    scheduler.QueueTask(inner);
    bool ran = scheduler.TryExecuteTaskInline(inner, true);
    done += "outer";
    return ran && !scheduler.TryDequeue(inner);
  });
  while (!outer.IsReady()) std::this_thread::yield();
  EXPECT_TRUE(outer.Take());
  EXPECT_EQ(done, "inner outer");
}

TEST(TaskScheduler, WhatNobodyWantsAnyMoreNeverBegins) {
  Scheduler scheduler(0);
  bool begun = false;
  {
    Promised<int> dropped(scheduler, [&] { return begun = true, 1; });
  }
  // Queued after the dropped task, so once this one is ready the other would have had its turn.
  // What it throws is kept until Take.
  Promised<int> fails(scheduler, []() -> int { throw std::runtime_error("no"); });
  scheduler.ChangeMaxDegreeOfParallelism(1);
  while (!fails.IsReady()) std::this_thread::yield();
  EXPECT_FALSE(begun);
  EXPECT_THROW(fails.Take(), std::runtime_error);
}

}  // namespace
}  // namespace tumbro
