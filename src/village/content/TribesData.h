// The table "TribesData": all tribes and buildings of the village, with what they cost and give.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "persistence/Reward.h"
#include "platform/base/Describe.h"

namespace tumbro {

enum class elementsType : int32_t {
  statue,
  shamanHouse,
  tree,
  totemPillar,
  CatHouseWhite,
  CatHouseBrown,
  CatHouseGray,
  CatHousePink,
  CatHouseBlue,
  CathouseOrange,
  all  // no building's: a reward for any kind
};
inline auto Names(elementsType*) {
  return std::array{"statue",        "shamanHouse",    "tree",         "totemPillar",
                    "CatHouseWhite", "CatHouseBrown",  "CatHouseGray", "CatHousePink",
                    "CatHouseBlue",  "CathouseOrange", "all"};
}
std::string NameOf(elementsType);

constexpr int levelCount = 6;  // 0, a site with a dream of the building, to 5
constexpr int lastLevel = levelCount - 1;

// Five numbers in one attribute: of levels 1 to 5.
struct LevelFigures {
  std::array<int32_t, lastLevel> of{};

  int32_t At(int level) const { return level > 0 && level <= lastLevel ? of[size_t(level - 1)] : 0; }
  static Type Describe();
};

struct ElementKinds {
  std::vector<elementsType> kinds;
  static Type Describe();
};

// A totem of the old kind: wisdom pays it, its levels take their time, and once it stands it gives something now and
// then.
struct TotemData {
  LevelFigures wisdom;        // in place of shamo
  LevelFigures seconds;       // that an upgrade takes
  LevelFigures gems;          // that finish the upgrade at its beginning; later it is less
  LevelFigures rewardPeriod;  // seconds until the store is full. At level 5 a reward comes of it

  static Type Describe();
};

struct BuildingData {
  int32_t id = 0;  // 1 to 9 in its tribe. There is always a 1
  elementsType kind = elementsType::statue;
  Vec2 place;               // of its foot, from the land's upper left corner, downwards
  LevelFigures cost;        // red shamo
  LevelFigures bonus;       // percent more shamo from every game, while it is at that level
  LevelFigures production;  // points an hour, for those who look at its figures: nothing in the game gathers them
  ElementKinds needs;       // these must have reached a level before this one can
  std::optional<TotemData> totem;

  static Type Describe();
};

struct TribeData {
  int32_t id = 0;
  float width = 0;  // of the land that can be looked at; it goes on a little on both sides
  std::vector<BuildingData> buildings;

  const BuildingData* Find(elementsType) const;               // null when the tribe has none
  std::string NameKey() const;                                // of the tribe's name among the texts
  std::string NameKey(const BuildingData&) const;             // of a building's
  std::string Picture(const BuildingData&, int level) const;  // "village/9/CatHousePink-4"; may not exist yet
  std::string LandPicture(const char* layer) const;
  std::string IslandPicture() const;  // on the world map
  static Type Describe();
};

struct PossibleReward {
  RewardKind rewardType{};
  int32_t count = 0;
  int32_t probability = 0;  // percent
  int32_t sourceLine = 0;

  static Type Describe();
};

// Which reward a finished upgrade may bring. The first that fits decides, also when it gives nothing.
struct RewardCondition {
  int32_t id = 0;                // the player's record counts by it: never use one again
  std::string startTime;         // "MM/dd/yyyy HH:mm:ss" in UTC; empty: from the player's first day in the village,
  std::string endTime;           // and this is then the number of days
  int32_t limitationNumber = 0;  // how many a player can get
  int32_t level = 0;             // that has been reached; 0: any
  elementsType elementType = elementsType::all;
  int32_t tribeId = -1;  // -1: any
  std::vector<PossibleReward> rewards;

  static Type Describe();
};

class TribesData {
 public:
  void Init();  // reads the table; one with a mistake in it throws
  std::string FindFault() const;

  std::vector<TribeData> tribes;  // 27, by id
  std::vector<RewardCondition> rewardConditions;

  static Type Describe();
};

}  // namespace tumbro
