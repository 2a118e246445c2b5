// Puts the shaman under the board's monster.
#pragma once
namespace tumbro {

class CharacterManager {
 public:
  virtual ~CharacterManager() = default;

  virtual void LoadCharacterInGame() {}
  virtual void UnlockCharacter() {}
};

}  // namespace tumbro
