/*
 * Plays a film over the stopped game and tells its FilmDriver how it ended. Open makes the house
 * from a template; Update waits for the pictures, begins the film and then counts its seconds
 * down; Close gives the game back and fades the house out. Two pointers hold the state: driver_ is
 * set until the outcome has been told, film_ once a film has begun.
 */
#include "videos/FilmHouse.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Pictures.h"
#include "platform/paint/Screen.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "platform/sound/Sounds.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/sound/SoundTrigger.h"
#include "videos/FilmDriver.h"

namespace tumbro {
namespace {

bool SceneShows(const std::string& group) {
  const auto& groups = The<Scenes>().Groups();
  return std::find(groups.begin(), groups.end(), group) != groups.end();
}

}  // namespace

Type FilmCue::Describe() {
  return Described<FilmCue>(
      "FilmCue", {Field("at", &FilmCue::at), Field("until", &FilmCue::until), Field("sound", &FilmCue::sound),
                  Field("funny", &FilmCue::funny), Field("shake", &FilmCue::shake)});
}

// Grows from three tenths of the node's own scale, which must be read before it is changed: a node
// of scale 2 starts at .6 and reaches 2 after .22 seconds.
void FilmCue::Begin() {
  constexpr float growing = .22f;
  node->SetActive(true);
  Vec2 size = node->place.scale;
  node->place.scale = size * .3f;
  The<Tweens>().ScaleTo(*node, size, growing).Eased(ease::OutBack).InRealTime();
  The<SoundTrigger>().LoadAndPlay(sound);
}

Type FilmHouse::Describe() {
  using House = FilmHouse;
  return Described<House>(
      "FilmHouse",
      {Field("pictures", &House::pictures), Field("films", &House::films), Field("content", &House::content),
       Field("screen", &House::screen), Field("question", &House::question), Field("audience", &House::audience),
       Field("reward", &House::reward), Field("seconds", &House::seconds), Field("ring", &House::ring)},
      {Operation("AskToLeave", &House::AskToLeave), Operation("WatchOn", &House::WatchOn),
       Operation("Leave", &House::Leave)});
}

bool FilmHouse::Open(FilmDriver& driver) {
  Node* made = UILoader::LoadUIStatic("videos/House"_template);
  auto* house = made ? made->Get<FilmHouse>() : nullptr;
  // Update does nothing until this is set. Without a house the result is false, which
  // FilmDriver::Show turns into a failed display.
  if (house) house->driver_ = &driver;
  return house;
}

void FilmHouse::BecameEnabled() {
  content->SetActive(false);
  // The old speed is kept for LetGameGoOn. With the clock at 0, what moves in here has to run in
  // real time.
  gameSpeed_ = std::exchange(node->world.clock.scale, 0);
  The<BoardLock>().Hold(*this);
  The<Screen>().watched = true;
  // The back button never leaves by itself: it raises the question, and with the question open it
  // goes on with the film.
  BackButtonAction::SingleInstance().SetOverrideAction(*this,
                                                       [this] { question->Active() ? WatchOn() : AskToLeave(); });
  for (const std::string& group : pictures) {
    // Groups that a scene shows are left out here and in BecameDisabled, which would otherwise
    // take them from that scene.
    if (!SceneShows(group)) The<Pictures>().LoadInBackground(group);
  }
}

void FilmHouse::Begin() {
  int& next = The<FilmNetwork>().nextFilm;
  // The films take turns: with three of them, number 7 plays the one at index 1. The list must not
  // be empty, because of the division.
  Node& film = The<Templates>().Make(films[size_t(next) % films.size()], *screen);
  ++next;
  film_ = film.GetBelow<Rig>();
  content->SetActive(true);
  Playback& playback = film_->Play("film");
  for (FilmCue* cue : film.AllBelow<FilmCue>(true)) {
    // Hidden until its moment; FilmCue::Begin switches it on.
    cue->node->SetActive(false);
    playback.At(cue->at, [this, cue, &film] {
      cue->Begin();
      if (cue->funny) Laugh();
      if (cue->shake > 0) The<Tweens>().ShakePosition(film, {cue->shake, cue->shake}, .5f).InRealTime();
    });
    // With 0 no end is scheduled for the cue.
    if (cue->until > 0) playback.At(cue->until, [cue] { cue->End(); });
  }
  left_ = length_ = film_->SecondsOf("film");
  // Last, so that whoever hears of the opening finds the film running and its length known.
  driver_->Opened();
}

// The ears first.
void FilmHouse::Laugh() {
  constexpr float up = .09f;
  The<Tweens>().MoveBy(*audience, {0, 10}, up).Eased(ease::OutQuad).BackAndForth(6).InRealTime();
}

void FilmHouse::Update() {
  if (!driver_) return;
  if (!film_) {
    if (The<Pictures>().Progress() < 1) return;
    try {
      return Begin();
    } catch (const BadTemplate& error) {
      LogError(error.what());
      // The driver hears of a close without a reward, and the game goes on instead of waiting for
      // a film that can't be made.
      return Close(false);
    }
  }
  // realDelta, because the game's clock stands still; times the film's speed, so that the
  // countdown stops with the film. From 14.2, a frame of .5 leaves 13.7, shown as 14.
  left_ = std::max(0.f, left_ - node->world.clock.realDelta * film_->speed);
  seconds->SetText(std::to_string(int(std::ceil(left_))));
  ring->fill = left_ / length_;
  // The comparison is exact because max has cut the rest to 0.
  if (left_ == 0) Close(true);
}

// The time in which nobody watched has passed with this frame.
void FilmHouse::LateUpdate() {
  // Update has already counted with the speed of the frame before, so the frame in which the
  // question closes still costs nothing.
  if (film_) film_->speed = paused_ || question->Active() ? 0 : 1;
}

void FilmHouse::Paused(bool paused) {
  paused_ = paused;
  // Stops at once but doesn't restart here. The first Update after a pause thus still multiplies
  // by 0, however long its realDelta is.
  if (film_ && paused) film_->speed = 0;
}

void FilmHouse::AskToLeave() {
  // Nothing to leave while the pictures load or once the house is closing.
  if (!driver_ || !film_) return;
  question->SetActive(true);
  The<Sounds>().StopAllEffects();
}

void FilmHouse::WatchOn() {
  question->SetActive(false);
}

void FilmHouse::Close(bool watched) {
  constexpr float leaving = .3f;
  // The outcome is told once: later calls, such as the one from BecameDisabled, end here.
  if (!driver_) return;
  // Before the driver is told, so that listeners find the game running and what they do to its
  // speed isn't overwritten.
  LetGameGoOn();
  // Emptied before the call, so that a listener who brings the house down doesn't cause a second
  // report.
  std::exchange(driver_, nullptr)->Closed(watched);
  auto* group = node->Get<FadeGroup>();
  // The game can be touched again while the house still fades.
  group->touchable = group->blocksTouches = false;
  question->SetActive(false);
  if (watched) The<Tweens>().ScaleTo(*reward, {1.8f, 1.8f}, leaving).Eased(ease::OutBack).InRealTime();
  The<Tweens>().To(*group, group->alpha, 0, leaving).Eased(ease::InQuad).InRealTime().OnComplete([this] {
    node->world.Destroy(*node);
  });
}

void FilmHouse::LetGameGoOn() {
  float& speed = node->world.clock.scale;
  // A speed that somebody else has set meanwhile stays. If the game already stood when the film
  // came, gameSpeed_ is 0 and it goes on standing.
  if (speed == 0) speed = gameSpeed_;
  The<BoardLock>().Release(*this);
  The<Screen>().watched = false;
  BackButtonAction::SingleInstance().DeleteOverrideAction(*this);
}

void FilmHouse::BecameDisabled() {  // perhaps with its scene, in the middle of a film
  // Without this, a house that goes with its scene would leave the driver busy, the board locked
  // and the clock at 0. After an ordinary close it does nothing, and only the pictures are
  // dropped.
  Close(false);
  for (const std::string& group : pictures) {
    if (!SceneShows(group)) The<Pictures>().DropGroup(group);
  }
}

}  // namespace tumbro
