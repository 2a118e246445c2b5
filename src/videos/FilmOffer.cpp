/*
 * Turns the state of a rewarded video into what an offer's button shows. Offer must come before
 * Watch, Forget and Shows, since it makes the video they use. Watch and the video's callbacks lead
 * to Show, which sets icon and wheel and hands the text to Say or Write.
 */
#include "videos/FilmOffer.h"

#include <utility>

#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"

namespace tumbro {

using Result = DORevora::ButtonResult;
using Outcome = RewardedVideo::Outcome;

Type FilmOffer::Describe() {
  return Described<FilmOffer>("FilmOffer", {Field("message", &FilmOffer::message), Field("words", &FilmOffer::words),
                                            Field("icon", &FilmOffer::icon), Field("wheel", &FilmOffer::wheel)});
}

void FilmOffer::Offer(DORevora::VideoAdsPlacement placement, DORevora::ButtonName button) {
  dialog_ = node->GetInParents<Dialog>();
  video_ = node->Add<RewardedVideo>(placement, button);
  video_->begins = [this] {
    Show(State::Open);
    if (begins) begins();
  };
  video_->missed = [this] { Show(State::Missing); };  // it begins all the same if one comes
  video_->ended = [this](Outcome outcome) {
    if (outcome == Outcome::Failed) Show(State::Missing);
    if (ended) ended(outcome);
  };
  Show(State::Open);
}

// Whoever goes away waits for no film any more.
void FilmOffer::Update() {
  // dialog_ is set in Offer alone, together with the video that Forget needs. Without a dialog
  // above the node the wait goes on.
  if (dialog_ && dialog_->IsHiding()) Forget();
}

Result FilmOffer::Watch(int32_t multiplier) {
  state_ = State::Open;  // who asks again is told again
  video_->multiplier = multiplier;
  Result result = video_->Watch();
  if (result == Result::PENDING) Show(State::Awaited);
  if (result == Result::UNAVAILABLE || result == Result::BUSY) Show(State::Missing);
  return result;
}

void FilmOffer::Show(State state) {
  if (node->Doomed()) return;
  // So tell speaks once for each change. Watch sets state_ back to Open first, which makes a
  // second Missing news again.
  bool isNews = std::exchange(state_, state) != state;
  if (icon) icon->SetActive(state != State::Awaited);
  if (wheel) wheel->SetActive(state == State::Awaited);
  if (state == State::Open) return Write("");
  std::string why = Texts::Get(state == State::Awaited ? "txt_Financial_Loading" : "txt_Financial_NoAdsAvailable");
  if (tell && isNews) tell(why);
  // While a request still waits, the message stays, as a video may yet begin.
  state == State::Missing && !video_->Waits() ? Say(why) : Write(why);
}

void FilmOffer::Say(const std::string& text) {
  constexpr double stays = 5;
  Write(text);
  // Comes after Write, which cancels all calls and would cancel this one too.
  After(stays, [this] { Show(State::Open); });
}

void FilmOffer::Write(const std::string& text) {
  CancelAllCalls();
  if (words) words->SetActive(text.empty());
  if (!message) return;
  message->node->SetActive(!text.empty());
  message->SetText(text);
  // The glow may have stopped at any shade, so the colour is set back to white before another text
  // is seen.
  The<Tweens>().Cancel(*message);
  message->colour = {1, 1, 1, 1};
  if (state_ != State::Awaited) return;
  constexpr Colour glow{1, .8156863f, .20784314f, 1};
  The<Tweens>().To(*message, message->colour, glow, .8f).Eased(ease::InSine).BackAndForth();
}

}  // namespace tumbro
