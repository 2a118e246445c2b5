/*
 * Keeps the plural and number rules of the languages in one table, and picks from it by name or by
 * the locale in the environment. `DeviceLanguage` gives a name that `RulesOf` understands. Both
 * fall back on the first entry, so English has to stay there.
 */
#include "platform/files/Languages.h"

#include <cctype>
#include <cstdlib>

namespace tumbro {
namespace {

using Count = unsigned long long;

Plural OneForm(Count) {
  return Plural::Other;
}
Plural OneOrOther(Count count) {
  return count == 1 ? Plural::One : Plural::Other;
}
// Unlike `OneOrOther`, 0 goes with 1 here.
Plural UpToOne(Count count) {
  return count <= 1 ? Plural::One : Plural::Other;
}
Plural Russian(Count count) {
  Count last = count % 10, lastTwo = count % 100;
  // Has to come before the last digit is looked at: 11 and 112 are Many, though 21 is One and 22
  // is Few. 0 and 25 are Many, too.
  if (lastTwo >= 11 && lastTwo <= 14) return Plural::Many;
  return last == 1 ? Plural::One : last >= 2 && last <= 4 ? Plural::Few : Plural::Many;
}
Plural Arabic(Count count) {
  constexpr Plural ofTheirOwn[] = {Plural::Zero, Plural::One, Plural::Two};
  if (count <= 2) return ofTheirOwn[count];
  Count lastTwo = count % 100;
  // 103 is Few and 111 is Many. 100 to 102 are Other, since only the counts 0 to 2 themselves have
  // forms of their own.
  return lastTwo >= 3 && lastTwo <= 10 ? Plural::Few : lastTwo >= 11 ? Plural::Many : Plural::Other;
}

constexpr std::string_view noBreak = "\u00a0", narrow = "\u202f";  // spaces that hold a number together

// In the order in which the settings offer them. tools/check-names reads this table and the functions above, too.
constexpr LanguageRules languages[] = {
    {"English", "en", OneOrOther},
    {"German", "de", OneOrOther, ".", ","},
    {"French", "fr", UpToOne, narrow, ","},
    {"Spanish", "es", OneOrOther, ".", ",", 5},
    {"Portuguese", "pt", UpToOne, ".", ","},
    {"Turkish", "tr", OneOrOther, ".", ","},
    {"Indonesian", "id", OneForm, ".", ","},
    {"Russian", "ru", Russian, noBreak, ","},
    {"Arabic", "ar", Arabic, ",", ".", 4, true},
    {"Japanese", "ja", OneForm},
    {"Korean", "ko", OneForm},
    {"ChineseSimplified", "zh", OneForm},
    {"ChineseTraditional", "zh_TW", OneForm},
    {"ChineseTraditional", "zh_HK", OneForm},
    {"ChineseTraditional", "zh_MO", OneForm},
    {"ChineseTraditional", "zh_Hant", OneForm},
    // Without texts so far.
    {"Czech", "cs", OneOrOther},
    {"Danish", "da", OneOrOther},
    {"Greek", "el", OneOrOther},
    {"Finnish", "fi", OneOrOther},
    {"Hungarian", "hu", OneOrOther},
    {"Italian", "it", OneOrOther},
    {"Norwegian", "nb", OneOrOther},
    {"Dutch", "nl", OneOrOther},
    {"Polish", "pl", OneOrOther},
    {"Romanian", "ro", OneOrOther},
    {"Swedish", "sv", OneOrOther},
    {"Thai", "th", OneForm},
    {"Ukrainian", "uk", Russian},
    {"Vietnamese", "vi", OneForm},
};

// "zh-Hant_HK.UTF-8" begins with "zh_Hant"; "fil" isn't "fi".
bool IsSetTo(std::string_view setting, std::string_view code) {
  for (size_t i = 0; i < code.size(); ++i) {
    if (i >= setting.size() || (setting[i] == '-' ? '_' : setting[i]) != code[i]) return false;
  }
  // The lengths are compared first, so nothing is read behind the end. "de_AT" and "de.UTF-8" both
  // fit "de".
  return setting.size() == code.size() || !std::isalpha(uint8_t(setting[code.size()]));
}

}  // namespace

const LanguageRules& RulesOf(std::string_view language) {
  for (const LanguageRules& rules : languages) {
    // Where entries share a name, the first one's rules count: "zh_TW" for ChineseTraditional.
    if (rules.name == language) return rules;
  }
  return languages[0];
}

std::string DeviceLanguage() {
  for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(variable);
    // The first variable that isn't empty decides alone. With LC_ALL=C the answer is English,
    // whatever LANG says.
    if (!value || !*value) continue;
    const LanguageRules* closest = &languages[0];
    for (const LanguageRules& rules : languages) {
      // While English is still the closest, any code that fits will do, since "de" is no longer
      // than "en". After that only a longer one wins: "zh_TW.UTF-8" first fits "zh", then "zh_TW".
      bool closer = closest == languages || rules.code.size() > closest->code.size();
      if (closer && IsSetTo(value, rules.code)) closest = &rules;
    }
    return std::string(closest->name);
  }
  return "English";
}

}  // namespace tumbro
