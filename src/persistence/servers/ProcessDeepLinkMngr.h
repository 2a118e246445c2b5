// Remembers the link that last brought the player here.
#pragma once
#include <string>

namespace tumbro {

class ProcessDeepLinkMngr {
 public:
  std::string deeplinkURL = "[none]";

  void Init();

 private:
  void onDeepLinkActivated(const std::string& url);
};

}  // namespace tumbro
