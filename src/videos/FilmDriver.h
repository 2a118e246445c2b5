// The game's own network: short films of the valley, shown in the FilmHouse. Nobody outside the game is asked for
// anything. It behaves like any network: takes its time, and sometimes has nothing to show.
#pragma once
#include <array>

#include "platform/base/Describe.h"
#include "platform/base/Geometry.h"
#include "videos/WrappedDriver.h"

namespace tumbro {

// How the network behaves. The deployment settings and the driver can make it fail in every way that networks do.
struct FilmNetwork {
  enum class Trouble { None, NoFill, Late, DisplayFailure, NoReward, LateReward };

  Trouble trouble = Trouble::None;
  float rewardSeconds = .3f;  // with LateReward: from the close of the film to its reward
  Vec2 loadSeconds{1, 3};
  float shareWithoutFilm = .1f;
  int nextFilm = 0;

  void Init();
  static Type Describe();
};
inline auto Names(FilmNetwork::Trouble*) {
  return std::array{"None", "NoFill", "Late", "DisplayFailure", "NoReward", "LateReward"};
}

class FilmDriver final : public BaseDriver {
 public:
  FilmDriver(Component& host, bool rewards) : host_(host), rewards_(rewards) {}

  void Init(AdsCallback& callback) override { callback_ = &callback; }
  void doRequest() override;
  bool isLoaded() override { return loaded_; }
  bool isBusy() override { return busy_; }
  bool isPlaying() override { return playing_; }
  bool Show() override;
  bool rewardMayCome() override { return rewardMayCome_; }

  // The house tells how it goes.
  void Opened();
  void Closed(bool watched);

 private:
  void Answer();
  void Fail();

  Component& host_;
  bool rewards_;
  AdsCallback* callback_ = nullptr;
  bool requested_ = false;
  bool loaded_ = false;
  bool busy_ = false;
  bool playing_ = false;
  bool rewardMayCome_ = false;
};

}  // namespace tumbro
