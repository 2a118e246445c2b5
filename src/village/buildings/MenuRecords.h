// What the screens are told of a building. Pictures are names; one may not exist yet.
#pragma once
#include <algorithm>
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace tumbro {

enum class UpgradeUIState { Upgrading, ReadyToUpgrade, Others, Fullypgrade };

struct prerequisiteItem {
  std::string icon;  // of the building that is needed, at the level that is needed
  std::string name;  // key of its name
  int levelInNeed = 0;
  bool isSatisfied = false;
  std::function<void()> OnClick;  // opens that building
  bool IsSatisfied() const { return isSatisfied; }
};

struct shamoRequiredItem {
  int32_t shamoInNeed = 0, currentShamo = 0;
  bool IsSatisfied() const { return currentShamo >= shamoInNeed; }
};

template <class Item>
void MissingFirst(std::vector<Item>& items) {
  std::ranges::stable_partition(items, [](const Item& item) { return !item.IsSatisfied(); });
}

// The building's menu. At the last level nothing is next: no icon, no needs.
struct MenuInfo {
  std::string name;  // its key among the texts
  int currentLevel = 0;
  std::string currentIcon, nextIcon;
  std::vector<prerequisiteItem> prerequisites;
  std::vector<shamoRequiredItem> shamos;  // one at most
  bool paidWithWisdom = false;            // in place of shamo
  UpgradeUIState uState = UpgradeUIState::Others;
  int seconds = -1;                         // that the next level takes, or still takes; -1: no time worth telling
  int32_t gemsToFinish = 0;                 // the present upgrade; 0: there is none that gems can finish
  float currentBonus = -1, nextBonus = -1;  // percent more shamo from every game; -1: not this kind
  float currentRate = 0, nextRate = -1;     // what it produces in a second; -1: there is no next level
  bool mayGiveReward = false;               // the next level
  std::function<void()> action;             // of the button: begins the upgrade, or finishes it for gems
};

// The building's row in the list of all.
struct OverallInfo {
  std::string name;                    // its key among the texts
  int currentLevel = 0, maxLevel = 0;  // how many levels, with 0
  std::string currentIcon, nextIcon;
  int32_t shamoAmount = -1;      // that the next level costs; -1: there is none
  int32_t held = 0;              // what the player has to pay it
  bool paidWithWisdom = false;   // in place of shamo
  std::function<void()> action;  // takes a waiting reward, then opens the building
  UpgradeUIState uState = UpgradeUIState::Others;
  int defaultOrder = 0;
};

}  // namespace tumbro
