/*
 * Imitates a video network with local films. doRequest starts a wait, Answer reports a load or a
 * failure, and Show opens a FilmHouse, which comes back through Opened and Closed. A close uses up
 * the film, so the next showing needs a new request. Init must have set callback_ before the first
 * request.
 */
#include "videos/FilmDriver.h"

#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "videos/FilmHouse.h"

namespace tumbro {
namespace {

constexpr const char* mediation = "ALMax";
constexpr const char* network = "Valley";

using Trouble = FilmNetwork::Trouble;

Trouble Present() {
  return The<FilmNetwork>().trouble;
}

}  // namespace

Type FilmNetwork::Describe() {
  using Network = FilmNetwork;
  return Described<Network>(
      "FilmNetwork", {Field("trouble", &Network::trouble), Field("rewardSeconds", &Network::rewardSeconds),
                      Field("loadSeconds", &Network::loadSeconds),
                      Field("shareWithoutFilm", &Network::shareWithoutFilm), Field("nextFilm", &Network::nextFilm)});
}

void FilmNetwork::Init() {
  const std::string& wanted = The<DeploymentSettings>().VideoTrouble;
  if (wanted.empty()) return;
  if (!TypeOf<Trouble>()->Parse(&trouble, wanted)) LogError("no network has the trouble \"" + wanted + '"');
}

void FilmDriver::doRequest() {
  constexpr float late = 30;
  if (loaded_) return;
  callback_->onRequest(*this, mediation);
  // A request under way is announced again but gets no second timer.
  if (std::exchange(requested_, true)) return;
  Vec2 usual = The<FilmNetwork>().loadSeconds;
  float seconds = Present() == Trouble::Late ? late : The<Whim>().Range(usual.x, usual.y);
  // In real time, since an open FilmHouse sets the scale of the world's clock to 0.
  The<Tweens>().Wait(host_, seconds).InRealTime().OnComplete([this] { Answer(); });
}

void FilmDriver::Answer() {
  // Cleared before the callbacks, so that a listener can ask again from within onFail.
  requested_ = false;
  // The trouble counts as it is now, not as it was at the request. With a share of .1, a draw of
  // .05 fails and .5 loads.
  loaded_ = Present() != Trouble::NoFill && The<Whim>().Unit() >= The<FilmNetwork>().shareWithoutFilm;
  loaded_ ? callback_->onLoad(*this, network) : callback_->onFail(*this, "no film");
}

bool FilmDriver::Show() {
  if (!loaded_) return false;
  busy_ = true;
  rewardMayCome_ = false;
  // Returns true all the same: the film was there, and the failure goes to the listeners.
  if (Present() == Trouble::DisplayFailure || !FilmHouse::Open(*this)) Fail();
  return true;
}

void FilmDriver::Opened() {
  playing_ = true;
  callback_->onOpen(*this, network);
}

void FilmDriver::Fail() {
  // Resets the state first, so listeners hear onClose and then onFail, without an onOpen before
  // them.
  Closed(false);
  callback_->onFail(*this, "the film can't be shown");
}

void FilmDriver::Closed(bool watched) {
  // Before any callback, so that a listener who asks finds the film over and used up.
  playing_ = busy_ = loaded_ = false;
  bool pays = watched && rewards_ && Present() != Trouble::NoReward;
  // Decides the order: normally onReward comes before onClose; with LateReward, onClose comes
  // first and the reward after rewardSeconds. In between, rewardMayCome tells the game to wait.
  rewardMayCome_ = pays && Present() == Trouble::LateReward;
  auto pay = [this] { callback_->onReward(*this, network); };
  if (pays && !rewardMayCome_) pay();
  callback_->onClose(*this, network);
  if (rewardMayCome_) The<Tweens>().Wait(host_, The<FilmNetwork>().rewardSeconds).InRealTime().OnComplete(pay);
}

}  // namespace tumbro
