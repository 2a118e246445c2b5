// The dialogs over the board that a game asks for, and those that can be opened from everywhere.
#pragma once
#include <cstdint>
#include <string_view>

namespace tumbro {

enum class BoosterName : int32_t;

class CanvasManager {
 public:
  virtual ~CanvasManager() = default;

  virtual void ShowPauseMenu() {}  // not while the game ends, nor in the tutorial
  virtual void ShowBuyGemModal(std::string_view /*source*/, int32_t /*price that the player can't pay*/ = 0) {}
  virtual void ShowBuyBoosterModal(BoosterName) {}
  virtual void ShowPiggyBankModal() {}
  virtual void ToggleGlobalLoadingPanel(bool /*show*/) {}  // while a video comes
  virtual void HideRevivalMessage() {}                     // the revived game goes on
};

}  // namespace tumbro
