/*
 * Loads the texts of a language from its file and finds them by key. The English table is loaded
 * first and stays, as the fallback for lookups and the measure of how complete other languages
 * are. SetLanguage replaces the second table, which stays empty for English, and sets the number
 * rules along with it.
 */
#include "platform/files/Texts.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/base/Trimmed.h"
#include "platform/files/Folders.h"

namespace tumbro {
namespace {

std::string WithLineBreaks(std::string_view text) {
  std::string out;
  for (size_t i = 0; i < text.size(); ++i) {
    bool lineBreak = text.substr(i).starts_with("\\n");
    out += lineBreak ? '\n' : text[i];
    // Skips the n, as the loop itself steps over the backslash only.
    i += lineBreak;
  }
  return out;
}

std::filesystem::path FileOf(const std::string& language) {
  return The<Folders>().content / "texts" / (language + ".txt");
}

}  // namespace

void Texts::Init() {
  if (!Load("English", english_)) LogError("no texts: " + FileOf("English").string() + " is missing");
  // `language_` is still empty at the first call, so listeners hear of no change.
  SetLanguage(DeviceLanguage());
}

bool Texts::Load(const std::string& language, Table& texts) {
  texts.clear();
  std::string bytes;
  std::filesystem::path path = FileOf(language);
  // A slash would lead out of the texts folder. The table is already cleared, so a failed load
  // leaves it empty.
  if (language.find('/') != language.npos || ReadFile(path, bytes)) return false;
  std::string_view rest = bytes;
  if (rest.starts_with("\xEF\xBB\xBF")) rest.remove_prefix(3);  // some editors mark UTF-8 so
  for (int number = 1; !rest.empty(); ++number) {
    size_t end = std::min(rest.find('\n'), rest.size());
    std::string_view line = Trimmed(rest.substr(0, end));
    rest.remove_prefix(std::min(end + 1, rest.size()));
    if (line.empty() || line.starts_with('#')) continue;
    std::string place = path.filename().string() + ':' + std::to_string(number) + ": ";
    // Only the first equals sign parts key and text: "txt_Gems = {0|one=..." keeps those in its
    // forms.
    size_t equals = line.find('=');
    if (equals == line.npos || equals == 0) {
      LogWarning(place + "a line reads \"key = text\", not \"" + std::string(line) + '"');
      continue;
    }
    std::string key(Trimmed(line.substr(0, equals)));
    bool fresh = texts.insert_or_assign(key, WithLineBreaks(Trimmed(line.substr(equals + 1)))).second;
    if (!fresh) LogWarning(place + key + " stands twice; the last one counts");
  }
  return true;
}

// An empty text counts as missing in the chosen language, but not in English, where it is shown
// empty. The pointer leads into a table and lasts only until that is loaded anew.
const std::string* Texts::Lookup(std::string_view key) const {
  if (auto found = texts_.find(key); found != texts_.end() && !found->second.empty()) return &found->second;
  if (auto found = english_.find(key); found != english_.end()) return &found->second;
  return nullptr;
}

std::string Texts::Find(std::string_view key) const {
  const std::string* text = Lookup(key);
  return text ? *text : std::string(key);
}

bool Texts::Has(std::string_view key) const {
  return Lookup(key);
}

void Texts::SetLanguage(const std::string& name) {
  if (name == language_) return;
  std::string before = language_;
  language_ = name != "English" && Load(name, texts_) ? name : "English";
  if (language_ == "English") texts_.clear();
  SpeakNumbers(RulesOf(language_));
  rightToLeft_ = RulesOf(language_).rightToLeft;
  // Raised last, so that listeners already find the new texts, number marks and direction. Asking
  // for a missing language while English is on raises nothing.
  if (!before.empty() && before != language_) languageChanged.Raise();
}

std::vector<Texts::OfferedLanguage> Texts::Languages() const {
  constexpr const char* ownName = "txt_LanguageName";
  constexpr size_t few = 20;  // one in so many
  std::vector<OfferedLanguage> offered;
  std::error_code error;
  for (auto& entry : std::filesystem::directory_iterator(The<Folders>().content / "texts", error)) {
    Table texts;
    std::string name = entry.path().stem();
    if (entry.path().extension() != ".txt" || !Load(name, texts)) continue;
    auto missing = size_t(std::count_if(english_.begin(), english_.end(), [&](const auto& text) {
      auto found = texts.find(text.first);
      return !text.second.empty() && (found == texts.end() || found->second.empty());
    }));
    // With 1000 English texts, 50 missing ones still pass (50 * 20 = 1000), 51 don't.
    if (missing * few <= english_.size()) offered.push_back({name, texts[ownName], missing});
  }
  // Compares where the rules lie in memory, not the names. Languages without rules of their own
  // share the English ones and rank equal to English.
  std::sort(offered.begin(), offered.end(), [](auto& a, auto& b) { return &RulesOf(a.name) < &RulesOf(b.name); });
  return offered;
}

}  // namespace tumbro
