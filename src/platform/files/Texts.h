// The texts on the screen, by key, in the player's language. They lie in content/texts/LANGUAGE.txt, one a line:
//   txt_Level = Level
//   txt_Gems = {0|one={0} gem|other={0} gems}
// A text may hold {0} places, the forms that go with a number, and \n for a line break; a line that begins with # is a
// note to translators.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Event.h"
#include "platform/base/Services.h"
#include "platform/files/Languages.h"
#include "platform/files/Numbers.h"

namespace tumbro {

class Texts {
 public:
  // What the language lacks is taken from English; what English lacks shows its key.
  static std::string Get(std::string_view key) { return The<Texts>().Find(key); }
  template <class... A>
  static std::string Format(std::string_view key, const A&... arguments) {
    return FormatText(Get(key), {FormatArgument(arguments)...});
  }

  Event<> languageChanged;

  ~Texts() { SpeakNumbers(RulesOf("English")); }
  void Init();  // the device's language

  std::string Find(std::string_view key) const;
  bool Has(std::string_view key) const;
  const std::string& Language() const { return language_; }  // "English", "ChineseSimplified"
  void SetLanguage(const std::string& name);                 // English when there is no such language
  bool RightToLeft() const { return rightToLeft_; }

  struct OfferedLanguage {
    std::string name, ownName;  // "German", "Deutsch"
    size_t missing = 0;         // texts that are shown in English
  };
  std::vector<OfferedLanguage> Languages() const;  // those that lack few texts at most. English comes first

 private:
  using Table = std::map<std::string, std::string, std::less<>>;
  static bool Load(const std::string& language, Table&);
  const std::string* Lookup(std::string_view key) const;

  std::string language_;
  bool rightToLeft_ = false;
  Table texts_;
  Table english_;
};

}  // namespace tumbro
