// For whoever hunts a fault on players' devices: when the settings name a log store, each run writes its log into a
// file of its own, and the next run brings it there. Without a store there are no files, unless they are to be kept.
#pragma once
#include <deque>
#include <filesystem>
#include <fstream>
#include <memory>
#include <string_view>

#include "platform/base/Log.h"
#include "platform/scene/Component.h"
#include "platform/scene/Routine.h"

namespace tumbro {

class LogFiles final : public Component {
 public:
  static void Begin();

  void Created() override;

 private:
  void DropOldest();
  void Write(LogLevel, std::string_view text);
  Routine Upload();
  void UploadNext();
  void Forget();  // a deleted player's

  std::filesystem::path own_;
  std::deque<std::filesystem::path> earlier_;
  std::ofstream file_;
  std::unique_ptr<LogListener> listener_;  // gone before the file is
};

}  // namespace tumbro
