// The village's currency, shamo: what the player owns, and what the present game has earned and spent.
#pragma once
#include <cstdint>
#include <string_view>

#include "platform/base/Event.h"

namespace tumbro {

enum class shamo_type : int32_t { red, green, length };

class ShamoManager {
 public:
  virtual ~ShamoManager() = default;

  Event<> changed;

  virtual bool IsInitialized() const { return false; }  // asking for amounts reads them: who only looks on asks first
  virtual int32_t GetShamoAmount(shamo_type) { return 0; }
  // Counts and saves at once; only what is seen of it may come later. `byPassTotalShamo`: not earned by this game.
  virtual void AddShamo(int32_t /*amount*/, shamo_type, bool /*byPassTotalShamo*/, std::string_view /*source*/,
                        bool /*immediately*/) {}
  // The caller saves it together with what it has paid for.
  virtual void UseShamo(int32_t /*amount*/, shamo_type) {}
  // Into the player's record, and that of a game in progress. While there is one, the cloud may get it later, unless
  // forced. True: the record has it.
  virtual bool SaveShamoAmount(bool /*forceToSaveInUserPref*/) { return false; }

  virtual void LoadShamoDuringGameAndSpent() {}
  virtual int32_t GetTotalShamoDuringGame() { return 0; }
  virtual int32_t GetFinalShamoWithMutiplier() { return 0; }  // the village's bonus on that
  virtual float Amplifier() { return 0; }                     // percent
  virtual bool PlayerKnowsItsUse() { return true; }           // the village's guide has shown it
};

}  // namespace tumbro
