/*
 * Keeps the player's booster records and use counters up to date, and reports uses, purchases and
 * rewards to the analytics services. Buying and rewarding both go through Add, which raises the
 * count and saves the stock. Using a booster leaves the count as it is: it notes the time of use
 * and raises the session's and the player's counters.
 */
#include "engine/play/BoosterManager.h"

#include <exception>
#include <string>

#include "engine/play/GameData.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "platform/base/Log.h"
#include "platform/scene/Services.h"
#include "seams/DORevora.h"
#include "seams/EngineAnalytics.h"
#include "seams/GUIManager.h"
#include "seams/GameAnalytics.h"
#include "seams/GameLog.h"

namespace tumbro {
namespace {

// The name comes from the enum's description, so a change there also changes the event names and
// log texts built from it.
std::string NameOf(BoosterName name) {
  return TypeOf<BoosterName>()->Print(&name);
}

void ReportWithLevel(const std::string& event) {
  std::string level = std::to_string(The<GameData>().board.currentLevel);
  The<EngineAnalytics>().CustomEvent(event, {{"levelno", level}});
}

// Gives the name under which it is reported.
const char* CountUse(UserPref& player, BoosterName name) {
  // Raises the counter in memory only; UseBooster saves the player's record afterwards.
  switch (name) {
    case BoosterName::CleanBoard:
      player.boosterSmasherUsedTimes++;
      return "BstSmasher";
    case BoosterName::CleanColor:
      player.boosterCollectorUsedTimes++;
      return "BstSquirrel";
    case BoosterName::BlowingBrick:
      player.boosterChargerUsedTimes++;
      return "BstCharger";
  }
  return "";
}

// Changes the stock in memory, then writes it. When the booster is missing from the list, this is
// logged and nothing is saved.
void Add(BoosterName name, int amount) {
  GameBoosters& boosters = The<PlayerRecords>().gameBoosters;
  Booster* booster = boosters.Find(name);
  if (!booster) return LogError("the player's boosters lack " + NameOf(name));
  booster->count += amount;
  The<IOManager>().SaveGameBooster(boosters, false);
}

}  // namespace

void BoosterManager::UseBooster(BoosterName name) {
  GameData& game = The<GameData>();
  if (Booster* booster = The<PlayerRecords>().gameBoosters.Find(name)) booster->lastUsed = DateTime::Now();
  The<GUIManager>().WriteBoostersGemsToGUI();
  game.usedBoosterCountInSession++;
  game.levelDiff.NoteBoosterUse();

  // CountUse must run before the save, or this use would be missing from the stored counters.
  std::string event = CountUse(game.CurrentUserPref(), name);
  The<IOManager>().SaveUserPref(game.CurrentUserPref(), false);
  ReportWithLevel(event);
  The<GameLog>().LogUseBooster(name);
}

void BoosterManager::BuyBooster(BoosterName name, int amount, int gemToSpend) {
  Add(name, amount);
  The<FinancialHelper>().UsePlayerGems(gemToSpend, GemSinkSources::Booster);
  The<GUIManager>().WriteBoostersGemsToGUI();
  // The gems are already spent here, so an exception from this report becomes a warning and the
  // reports below still go out.
  try {
    The<GameAnalytics>().NewResourceEvent(GameAnalytics::FlowType::Sink, "Gem", gemToSpend, NameOf(name), NameOf(name));
  } catch (const std::exception& error) {
    LogWarning(error.what());
  }
  ReportWithLevel("BoosterBuy" + NameOf(name));
  The<DORevora>().LogGemsSub(GemSinkSources::Booster, DORevora::BoosterType(name), gemToSpend);
  The<DORevora>().GetBooster(name, amount);
}

void BoosterManager::RewardBooster(BoosterName name, int amount, std::string_view /*source*/) {
  Add(name, amount);
  The<DORevora>().GetBooster(name, amount);
  The<EngineAnalytics>().CustomEvent("RewardBooster" + NameOf(name));
}

void BoosterManager::UnlockBooster(BoosterName name) {
  GameBoosters& boosters = The<PlayerRecords>().gameBoosters;
  if (Booster* booster = boosters.Find(name)) booster->unlocked = true;
  The<IOManager>().SaveGameBooster(boosters, true);
}

}  // namespace tumbro
