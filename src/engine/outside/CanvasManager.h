// Opens the dialogs of the game and home screens, and leads from the board to the results.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace tumbro {

class CanvasManager {
 public:
  virtual ~CanvasManager() = default;

  // Dialogs
  virtual void ShowPauseMenu() {}  // not while the game ends, nor in the tutorial
  virtual void ShowGameMessage(std::string_view /*text*/) {}
  virtual void ShowGameMessageWithImage(std::string_view /*messageType*/) {}  // "Smasher", "Collector", "Blowing"
  virtual void ShowBuyGemModal(std::string_view /*source*/, int32_t /*price that the player can't pay*/ = 0) {}
  virtual void ShowPiggyBankModal(std::string_view /*source*/) {}
  virtual void ShowWelcomeOfferModal(std::string_view /*source*/, float /*delay*/ = 0) {}
  virtual void ShowBlowingBoosterModal() {}
  virtual void ShowCleanColorBoosterModal() {}
  virtual void ShowSmasherBoosterModal() {}
  virtual void ToggleGlobalLoadingPanel(bool /*show*/) {}  // while a video comes

  // A game begins: two lines slide in, then the third, whose end calls the other.
  virtual void ShowLevelStartLite(const std::string& /*startLineSecond*/, const std::string& /*startLineFirst*/) {}
  virtual void OnLevelStartClicked_StartGamePlay() {}

  // It ends: the title over the board, then the results.
  virtual void ShowGameOverFullWithText(int32_t /*score*/, int32_t /*highscore*/, const std::string& /*message*/,
                                        const std::string& /*title*/) {}

  // It goes on after all
  virtual void ShowRevivalOfferPopup() {}
  virtual void HideRevivalOfferPopup() {}
  virtual void ShowRevivalMessage() {}
  virtual void HideRevivalMessage() {}
};

}  // namespace tumbro
