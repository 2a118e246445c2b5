/*
 * Decides when the season speaks up by itself: the advert for a coming season, the farewell to a
 * finished one, and the road for a completed stage that wasn't shown. Events of the season manager
 * leave marks in the preferences, and later events, scene loads and a timer look at those marks.
 * Whatever is found due waits for its turn with the reward coordinator and is checked again or
 * cleared when that turn comes. The host component outlives scenes, so waiting goes on across a
 * scene change.
 */
#include "progression/season/SeasonPanels.h"

#include "hud/display/shaman/Masks.h"
#include "persistence/Player.h"
#include "persistence/records/RewardKind.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/files/Preferences.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"
#include "progression/season/BattlePassManager.h"
#include "progression/season/SeasonLook.h"
#include "toolkit/services/CommonTools.h"

namespace tumbro {
namespace {

using Turn = RewardCoordinator::State;

// Both survive a kill; 0: none.
constexpr const char* unseenStage = "unseenSeasonStage";  // counted from 1
constexpr const char* unseenEnd = "unseenSeasonEnd";      // the season's id

// Saving follows at once, since a value that is merely set could be lost when the game is killed.
void Keep(const char* key, int32_t value) {
  The<Preferences>().SetInt(key, value);
  The<Preferences>().Save();
}

DateTime Now() {
  return The<TimeManager_>().GetCurrentTime();
}

}  // namespace

// Has no behaviour of its own. The advertiser isn't a component, so this gives its timers and its
// waiting turns something to belong to.
class SeasonAdvertiser::Host final : public Component {};

Type SeasonAdvertiserPanel::Describe() {
  return Described<SeasonAdvertiserPanel>(
      "SeasonAdvertiserPanel", {Field("remainingTime", &SeasonAdvertiserPanel::remainingTime)}, {}, TypeOf<Dialog>());
}

// Must be called after opening, because the node's look and the countdown are bound by then. The
// countdown runs to the season's start, not to its end.
void SeasonAdvertiserPanel::Initialize(const BattlePassScheduleItem& season) {
  node->Get<SeasonLook>()->Show(season);
  remainingTime->RunTo(season.startTimeDT);
}

Type SeasonOverPanel::Describe() {
  return Described<SeasonOverPanel>(
      "SeasonOverPanel", {Field("farewell", &SeasonOverPanel::farewell), Field("shaman", &SeasonOverPanel::shaman)}, {},
      TypeOf<Dialog>());
}

void SeasonOverPanel::Initialize(const BattlePassScheduleItem& season) {
  node->Get<SeasonLook>()->Show(season);
  bool last = The<BattlePassSchedule_>().IsLast(season);  // the others promise a new one
  // The schedule's last season uses the key txt_SeasonOver_last, any other one its theme.
  farewell->SetText(Texts::Get("txt_SeasonOver_" + (last ? "last" : season.theme)));
  Reward prize = season.LastPrize();
  // For a prize of another kind the shaman keeps the look the panel gives him.
  if (prize.kind == RewardKind::Mask) WearMask(*shaman, prize.amount);
  shaman->Play("wave");
  for (const char* next : {"wave", "wave", "idle"}) shaman->Queue(next);
}

void SeasonAdvertiser::Init() {
  constexpr double often = 5;
  host_ = The<World>().Kept().Add("SeasonAdvertiser").Add<Host>();
  BattlePassManager& season = The<BattlePassManager>();
  // Only the id is kept here. The farewell itself is opened from the changed event below, which
  // may also come in a later run.
  season.seasonOver.Add([](const BattlePassScheduleItem& over) { Keep(unseenEnd, over.id); });
  season.changed.Add([this] {
    TellOfLastSeason();
    RemindOfMissedStage();
    CheckForShowAd();
  });
  season.starEarned.Add([this](const StarEarned& earned) {
    if (earned.completed) KeepUnseenStage(earned.completed);
  });
  // Whoever raises this event is about to show the road, so the mark goes. That includes the
  // reminder below, which therefore doesn't come back after it has been heard.
  season.stageReached.Add([this](int32_t) { KeepUnseenStage({}); });
  The<Scenes>().onLoaded.Add([this] { RemindOfMissedStage(); });
  host_->Every(often, [this] {
    // The timer stays quiet in scenes whose name begins with LevelCommon, so that no advert is
    // queued during a level.
    if (!The<Scenes>().Active().starts_with("LevelCommon")) CheckForShowAd();
  });
}

void SeasonAdvertiser::WaitForAppropriateTime(Turn turn, std::function<void()> open) {
  LogInfo("### Season Wait :" + TypeOf<Turn>()->Print(&turn) + " scene:" + The<Scenes>().Active());
  RewardCoordinator::OpenInTurn(*host_, turn, std::move(open));
}

// Once a day, in the week before it begins.
void SeasonAdvertiser::CheckForShowAd() {
  // Without this the timer would queue the same advert again every five seconds while it waits.
  if (RewardCoordinator::Waits(*host_, Turn::seasonAdvertiser)) return;
  DateTime last = Player().lastDateOfSeasonAds;
  if (!RewardCoordinator::IsDueToday(last) || !The<BattlePassSchedule_>().GetSeasonAd(Now())) return;
  LogInfo("### Season ad : current:" + Now().ToText() + ", next day:" + CommonTools::GetNextBaseDay(last).ToText());
  LogInfo("### Season ShowSeasonAdvertisement start wait");
  WaitForAppropriateTime(Turn::seasonAdvertiser, [this] { ShowSeasonAdvertisement(); });
}

void SeasonAdvertiser::ShowSeasonAdvertisement() {
  // Looked up again, since the wait may have been long. When there is nothing left to advertise,
  // the turn has to be handed back or it would stay taken.
  const BattlePassScheduleItem* season = The<BattlePassSchedule_>().GetSeasonAd(Now());
  if (!season) return RewardCoordinator::OnClosePanel(Turn::seasonAdvertiser);  // it has begun meanwhile
  const std::string address = "progression/pnlSeasonAdvertiser"_template;
  LogInfo("### Season ShowSeasonAdvertisement continue.. address: " + address);
  LogInfo("### Season ShowSeasonAdvertisement push dialog");
  auto* panel = DialogInTurn::Open<SeasonAdvertiserPanel>(address, Turn::seasonAdvertiser);
  if (!panel) return LogError("There is a problem in loading the seasonAdsPanel");
  panel->Initialize(*season);
  // The date is written once the panel is really open. An advert that never got its turn is still
  // due on the same day.
  Player().lastDateOfSeasonAds = Now();
  SavePlayer();
}

void SeasonAdvertiser::TellOfLastSeason() {
  constexpr double thresholdForSayGoodbye = 15 * 24 * 3600;
  // Zero or an id that the schedule doesn't know ends the matter here.
  const BattlePassScheduleItem* season = The<BattlePassSchedule_>().Find(The<Preferences>().GetInt(unseenEnd));
  if (!season) return;
  double since = Seconds(Now() - season->endTimeDT);
  // The limit is 1,296,000 seconds. A season that ended 16 days ago lies 1,382,400 seconds back
  // and gets no farewell; a negative value means that its end hasn't come yet by the current
  // clock. The mark is left as it is in both cases.
  if (since < 0 || since > thresholdForSayGoodbye) return;
  // The pointer is held until the turn comes, so the schedule must keep this item in place
  // meanwhile.
  WaitForAppropriateTime(Turn::seasonEnd, [season] {
    auto* panel = DialogInTurn::Open<SeasonOverPanel>("progression/pnlSeasonIsOver"_template, Turn::seasonEnd);
    if (!panel) return;
    panel->Initialize(*season);
    // Cleared after the panel has opened, so a kill during the wait brings the farewell again in a
    // later run.
    Keep(unseenEnd, 0);
  });
}

std::optional<int32_t> SeasonAdvertiser::UnseenStage() const {
  const BattlePassManager& season = The<BattlePassManager>();
  // The stage is kept as its index plus one, which equals the number of stages completed. After
  // stage 2 the mark is 3 and the level is 3, so they match and 2 is returned. On a finished road
  // there is no current level to compare with, hence the number of whole stages.
  int32_t completed = season.IsBattlePassComplete() ? season.GetNumberOfWholeStages() : season.GetLevel();
  int32_t unseen = The<Preferences>().GetInt(unseenStage);
  if (unseen == 0 || unseen != completed) return {};  // of another season, or another player
  return unseen - 1;
}

void SeasonAdvertiser::KeepUnseenStage(std::optional<int32_t> stage) {
  Keep(unseenStage, stage ? *stage + 1 : 0);
}

void SeasonAdvertiser::RemindOfMissedStage() {
  constexpr double arriving = 1.5;
  // The stage is looked at twice, here and when the turn comes, because it may have been shown in
  // between.
  if (UnseenStage()) host_->After(arriving, [this] { ShowMissedStage(); });
}

void SeasonAdvertiser::ShowMissedStage() {
  constexpr auto slot = Turn::seasonPurchase;
  RewardCoordinator::OpenInTurn(*host_, slot, [this] {
    // Giving the turn back first matters, as the listeners run within the raise. If two reminders
    // were queued, the first one's raise clears the mark and the second finds nothing.
    RewardCoordinator::OnClosePanel(slot);  // once the road is open, nothing else opens over it
    if (auto stage = UnseenStage()) The<BattlePassManager>().stageReached.Raise(*stage);
  });
}

}  // namespace tumbro
