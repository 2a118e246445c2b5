// Everything on the village's notice board, for those who test it.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "village/announcer/Announcer.h"

namespace tumbro {

class AnnouncerView {
 public:
  struct Line {
    std::string tribeId, eventName, elementName, shamoTime;
  };
  std::vector<Line> TableGetWholeOfTheInformation() const;
  std::string GetWholeOfTheInformation() const;

  // Two samples of each kind of notice.
  void AddButton();
  void RemoveButton();

 private:
  using Records = Announcer::Records;
  Announcer& announcer_ = Current();
  static Announcer& Current();
};

}  // namespace tumbro
