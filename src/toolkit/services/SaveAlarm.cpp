/*
 * Polls the file saver and opens a warning dialog when its state differs from what the player was
 * last told. While saving fails, Look also retries by itself, at intervals that grow with the cost
 * of an attempt.
 */
#include "toolkit/services/SaveAlarm.h"

#include <chrono>

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/DialogInfo.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {

void SaveAlarm::Init() {
  The<World>().During(Phase::Tweens, [this] { Look(); });
}

void SaveAlarm::Look() {
  constexpr double spacing = 5, untilSceneStands = 1;  // seconds
  constexpr int longer = 100;                          // than it takes: a damaged disk answers after seconds
  FileSaver& saver = The<FileSaver>();
  double now = The<World>().clock.realTime;
  if (saver.Fails() && now >= retry_) {
    auto begin = std::chrono::steady_clock::now();
    saver.TryAgain();
    std::chrono::duration<double> took = std::chrono::steady_clock::now() - begin;
    // A retry of .02 seconds gives a wait of 7, one of 2 seconds gives 205, so retries take less
    // than a hundredth of the time.
    retry_ = now + spacing + longer * took.count();
  }
  // Asked again because the retry above may just have succeeded.
  bool fails = saver.Fails();
  if (fails == told_ || !The<Attention>().WarningMayOpen()) return;
  const Scenes& scenes = The<Scenes>();
  if (scenes.Active() == "LevelLoader" || scenes.SinceLoaded() < untilSceneStands) return;
  auto* warning = UILoader::Instance().PushDialog<DialogInfo>("toolkit/Warning"_template);
  if (!warning) return;
  warning->SetText(Texts::Get(fails ? "txt_SavingFails" : "txt_SavingWorks"));
  warning->AddOnHideCompleteAction([this, fails] { told_ = fails; });  // not if it went with its scene
}

}  // namespace tumbro
