// Screens, buttons, looks, gems, offers, videos and presents.
#include <cstdlib>

#include "analytics/GameLog.h"
#include "analytics/ReportedEvents.h"
#include "engine/rules/Constants.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

int32_t PiggyBankAmount() {
  return Player().piggyBankAmount;
}

}  // namespace

void DORevora::SetScene(SceneName scene) {
  // Stored first, because `LogPiggyBankCharged` below sends it as the placement.
  currentScene_ = scene;
  Report("page_show", {{"page_name", scene}, {"theme", Theme()}});
  // A bank at or above the threshold is reported again with every scene shown, not only when it
  // fills up.
  if (PiggyBankAmount() >= Constants::PiggyBankThresholdMin) LogPiggyBankCharged();
}

void DORevora::LogSetting(const std::string& source) {
  Report("setting", {{"source", source}, {"step", "SHOW"}, {"theme", Theme()}});
}

void DORevora::LogButtonClick(ButtonClick button, const std::string& source) {
  Report("click", {{"source", source}, {"button", button}, {"theme", Theme()}});
}

// Shares its event with `LogDangerClick`; only the step, SHOW or CLICK, tells them apart.
void DORevora::LogDangerShow(const std::string& type) {
  Report("item_recommend", {{"type", type}, {"type_str", type}, {"step", "SHOW"}, {"theme", Theme()}});
}

void DORevora::LogDangerClick(const std::string& type) {
  Report("item_recommend", {{"type", type}, {"type_str", type}, {"step", "CLICK"}, {"theme", Theme()}});
}

void DORevora::LogSkinButtonClicked(SkinSelectionButton source) {
  // Remembered for `LogSkinSelected`, which is told the skin but not the button that led there.
  skinSelectionSource_ = source;
  Report("skin", {{"source", source}, {"step", "CLICK"}});
}

void DORevora::LogSkinSelected(int32_t skinIndex) {
  // An index without a name leaves `type` without a text, so the selection isn't reported at all.
  auto skin = SkinName(skinIndex);
  Report("skin", {{"source", skinSelectionSource_}, {"step", "SELECT"}, {"type", skin}, {"type_str", skin}});
}

void DORevora::LogSkinSelected(int32_t skinIndex, SkinSelectionButton source) {
  // Has to come before the call, which reads the source from this member. It also stays for later
  // selections.
  skinSelectionSource_ = source;
  LogSkinSelected(skinIndex);
}

void DORevora::LogMaskButtonClicked(MaskSelectionButton source) {
  // Works like the skin's source: the click stores it and `LogMaskSelected` sends it.
  maskSelectionSource_ = source;
  Report("mask", {{"source", source}, {"step", "CLICK"}});
}

void DORevora::LogMaskSelected(bool buy, int32_t maskIndex) {
  const char* step = buy ? "BUY" : "SELECT";
  // Masks have no list of names, so the index itself is sent as text: mask 3 gives "3" in both
  // fields.
  Report("mask", {{"source", maskSelectionSource_}, {"step", step}, {"type", maskIndex}, {"type_str", maskIndex}});
}

void DORevora::LogThemeSelected(ThemeSelectionButton source, const std::string& theme) {
  // Brought into the same form as `Theme()`, in capitals and with CLASSIC for an empty one, so
  // that both can be compared.
  std::string name = ThemeName(theme);
  Report("theme", {{"source", source}, {"step", "SELECT"}, {"type", name}, {"type_str", name}});
}

void DORevora::LogSharePopup(bool isShown, bool share) {
  // When the popup is only shown there is no answer yet, and `share` is ignored.
  if (isShown) return Report("share_popup", {{"step", "show"}});
  Report("share_popup", {{"step", "result"}, {"result", share ? "share" : "later"}});
}

void DORevora::LogRate(const std::string& step, const std::string& type, int32_t rate, RatePopupResult result,
                       int32_t versionId, RatePopupCloseType closeType) {
  // Values that mean "nothing" are left out instead of sent: NONE for result and close type, -1
  // for the rate. The version is always there.
  NumberProperties numbers;
  if (result != RatePopupResult::NONE) numbers.push_back({"if_success", int32_t(result)});
  if (closeType != RatePopupCloseType::NONE) numbers.push_back({"close_type", int32_t(closeType)});
  if (rate != -1) numbers.push_back({"rate", rate});
  numbers.push_back({"version_id", versionId});
  Report("rate_popup", {{"step", step}, {"type", type}, {"type_str", type}}, numbers);
}

void DORevora::LogGems(const std::string& action, int32_t count, const char* type) {
  // The direction is told by `type`, so the count loses its sign: -5 with "sub" is sent as "5".
  // `action` holds the source, sink or booster.
  Report("gems", {{"action", action}, {"count", std::abs(count)}, {"type", type}, {"type_str", type}});
}

void DORevora::LogGemsAdd(GemEarnedSources source, int32_t count) {
  LogGems(TypeOf<GemEarnedSources>()->Print(&source), count, "add");
}

void DORevora::LogGemsSub(GemSinkSources sink, int32_t count) {
  LogGems(TypeOf<GemSinkSources>()->Print(&sink), count, "sub");
}

void DORevora::LogGemsSub(GemSinkSources sink, BoosterType booster, int32_t count) {
  // The booster matters only for the `Booster` sink, where its name takes the place of the sink's.
  // For any other sink it is ignored.
  if (sink != GemSinkSources::Booster) return LogGemsSub(sink, count);
  LogGems(TypeOf<BoosterType>()->Print(&booster), count, "sub");
}

void DORevora::LogGemShopShow(const std::string& source) {
  // Reports the shop together with the bank's current amount, which goes as a number.
  Report("shop", {{"source", source}, {"theme", Theme()}, {"step", "SHOW"}}, {{"piggy_count", PiggyBankAmount()}});
}

void DORevora::LogOnSaleShow(const std::string& source) {
  const std::string& offer = Player().activeOfferPack;
  Report("on_sale", {{"source", source}, {"step", "POPUP"}, {"offer", offer}});
}

void DORevora::LogPiggyBankCharged() {
  // The placement is the scene last given to `SetScene`.
  Report("piggy_bank", {{"action", "SHOW"}, {"placement", currentScene_}}, {{"piggy_count", PiggyBankAmount()}});
}

void DORevora::LogPiggyBankAdd(int32_t count, PiggyBankSource source) {
  Report("piggy_bank", {{"action", "STORE"}, {"count", count}, {"source", source}});
  bool charged = PiggyBankAmount() >= Constants::PiggyBankThresholdMin;
  // The count must already be in the bank, as the old amount is found by subtracting it. Were the
  // threshold 100, adding 10 to reach 105 would report, since 95 was below; the next 10 give 115,
  // and 105 was not below, so nothing is sent.
  if (charged && PiggyBankAmount() - count < Constants::PiggyBankThresholdMin) LogPiggyBankCharged();
}

void DORevora::LogPiggyBankTimeout(int32_t count) {
  // The count comes from the caller and is sent as text, unlike `piggy_count`, which is read from
  // the player.
  Report("piggy_bank", {{"action", "TIMEOUT"}, {"count", count}, {"placement", currentScene_}});
}

void DORevora::LogPiggyBankClick(bool opened) {
  const char* action = opened ? "OPEN" : "CLOSE";
  Report("piggy_bank", {{"action", action}, {"placement", currentScene_}}, {{"piggy_count", PiggyBankAmount()}});
}

void DORevora::PressButton(ButtonName button, ButtonResult result) {
  Report("video_ads_click", {{"button_name", button}, {"button_status", result}});
}

void DORevora::LogVideoAds(VideoAdsPlacement placement, VideoAdsAction action, const std::string& network,
                           const std::string& reason, int32_t multiplier) {
  // Returns before anything else, so a request reaches neither this event nor `GameLog`.
  if (action == VideoAdsAction::REQUEST) return;
  // Only a video that earned its reward counts as shown for `GameLog`; the other actions go to the
  // event alone.
  if (action == VideoAdsAction::REWARDED) The<GameLog>().LogRewardedAdShown();
  TextProperties texts{{"action", action}};
  // Network, placement and reason are added only when known, so a missing field means that there
  // was nothing to tell.
  if (!network.empty()) texts.push_back({"network", network});
  if (placement != VideoAdsPlacement::NONE) texts.push_back({"placement", placement});
  if (!reason.empty()) texts.push_back({"result", reason});
  NumberProperties numbers;
  // A multiplier of 1 is the ordinary case and isn't mentioned.
  if (multiplier != 1) numbers.push_back({"multiplier", multiplier});
  Report("video_ads", std::move(texts), numbers);
}

void DORevora::LogInterstitialAds(InterstitialAdsPlacement placement, InterstitialAdsAction action,
                                  const std::string& network, const std::string& reason) {
  if (action == InterstitialAdsAction::REQUEST) return;
  // An interstitial counts as shown for `GameLog` once it is closed, not at its impression.
  if (action == InterstitialAdsAction::CLOSE) The<GameLog>().LogInterstitialAdShown();
  TextProperties texts{{"action", action}};
  if (!network.empty()) texts.push_back({"network", network});
  if (placement != InterstitialAdsPlacement::NONE) texts.push_back({"placement", placement});
  if (!reason.empty()) texts.push_back({"result", reason});
  Report("interstitial", std::move(texts));
}

void DORevora::LogVideoBlock(VideoBlockAction action) {
  Report("video_block", {{"step", action}});
}

}  // namespace tumbro
