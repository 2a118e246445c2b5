/*
 * Describes how a running game is stored and checks a stored one before it is continued.
 * `FindFault` goes from the board's shape to the counters, then to the features of the bricks and
 * last to the board's cells, and returns the first fault it meets as text.
 */
#include "persistence/records/GameInProgress.h"

#include <algorithm>
#include <charconv>

namespace tumbro {
namespace {

constexpr size_t rows = 10, columns = 8;
constexpr int colours = 5;

// Holds for enums numbered from 0 without gaps, where the count of names is the first number that
// is too high. The cast turns a negative number into a huge one, so -1 fails the same test as 7
// does for a brick type.
template <class Kind>
bool Known(Kind kind) {
  return size_t(kind) < Names(&kind).size();
}

// The whole text has to be a number above 0: "12" passes, while "12a" stops before the end and an
// empty text doesn't parse. 0 is refused because it marks an empty cell on the board.
bool IsBrickId(const std::string& text) {
  int32_t id = 0;
  const char* end = text.data() + text.size();
  auto result = std::from_chars(text.data(), end, id);
  return result.ec == std::errc{} && result.ptr == end && id > 0;
}

}  // namespace

std::string GameInProgress::FindFault() const {
  bool shaped = boardMatrix.size() == rows && std::all_of(boardMatrix.begin(), boardMatrix.end(),
                                                          [](const auto& row) { return row.size() == columns; });
  if (!shaped) return "its board isn't 10 rows by 8 columns";
  if (currentLevelNo < 1 || currentScore < 0 || brickIdCounter < 0) return "its counters are wrong";
  // Each listed brick is checked, even one that isn't on the board. Colours run from 0 to 4.
  for (const auto& [id, feature] : currentLevelBrickFeatureList) {
    bool sound = IsBrickId(id) && Known(feature.brickType) && Known(feature.brickThemeTypeEnum) &&
                 feature.brickColorId >= 0 && feature.brickColorId < colours;
    if (!sound) return "brick " + id + " is of no known kind";
  }
  // Features are keyed by the id as text, so a cell's number is printed before the lookup. A
  // negative id fails here too, since the loop above has let no such key through.
  for (const auto& row : boardMatrix) {
    for (int32_t id : row) {
      std::string name = std::to_string(id);
      if (id != 0 && !currentLevelBrickFeatureList.contains(name)) return "nothing is known of brick " + name;
    }
  }
  return {};
}

Type BrickFeatureSerializable::Describe() {
  using Feature = BrickFeatureSerializable;
  return Described<Feature>("BrickFeatureSerializable",
                            {Field("_brickType", &Feature::brickType), Field("_brickColorId", &Feature::brickColorId),
                             Field("_brickThemeTypeEnum", &Feature::brickThemeTypeEnum)});
}

Type GameInProgress::Describe() {
  using Game = GameInProgress;
  return Described<Game>(
      "GameInProgress",
      {Field("CurrentLevelNo", &Game::currentLevelNo), Field("CurrentScore", &Game::currentScore),
       Field("BrickIdCounter", &Game::brickIdCounter), Field("boardMatrix", &Game::boardMatrix).Table(),
       Field("CurrentLevelBrickFeatureList", &Game::currentLevelBrickFeatureList),
       Field("NextVirtualRowQueue", &Game::nextVirtualRowQueue).Queue(),
       Field("RevivalsUsedInThisGame", &Game::revivalsUsedInThisGame), Field("presentObject", &Game::presentObject),
       Field("activeTheme", &Game::activeTheme), Field("ShamanSkillCurrentProgress", &Game::shamanSkillCurrentProgress),
       Field("NumberOfCurrentSuggestion", &Game::numberOfCurrentSuggestion), Field("UsedBoosters", &Game::usedBoosters),
       Field("MonsterSleeping", &Game::monsterSleeping),
       Field("shamoCollectedDuringGame", &Game::shamoCollectedDuringGame),
       Field("shamoSpentduringGame", &Game::shamoSpentduringGame), Field("shamoCacheAmount", &Game::shamoCacheAmount),
       Field("QuestDataSource", &Game::questDataSource)});
}

}  // namespace tumbro
