/*
 * Keeps a record of what a game has taken, in memory as taken_ and on disk as one file, so that
 * the next start can settle a game that was cut off. Spending adds to the record and Keep writes
 * it out whole; Watch adds the end and the present. lies_ follows the file and can be false while
 * taken_ still has content, which is how a level that has run out of steps differs from one that
 * is finished. SettleEnd stops Watch from recording again until BeginScene.
 */
#include "engine/state/GameStake.h"

#include <exception>
#include <utility>

#include "engine/outside/LateResults.h"
#include "engine/outside/PresentUtility.h"
#include "engine/state/GameData.h"
#include "engine/turn/ScoreManager.h"
#include "persistence/AllOrNothing.h"
#include "persistence/FileNames.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/RunningGame.h"
#include "persistence/SaveFile.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

SaveFile TakenSave() {
  return SaveFile(Constants::FileNames::GameStakeFile);
}

// Games go on without their file.
template <class F>
void Try(F&& step) {
  try {
    step();
  } catch (const std::exception& error) {
    LogError(error.what());
  }
}

}  // namespace

Type EndedGame::Describe() {
  return Described<EndedGame>("EndedGame", {Field("Mode", &EndedGame::mode), Field("Level", &EndedGame::level),
                                            Field("Score", &EndedGame::score), Field("Shamo", &EndedGame::shamo)});
}

Type GameStake::Taken::Describe() {
  return Described<Taken>(
      "GameStake", {Field("Energy", &Taken::energy), Field("Gems", &Taken::gems), Field("Boosters", &Taken::boosters),
                    Field("Present", &Taken::present), Field("End", &Taken::end)});
}

bool GameStake::Taken::IsSound() const {
  // A record without an end only needs gems that aren't negative. Levels count from 1 here, so an
  // end at level 0 is refused.
  return gems >= 0 && (!end || (end->level > 0 && end->score >= 0 && end->shamo >= 0));
}

void GameStake::Init() {
  lies_ = TakenSave().Exists();
  if (!lies_) return;
  AllOrNothing whole;
  Try([] {
    auto taken = TakenSave().Read<Taken>();
    // This leaves only the step, not Init: Spend below still removes the file, so a record that
    // can't be read or used isn't tried again at the next start.
    if (!taken || !taken->IsSound()) return;
    if (taken->present) The<PresentUtility>().AddPresentToPiggyBank(*taken->present);
    taken->end ? The<LateResults>().Pay(*taken->end) : Return(*taken);
  });
  Spend();
}

// Without asking the clock, which isn't to be trusted yet when the game starts.
void GameStake::Return(const Taken& taken) {
  UserPref& player = Player();
  DateTime& start = player.rechargeEnergyStartTime;
  if (taken.energy == Energy::Consumable) ++player.numConsumableEnergy;
  if (taken.energy == Energy::Recharging && !start.IsMinimum()) {
    // Moving the start of the recharge back by one period counts as one more energy recharged. A
    // minimum start time is left alone.
    start = start.AddSeconds(-UserPref::SecondsPerEnergyRecharge);
  }
  player.gems += taken.gems;
  // The total of spent gems goes down by the same amount, as if they had never been spent.
  player.gemSpent -= taken.gems;
  SavePlayer();
  if (taken.boosters.empty()) return;
  GameBoosters& stock = The<PlayerRecords>().gameBoosters;
  for (BoosterName name : taken.boosters) {
    if (Booster* booster = stock.Find(name)) ++booster->count;
  }
  The<IOManager>().SaveGameBooster(stock, false);
}

bool GameStake::UseEnergy() {
  UserPref& player = Player();
  playerEnergyBeforeStart_ = int32_t(player.NumEnergy());
  // The kind has to be noted before UseEnergy changes the counts. If there is none left, the
  // record of before stays untouched.
  Taken taken{player.numConsumableEnergy > 0 ? Energy::Consumable : Energy::Recharging};
  if (!player.UseEnergy()) return false;
  AllOrNothing whole;
  taken_ = taken;
  Keep();
  SavePlayer();
  return true;
}

void GameStake::AddSteps(int32_t gems) {
  if (!taken_) return;
  taken_->gems += gems;
  Keep();
}

void GameStake::AddBooster(BoosterName name) {
  const GameData& game = The<GameData>();
  if (game.IsKept()) return;  // the board is saved with the booster's work
  // In an activity level a missing file means that the steps have run out. AddSteps writes the
  // file again, and from then on boosters count once more.
  bool over = game.board.IsActivity() ? !lies_ : game.board.levelOver.has_value();
  if (over) return;
  if (!taken_) taken_.emplace();
  taken_->boosters.push_back(name);
  Keep();
}

void GameStake::Watch() {
  const GameData& game = The<GameData>();
  const Board& board = game.board;
  if (settled_ || game.IsKept() || board.IsActivity()) return;
  std::optional<EndedGame> end;
  std::optional<PresentObject> present;
  AllOrNothing whole;
  if (game.now.currentPresentObject && !The<ScoreManager>().PresentLiesOnBoard()) {
    present = game.now.currentPresentObject;
  }
  if (board.levelOver) {
    // Paid before the end is put together, so the shamo noted there is read after the payment.
    The<RunningGame>().PayEarnings();
    end = {board.gameMode, board.currentLevel, board.currentScore, game.now.shamoCollectedDuringGame};
  }
  if (!taken_ && !end && !present) return;
  if (!taken_) taken_.emplace();
  // Runs in every frame, so the file is written only when something has changed. A revival leaves
  // end empty, which differs from the stored one and so clears it.
  if (end == taken_->end && present == taken_->present) return;
  taken_->end = end;
  taken_->present = present;
  Keep();
}

void GameStake::SettleEnd() {
  Spend();
  settled_ = true;
}

void GameStake::BeginScene() {
  Spend();
  settled_ = false;
}

void GameStake::Keep() {
  lies_ = true;
  Try([&] { TakenSave().Write(*taken_); });
}

// Who had no more than fits is full again, and not a little more for the minutes that the level took.
void GameStake::GiveEnergyBack() {
  constexpr float full = UserPref::MaxRechargeableEnergy;
  UserPref& player = Player();
  // If full were 5: a start with 5 that now stands at 4.2 is set to 5 and not to 5.2, while a
  // start with 7 that stands at 6 gets 1 added and is at 7 again.
  bool fills = float(playerEnergyBeforeStart_) <= full && player.NumEnergy() + 1 >= full;
  fills ? player.SetEnergy(full) : player.AddEnergy(1);
  Spend();
}

void GameStake::RunOut() {
  // Clearing the flag first makes a second call do nothing. taken_ is kept, so that added steps
  // can write the whole record back.
  if (std::exchange(lies_, false)) Try([] { TakenSave().Delete(); });
}

void GameStake::Spend() {
  RunOut();
  taken_.reset();
}

}  // namespace tumbro
