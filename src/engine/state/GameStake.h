// What is at stake in a game that can't go on another day: the energy for a picture's level and the gems for its extra
// steps, and the boosters used there or in a timed game. If the process ends first, the next start gives it all back. A
// game that is over gives nothing back: if its results haven't paid yet, the next start pays what they would have. The
// present that it offered falls into the piggy bank either way.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/state/EndedGame.h"
#include "persistence/records/GameBoosters.h"
#include "persistence/records/PresentObject.h"

namespace tumbro {

class GameStake {
 public:
  void Init();  // gives back what the last run's game took, if that never ended, or pays for its end

  bool UseEnergy();       // for a level; saved at once. False: there is none left
  void GiveEnergyBack();  // the level is won; whoever calls saves the player with that
  // Those who spend them call, and keep both together.
  void AddSteps(int32_t gems);
  void AddBooster(BoosterName);

  void RunOut();  // of steps: the level is lost, unless some are added
  void Spend();   // the game is over or left; nothing happens when there is none

  // The end of a game that can't go on, and the present that it offers
  void Watch();       // in every frame: more time or a revival takes the end back. Also when the present has been paid
  void SettleEnd();   // its results pay now
  void BeginScene();  // the next one may end, too

  bool LevelRuns() const { return lies_ && taken_ && taken_->energy != Energy::None; }

 private:
  enum class Energy : int32_t { None, Recharging, Consumable };
  friend auto Names(Energy*) { return std::array{"None", "Recharging", "Consumable"}; }

  // Lies in the player's folder as long as the game runs.
  struct Taken {
    Energy energy = Energy::None;
    int32_t gems = 0;
    std::vector<BoosterName> boosters;
    std::optional<PresentObject> present;  // off the board, and still offered
    std::optional<EndedGame> end;

    bool IsSound() const;  // the file may be damaged
    static Type Describe();
  };
  static void Return(const Taken&);
  void Keep();

  int32_t playerEnergyBeforeStart_ = 0;
  std::optional<Taken> taken_;
  bool lies_ = false;     // there is a file
  bool settled_ = false;  // the scene's game has been paid
};

}  // namespace tumbro
