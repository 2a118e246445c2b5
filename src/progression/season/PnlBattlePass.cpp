/*
 * Shows the season's road in one of two ways. Without a completed stage it displays the present
 * state and closes at a touch. With one, the rows first stand as they were before it was complete,
 * OpenStage fills the stars and moves the lock, and only then, or at once for the first stage, may
 * the player take the prizes and leave. Here `opened_` holds the stage until Claim empties it, and
 * `isExitAllowed_` guards touches and the back button alike. When the panel has gone, the manager
 * looks at the clock again.
 */
#include "progression/season/PnlBattlePass.h"

#include <utility>

#include "persistence/records/RewardKind.h"
#include "platform/base/Named.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Image.h"
#include "platform/widgets/Layout.h"
#include "progression/gifts/RewardFlight.h"
#include "progression/quests/QuestFTUEManager.h"
#include "progression/season/BattlePassManager.h"
#include "progression/season/SeasonLook.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

using State = BattlePassItem::State;

// Up to five stars are shown one by one; from six on the slider takes their place.
constexpr int32_t mostStars = 5;

std::string Of(int32_t done, int32_t all) {
  return ShownNumber(done) + "/" + ShownNumber(all);
}

// From 1 at the road's beginning to 0 at its end, for the one that has completed so many stages.
float PlaceOnRoad(int32_t stages, int32_t completed, bool opensOne) {
  int32_t all = stages + 1, now = completed + 1, before = 0;
  // Near the end the view rests at the bottom. This also catches a road without stages, which
  // would divide by zero below.
  if (now > all - 3) return 0;
  // The first half scrolls by the stages completed, the second by one more. With 10 stages, 3
  // completed give 0.7, or 0.8 while one opens; 5 give 0.4, and 8 give 0.
  if (float(all) / 2 < float(now)) {
    before = now;
  } else if (now >= 2) {
    before = now - 1;
  }
  return 1 - float(before - (opensOne && before > 0)) / float(all - 1);
}

}  // namespace

Type PnlBattlePass::Describe() {
  using Panel = PnlBattlePass;
  return Described<Panel>(
      "PnlBattlePass",
      {Field("container", &Panel::container),
       Field("scrollRect", &Panel::scrollRect),
       Field("completeItem", &Panel::completeItem),
       Field("lock", &Panel::lock),
       Field("timeTxt", &Panel::timeTxt),
       Field("currentLvlText", &Panel::currentLvlText),
       Field("starsText", &Panel::starsText),
       Field("prizeText", &Panel::prizeText),
       Field("prizeName", &Panel::prizeName),
       Field("roadText", &Panel::roadText),
       Field("starSlider", &Panel::starSlider),
       Field("fewStars", &Panel::fewStars),
       Field("roadSlider", &Panel::roadSlider),
       Field("effectLevelUp", &Panel::effectLevelUp),
       Field("txtForStageOpen", &Panel::txtForStageOpen),
       Field("background", &Panel::background),
       Field("btnClose", &Panel::btnClose),
       Field("wayToStars", &Panel::wayToStars),
       Field("quests", &Panel::quests),
       Field("noQuests", &Panel::noQuests)},
      {Operation("OnPushBackground", &Panel::OnPushBackground), Operation("OnPushInfoBtn", &Panel::OnPushInfoBtn)},
      TypeOf<Dialog>());
}

void PnlBattlePass::ShowBattlePathPanel(std::optional<int32_t> completed) {
  if (!The<BattlePassManager>().IsThereAnyBattlePass()) return;
  auto* panel = UILoader::Instance().PushDialog<PnlBattlePass>("progression/PnlBattlePass"_template);
  if (panel) panel->Initialize(completed);
}

// Needs a running season, which ShowBattlePathPanel has checked. ShowRows must come before
// PlaceLock: it makes the rows, sets `reached_` and decides whether the road's end is visible, and
// the lock's place depends on all three.
void PnlBattlePass::Initialize(std::optional<int32_t> completed) {
  const BattlePassScheduleItem& season = *The<BattlePassManager>().Season();
  opened_ = completed;
  // The first stage has no jump of the lock to wait for, so it can be closed at once.
  isExitAllowed_ = !completed || completed == 0;
  btnClose->SetActive(isExitAllowed_);
  node->Get<SeasonLook>()->Show(season);
  timeTxt->RunTo(season.endTimeDT);
  noQuests->SetActive(quests->Children().empty());
  ShowRows();
  ShowRoadsEnd();
  PlaceLock();
  SetScrollRect();
  if (completed) {
    Run(OpenStage());
  } else {
    ShowPresentStage();
  }
}

void PnlBattlePass::ShowRows() {
  const BattlePassManager& season = The<BattlePassManager>();
  int32_t present = season.IsBattlePassComplete() ? season.GetNumberOfWholeStages() : season.GetLevel();
  // The manager already counts the completed stage, so the rows are held back by one. When stage 2
  // opens, rows 0 and 1 are reached and 2 is the present one, though the level is 3 by then.
  reached_ = opened_.value_or(present);
  container->Show(size_t(season.GetNumberOfWholeStages()), [&](Node& row, size_t index) {
    auto stage = int32_t(index);
    State ahead = stage == reached_ ? State::Now : State::Ahead;
    row.Get<BattlePassItem>()->Initialize(stage, stage < reached_ ? State::Reached : ahead);
  });
  completeItem->SetActive(!opened_ && season.IsBattlePassComplete());
}

void PnlBattlePass::ShowRoadsEnd() {
  const BattlePassManager& season = The<BattlePassManager>();
  // Unlike the rows, this includes the stage that is just opening: with stage 2 of 10 it says
  // 3/10.
  int32_t all = season.GetNumberOfWholeStages(), done = season.IsBattlePassComplete() ? all : season.GetLevel();
  prizeText->SetText(done == all ? Texts::Get("txt_SeasonPrizeWon") : Texts::Format("txt_SeasonPrizeWaits", all));
  wayToStars->SetActive(done < all);
  const BattlePassScheduleItem& now = *season.Season();
  bool mask = now.LastPrize().kind == RewardKind::Mask;
  prizeName->SetText(Texts::Get(mask ? "txt_SeasonMask_" + now.theme : "txt_ManyGems"));
  roadText->SetText(Of(done, all));
  roadSlider->maximum = float(all);
  roadSlider->Set(float(done));
}

void PnlBattlePass::ShowStage(int32_t shown, int32_t stars, int32_t needed) {
  currentLvlText->SetText(Texts::Format("txt_SeasonStage", shown));
  starsText->SetText(Of(stars, needed));
  // FillStars takes the number of single stars from this maximum, even while the slider is hidden,
  // so it must be set first, as must the visibility of both.
  starSlider->maximum = float(needed);
  starSlider->node->SetActive(needed > mostStars);
  fewStars->node->SetActive(needed <= mostStars);
  FillStars(float(stars));
}

void PnlBattlePass::FillStars(float stars) {
  starSlider->Set(stars);
  if (!fewStars->node->Active()) return;
  fewStars->Show(size_t(starSlider->maximum), [stars](Node& star, size_t index) {
    std::string& picture = star.Get<Image>()->sprite;
    // The tween calls this again and again, with fractions: at 2.5 of 3, two stars are lit.
    // Comparing with the picture before lets sound and bounce come once for each star, when it
    // turns from coming to earned.
    std::string before = picture;
    picture = float(index + 1) <= stars ? "icons/star"_picture : "season/star-coming"_picture;
    if (before != "season/star-coming"_picture || picture == before) return;
    The<SoundTrigger>().PlayQuestStar_Land();
    star.place.scale = {1.6f, 1.6f};
    The<Tweens>().ScaleTo(star, {1, 1}, .3f).Eased(ease::OutBack);
  });
}

void PnlBattlePass::ShowPresentStage() {
  const BattlePassManager& season = The<BattlePassManager>();
  // On a completed road the level is -1, so the last stage's number is shown instead of 0.
  int32_t shown = season.IsBattlePassComplete() ? season.GetNumberOfWholeStages() : season.GetLevel() + 1;
  ShowStage(shown, season.GetCurrentStarForSlider(), season.GetMaxStarForSlider());
}

// Throws for a stage that has no row. The lock hangs inside the last row, not beside it, and so
// doesn't disturb this count.
BattlePassItem& PnlBattlePass::Row(int32_t stage) const {
  return *container->node->Children().at(size_t(stage))->Get<BattlePassItem>();
}

// Below the stage's row, in the last one, which is painted over all others.
Vec2 PnlBattlePass::LockPlace(int32_t stage) const {
  const Node& row = *Row(stage).node;
  const Node& last = *container->node->Children().back();
  // The lock is a child of the last row, so its place is relative to that one. With rows at -100
  // and -500, each 80 high, the first gives -100 + 500 - 40 = 360.
  return row.place.position - last.place.position - Vec2{0, row.place.size.y / 2};
}

void PnlBattlePass::PlaceLock() {
  // The rows' positions are read below, so they must be arranged before.
  Layout::ArrangeOn(*container->node);
  lock->node->MoveTo(*container->node->Children().back());
  lock->node->SetActive(reached_ > 0 || opened_);
  Vec2 roadsEnd = completeItem->Active() ? Vec2{0, -70} : Vec2{};
  // The lock stands under the last row reached. When the first stage opens there is none, and it
  // stands under row 0 from the start.
  lock->node->place.position = LockPlace(std::max(reached_ - 1, 0)) + roadsEnd;
}

void PnlBattlePass::SetScrollRect() {
  const BattlePassManager& season = The<BattlePassManager>();
  int32_t stages = season.GetNumberOfWholeStages();
  scrollRect->SetVertical(
      PlaceOnRoad(stages, season.IsBattlePassComplete() ? stages : season.GetLevel(), bool(opened_)));
}

Routine PnlBattlePass::OpenStage() {
  constexpr float fills = 2;
  // Copied, because in the first stage the player may claim during the wait, which empties
  // `opened_`.
  int32_t stage = *opened_;
  // Taken from the road, since the manager's numbers already belong to the next stage.
  int32_t needed = The<BattlePassManager>().Season()->info->info[size_t(stage)].starInNeed;
  ShowStage(stage + 1, needed, needed);
  if (isExitAllowed_) UnlockProcessForCurrentItem();
  auto fill = [this, needed](float share) { FillStars(share * float(needed)); };
  effectLevelUp->SetActive(true);
  The<Tweens>().ValueTo(*this, 0, 1, fills, fill);
  co_await Seconds(fills);
  The<Tweens>().Cancel(*this);  // its last step would come after what is shown next
  FillStars(float(needed));
  effectLevelUp->SetActive(false);
  The<SoundTrigger>().PlaySeasonStageOpen();
  if (stage > 0) co_await lock->JumpToPosition(LockPlace(stage));
  // Still false only if the call above was skipped, so the unlocking happens once. Until then no
  // touch can claim, and `opened_` is sure to hold the stage.
  if (!isExitAllowed_) UnlockProcessForCurrentItem();
  if (stage > 0) txtForStageOpen->ShowAnimation();
  ShowPresentStage();
}

// Needs `opened_`. From here on a touch of the background claims the prizes.
void PnlBattlePass::UnlockProcessForCurrentItem() {
  isExitAllowed_ = true;
  btnClose->SetActive(true);
  BattlePassItem& row = Row(*opened_);
  row.SetState(State::Claimable);
  background->SetActive(true);
  row.Celebrate();
  // The last stage has no row after it: with 10 stages, 9 + 1 isn't below 10.
  if (*opened_ + 1 < The<BattlePassManager>().GetNumberOfWholeStages()) Row(*opened_ + 1).SetState(State::Now);
}

void PnlBattlePass::OnPushBackground() {
  if (!isExitAllowed_) return;
  if (opened_) {
    Claim();
  } else {
    Hide();
  }
}

void PnlBattlePass::OnPushInfoBtn() {
  The<QuestFTUEManager>().ShowIntroductionManually();
}

void PnlBattlePass::Claim() {
  constexpr float apart = .05f;
  if (IsHiding() || !opened_) return;
  // Emptied in the same step as it is read, so a second touch can't send the prizes flying again.
  // The golden one leaves first.
  const BattlePassItem& row = Row(*std::exchange(opened_, {}));
  RewardFlight::Begin({row.specialReward->rewardScript.Get(), row.normalReward->rewardScript.Get()}, apart);
  Hide();
}

void PnlBattlePass::HideAndCleanUp() {
  Dialog::HideAndCleanUp();
  The<BattlePassManager>().SetCurrentBattlePass();  // it may have ended meanwhile
}

}  // namespace tumbro
