// Runs tasks beside the main thread, the oldest first, and never more at once than it may.
#pragma once
#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace tumbro {

class LimitedConcurrencyLevelTaskScheduler {
 public:
  using Task = std::shared_ptr<const std::function<void()>>;

  explicit LimitedConcurrencyLevelTaskScheduler(int maxDegreeOfParallelism);  // 0: nothing runs for now
  ~LimitedConcurrencyLevelTaskScheduler();  // waits for what runs; what hasn't begun never does
  LimitedConcurrencyLevelTaskScheduler(const LimitedConcurrencyLevelTaskScheduler&) = delete;

  void QueueTask(Task);
  bool TryDequeue(const Task&);  // false: it has begun, or never was in the queue
  // Only where a task of this scheduler runs: it mustn't wait for one that nobody has room for.
  bool TryExecuteTaskInline(const Task&, bool taskWasPreviouslyQueued);

  void Finish();  // waits for all that it may run

  int MaximumConcurrencyLevel() const;
  void ChangeMaxDegreeOfParallelism(int);
  std::vector<Task> GetScheduledTasks() const;  // those that wait

 private:
  void AddThreads();
  void Work();

  mutable std::mutex lock_;
  std::condition_variable changed_, idle_;
  std::deque<Task> tasks_;
  int maxDegreeOfParallelism_;
  int running_ = 0;
  bool over_ = false;
  std::vector<std::thread> threads_;
};

// What a task makes. Whoever takes it early does the work himself unless it has begun; whoever drops it doesn't wait.
template <class T>
class Promised {
 public:
  Promised() = default;
  template <class F>
  Promised(LimitedConcurrencyLevelTaskScheduler& scheduler, F make) : work_(std::make_shared<Work>(std::move(make))) {
    made_ = work_->make.get_future();
    scheduler.QueueTask(std::make_shared<const std::function<void()>>([work = work_] { work->Run(); }));
  }
  Promised(Promised&&) = default;
  Promised& operator=(Promised&& other) {
    std::swap(work_, other.work_);
    std::swap(made_, other.made_);
    return *this;
  }
  ~Promised() {
    if (work_) work_->begun = true;
  }

  explicit operator bool() const { return made_.valid(); }
  bool IsReady() const { return made_.valid() && made_.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
  T Take() {  // once; throws what the task threw
    work_->Run();
    return made_.get();
  }

 private:
  struct Work {
    std::packaged_task<T()> make;
    std::atomic<bool> begun = false;

    template <class F>
    explicit Work(F f) : make(std::move(f)) {}
    void Run() {
      if (!begun.exchange(true)) make();
    }
  };

  std::shared_ptr<Work> work_;
  std::future<T> made_;
};

}  // namespace tumbro
