// Where the templates of dialogs and other panels lie, for those whose names are given.
#pragma once
#include "platform/base/Named.h"

namespace tumbro::UIPrefabs {

// UILoader::Instance makes this one when the scene has no UILoader yet. The node with the UILoader
// must also carry the UIGameMessage, which shows the scene's own hints. The activity guide is not
// in this list: DialogManager keeps that path itself and asks Templates first whether it exists.
inline constexpr const char* canvasDialogs = "UIPrefabs/CanvasDialogs"_template;
inline constexpr const char* canvasGameOver = "UIPrefabs/CanvasGameOverFull"_template;
// The prefix of a constant doesn't tell how its path begins: this panel's template is named as a
// canvas, and so is that of panelMigration.
inline constexpr const char* panelPauseGame = "UIPrefabs/CanvasPauseMenu"_template;
inline constexpr const char* panelInfo = "UIPrefabs/panelInfo"_template;
// The path must match the template's name to the letter, this spelling included. For a path that
// Templates doesn't have, UILoader logs a line and returns null.
inline constexpr const char* panelInfo_shamoExplantion = "UIPrefabs/panelInfo_shamoExplantion"_template;
inline constexpr const char* panelShamoCounter = "UIPrefabs/pnlShamoCounter"_template;
inline constexpr const char* panelGameMessageWithImage = "UIPrefabs/pnlGameMessageImageOverlay"_template;
inline constexpr const char* panelChestBox = "UIPrefabs/pnlChestBox"_template;
inline constexpr const char* panelCongratulationsBg = "UIPrefabs/pnlCongratulationsBg"_template;
inline constexpr const char* panelSkinSelection = "UIPrefabs/pnlSkinSelectionOverlay"_template;
inline constexpr const char* panelMaskSelection = "UIPrefabs/pnlMaskSelectionOverlay"_template;
inline constexpr const char* panelMaskPurchaseConfirm = "UIPrefabs/pnlMaskPurchaseConfirm"_template;
inline constexpr const char* panelTutorialSkinSelect = "UIPrefabs/pnlTutorialSkinSelect"_template;
inline constexpr const char* panelRevivalOffer = "UIPrefabs/pnlRevivalOverlay"_template;
// Has its own path beside panelRevivalOffer, so whoever opens the offer must choose between the
// two.
inline constexpr const char* panelRevivalOffer_ActiveQuest = "UIPrefabs/pnlRevivalOverlay_ActiveQuest"_template;
inline constexpr const char* panelHelperSpiritSpeechBubble = "UIPrefabs/pnlHelperSpiritSpeechBubble"_template;
inline constexpr const char* panelRankInfo = "UIPrefabs/pnlRankInfo"_template;
// Constant and path share no word here, so a search for one misses uses of the other. Look for
// pnlGDPRConsent among the templates.
inline constexpr const char* panelPolicyUpdate = "UIPrefabs/pnlGDPRConsent"_template;
inline constexpr const char* panelNewVersion = "UIPrefabs/pnlNewVersion"_template;
inline constexpr const char* panelRateAppFirst = "UIPrefabs/pnlRateAppFirstDialog"_template;
inline constexpr const char* panelRateAppSecond = "UIPrefabs/pnlRateAppSecondDialog"_template;
inline constexpr const char* panelRankCircleStandalone = "UIPrefabs/pnlRankCircleStandalone"_template;
inline constexpr const char* canvasCloudSave = "UIPrefabs/CanvasCloudSaveSelectionFull"_template;
inline constexpr const char* panelMigration = "UIPrefabs/CanvasMigration"_template;
inline constexpr const char* panelTribeUpgrade = "UIPrefabs/panelTribeUpgrade"_template;
inline constexpr const char* panelAllTribeElements = "UIPrefabs/panelAllTribeElements"_template;
inline constexpr const char* panelInterstitialFail = "UIPrefabs/pnlInterstitialFail"_template;
// The path leaves out the "Internet" of the constant.
inline constexpr const char* panelQASetInternetTime = "UIPrefabs/pnlQASetTime"_template;
inline constexpr const char* panelPiggyBank = "UIPrefabs/pnlPiggyPanelOverlay"_template;
// Mind the small "s" of "shop" in the path, which differs from the constant.
inline constexpr const char* panelFullScreenShop = "UIPrefabs/FullScreenshop"_template;
inline constexpr const char* panelDoubleShamoProposal = "UIPrefabs/DoubleShamoEndGamePanel"_template;
// The template goes by another name, newShopOverlay; the word "Bundle" is found in the constant
// alone.
inline constexpr const char* panelBundleShop = "UIPrefabs/newShopOverlay"_template;
inline constexpr const char* panelBuyGems = "UIPrefabs/pnlBuyGemsOverlay"_template;
inline constexpr const char* panelPresentPopup = "UIPrefabs/pnlPresentPopupOverlay"_template;
inline constexpr const char* panelBuyBoosters = "UIPrefabs/pnlBuyBoosterOverlay"_template;
inline constexpr const char* panelSpecialOffer = "UIPrefabs/pnlSpecialOfferOverlay"_template;
// The template is called a popup, not a proposal, so search for panelWatchAdPopup.
inline constexpr const char* panelWatchAdPanelProposal = "UIPrefabs/panelWatchAdPopup"_template;
inline constexpr const char* canvasLoadingPanel = "UIPrefabs/CanvasLoading"_template;

}  // namespace tumbro::UIPrefabs
