#include "progression/season/SeasonPanels.h"

#include "persistence/Player.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Named.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"
#include "progression/season/BattlePassManager.h"
#include "progression/season/SeasonLook.h"

namespace tumbro {
namespace {

using Turn = RewardCoordinator::State;

DateTime Now() {
  return The<TimeManager_>().GetCurrentTime();
}

}  // namespace

class SeasonAdvertiser::Host final : public Component {};

Type SeasonAdvertiserPanel::Describe() {
  return Described<SeasonAdvertiserPanel>(
      "SeasonAdvertiserPanel", {Field("remainingTime", &SeasonAdvertiserPanel::remainingTime)}, {}, TypeOf<Dialog>());
}

void SeasonAdvertiserPanel::Initialize(const BattlePassScheduleItem& season) {
  node->Get<SeasonLook>()->Show(season);
  remainingTime->RunTo(season.startTimeDT);
}

Type SeasonOverPanel::Describe() {
  return Described<SeasonOverPanel>("SeasonOverPanel", {Field("farewell", &SeasonOverPanel::farewell)}, {},
                                    TypeOf<Dialog>());
}

void SeasonOverPanel::Initialize(const BattlePassScheduleItem& season) {
  node->Get<SeasonLook>()->Show(season);
  farewell->SetText(Texts::Get("txt_SeasonOver_" + season.theme));
}

void SeasonAdvertiser::Init() {
  constexpr double often = 5, arriving = 1.5;
  host_ = The<World>().Kept().Add("SeasonAdvertiser").Add<Host>();
  BattlePassManager& season = The<BattlePassManager>();
  season.seasonOver.Add([this](const BattlePassScheduleItem& over) { ShowSeasonEndPanel(over); });
  season.changed.Add([this] {
    unseenStage_.reset();
    CheckForShowAd();
  });
  season.starEarned.Add([this](const StarEarned& earned) {
    if (earned.completed) unseenStage_ = earned.completed;
  });
  season.stageReached.Add([this](int32_t) { unseenStage_.reset(); });
  The<Scenes>().onLoaded.push_back([this] {
    if (unseenStage_) host_->After(arriving, [this] { ShowMissedStage(); });
  });
  host_->Every(often, [this] {
    if (The<Scenes>().Active() != "LevelCommonScene") CheckForShowAd();
  });
}

// Once a day, in the week before it begins.
void SeasonAdvertiser::CheckForShowAd() {
  bool due = RewardCoordinator::IsDueToday(Player().lastDateOfSeasonAds);
  if (!due || adWaits_ || !The<BattlePassSchedule_>().GetSeasonAd(Now())) return;
  adWaits_ = true;
  RewardCoordinator::OpenInTurn(*host_, Turn::seasonAdvertiser, [this] { ShowSeasonAdvertisement(); });
}

void SeasonAdvertiser::ShowSeasonAdvertisement() {
  adWaits_ = false;
  const BattlePassScheduleItem* season = The<BattlePassSchedule_>().GetSeasonAd(Now());
  if (!season) return RewardCoordinator::OnClosePanel(Turn::seasonAdvertiser);  // it has begun meanwhile
  auto* panel =
      DialogInTurn::Open<SeasonAdvertiserPanel>("progression/pnlSeasonAdvertiser"_template, Turn::seasonAdvertiser);
  if (!panel) return;
  panel->Initialize(*season);
  Player().lastDateOfSeasonAds = Now();
  SavePlayer();
}

void SeasonAdvertiser::ShowSeasonEndPanel(const BattlePassScheduleItem& season) {
  constexpr double thresholdForSayGoodbye = 15 * 24 * 3600;
  if (Seconds(Now() - season.endTimeDT) > thresholdForSayGoodbye) return;
  RewardCoordinator::OpenInTurn(*host_, Turn::seasonEnd, [&season] {
    auto* panel = DialogInTurn::Open<SeasonOverPanel>("progression/pnlSeasonIsOver"_template, Turn::seasonEnd);
    if (panel) panel->Initialize(season);
  });
}

void SeasonAdvertiser::ShowMissedStage() {
  constexpr auto slot = Turn::seasonPurchase;
  RewardCoordinator::OpenInTurn(*host_, slot, [this] {
    RewardCoordinator::OnClosePanel(slot);  // once the road is open, nothing else opens over it
    if (unseenStage_) The<BattlePassManager>().stageReached.Raise(*unseenStage_);
  });
}

}  // namespace tumbro
