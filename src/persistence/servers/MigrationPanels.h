// The screens of a move to another edition of the game.
#pragma once
namespace tumbro {

class MigrationPanels {
 public:
  virtual ~MigrationPanels() = default;

  virtual void ShowWaiting(bool) {}
};

}  // namespace tumbro
