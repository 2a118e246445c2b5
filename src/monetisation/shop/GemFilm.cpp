/*
 * Pays gems for a watched film and then keeps the button shut for ten minutes. Pause is the one
 * test for that and also serves the shop's dialogs. Only a Rewarded outcome leads to
 * CongratulateAndGiveGems, which books the gems first and then lets icons fly as decoration.
 */
#include "monetisation/shop/GemFilm.h"

#include <algorithm>

#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/Rewards.h"
#include "persistence/records/RewardKind.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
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
      {Field("title", &GemFilm::title), Field("source", &GemFilm::source), Field("closes", &GemFilm::closes)},
      {Operation("Watch", &GemFilm::Watch)});
}

// Gives the time still to wait, or nothing if a film may be watched. Four minutes after the last
// film six are left; at exactly ten minutes the result is still a pause of zero.
std::optional<Ticks> GemFilm::Pause() {
  constexpr std::chrono::seconds timeSpanBetweenRewarded{600};
  DateTime now = The<TimeManager_>().GetUtcTime();
  DateTime& last = Player().watchRewardedLastTime;
  // last is a reference, so a date in the future is corrected in the player's record itself and
  // the wait cannot exceed one full pause.
  last = std::min(last, now);  // the clock has been turned back: one pause is enough all the same
  Ticks left = last + timeSpanBetweenRewarded - now;
  return left < Ticks(0) ? std::nullopt : std::optional(left);
}

void GemFilm::Created() {
  using Place = DORevora::VideoAdsPlacement;
  using Name = DORevora::ButtonName;
  using Outcome = RewardedVideo::Outcome;
  dialog_ = node->GetInParents<Dialog>();
  // Settled once at creation; it chooses the placement and button name, and later whether
  // watchRewardedInGame is set.
  inGame_ = The<BoardLock>().GameStands();
  film_ = node->Get<FilmOffer>();
  film_->Offer(inGame_ ? Place::VIDEO_IN_GAME_1 : Place::MAIN_SCREEN,
               inGame_ ? Name::ELIXIR_IN_GAME : Name::ELIXIR_HOME);
  film_->ended = [this](Outcome outcome) {
    if (outcome == Outcome::Rewarded) CongratulateAndGiveGems();
  };
  if (title) title->SetText(Texts::Format("txt_Financial_AdSuccess2", gems));
}

void GemFilm::Watch() {
  if (!Pause() && !film_->Shows() && !(dialog_ && dialog_->IsHiding())) film_->Watch();
}

// They have been paid. The counter follows as they land.
void GemFilm::LetGemsFly() {
  constexpr double counted = 1.15;
  Vec2 from = source->WorldPosition();
  RewardHitReciever* counter = RewardHitReciever::Of(RewardKind::Gem);
  // Without a gem counter on screen the icons stay around their source.
  Vec2 to = counter ? counter->GetDestinationPos() : from;
  Whim& whim = The<Whim>();
  for (int32_t i = 0; i < gems; ++i) {
    Node& gem = AddIcon(*UILoader::Instance().node, "icons/gem"_picture, from, .9f);
    gem.place.position += {whim.Range(-80.f, 80.f), whim.Range(-40.f, 40.f)};
    Fly(gem, {to, 1, ease::InSine, whim.Range(0.f, .3f), .6f});
  }
  // The delay hangs on UILoader and captures nothing of this component, so the counter is still
  // told when the dialog has closed meanwhile.
  UILoader::Instance().After(counted, [] {
    The<PlayerNews>().gemsLanding.Raise(gems, 0);
    The<PlayerNews>().stocksChanged.Raise();
  });
}

void GemFilm::CongratulateAndGiveGems() {
  Reward reward{RewardKind::Gem, gems, GemEarnedSources::RewardedAdWatched};
  Player().watchRewardedLastTime = The<TimeManager_>().GetUtcTime();  // saved along with the gems
  if (inGame_) Player().watchRewardedInGame = true;
  // Granted before any sound or flight, so the gems do not depend on the animation reaching its
  // end.
  Grant({reward});
  The<SoundTrigger>().PlayGemsEarned();
  film_->Say(Texts::Format("txt_Financial_AdSuccess2", gems));
  LetGemsFly();
  if (closes && dialog_) dialog_->Hide();
}

}  // namespace tumbro
