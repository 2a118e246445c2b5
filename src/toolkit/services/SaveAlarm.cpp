#include "toolkit/services/SaveAlarm.h"

#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/Attention.h"

namespace tumbro {

void SaveAlarm::Init() {
  The<World>().During(Phase::Tweens, [this] { Look(); });
}

void SaveAlarm::Look() {
  constexpr double spacing = 5;  // seconds
  FileSaver& saver = The<FileSaver>();
  double now = The<World>().clock.realTime;
  if (saver.Fails() && now >= retry_) {
    saver.TryAgain();
    retry_ = now + spacing;
  }
  bool fails = saver.Fails();
  if (fails == told_ || The<Scenes>().Active() == "LevelLoader" || !The<Attention>().PanelMayOpen()) return;
  told_ = fails;
  Tell(Texts::Get(fails ? "txt_SavingFails" : "txt_SavingWorks"));
}

}  // namespace tumbro
