/*
 * Serves one placement from several slot drivers and passes their events on with itself as the
 * sender. updateConfig turns the text into drivers_ and a strategy, Init starts the drivers and
 * listens to them, and Show picks a loaded one and becomes its exclusive listener. Init has to
 * come before any event, because the handlers use callback_ unchecked.
 */
#include "videos/CombinedDriver.h"

#include <algorithm>
#include <charconv>
#include <sstream>

#include "platform/base/Random.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

// 0: it isn't a weight.
int32_t ReadWeight(std::string_view text) {
  int32_t weight = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), weight);
  // The whole text must be a number that fits: "20" gives 20, while "20x", "-5", an empty text and
  // an overflow give 0.
  return error == std::errc{} && end == text.data() + text.size() ? std::max(0, weight) : 0;
}

}  // namespace

CombinedDriver::CombinedDriver(const SlotDrivers& slots, const std::string& config) : slots_(slots) {
  std::string all;
  // The last comma does no harm: getline yields no further entry after it.
  for (const auto& [code, driver] : slots) all += std::string(1, code) + ',';
  updateConfig(config.empty() ? all : config);
}

void CombinedDriver::updateConfig(const std::string& config) {
  // An empty text leaves the present list alone; only the constructor reads it as all slots.
  if (config.empty()) return;
  drivers_.clear();
  strategy_ = Strategy::PRIORITIZED;
  std::istringstream entries(config);
  for (std::string entry; std::getline(entries, entry, ',');) {
    // The first character is the letter, so blanks count: in "H, J" the second entry begins with a
    // space and is dropped.
    auto slot = entry.empty() ? slots_.end() : slots_.find(entry[0]);
    if (slot == slots_.end()) continue;
    int32_t weight = 0;
    if (entry.size() > 1) {
      weight = ReadWeight(std::string_view(entry).substr(1));
      if (weight == 0) continue;
      // One weight is enough to switch the whole list: "H20,J" gives H 20 and J 0. An entry such
      // as "H0" has been dropped above and switches nothing.
      strategy_ = Strategy::RANDOM;
    }
    drivers_.push_back({slot->second.get(), weight});
  }
}

void CombinedDriver::Init(AdsCallback& callback) {
  callback_ = &callback;
  for (Slot& slot : drivers_) {
    slot.driver->Start();
    slot.driver->callbacks.AddCallback(*this);
  }
}

bool CombinedDriver::isLoaded() {
  return std::any_of(drivers_.begin(), drivers_.end(), [&](const Slot& slot) {
    // Agrees with Choose, which finds nothing when the loaded slots have no weight between them.
    return slot.driver->isLoaded() && (strategy_ == Strategy::PRIORITIZED || slot.rate > 0);
  });
}

bool CombinedDriver::isBusy() {
  // Placements share drivers, as the two rewarded ones share H, J and K, so a video that another
  // placement has started counts too.
  return std::any_of(drivers_.begin(), drivers_.end(), [](const Slot& slot) { return slot.driver->isBusy(); });
}

bool CombinedDriver::isPlaying() {
  return std::any_of(drivers_.begin(), drivers_.end(), [](const Slot& slot) { return slot.driver->isPlaying(); });
}

WrappedDriver* CombinedDriver::Choose() const {
  std::vector<Slot> ready;
  std::copy_if(drivers_.begin(), drivers_.end(), std::back_inserter(ready),
               [](const Slot& slot) { return slot.driver->isLoaded(); });
  if (ready.empty()) return nullptr;
  if (strategy_ == Strategy::PRIORITIZED) return ready[0].driver;
  float sum = 0;
  for (const Slot& slot : ready) sum += float(slot.rate);
  if (sum == 0) return nullptr;
  // Only loaded slots share the draw. With H20 and J30 the sum is 50: a draw of 12 falls to H, and
  // 35 leaves 15 after H and falls to J. With J alone loaded, J plays.
  float left = The<Random>().Range(0.f, sum);
  for (const Slot& slot : ready) {
    left -= float(slot.rate);
    if (left <= 0) return slot.driver;
  }
  // Rounding may leave a little above 0 after the last slot.
  return ready.back().driver;
}

bool CombinedDriver::Show() {
  WrappedDriver* chosen = Choose();
  if (!chosen) return false;
  // Kept beyond the video and beyond a new configuration, because rewardMayCome asks this driver
  // after the close.
  shown_ = chosen;
  // Must precede Show: a FilmDriver that can't display its film raises the close within that very
  // call.
  chosen->callbacks.SetExclusiveCallback(this);
  chosen->Show();
  return true;
}

// A slot that updateConfig has dropped still has this object among its listeners; this keeps its
// requests, loads and failures from the placement.
bool CombinedDriver::IsMine(const AdsDriver& sender) const {
  return std::any_of(drivers_.begin(), drivers_.end(), [&](const Slot& slot) { return slot.driver == &sender; });
}

void CombinedDriver::onRequest(AdsDriver& sender, const std::string& network) {
  if (IsMine(sender)) callback_->onRequest(*this, network);
}

void CombinedDriver::onLoad(AdsDriver& sender, const std::string& network) {
  if (IsMine(sender)) callback_->onLoad(*this, network);
}

void CombinedDriver::onFail(AdsDriver& sender, const std::string& message) {
  if (IsMine(sender)) callback_->onFail(*this, message);
}

}  // namespace tumbro
