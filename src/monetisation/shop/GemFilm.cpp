#include "monetisation/shop/GemFilm.h"

#include <algorithm>

#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/Rewards.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "toolkit/animations/FlyingIcon.h"
#include "toolkit/animations/RewardHitReciever.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type GemFilm::Describe() {
  return Described<GemFilm>(
      "GemFilm",
      {Field("title", &GemFilm::title), Field("hint", &GemFilm::hint), Field("message", &GemFilm::message),
       Field("icon", &GemFilm::icon), Field("wheel", &GemFilm::wheel), Field("source", &GemFilm::source),
       Field("closes", &GemFilm::closes)},
      {Operation("Watch", &GemFilm::Watch)});
}

std::optional<Ticks> GemFilm::Pause() {
  constexpr std::chrono::seconds timeSpanBetweenRewarded{600};
  DateTime now = DateTime::Now();
  DateTime& last = Player().watchRewardedLastTime;
  last = std::min(last, now);  // the clock has been turned back: one pause is enough all the same
  Ticks left = last + timeSpanBetweenRewarded - now;
  return left < Ticks(0) ? std::nullopt : std::optional(left);
}

void GemFilm::Created() {
  using Place = DORevora::VideoAdsPlacement;
  using Name = DORevora::ButtonName;
  using Outcome = RewardedVideo::Outcome;
  dialog_ = node->GetInParents<Dialog>();
  inGame_ = The<BoardLock>().GameStands();
  video_ = node->Add<RewardedVideo>(inGame_ ? Place::VIDEO_IN_GAME_1 : Place::MAIN_SCREEN,
                                    inGame_ ? Name::ELIXIR_IN_GAME : Name::ELIXIR_HOME);
  video_->begins = [this] { Say(""); };
  video_->ended = [this](Outcome outcome) {
    if (outcome == Outcome::Rewarded) CongratulateAndGiveGems();
    if (outcome == Outcome::Failed) Say("txt_Financial_NoAdsAvailable");
  };
  if (title) title->SetText(Texts::Format("txt_Financial_AdSuccess2", gems));
  Say("");
}

// Whoever goes away waits for no film any more.
void GemFilm::Update() {
  if (dialog_ && dialog_->IsHiding()) video_->Forget();
}

void GemFilm::Watch() {
  using Result = DORevora::ButtonResult;
  if (Pause() || video_->Shows() || (dialog_ && dialog_->IsHiding())) return;
  Result result = video_->Watch();
  if (result == Result::PENDING) Say("txt_Financial_Loading");
  if (result == Result::UNAVAILABLE || result == Result::BUSY) Say("txt_Financial_NoAdsAvailable");
}

void GemFilm::Say(std::string_view key) {
  constexpr double stays = 5;
  bool loading = key == "txt_Financial_Loading";
  CancelAllCalls();
  The<Tweens>().Cancel(*message);
  message->colour = {1, 1, 1, 1};
  message->SetText(key.empty() ? "" : Texts::Format(key, gems));
  if (hint) hint->SetActive(key.empty());
  icon->SetActive(!loading);
  wheel->SetActive(loading);
  if (loading) {
    The<Tweens>()
        .To(*message, message->colour, Colour{1, .8156863f, .20784314f, 1}, .8f)
        .Eased(ease::InSine)
        .BackAndForth();
  } else if (!key.empty()) {
    After(stays, [this] { Say(""); });
  }
}

// They have been paid. The counter follows as they land.
void GemFilm::LetGemsFly() {
  constexpr double counted = 1.15;
  Vec2 from = source->WorldPosition();
  RewardHitReciever* counter = RewardHitReciever::Of(RewardKind::Gem);
  Vec2 to = counter ? counter->GetDestinationPos() : from;
  Whim& whim = The<Whim>();
  for (int32_t i = 0; i < gems; ++i) {
    Node& gem = AddIcon(*UILoader::Instance().node, "icons/gem"_picture, from, .9f);
    gem.place.position += {whim.Range(-80.f, 80.f), whim.Range(-40.f, 40.f)};
    Fly(gem, {to, 1, ease::InSine, whim.Range(0.f, .3f), .6f});
  }
  UILoader::Instance().After(counted, [] {
    The<PlayerNews>().gemsLanding.Raise(gems, 0);
    The<PlayerNews>().stocksChanged.Raise();
  });
}

void GemFilm::CongratulateAndGiveGems() {
  Reward reward{RewardKind::Gem, gems, GemEarnedSources::RewardedAdWatched};
  Player().watchRewardedLastTime = DateTime::Now();  // saved along with the gems
  if (inGame_) Player().watchRewardedInGame = true;
  Grant({reward});
  The<SoundTrigger>().PlayGemsEarned();
  Say("txt_Financial_AdSuccess2");
  LetGemsFly();
  if (closes && dialog_) dialog_->Hide();
}

}  // namespace tumbro
