/*
 * Collects reports in memory and lets one worker thread append them to a file as lines of JSON,
 * from which batches are read for the server. `Add`, `ReadBatch` and `DropBatch` only fill lists
 * under the lock; `Work` takes both lists, unlocks, writes the reports and then runs the orders,
 * so these callers don't wait for the disk. `Delete` works on the caller's thread and waits until
 * the worker is idle. `batch_` keeps the length of the batch last read until it is dropped.
 */
#include "analytics/ReportFile.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "persistence/FileNames.h"
#include "platform/base/DateTime.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"

namespace tumbro {
namespace {

namespace fs = std::filesystem;
using Json = nlohmann::ordered_json;

constexpr auto pause = std::chrono::milliseconds(100);
constexpr size_t mostWaiting = 20'000;  // reports, while the disk hangs

Json JsonOf(const Properties& properties) {
  Json json = Json::object();
  for (const Property& each : properties) {
    std::visit([&](const auto& value) { json[each.name] = value; }, each.value);
  }
  return json;
}

std::string TextOf(const Json& json) {
  // The -1 keeps the JSON on one line, which the format of the file depends on. Invalid UTF-8 is
  // replaced instead of throwing on the worker thread.
  return json.dump(-1, ' ', false, Json::error_handler_t::replace);
}

// Where the line ends that `limit` lies in.
size_t EndOfLine(std::string_view lines, size_t limit) {
  // The newline belongs to its line: in "ab\ncd\n" a limit of 1 gives 3. If none follows, the end
  // of the text is taken.
  size_t end = lines.find('\n', limit);
  return end == lines.npos ? lines.size() : end + 1;
}

// A game that was killed may have left one.
bool EndsWithinLine(const fs::path& path) {
  std::ifstream file(path, std::ios::binary);
  // Seeking fails in a missing or empty file, which therefore counts as properly ended.
  return file.seekg(-1, std::ios::end) && file.get() != '\n';
}

}  // namespace

std::string ToJson(const Properties& properties) {
  return properties.empty() ? "" : TextOf(JsonOf(properties));
}

void ReportFile::Init() {
  path_ = The<Folders>().data.string() + Constants::FileNames::ReportsFile;
}

ReportFile::~ReportFile() {
  {
    std::scoped_lock hold(lock_);
    // Set under the lock, so the worker can't miss it between testing its condition and falling
    // asleep. It leaves only when both lists are empty, so the join waits for the last write.
    over_ = true;
  }
  changed_.notify_all();
  if (thread_.joinable()) thread_.join();
}

void ReportFile::Add(const char* service, std::string name, Properties properties, std::optional<Moment> time) {
  Report report{service, std::move(name), std::move(properties), time ? *time : The<WallClock>().Now()};
  std::scoped_lock hold(lock_);
  // When the queue is full the new report is dropped and the waiting ones stay.
  if (waiting_.size() >= mostWaiting) return;
  waiting_.push_back(std::move(report));
  // Only the report that ends an empty queue has to wake the worker; for later ones it has been
  // told already.
  if (waiting_.size() > 1) return;
  if (!thread_.joinable()) thread_ = std::thread([this] { Work(); });
  changed_.notify_all();
}

void ReportFile::Delete() {
  std::unique_lock hold(lock_);
  waiting_.clear();
  // The worker uses the file without holding the lock, but needs the lock to begin a round. Once
  // it is idle, holding the lock keeps it away until the files are gone.
  changed_.wait(hold, [this] { return !busy_; });
  // A `DropBatch` that comes late then removes nothing from the new file.
  batch_ = 0;
  std::error_code error;
  fs::remove(Beside(path_), error);
  fs::remove(path_, error);
  if (error) throw std::system_error(error, path_.string());
}

void ReportFile::ReadBatch(std::function<void(std::string)> read) {
  auto order = [this, read = std::move(read)] {
    std::string lines;
    // Cuts after the line in which the limit lies, so a batch can be somewhat longer than
    // `batchBytes` but doesn't split a line.
    if (!ReadFile(path_, lines)) lines.resize(EndOfLine(lines, std::min(batchBytes, lines.size())));
    batch_ = lines.size();
    read(std::move(lines));
  };
  std::scoped_lock hold(lock_);
  orders_.push_back(std::move(order));
  if (!thread_.joinable()) thread_ = std::thread([this] { Work(); });
  changed_.notify_all();
}

void ReportFile::DropBatch() {
  std::scoped_lock hold(lock_);
  // `batch_` is read when the order runs, since `MakeRoom` may have shortened it by then.
  orders_.push_back([this] { DropOldest(batch_); });
  changed_.notify_all();
}

void ReportFile::Work() {
  auto hasWork = [this] { return !waiting_.empty() || !orders_.empty(); };
  std::unique_lock hold(lock_);
  while (true) {
    changed_.wait(hold, [&] { return over_ || hasWork(); });
    if (!hasWork()) return;
    // Gathers further reports for up to 100 ms into one write; shutting down ends the pause early.
    changed_.wait_for(hold, pause, [this] { return over_; });
    waiting_.swap(writing_);
    auto orders = std::exchange(orders_, {});
    busy_ = true;
    hold.unlock();
    Write(writing_);
    // Orders run after the write, so a batch can include the reports of this same round.
    for (auto& order : orders) order();
    writing_.clear();
    hold.lock();
    busy_ = false;
    changed_.notify_all();
  }
}

void ReportFile::Write(const std::vector<Report>& reports) {
  std::error_code error;
  RemoveLinks(path_);
  if (reports.empty() || fs::is_other(path_, error)) return;  // a pipe would wait for somebody who reads it
  // The bool is the count of characters: one newline or none. Only the first write checks, so that
  // a half line left in the file doesn't swallow the first new report.
  std::string lines(!std::exchange(begun_, true) && EndsWithinLine(path_), '\n');
  for (const Report& report : reports) lines += Line(report);
  fs::create_directories(path_.parent_path(), error);
  MakeRoom(lines.size());
  std::ofstream file(path_, std::ios::binary | std::ios::app);
  file.write(lines.data(), std::streamsize(lines.size())).flush();
  if (!file && !std::exchange(complained_, true)) LogWarning("reports can't be written to " + path_.string());
}

std::string ReportFile::Line(const Report& report) {
  return TextOf({{"id", random_.Guid()},  // a batch may reach the server twice
                 {"time", DateTime::Utc(report.time).ToText()},
                 {"service", report.service},
                 {"name", report.name},
                 {"properties", JsonOf(report.properties)}}) +
         '\n';
}

void ReportFile::MakeRoom(size_t bytes) {
  std::error_code error;
  size_t size = fs::file_size(path_, error);
  // A file of 1,000,000 bytes that is to get 100,000 more would pass 1,048,576, so about 500,000
  // go, rounded up to a whole line.
  if (!error && size + bytes > mostBytes) DropOldest(size / 2);
}

void ReportFile::DropOldest(size_t bytes) {
  std::string lines;
  if (bytes == 0 || ReadFile(path_, lines)) return;
  // The -1 points at the last byte to drop. For 3 bytes of "ab\ncd\n" that is the first newline,
  // so the end is 3; without it the second line would go too.
  size_t end = EndOfLine(lines, std::min(bytes, lines.size()) - 1);
  std::error_code error = WriteBeside(path_, std::string_view(lines).substr(end), Flush::No);
  if (!error) error = TakePlace(path_);
  if (error) return LogWarning("old reports stay: " + error.message());
  // Keeps `batch_` in step with the file: if 40,000 bytes of a 65,000-byte batch are cut to make
  // room, only 25,000 are left for `DropBatch`.
  batch_ -= std::min(batch_, end);
}

}  // namespace tumbro
