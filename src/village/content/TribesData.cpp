/*
 * Describes how the village table is read into tribes, buildings and reward conditions, and
 * derives text keys and picture paths from them. Two attribute types have their own way of
 * writing, lists parted by spaces: LevelFigures and ElementKinds. Init fills the whole object from
 * the table; FindFault then looks for rewards that buildings cannot bring.
 */
#include "village/content/TribesData.h"

#include <algorithm>
#include <sstream>

#include "persistence/records/RewardKind.h"
#include "persistence/records/RewardWords.h"
#include "platform/base/FirstOf.h"
#include "platform/files/ContentTable.h"

namespace tumbro {
namespace {

// Appends what it can read and tells whether it came to the end of the text: "10 20 x" leaves 10
// and 20 in the list and gives false.
template <class Number>
bool ReadAll(std::string_view text, std::vector<Number>& all) {
  std::istringstream in{std::string(text)};
  // Keeps the reading of numbers independent of the language settings of the device.
  in.imbue(std::locale::classic());
  for (Number each; in >> each;) all.push_back(each);
  return in.eof();
}

// Writes what ParseFigures reads: five numbers such as "100 200 300 400 500", for levels 1 to 5.
std::string PrintFigures(const Type&, const void* value) {
  std::string text;
  for (int32_t each : static_cast<const LevelFigures*>(value)->of)
    text += (text.empty() ? "" : " ") + std::to_string(each);
  return text;
}

bool ParseFigures(const Type&, void* value, std::string_view text) {
  auto& figures = static_cast<LevelFigures*>(value)->of;
  std::vector<int32_t> numbers;
  // Four or six numbers are refused as well, since the place in the list is the level. The figures
  // are changed only after this check.
  if (!ReadAll(text, numbers) || numbers.size() != figures.size()) return false;
  std::copy(numbers.begin(), numbers.end(), figures.begin());
  return true;
}

std::string PrintKinds(const Type&, const void* value) {
  std::string text;
  for (elementsType kind : static_cast<const ElementKinds*>(value)->kinds)
    text += (text.empty() ? "" : " ") + NameOf(kind);
  return text;
}

bool ParseKinds(const Type&, void* value, std::string_view text) {
  std::vector<std::string> names;
  // The answer is not needed: any words can be read as strings, up to the end. An empty text gives
  // an empty list, a building without needs.
  ReadAll(text, names);
  auto& kinds = static_cast<ElementKinds*>(value)->kinds;
  kinds.resize(names.size());
  for (size_t i = 0; i < names.size(); ++i) {
    // An unknown name fails the whole attribute; the list is then half filled and not to be used.
    if (!TypeOf<elementsType>()->Parse(&kinds[i], names[i])) return false;
  }
  return true;
}

}  // namespace

std::string NameOf(elementsType type) {
  return TypeOf<elementsType>()->Print(&type);
}

Type LevelFigures::Describe() {
  return WrittenType("levels", "five whole numbers", PrintFigures, ParseFigures);
}

Type ElementKinds::Describe() {
  return WrittenType("kinds", "kinds of buildings", PrintKinds, ParseKinds);
}

Type TotemData::Describe() {
  using Data = TotemData;
  return Described<Data>(
      "Totem", {Field("Wisdom", &Data::wisdom).Attribute(), Field("Seconds", &Data::seconds).Attribute(),
                Field("Gems", &Data::gems).Attribute(), Field("RewardPeriod", &Data::rewardPeriod).Attribute()});
}

// Totem is an element of its own and may be absent. Whether it is there decides in UpgradeManager
// between wisdom and red shamo, and between a long countdown and a short timer.
Type BuildingData::Describe() {
  using Data = BuildingData;
  return Described<Data>("Building",
                         {Field("Id", &Data::id).Attribute(), Field("Kind", &Data::kind).Attribute(),
                          Field("Place", &Data::place).Attribute(), Field("Cost", &Data::cost).Attribute(),
                          Field("Bonus", &Data::bonus).Attribute(), Field("Production", &Data::production).Attribute(),
                          Field("Needs", &Data::needs).Attribute(), Field("Totem", &Data::totem)});
}

Type TribeData::Describe() {
  using Data = TribeData;
  return Described<Data>("Tribe", {Field("Id", &Data::id).Attribute(), Field("Width", &Data::width).Attribute(),
                                   Field("Building", &Data::buildings).Repeated()});
}

const BuildingData* TribeData::Find(elementsType kind) const {
  // If a tribe had two buildings of one kind, the first in the table would be found.
  return FirstOf(buildings, [&](const BuildingData& each) { return each.kind == kind; });
}

std::string TribeData::NameKey() const {
  return "txt_Tribe_" + std::to_string(id);
}

// Building 3 of tribe 9 gives "txt_Tribe_9_3". The key hangs on the ids, so changing one in the
// table needs new texts too.
std::string TribeData::NameKey(const BuildingData& building) const {
  return NameKey() + '_' + std::to_string(building.id);
}

std::string TribeData::Picture(const BuildingData& building, int level) const {
  // The name of the kind is part of the path, so a new spelling in Names asks for renamed pictures
  // as well as a changed table.
  return "village/" + std::to_string(id) + '/' + NameOf(building.kind) + '-' + std::to_string(level);
}

std::string TribeData::LandPicture(const char* layer) const {
  return "village/" + std::to_string(id) + '/' + layer;
}

std::string TribeData::IslandPicture() const {
  return "village/island-" + std::to_string(id);
}

// sourceLine is no attribute of the table; FindFault prints it to point to the row.
Type PossibleReward::Describe() {
  using Data = PossibleReward;
  return Described<Data>("Reward",
                         {Field("Type", &Data::rewardType).Attribute(), Field("Count", &Data::count).Attribute(),
                          Field("Percent", &Data::probability).Attribute()});
}

Type RewardCondition::Describe() {
  using Data = RewardCondition;
  return Described<Data>(
      "RewardCondition",
      {Field("Id", &Data::id).Attribute(), Field("StartTime", &Data::startTime).Attribute(),
       Field("EndTime", &Data::endTime).Attribute(), Field("Most", &Data::limitationNumber).Attribute(),
       Field("Level", &Data::level).Attribute(), Field("Kind", &Data::elementType).Attribute(),
       Field("Tribe", &Data::tribeId).Attribute(), Field("Reward", &Data::rewards).Repeated()});
}

Type TribesData::Describe() {
  return Described<TribesData>("TribesData", {Field("Tribe", &TribesData::tribes).Repeated(),
                                              Field("RewardCondition", &TribesData::rewardConditions).Repeated()});
}

// Gives the first fault only, beginning with its line in the table, or an empty text when every
// reward is of a kind in RewardWords::OfBuildings.
std::string TribesData::FindFault() const {
  for (const RewardCondition& condition : rewardConditions) {
    for (const PossibleReward& reward : condition.rewards) {
      if (std::ranges::count(RewardWords::OfBuildings(), reward.rewardType)) continue;
      return std::to_string(reward.sourceLine) + ": no building brings a " +
             TypeOf<RewardKind>()->Print(&reward.rewardType);
    }
  }
  return {};
}

// Replaces all the lists, so pointers got from Find before this call are no longer valid.
void TribesData::Init() {
  *this = ReadContentTable<TribesData>("TribesData");
}

}  // namespace tumbro
