/*
 * Answers calls for panels during a game through the CanvasManager interface.
 */
#pragma once
#include "engine/outside/CanvasManager.h"
#include "platform/scene/Node.h"

namespace tumbro {

class GameCanvas final : public CanvasManager {
 public:
  void ShowPauseMenu() override;
  void ShowBuyGemModal(std::string_view source, int32_t price) override;
  void ShowBuyBoosterModal(BoosterName) override;
  void ShowPiggyBankModal() override;
  void ToggleGlobalLoadingPanel(bool show) override;
  void HideRevivalMessage() override;

 private:
  // Empty until the loading panel is first asked for, then kept for later.
  Ref<Node> canvasGlobalLoadingPanel_;
};

}  // namespace tumbro
