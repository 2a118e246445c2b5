// What other folders add to the home screen. In a folder's Prepare.cpp:
//
//   The<HomePlaces>().Add(HomePlace::Right, 20, itsTemplate);
//
// A button that has nothing to offer deactivates its node, and the others close up.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

enum class HomePlace {
  Left,      // a column of buttons at the screen's edge: season 10, cards 20, film 30
  Right,     // treasure 10, offer 20, piggy bank 30, daily reward 40
  Pictures,  // the activity theme's page
  Friends,   // a tab of the menu
};
inline auto Names(HomePlace*) {
  return std::array{"Left", "Right", "Pictures", "Friends"};
}

class HomePlaces {
 public:
  void Add(HomePlace, int order, std::string templatePath);
  std::vector<std::string> At(HomePlace) const;  // in their order

 private:
  struct Thing {
    HomePlace place;
    int order;
    std::string path;
  };
  std::vector<Thing> things_;  // by order
};

// Fills its node with them.
class HomePlaceFiller final : public Component {
 public:
  static Type Describe();
  HomePlace place = HomePlace::Left;
  // A longer column shrinks to this. On tall screens all stands further apart, and the monster grows. 0: it has room.
  float longest = 0, longestOnTall = 0;
  void Created() override;
  void Update() override;
};

}  // namespace tumbro
