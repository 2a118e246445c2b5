/*
 * Runs the panel that offers a cleared present for a video. An offer goes through
 * InitiateBlockPanel, ShowPresentBlockContainer and InitiateCountDown, and the last two do nothing
 * once offered_ is false. From there it ends in the player's balance after a rewarded film, or in
 * the piggy bank on a timeout, a missing film or the end of the game. The present itself stays in
 * GameData's currentPresentObject; the panel keeps only flags and the time left.
 * PresentOfferInScene passes calls on to whatever panel the scene holds, and drops them if there
 * is none.
 */
#include "monetisation/presents/PresentOffer.h"

#include <algorithm>
#include <cmath>

#include "engine/state/GameData.h"
#include "engine/turn/ScoreManager.h"
#include "monetisation/presents/PiggyInGame.h"
#include "monetisation/presents/PresentPrizes.h"
#include "persistence/Player.h"
#include "persistence/Reward.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Mirroring.h"
#include "platform/scene/Look.h"
#include "progression/quests/QuestRepresentor.h"
#include "toolkit/dialogs/BoardLock.h"

namespace tumbro {
namespace {

// Sideways distance at which the container waits out of sight. It is multiplied by
// Mirroring::Sign, so a mirrored layout brings the panel in from the other edge.
constexpr float beyondScreen = 420;

PresentOffer* InScene() {
  return The<World>().FindComponent<PresentOffer>();
}

}  // namespace

Type PresentOffer::Describe() {
  using P = PresentOffer;
  return Described<P>(
      "PresentBlockPanel",
      {Field("container", &P::container), Field("hem", &P::hem), Field("pnlGemPresent", &P::pnlGemPresent),
       Field("pnlBoosterCharger", &P::pnlBoosterCharger), Field("pnlBoosterCollector", &P::pnlBoosterCollector),
       Field("pnlBoosterSmasher", &P::pnlBoosterSmasher), Field("txtGemPresentAmount", &P::txtGemPresentAmount),
       Field("countDownText", &P::countDownText), Field("countDownTextMiliSeconds", &P::countDownTextMiliSeconds),
       Field("pnlFinger", &P::pnlFinger), Field("CountDownFrom", &P::CountDownFrom)},
      {Operation("Btn_ShowAdClicked", &P::Btn_ShowAdClicked)});
}

// Takes up a saved offer with the same three steps as a new one. A present that is worth nothing
// or still lies on the board is not offered. The container comes after 2 seconds and the clock
// starts at 2.6, when the slide of half a second is over.
void PresentOffer::GoOn() {
  constexpr float looking = 2, sliding = .6f;
  const auto& present = The<GameData>().now.currentPresentObject;
  PresentOffer* offer = InScene();
  if (!offer || !present || getPresentObjectGemValue(*present) == 0 || The<ScoreManager>().PresentLiesOnBoard()) return;
  offer->InitiateBlockPanel();
  offer->After(looking, [offer] { offer->ShowPresentBlockContainer(); });
  offer->After(looking + sliding, [offer] { offer->InitiateCountDown(); });
}

// Banks the present directly, without the catch by PiggyInGame that the private
// AddPresentToPiggyBank adds, and switches the container off at once instead of sliding it out.
void PresentOffer::GameEnds() {
  PresentOffer* offer = InScene();
  bool isOlder = !The<GameData>().now.currentPresentObject;  // a game that pays late: this one goes on
  if (!offer || !offer->offered_ || isOlder) return;
  The<PiggyBank>().AddPresentToPiggyBank();
  offer->ResetPanel();
  offer->MakeRoom(false);
  offer->container->SetActive(false);
}

void PresentOffer::Created() {
  container->SetActive(false);
  film_ = container->Get<FilmOffer>();
  film_->Offer(DORevora::VideoAdsPlacement::VIDEO_IN_GAME_3, DORevora::ButtonName::PRESENT_BLOCK);
  // The clock stands still while the film runs, so the offer cannot time out under it.
  film_->begins = [this] { countDownActive_ = videoRequested_ = false; };
  // ResetPanel clears offered_, so an outcome that arrives after the offer has ended pays nothing.
  // Any outcome but Rewarded lets the clock run on from the time that was left.
  film_->ended = [this](RewardedVideo::Outcome outcome) {
    if (!offered_) return;
    videoRequested_ = false;  // also of one that came and could not be shown
    outcome == RewardedVideo::Outcome::Rewarded ? AddPresentToPlayerBalance() : void(countDownActive_ = true);
  };
}

// Coming and going

void PresentOffer::InitiateBlockPanel() {
  // The offer is opened here but not yet visible: the container stays as it is until
  // ShowPresentBlockContainer.
  const auto& present = The<GameData>().now.currentPresentObject;
  if (!present) return;
  ResetPanel();
  offered_ = true;
  ShowPrize(*present);
}

void PresentOffer::ShowPrize(const Reward& present) {
  // Exactly the panel whose kind matches is switched on, and the others off, since a former
  // present may have left its own showing.
  pnlGemPresent->SetActive(present.kind == RewardKind::Gem);
  pnlBoosterSmasher->SetActive(present.kind == RewardKind::Smasher);
  pnlBoosterCharger->SetActive(present.kind == RewardKind::Charger);
  pnlBoosterCollector->SetActive(present.kind == RewardKind::Collector);
  txtGemPresentAmount->SetText(ShownNumber(present.amount));
}

void PresentOffer::ShowPresentBlockContainer() {
  if (!offered_) return;
  // A hide may still be under way, and its completion would switch the container off again, so it
  // is cancelled before the new slide begins.
  The<Tweens>().Cancel(*container);
  container->SetActive(true);
  container->place.position.x = beyondScreen * Mirroring::Sign(*container);
  The<Tweens>().MoveTo(*container, {0, 0}, .5f).Eased(ease::OutBack);
  MakeRoom(true);
}

// The quests hang at the same edge.
void PresentOffer::MakeRoom(bool covers) const {
  auto* quests = node->world.FindComponent<QuestRepresentor>();
  // While the panel is out the quests hang below its hem; an empty optional gives them their own
  // place back.
  if (quests) quests->HangBelow(covers ? std::optional(hem->WorldPosition().y) : std::nullopt);
}

// Moves the picture only and leaves the state alone, so the callers run ResetPanel first. The
// container is switched off when the slide is complete, not before.
void PresentOffer::HidePresentBlockContainer() {
  MakeRoom(false);
  The<Tweens>().Cancel(*container);
  The<Tweens>().MoveTo(*container, {beyondScreen * Mirroring::Sign(*container), 0}, .1f).OnComplete([this] {
    container->SetActive(false);
  });
}

// The countdown

void PresentOffer::InitiateCountDown() {
  // The offer may have ended between the slide and this call, for instance with the game; then no
  // clock may start.
  if (!offered_) return;
  timeLeft_ = CountDownFrom;
  countDownActive_ = true;
  WriteTimeToPanel();
  // The finger is for players whose tutorialPresentBlockCount is still 0. ShowFinger sets it to 1
  // after three seconds, so leaving earlier brings the finger back with the next offer.
  if (pnlFinger) pnlFinger->SetActive(Player().tutorialPresentBlockCount == 0);
  if (pnlFinger && pnlFinger->Active()) ShowFinger();
}

void PresentOffer::ShowFinger() {
  constexpr float taps = 3, leaves = .5f, away = 200;
  After(taps, [this] {
    Player().tutorialPresentBlockCount = 1;
    SavePlayer();
    Vec2 way{away * Mirroring::Sign(*pnlFinger), 0};
    The<Tweens>().MoveBy(*pnlFinger, way, leaves).OnComplete([this] { pnlFinger->SetActive(false); });
  });
}

void PresentOffer::Update() {
  constexpr float soon = 5;
  // Under a dialog nobody could reach it, from another window nobody sees it.
  if (!countDownActive_ || !node->world.Focused() || The<BoardLock>().Holders(BoardLock::Touches) > 0) return;
  // Keeps the former time to notice when a whole second is crossed. From 4.02 to 3.99 the ceiling
  // falls from 5 to 4 and the number pulses; from 3.99 to 3.96 it stays 4 and nothing happens. The
  // floor of 0 keeps a long frame from showing a negative time.
  float before = std::exchange(timeLeft_, std::max(timeLeft_ - node->world.clock.delta, 0.f));
  WriteTimeToPanel();
  if (timeLeft_ < soon && std::ceil(timeLeft_) < std::ceil(before)) {
    The<Tweens>().PunchScale(*countDownText->node, {.3f, .3f}, .4f);
  }
  if (timeLeft_ > 0) return;
  // This also clears countDownActive_ through ResetPanel, so the timeout is handled and logged
  // once for each offer.
  AddPresentToPiggyBank();
  The<DORevora>().LogVideoBlock(DORevora::VideoBlockAction::TIMEOUT);
}

// Dialogs leave the monster's head in the light. What rests beside it lies in the dark like all else.
void PresentOffer::Inherit(Look& look) {
  constexpr Colour dark{.42f, .36f, .52f};
  if (!container->Active() || The<BoardLock>().Holders(BoardLock::Touches) == 0) return;
  Node* lookout = node->world.Find("lookout");
  auto* dialog = lookout ? lookout->GetInParents<FadeGroup>() : nullptr;
  if (!dialog) return;
  // The distance is measured in the head's own space, in units of half its extent, so the head's
  // scale does not matter. Here light says how much of the dark is mixed in: all of it up to 0.5,
  // half at 1, none from 1.5 on. The dialog's alpha lets it fade in and out with the dialog.
  const Node& head = *lookout->Child("head");
  Vec2 away = head.ToWorld().Inverse() * node->WorldPosition(), reach = head.Extent() * .5f;
  float light = std::clamp(1.5f - std::hypot(away.x / reach.x, away.y / reach.y), 0.f, 1.f);
  look.tint = look.tint * Mix(Colour(), dark, light * dialog->alpha);
}

// Rounds to tenths once and splits the result, so that the two labels cannot disagree: 7.34 gives
// "07" and ".3", while 9.97 becomes 100 tenths and gives "10" and ".0".
void PresentOffer::WriteTimeToPanel() {
  int tenths = int(std::lround(timeLeft_ * 10));
  std::string seconds = std::to_string(tenths / 10);
  countDownText->SetText(seconds.size() < 2 ? "0" + seconds : seconds);
  countDownTextMiliSeconds->SetText("." + std::to_string(tenths % 10));
}

// Ends the offer without touching the container. With offered_ false, a delayed show or countdown
// and a late film outcome all come to nothing.
void PresentOffer::ResetPanel() {
  offered_ = countDownActive_ = videoRequested_ = false;
  film_->Forget();
  timeLeft_ = CountDownFrom;
  WriteTimeToPanel();
}

// Its ends

void PresentOffer::Btn_ShowAdClicked() {
  using Result = DORevora::ButtonResult;
  // No click counts before the clock runs, while a film plays or after the offer has ended.
  if (!countDownActive_) return;
  // The first request is still waiting for its film, so a second click is only reported as busy.
  if (videoRequested_) return The<DORevora>().PressButton(DORevora::ButtonName::PRESENT_BLOCK, Result::BUSY);
  // Read before Watch, to tell apart two refusals. If no film was ready the present goes to the
  // piggy bank; if one was ready and still could not be had, the offer stays and may be clicked
  // again.
  bool ready = RewardedVideo::Ready();
  Result result = film_->Watch();
  videoRequested_ = result == Result::PENDING;
  Player().watchRewardedAdLastTimeForPresent = DateTime::UtcNow();
  SavePlayer();
  if (result == Result::UNAVAILABLE && !ready) AddPresentToPiggyBank();
}

// Reached only from a rewarded film. The present is handed over before the panel is reset, and the
// panel closes even if there is no present any more.
void PresentOffer::AddPresentToPlayerBalance() {
  if (const auto& present = The<GameData>().now.currentPresentObject) {
    The<ScoreManager>().SetEarnedPresentBlockFrom_PanelOrPopup(*present, "panel");
  }
  ResetPanel();
  HidePresentBlockContainer();
}

void PresentOffer::AddPresentToPiggyBank() {
  if (const auto& present = The<GameData>().now.currentPresentObject) {
    // The worth is taken before the bank gets the present, because present refers to the live game
    // state. A booster counts with its worth in gems here.
    int32_t gems = getPresentObjectGemValue(*present);
    PiggyBank::Fate fate = The<PiggyBank>().AddPresentToPiggyBank();
    if (auto* piggy = The<World>().FindComponent<PiggyInGame>()) piggy->Catch(node->WorldPosition(), gems, fate);
  }
  ResetPanel();
  HidePresentBlockContainer();
}

// The scene's

void PresentOfferInScene::InitiateBlockPanel() {
  if (PresentOffer* offer = InScene()) offer->InitiateBlockPanel();
}

void PresentOfferInScene::ShowPresentBlockContainer() {
  if (PresentOffer* offer = InScene()) offer->ShowPresentBlockContainer();
}

void PresentOfferInScene::InitiateCountDown() {
  if (PresentOffer* offer = InScene()) offer->InitiateCountDown();
}

Vec2 PresentOfferInScene::Position() {
  PresentOffer* offer = InScene();
  // Without a panel in the scene the base class supplies a position, so callers always get one.
  return offer ? offer->node->WorldPosition() : PresentBlockPanel::Position();
}

}  // namespace tumbro
