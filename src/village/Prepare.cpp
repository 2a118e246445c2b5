#include "village/Prepare.h"

#include "engine/play/GameData.h"
#include "engine/play/GameNews.h"
#include "platform/scene/Services.h"
#include "shell/Prepare.h"
#include "village/shamo/ShamoStore.h"

namespace tumbro {

void PrepareVillage() {
  PrepareShell();
  Services::Current().Provide<ShamoManager>(std::make_unique<ShamoStore>());
  GameNews& news = The<GameNews>();
  news.brickCleared.Add([](int32_t) {
    if (!The<GameData>().board.IsActivity()) The<TempShamoManager>().AddShamoTemp(1);
  });
  news.boardSettled.Add([](int) { The<TempShamoManager>().SendShamoTempToManager(); });
}

}  // namespace tumbro
