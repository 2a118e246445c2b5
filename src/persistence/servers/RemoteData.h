// Asks the game's user server once a run for its configuration, then ends itself.
#pragma once
#include <optional>
#include <string>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

struct ConfigReply;
struct ServerReply;

// What an answer lacks stays as it is.
struct ConfigResultData {
  std::optional<int32_t> shiftCoefficient;  // the difficulty of new rows
  std::optional<bool> enableDataMigration;
  std::optional<int64_t> timestamp;    // the server's time, in milliseconds since 1970
  std::optional<int32_t> upgradeType;  // 1: the player must, 2: may, and is asked once a day
  std::optional<std::string> upgradeURI;
  std::optional<bool> deleteAccount;  // whether the settings offer it

  static Type Describe();
};

class RemoteData : public Component {
 public:
  void Update() override;

 private:
  void RequestConfig();
  void Answered(const ServerReply&, const ConfigReply&);
  void Apply(const ConfigResultData&);
  void SetUniversalTimeFromTumbroServer(int64_t milliseconds);
  void RemindVersionUpdate(const ConfigResultData&);
  void Finish();

  bool sent = false;
};

}  // namespace tumbro
