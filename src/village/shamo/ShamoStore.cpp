/*
 * Holds the amounts of shamo in memory and keeps them in step with the player's record and, during
 * a game, with the game's file. They are loaded at the first question or change. A gain is saved
 * at once, whereas spending changes only memory until something saves. Loading prefers the amounts
 * that a game left behind and writes them to the player's record.
 */
#include "village/shamo/ShamoStore.h"

#include <algorithm>
#include <utility>

#include "engine/GameNews.h"
#include "engine/state/GameData.h"
#include "persistence/AllOrNothing.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/Sums.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "toolkit/services/CommonTools.h"
#include "village/guide/FTUEManager.h"
#include "village/records/TribedataSaver.h"

namespace tumbro {
namespace {

constexpr char separator = ';';

}  // namespace

void ShamoStore::Load() {
  // Set first, because saving below calls Read, which would otherwise load again without end.
  loaded_ = true;
  amounts_ = {};
  bool ofGame = !The<GameData>().shamoCacheAmount.empty();
  const std::string text = ofGame ? The<GameData>().shamoCacheAmount : Player().shamoAmountStorage;
  bool incomplete = false;
  if (!text.empty()) {
    auto numbers = CommonTools::ConvertStringToIntArray(text, separator);
    size_t count = numbers ? numbers->size() : 0;
    if (count < amounts_.size()) {
      LogError("The Data is fetched is not in the correct format and its length is " + std::to_string(count));
    }
    // If there are three kinds, "12;5" gives 12, 5 and 0, and the completed list is written back.
    // Surplus numbers are ignored. A player's text that can't be read leaves zeros here, but isn't
    // written over by this.
    if (numbers) std::copy_n(numbers->begin(), std::min(count, amounts_.size()), amounts_.begin());
    incomplete = numbers && count < amounts_.size();
  }
  if (ofGame || incomplete) SaveShamoAmount(true);
  changed.Raise();
}

void ShamoStore::Read() {
  if (!loaded_) Load();
}

std::string ShamoStore::Written() const {
  return CommonTools::ConvertIntArrayToString({amounts_.begin(), amounts_.end()}, std::string(1, separator));
}

int32_t ShamoStore::GetShamoAmount(shamo_type type) {
  Read();
  return amounts_[size_t(type)];
}

void ShamoStore::AddShamo(int32_t amount, shamo_type type, bool byPassTotalShamo, std::string_view, bool) {
  Read();
  if (!byPassTotalShamo) {
    // Raised before the sum changes: a listener that asks for the amount now still gets the old
    // one.
    The<GameNews>().shamoEarned.Raise(amount);
    AddTo(The<GameData>().now.shamoCollectedDuringGame, amount);
  }
  AddTo(amounts_[size_t(type)], amount);
  SaveShamoAmount(false);
  changed.Raise();
}

void ShamoStore::UseShamo(int32_t amount, shamo_type type) {
  Read();
  AddTo(The<GameData>().now.shamoSpentDurinGame, amount);
  // Widened before the sign is turned, since the lowest int32_t has no positive counterpart.
  AddTo(amounts_[size_t(type)], -int64_t(amount));
  changed.Raise();
}

bool ShamoStore::SaveShamoAmount(bool forceToSaveInUserPref) {
  AllOrNothing whole;
  // Without this, a save before the first question would write zeros over the stored amounts.
  Read();
  IOManager& files = The<IOManager>();
  GameData& game = The<GameData>();
  const GameInProgress* last = files.SavedGame();
  bool inGame = last != nullptr;
  // What a finished game leaves there would replace newer amounts at the end of the next one.
  game.shamoCacheAmount = inGame ? Written() : std::string();
  if (inGame) {
    GameInProgress saved = *last;
    saved.shamoCacheAmount = game.shamoCacheAmount;
    if (!game.tutorialMode) {  // then it's another game's file
      saved.shamoCollectedDuringGame = game.now.shamoCollectedDuringGame;
      saved.shamoSpentduringGame = game.now.shamoSpentDurinGame;
    }
    files.SaveGameProgress(saved);
  }
  Player().shamoAmountStorage = Written();
  // During a game the cloud can wait, unless the caller forces it.
  SavePlayer(inGame && !forceToSaveInUserPref ? CloudCopy::Later : CloudCopy::Soon);  // not after each slide
  return true;
}

void ShamoStore::LoadShamoDuringGameAndSpent() {
  Load();  // the game that goes on brings its amounts along
}

int32_t ShamoStore::GetTotalShamoDuringGame() {
  return The<GameData>().now.shamoCollectedDuringGame;
}

int32_t ShamoStore::GetFinalShamoWithMutiplier() {
  float bonus = Amplifier() * float(GetTotalShamoDuringGame()) / 100;
  // Only the bonus, without what was collected: 20 percent of 150 is 30. It is limited before the
  // conversion, which is undefined for a float beyond the range of int32_t.
  return int32_t(std::min(bonus, float(mostOfAnything)));
}

float ShamoStore::Amplifier() {
  constexpr auto slot = size_t(FloatDataTypes::ShamoAmplifier);
  const auto& numbers = The<PlayerRecords>().tribe.floatData;
  // Older or shorter records lack the slot, and a negative number counts as no bonus.
  return numbers.size() > slot ? std::max(0.f, numbers[slot]) : 0;
}

bool ShamoStore::PlayerKnowsItsUse() {
  return The<FTUEManager>().IsOver();
}

}  // namespace tumbro
