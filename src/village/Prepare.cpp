#include "village/Prepare.h"

#include "engine/play/GameData.h"
#include "engine/play/GameNews.h"
#include "persistence/Rewards.h"
#include "platform/scene/Services.h"
#include "shell/Prepare.h"
#include "village/shamo/ShamoStore.h"

namespace tumbro {

void PrepareVillage() {
  PrepareShell();
  Services::Current().Provide<ShamoManager>(std::make_unique<ShamoStore>());
  The<Rewards>().Know(RewardKind::Shamo, [](const Reward& reward) {
    bool ofGame = reward.source == GemEarnedSources::RunningGame;
    The<ShamoManager>().AddShamo(reward.amount, shamo_type::red, !ofGame, {}, true);
    return Rewards::Record::SavedByPayer;
  });
  The<GameNews>().brickCleared.Add([](int32_t) {
    GameData& game = The<GameData>();
    if (!game.board.IsActivity()) game.Earn({RewardKind::Shamo, 1, GemEarnedSources::RunningGame});
  });
}

}  // namespace tumbro
