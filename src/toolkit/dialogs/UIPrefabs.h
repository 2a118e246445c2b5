// Where the templates of dialogs and other panels lie.
#pragma once
namespace tumbro::UIPrefabs {

inline constexpr const char* canvasDialogs = "UIPrefabs/CanvasDialogs";
inline constexpr const char* canvasGameOver = "UIPrefabs/CanvasGameOverFull";
inline constexpr const char* panelPauseGame = "UIPrefabs/CanvasPauseMenu";
inline constexpr const char* panelInfo = "UIPrefabs/panelInfo";
inline constexpr const char* panelInfo_shamoExplantion = "UIPrefabs/panelInfo_shamoExplantion";
inline constexpr const char* panelShamoCounter = "UIPrefabs/pnlShamoCounter";
inline constexpr const char* panelGameMessage = "UIPrefabs/pnlGameMessageOverlay";
inline constexpr const char* panelGameMessageWithImage = "UIPrefabs/pnlGameMessageImageOverlay";
inline constexpr const char* panelChestBox = "UIPrefabs/pnlChestBox";
inline constexpr const char* panelCongratulationsBg = "UIPrefabs/pnlCongratulationsBg";
inline constexpr const char* panelBuyBoosters = "UIPrefabs/pnlBuyBoosterOverlay";
inline constexpr const char* panelBuyGems = "UIPrefabs/pnlBuyGemsOverlay";
inline constexpr const char* panelRate = "UIPrefabs/pnlRateAppOverlay";
inline constexpr const char* panelnewRate1 = "UIPrefabs/pnlRateAppFirstDialog";
inline constexpr const char* panelnewRate2 = "UIPrefabs/pnlRateAppSecondDialog";
inline constexpr const char* panelPiggyBank = "UIPrefabs/pnlPiggyPanelOverlay";
inline constexpr const char* panelSpeicalOffer = "UIPrefabs/pnlSpecialOfferOverlay";
inline constexpr const char* panelSkinSelection = "UIPrefabs/pnlSkinSelectionOverlay";
inline constexpr const char* panelMaskSelection = "UIPrefabs/pnlMaskSelectionOverlay";
inline constexpr const char* panelBundleShop = "UIPrefabs/newShopOverlay";
inline constexpr const char* panelFullScreenShop = "UIPrefabs/FullScreenshop";
inline constexpr const char* panelRevivalOffer = "UIPrefabs/pnlRevivalOverlay";
inline constexpr const char* panelRevivalOffer_ActiveQuest = "UIPrefabs/pnlRevivalOverlay_ActiveQuest";
inline constexpr const char* panelRevivalOffer_Activity = "UIPrefabs/pnlRevivalOverlay_Activity";
inline constexpr const char* panelRankInfo = "UIPrefabs/pnlRankInfo";
inline constexpr const char* panelPolicyUpdate = "UIPrefabs/pnlGDPRConsent";
inline constexpr const char* panelInterstitialFail = "UIPrefabs/pnlInterstitialFail";
inline constexpr const char* panelPresentPopup = "UIPrefabs/pnlPresentPopupOverlay";
inline constexpr const char* panelTutorialSkinSelect = "UIPrefabs/pnlTutorialSkinSelect";
inline constexpr const char* panelTutorialForSkinSelectionInGame = "UIPrefabs/pnlTutorialForSkinSelectionInGame";
inline constexpr const char* panelRankCircleStandalone = "UIPrefabs/pnlRankCircleStandalone";
inline constexpr const char* canvasCloudSave = "UIPrefabs/CanvasCloudSaveSelectionFull";
inline constexpr const char* panelWatchAdPanelProposal = "UIPrefabs/panelWatchAdPopup";
inline constexpr const char* helperSpiritSpeechBubble = "UIPrefabs/pnlHelperSpiritSpeechBubble";
inline constexpr const char* panelTribeUpgrade_with_prerequisite = "UIPrefabs/panelTribeUpgrade_with_prerequisite";
inline constexpr const char* panelTribeUpgrade_without_prerequisite =
    "UIPrefabs/panelTribeUpgrade_without_prerequisite";
inline constexpr const char* panelAllTribeElements = "UIPrefabs/panelAllTribeElements";
inline constexpr const char* panelDoubleShamoProposal = "UIPrefabs/DoubleShamoEndGamePanel";
inline constexpr const char* panelTribeComplete = "UIPrefabs/pnlTribeComplete";
inline constexpr const char* panelQuitGameConfirm = "UIPrefabs/pnlQuitGameConfirm";
inline constexpr const char* panelOfflineReward = "UIPrefabs/pnlTimeReward";
inline constexpr const char* panelQASetInternetTime = "UIPrefabs/pnlQASetTime";
inline constexpr const char* ShamanAppLoader = "UIPrefabs/pnlShamanAppLoader";
inline constexpr const char* panelHotfixConfirm = "UIPrefabs/pnlHotfixConfirmation";
inline constexpr const char* panelMigration = "UIPrefabs/CanvasMigration";
inline constexpr const char* PanelServerMail = "UIPrefabs/pnlServerMail";
inline constexpr const char* PanelMaskConfirm = "UIPrefabs/pnlMaskPurchaseConfirm";
inline constexpr const char* panelNewVersion = "UIPrefabs/pnlNewVersion";
inline constexpr const char* panelActivityGuide = "UIPrefabs/pnlActivityGuide";
inline constexpr const char* canvasLoadingPanel = "UIPrefabs/CanvasLoading";

}  // namespace tumbro::UIPrefabs
