/*
 * Keeps waiting tasks in one queue, from which worker threads take the oldest while fewer than the
 * permitted number run. `lock_` guards the queue, the limit and the counters, but is let go while
 * a worker runs a task, so tasks may queue others. `changed_` wakes workers when there may be
 * something to do or the end has come; `idle_` wakes `Finish` when no worker is busy.
 */
#include "platform/base/LimitedConcurrencyLevelTaskScheduler.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "platform/base/Log.h"

namespace tumbro {
namespace {

// Set once by each worker for its own thread; `TryExecuteTaskInline` compares it to learn whether
// it is called from a task of this scheduler.
thread_local const LimitedConcurrencyLevelTaskScheduler* currentThreadIsProcessingItems = nullptr;

int Allowed(int maxDegreeOfParallelism) {
  if (maxDegreeOfParallelism < 0) throw std::out_of_range("maxDegreeOfParallelism");
  return maxDegreeOfParallelism;
}

void Run(const LimitedConcurrencyLevelTaskScheduler::Task& task) {
  try {
    (*task)();
  } catch (const std::exception& error) {
    LogError(std::string("a task failed: ") + error.what());
  }
}

}  // namespace

using Scheduler = LimitedConcurrencyLevelTaskScheduler;

Scheduler::LimitedConcurrencyLevelTaskScheduler(int maxDegreeOfParallelism)
    : maxDegreeOfParallelism_(Allowed(maxDegreeOfParallelism)) {}

Scheduler::~LimitedConcurrencyLevelTaskScheduler() {
  {
    // The flag changes under the lock, or a worker that has just tested it could fall asleep after
    // the notification and `join` would wait for ever.
    std::scoped_lock hold(lock_);
    over_ = true;
  }
  changed_.notify_all();
  for (std::thread& thread : threads_) thread.join();
}

void Scheduler::QueueTask(Task task) {
  {
    std::scoped_lock hold(lock_);
    tasks_.push_back(std::move(task));
    AddThreads();
  }
  changed_.notify_one();
}

void Scheduler::AddThreads() {
  // Threads are made only when there is work for them: with a limit of 4, one task running and two
  // waiting, three are enough. They aren't ended when the limit falls; the surplus sleeps in
  // `Work`.
  size_t useful = std::min(size_t(maxDegreeOfParallelism_), size_t(running_) + tasks_.size());
  while (threads_.size() < useful) threads_.emplace_back([this] { Work(); });
}

void Scheduler::Work() {
  currentThreadIsProcessingItems = this;
  std::unique_lock hold(lock_);
  while (true) {
    changed_.wait(hold, [this] { return over_ || (!tasks_.empty() && running_ < maxDegreeOfParallelism_); });
    if (over_) return;
    Task task = std::move(tasks_.front());
    tasks_.pop_front();
    ++running_;
    hold.unlock();
    Run(task);
    // Lets go of the task before the lock is taken and before it counts as done: if this was the
    // last hold on it, the destructors of what it captured may use the scheduler, and `Finish`
    // waits for them too.
    task.reset();
    hold.lock();
    --running_;
    if (running_ == 0) idle_.notify_all();
  }
}

void Scheduler::Finish() {
  std::unique_lock hold(lock_);
  idle_.wait(hold, [this] { return running_ == 0 && (tasks_.empty() || maxDegreeOfParallelism_ == 0); });
}

bool Scheduler::TryDequeue(const Task& task) {
  std::scoped_lock hold(lock_);
  return std::erase(tasks_, task) > 0;
}

bool Scheduler::TryExecuteTaskInline(const Task& task, bool taskWasPreviouslyQueued) {
  if (currentThreadIsProcessingItems != this) return false;
  // Whoever gets the task out of the queue runs it. If a worker was faster, running it here would
  // do the work twice.
  if (taskWasPreviouslyQueued && !TryDequeue(task)) return false;
  Run(task);
  return true;
}

int Scheduler::MaximumConcurrencyLevel() const {
  std::scoped_lock hold(lock_);
  return maxDegreeOfParallelism_;
}

void Scheduler::ChangeMaxDegreeOfParallelism(int maxDegreeOfParallelism) {
  {
    std::scoped_lock hold(lock_);
    // A negative limit throws before the assignment, so the old one stays in force.
    maxDegreeOfParallelism_ = Allowed(maxDegreeOfParallelism);
    AddThreads();
  }
  changed_.notify_all();
}

std::vector<Scheduler::Task> Scheduler::GetScheduledTasks() const {
  // Doesn't wait for the lock: when another thread holds it, the caller gets an exception instead
  // of a list.
  std::unique_lock hold(lock_, std::try_to_lock);
  if (!hold) throw std::runtime_error("not supported while the queue changes");
  return {tasks_.begin(), tasks_.end()};
}

}  // namespace tumbro
