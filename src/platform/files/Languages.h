// What the game must know about a language besides its texts: how it counts, writes numbers and reads.
#pragma once
#include <string>
#include <string_view>

namespace tumbro {

// Which of a text's forms stands beside a whole number: "one gem", "two gems".
enum class Plural { Zero, One, Two, Few, Many, Other };
constexpr std::string_view pluralNames[] = {"zero", "one", "two", "few", "many", "other"};

struct LanguageRules {
  std::string_view name;  // of its file in content/texts
  std::string_view code;  // how devices call it: "zh_TW", or "de" for all countries that speak it
  Plural (*plural)(unsigned long long count);
  std::string_view thousandsMark = ",", decimalMark = ".";
  int leastGrouped = 4;  // digits: Spanish writes 1234, but 12.345
  bool rightToLeft = false;
};

// English ones for a language that isn't in the table.
const LanguageRules& RulesOf(std::string_view language);

// The language the device is set to, whether or not there are texts for it. "English" when that is unknown.
std::string DeviceLanguage();

}  // namespace tumbro
