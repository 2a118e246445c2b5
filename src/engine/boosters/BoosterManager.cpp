/*
 * Changes the player's stock of boosters and spreads the word through news events. Using a booster
 * stamps its time and counts the use but leaves the stock's count alone. A refill works on a copy
 * of the stock and puts it back whole if something changed.
 */
#include "engine/boosters/BoosterManager.h"

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "platform/base/Services.h"

namespace tumbro {

void BoosterManager::UseBooster(BoosterName name) {
  GameData& game = The<GameData>();
  // A booster that the records don't hold only misses its time stamp; the use is still counted and
  // announced.
  if (Booster* booster = The<PlayerRecords>().gameBoosters.Find(name)) booster->lastUsed = DateTime::UtcNow();
  The<PlayerNews>().stocksChanged.Raise();
  game.now.usedBoosterCountInSession++;
  game.levelDiff.NoteBoosterUse();

  Player().boosterUsedTimes[size_t(name)] += 1;
  SavePlayer();
  The<GameNews>().boosterUsed.Raise(name);
}

bool BoosterManager::BuyBooster(BoosterName name, int amount, int gemToSpend) {
  return Pay(gemToSpend, GemSinkSources::Booster, [=] {
    Grant({{KindOf(name), amount, GemEarnedSources::Purchase}});
    The<GameNews>().boosterBought.Raise(name, amount, gemToSpend);
  });
}

void BoosterManager::UnlockBooster(BoosterName name) {
  GameBoosters& boosters = The<PlayerRecords>().gameBoosters;
  if (Booster* booster = boosters.Find(name)) booster->unlocked = true;
  The<IOManager>().SaveGameBooster(boosters, true);
}

void BoosterManager::TrackBoosterRefill(GameBoosters boosters) {
  bool changed = false;
  for (Booster& booster : boosters.boosterList) {
    // A single booster left is enough to be skipped, so a refill never lifts a count above 1.
    if (booster.count > 0 || booster.SecondsToRefill() > 0) continue;
    booster.count = 1;
    changed = true;
  }
  if (!changed) return;
  // The copy replaces the whole stock, so it has to be taken from the current records.
  GameBoosters& stock = The<PlayerRecords>().gameBoosters = std::move(boosters);
  The<IOManager>().SaveGameBooster(stock, false);
  The<PlayerNews>().stocksChanged.Raise();
}

}  // namespace tumbro
