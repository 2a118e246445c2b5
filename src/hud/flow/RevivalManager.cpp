/*
 * Runs the dialog that offers to go on after a lost game, free, for gems or for a watched video.
 * SetupRevivalPopup works out one offer and keeps it in offer_, and the button then acts by its
 * price type. A revival by whichever way ends in DoReviveOperation, a refusal in Decline. The flag
 * settled_ lets just one of the two happen, however many clicks, video results or hide actions
 * still arrive. Both tell LevelEnd, which holds the dialog and hides it.
 */
#include "hud/flow/RevivalManager.h"

#include <algorithm>

#include "analytics/DORevora.h"
#include "analytics/GameLog.h"
#include "engine/GameNews.h"
#include "engine/boosters/BoosterManager.h"
#include "engine/outside/CanvasManager.h"
#include "engine/scene/MonsterMood.h"
#include "engine/state/GameData.h"
#include "hud/flow/Announcement.h"
#include "hud/flow/LevelEnd.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {
namespace {

// The player knows one kind of offer more.
void StepTutorial(int upTo) {
  int32_t& count = Player().tutorialRevivalCount;
  // With upTo at 2, a count of 0, 1 or 2 goes up by one and 3 stays, so a player who is further
  // along isn't moved on again.
  if (count > upTo) return;
  ++count;
  SavePlayer();
}

void SayWhatFollows() {
  constexpr float stays = 1.5f;
  Node& text = *The<Announcement>().Say(Texts::Get("txt_RevivalPopupButtonWatchAd")).Child("text");
  text.place.position.y = 330;  // combos shout below it
  The<Tweens>().Wait(text, stays).OnComplete([] { The<Announcement>().Leave(); });
}

}  // namespace

Type RevivalManager::Describe() {
  using M = RevivalManager;
  return Described<M>(
      "RevivalManager",
      {Field("pnlRevivalItemsExplanation_OnlyRevive", &M::pnlRevivalItemsExplanation_OnlyRevive),
       Field("pnlRevivalItemsExplanation_ReviveBundle", &M::pnlRevivalItemsExplanation_ReviveBundle),
       Field("go_imgBoosterIcon", &M::go_imgBoosterIcon), Field("BtnRevivalItemUse", &M::BtnRevivalItemUse),
       Field("txtUseFree", &M::txtUseFree), Field("PnlRevivalButtonWatchAd", &M::PnlRevivalButtonWatchAd),
       Field("PnlRevivalButtonBuyRevival", &M::PnlRevivalButtonBuyRevival),
       Field("TxtRevivalButtonPrice", &M::TxtRevivalButtonPrice), Field("btnCloseButton", &M::btnCloseButton),
       Field("txtScore", &M::txtScore), Field("questPosition", &M::questPosition),
       Field("ReviveCost_1", &M::reviveCost_1), Field("ReviveCost_2", &M::reviveCost_2),
       Field("ReviveCost_3", &M::reviveCost_3), Field("ReviveCost_4", &M::reviveCost_4)},
      {Operation("CancelRevivalPopup", &M::CancelRevivalPopup)}, TypeOf<Dialog>());
}

void RevivalManager::Created() {
  film_ = node->Get<FilmOffer>();
  film_->Offer(DORevora::VideoAdsPlacement::VIDEO_IN_GAME_2, DORevora::ButtonName::REVIVE_WATCH);
  // The video's result comes back through this callback, possibly long after the click.
  film_->ended = [this](RewardedVideo::Outcome outcome) { VideoEnded(outcome); };
}

void RevivalManager::BecameEnabled() {
  The<BoardLock>().Hold(*this);
  The<BoardLock>().Hold(*this, BoardLock::Play);
}

void RevivalManager::Back() {
  // A free offer can't be backed out of, just as it shows no close button. While the video shows,
  // the key has no effect here.
  if (!film_->Shows() && offer_.revivalOfferPriceType != RevivalPriceType::Free) Hide();
}

void RevivalManager::SetQuestPack(const std::string& picture) {
  // Without a place for the picture the offer goes on as if no quest were active, and shows the
  // score as usual.
  if (!questPosition) return;
  Node& pack = The<Templates>().Make(picture, *questPosition, [](Node& made) {
    made.place.position = {};
    made.place.scale = {1.5f, 1.5f};
  });
  // The pack is there to be looked at: its own buttons would otherwise take clicks meant for the
  // offer.
  for (Button* button : pack.AllBelow<Button>(true)) button->SetEnabled(false);
  isActiveQuest_ = true;
}

void RevivalManager::SetupRevivalPopup() {
  const GameData& game = The<GameData>();
  const UserPref& player = Player();
  const GameBoosters& boosters = The<PlayerRecords>().gameBoosters;
  // Worked out once and kept. The price shown, the price paid and what is logged all come from
  // this one object, even if a video becomes ready or a count changes later.
  offer_ = GetRevivalOfferObject({.reviveCosts = {reviveCost_1, reviveCost_2, reviveCost_3, reviveCost_4},
                                  .tutorialRevivalCount = player.tutorialRevivalCount,
                                  .cancelledGemRevivalCount = player.cancelledGemRevivalCount,
                                  .revivalsUsedInThisGame = game.board.revivalsUsedInThisGame,
                                  .score = game.board.currentScore,
                                  .videoLoaded = RewardedVideo::Ready(),
                                  .isActiveQuest = isActiveQuest_,
                                  .smasherUnlocked = boosters.IsUnlocked(BoosterName::CleanBoard),
                                  .collectorUnlocked = boosters.IsUnlocked(BoosterName::CleanColor)},
                                 The<Random>());
  auto booster = offer_.offerBundledBooster;
  pnlRevivalItemsExplanation_ReviveBundle->SetActive(booster.has_value());
  pnlRevivalItemsExplanation_OnlyRevive->SetActive(!booster);
  if (booster) {
    std::string icon = The<SkinManager>().GetCurrentSkin().GetBoosterIcon(*booster, SkinBoosterIconType::NORMAL);
    if (!icon.empty()) go_imgBoosterIcon->sprite = icon;
  }
  if (txtScore && !isActiveQuest_) {
    txtScore->SetText(Texts::Format("txt_Score", game.board.currentScore));
  }

  RevivalPriceType type = offer_.revivalOfferPriceType;
  txtUseFree->SetActive(type == RevivalPriceType::Free);
  PnlRevivalButtonWatchAd->SetActive(type == RevivalPriceType::RewardedAd);
  PnlRevivalButtonBuyRevival->SetActive(type == RevivalPriceType::IAP);
  TxtRevivalButtonPrice->SetText(ShownNumber(offer_.revivalIAPPrice));
  btnCloseButton->node->SetActive(type != RevivalPriceType::Free);
  BtnRevivalItemUse->onClick = {[this, type] {
    if (type == RevivalPriceType::Free) return BtnFreeUse_Clicked();
    type == RevivalPriceType::IAP ? BtnBuyRevivalWithGems_Clicked() : BtnWatchAdToRevive_Clicked();
  }};
  // Runs however the dialog was closed. After a revival or a refusal settled_ is set, and just the
  // monster's mood changes.
  AddOnHideCompleteAction([this] {
    ShowMonster(MonsterMood::Awake);
    Decline();
  });
  ShowMonster(MonsterMood::Hungry);
}

void RevivalManager::BtnFreeUse_Clicked() {
  if (settled_) return;
  DoReviveOperation();
  StepTutorial(0);
}

void RevivalManager::BtnBuyRevivalWithGems_Clicked() {
  if (settled_) return;
  int32_t price = offer_.revivalIAPPrice;
  bool paid = Pay(price, GemSinkSources::Revival, [this] {
    // Steps the tutorial and hands over the bundled booster before DoReviveOperation, which saves
    // the game and lets it go on.
    StepTutorial(2);
    if (auto booster = offer_.offerBundledBooster) The<BoosterManager>().BuyBooster(*booster, 1, 0);
    DoReviveOperation();
  });
  // Too few gems don't settle the offer. The popup stays, and the player can come back to it after
  // buying.
  if (!paid) The<CanvasManager>().ShowBuyGemModal("Revival Popup", price);
}

void RevivalManager::DoReviveOperation() {
  // Must be set before the popup is hidden below, because the hide action calls Decline, which
  // would otherwise cancel the revival just granted.
  settled_ = true;
  GameData& game = The<GameData>();
  ++game.board.revivalsUsedInThisGame;
  // Counts gem offers refused in a row, so a revival of whatever kind starts it anew. It is saved
  // just when it changes.
  if (int32_t& cancelled = Player().cancelledGemRevivalCount; cancelled > 0) {
    cancelled = 0;
    SavePlayer();
  }
  // The board is marked as refilling and no longer over before it is saved, so a game loaded from
  // that file goes on with the revival.
  game.board.revival = Revival::Refilling;
  game.board.levelOver.reset();
  The<IOManager>().SaveGameProgress();  // what has been paid for stays
  SayWhatFollows();
  The<GameLog>().LogRevival(offer_);
  // Brings a slowed clock back to normal but leaves a faster one: .5 becomes 1, and 2 stays 2.
  node->world.clock.scale = std::max(node->world.clock.scale, 1.f);
  The<LevelEnd>().HideRevivalPopupAndContinueGameFlow();
  The<GameNews>().revived.Raise();
}

void RevivalManager::CancelRevivalPopup() {
  if (settled_ || film_->Shows()) return;
  UserPref& player = Player();
  // A refusal also moves the tutorial on, from 1 to 2 or from 2 to 3. At 0, or from 3 on, it
  // stays.
  if (player.tutorialRevivalCount == 1 || player.tutorialRevivalCount == 2) ++player.tutorialRevivalCount;
  bool gems = offer_.revivalOfferPriceType == RevivalPriceType::IAP;
  // Refusing a gem offer after two such refusals makes 3; refusing another kind sets the count to
  // 0.
  player.cancelledGemRevivalCount = gems ? player.cancelledGemRevivalCount + 1 : 0;
  SavePlayer();
  The<DORevora>().LogRevival(false, offer_);
  Decline();
}

void RevivalManager::Decline() {
  if (settled_) return;
  // Set first, since CancelRevivalOption hides this dialog, and its hide action calls Decline
  // again.
  settled_ = true;
  film_->Forget();
  node->world.clock.scale = std::max(node->world.clock.scale, 1.f);
  The<LevelEnd>().CancelRevivalOption();
}

void RevivalManager::BtnWatchAdToRevive_Clicked() {
  if (!settled_ && !film_->Shows()) film_->Watch();
}

void RevivalManager::VideoEnded(RewardedVideo::Outcome outcome) {
  // A video that was broken off or failed leaves the offer open, so it can be tried again. One
  // that ends after the offer is settled changes nothing.
  if (outcome != RewardedVideo::Outcome::Rewarded || settled_) return;
  DoReviveOperation();
  // Moves a count of up to 3 on by one, where gems stop at 2 and the free revival at 0.
  StepTutorial(3);
}

}  // namespace tumbro
