/*
 * Merges two histories of one record that parted at a common state. `AddChanges` turns the three
 * states into JSON, `Joined` walks them together member by member, and the result goes back into
 * `found`.
 */
#include "persistence/RecordChanges.h"

#include <algorithm>
#include <cstdlib>
#include <nlohmann/json.hpp>

#include "platform/files/Records.h"

namespace tumbro {
namespace {

using Json = nlohmann::json;

// What is earned and spent adds up. Of other numbers, like ranks and scores, the higher one counts.
constexpr std::string_view amounts[] = {
    "Gems",  "GemSpent", "PiggyBankAmount", "NumConsumableEnergy",
    "Count", "count",    "wildCardCount",   "wildCardTokenCount",
};

// `atoi` stops at the semicolon, so "120;0" gives 120.
int32_t RedShamo(const Json& text) {  // "120;0": the green comes after it
  return std::atoi(text.get<std::string>().c_str());
}

// Cards are the same when their ids are, whatever their counts; other elements must match
// entirely.
bool IsSame(const Json& one, const Json& other) {
  if (one.contains("cardId") && other.contains("cardId")) return one["cardId"] == other["cardId"];
  return one == other;
}

// Where only one side has changed, that side wins. Where both have, numbers, objects and arrays
// are joined; for the rest `now` wins, as it does when the types differ.
Json Joined(const Json& found, const Json& before, const Json& now, std::string_view name = {}) {
  if (now == before) return found;
  if (found == before || found.type() != now.type()) return now;
  if (now.is_number_integer()) {
    if (std::ranges::find(amounts, name) == std::end(amounts)) return std::max(found, now);
    // With 100 before, 120 found and 90 now, the 10 spent come off the 120: 110. The result never
    // falls below 0.
    return std::max<int64_t>(found.get<int64_t>() + now.get<int64_t>() - before.get<int64_t>(), 0);
  }
  if (name == "shamoAmountStorage" && RedShamo(found) > RedShamo(now)) return found;
  Json joined = found;
  if (now.is_object()) {
    for (const auto& [key, member] : now.items()) {
      joined[key] = Joined(found.value(key, Json()), before.value(key, Json()), member, key);
    }
    return joined;
  }
  if (!now.is_array()) return now;
  // Elements that all three have are joined by position. Later ones are looked up: before [a],
  // found [a, b] and now [a, c] give [a, b, c].
  for (size_t i = 0; i < now.size(); ++i) {
    if (i < before.size() && i < found.size()) {
      joined[i] = Joined(found[i], before[i], now[i]);
      continue;
    }
    auto same = std::ranges::find_if(joined, [&](const Json& each) { return IsSame(each, now[i]); });
    if (same == joined.end()) {
      joined.push_back(now[i]);  // a mask, a card
    } else if (same->contains("cardId")) {
      // Both sides got this card on their own, so the counts add up: 2 and 1 make 3.
      same->at("count") = same->at("count").get<int32_t>() + now[i].at("count").get<int32_t>();
    }
  }
  return joined;
}

}  // namespace

bool AddChanges(Value found, Value before, Value now) {
  Json was = ToJson(before), is = ToJson(found);
  FromJson(Joined(is, was, ToJson(now)), found);
  return is != was;
}

}  // namespace tumbro
