/*
 * Assigns this player a version of each AB test and keeps it in the preferences. InitAbTests reads
 * the stored draws, replaces those that no longer fit the settings, fills abVersions_ for
 * GetAbVersion, and then reports and stores the result. GetAbVersion therefore depends on
 * InitAbTests having run.
 */
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "analytics/TGAnalytics.h"
#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"

namespace tumbro {
namespace {

using Json = nlohmann::ordered_json;

constexpr const char* key = "ab_versions";

bool IsCapitalOrDigit(char letter) {
  return (letter >= 'A' && letter <= 'Z') || (letter >= '0' && letter <= '9');
}

// Whatever can't be read counts as not drawn yet.
Json ReadDrawn() {
  Json drawn = Json::parse(The<Preferences>().GetText(key), nullptr, false);
  return drawn.is_object() ? drawn : Json::object();
}

std::string Text(const Json& value) {
  // Strings go out without quotes, other values as JSON; broken UTF-8 is replaced, where a strict
  // dump would throw.
  return value.is_string() ? value.get<std::string>() : value.dump(-1, ' ', false, Json::error_handler_t::replace);
}

}  // namespace

void TGAnalytics::InitAbTests(bool reset) {
  abVersions_.clear();
  Json drawn = ReadDrawn();
  for (const auto& [name, amount] : The<DeploymentSettings>().AbTests) {
    if (amount <= 0) continue;
    if (reset) drawn.erase(name);
    // A stored draw is kept while it fits: with an amount of 3, a stored 2 stays and a stored 5 is
    // drawn again.
    bool valid = drawn.contains(name) && drawn[name].is_number_integer() && drawn[name] >= 0 && drawn[name] < amount;
    if (!valid) drawn[name] = random_.Below(amount);
    abVersions_[name] = drawn[name];
  }
  std::vector<std::string> variants;
  // Runs over everything stored, so a test that has left the settings is still reported and saved.
  for (const auto& [name, version] : drawn.items()) variants.push_back(FormatField(name) + '_' + Text(version));
  if (!variants.empty()) UserSet({{key, variants}});
  The<Preferences>().SetText(key, drawn.dump(-1, ' ', false, Json::error_handler_t::replace));
}

void TGAnalytics::ResetAbTests() {
  Service("ResetAbTests");
  InitAbTests(true);
}

int TGAnalytics::GetAbVersion(const std::string& name) {
  Service();
  auto found = abVersions_.find(name);
  // A test whose amount is 0 or less has no entry and throws too.
  if (found == abVersions_.end()) throw std::out_of_range("AB test `" + name + "` does not exists.");
  return found->second;
}

// "NewShopUI" becomes "new_shop_ui", because a run of capitals or digits counts as one word.
// "Level 2" becomes "level_2": the space adds the underscore and the digit finds it already there.
std::string TGAnalytics::FormatField(const std::string& name) {
  std::string field;
  for (size_t i = 0; i < name.size(); ++i) {
    char letter = name[i];
    bool starts = IsCapitalOrDigit(letter) && (i == 0 || !IsCapitalOrDigit(name[i - 1]));
    bool gap = starts || letter == ' ' || letter == '_';
    if (gap && !field.empty() && field.back() != '_') field += '_';
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    if (letter != ' ' && letter != '_') field += letter;
  }
  return field;
}

}  // namespace tumbro
