// The service that tells which advert brought a player. It knows events by tokens, which the deployment settings give.
#pragma once
#include <array>
#include <functional>

#include "analytics/ReportFile.h"
#include "platform/base/Services.h"

namespace tumbro {

struct AttributionKeys {
  std::string appToken;
  std::array<int64_t, 5> secret;
};

class Attribution {
 public:
  virtual ~Attribution() = default;

  // On the main thread, whenever it learns more. What it doesn't know is empty.
  std::function<void(const std::string& adid, const std::string& network)> changed;

  virtual void AddSessionParameter(const std::string& name, const std::string& value) {
    session_.push_back({name, value});
  }
  virtual void Start(const AttributionKeys&) { The<ReportFile>().Add("attribution", "session", session_); }
  // The token stays out of the file.
  virtual void TrackEvent(const std::string& name, const std::string& /*token*/) {
    The<ReportFile>().Add("attribution", name);
  }
  virtual std::string Adid() { return {}; }  // this device's advertising id, once known

 private:
  Properties session_;
};

}  // namespace tumbro
