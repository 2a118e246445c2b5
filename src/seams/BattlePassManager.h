// The season.
#pragma once
#include <string>

#include "seams/ShamanSkillManager.h"

namespace tumbro {

class BattlePassManager {
 public:
  virtual ~BattlePassManager() = default;

  virtual bool HasCurrentTime() { return false; }
  virtual bool IsThereAnyBattlePass() { return false; }
  virtual std::string QuestLengthSymbol() { return {}; }  // the picture of the length quest's icon
  virtual ScepterType WhatIsTheScepter() { return ScepterType::normal; }
  virtual void OnLoadFromServer() {}
};

}  // namespace tumbro
