#pragma once
#include "engine/outside/CanvasManager.h"
#include "hud/flow/Shop.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Node.h"

namespace tumbro {

class RevivalManager;

class GameCanvas final : public CanvasManager {
 public:
  void ShowPauseMenu() override;
  void ShowGameMessage(std::string_view text) override;
  void ShowGameMessageWithImage(std::string_view messageType) override;
  void ShowBuyGemModal(std::string_view source, int32_t price) override;
  void ShowPiggyBankModal(std::string_view) override;
  void ShowWelcomeOfferModal(std::string_view source, float delay) override;
  void ShowBlowingBoosterModal() override { The<Shop>().ShowBooster(BoosterName::BlowingBrick); }
  void ShowCleanColorBoosterModal() override { The<Shop>().ShowBooster(BoosterName::CleanColor); }
  void ShowSmasherBoosterModal() override { The<Shop>().ShowBooster(BoosterName::CleanBoard); }
  void ToggleGlobalLoadingPanel(bool show) override;

  void ShowLevelStartLite(const std::string& startLineSecond, const std::string& startLineFirst) override;
  void OnLevelStartClicked_StartGamePlay() override;
  void ShowGameOverFullWithText(int32_t score, int32_t highscore, const std::string& message,
                                const std::string& title) override;

  void ShowRevivalOfferPopup() override;
  void HideRevivalOfferPopup() override;
  void ShowRevivalMessage() override;
  void HideRevivalMessage() override;

  Node* CanvasGameOverLoadedUI() const { return canvasGameOverLoadedUI_.Get(); }

 private:
  Node& Say(const std::string& text, std::string_view look = "hud/Announcement"_template);
  void ShowGameOverFull(int32_t score, int32_t highscore, const std::string& message);

  Ref<Node> canvasGameOverLoadedUI_;
  Ref<Node> canvasGlobalLoadingPanel_;
  Ref<RevivalManager> canvasRevivalOffer_;
  Ref<Node> announcement_;
};

}  // namespace tumbro
