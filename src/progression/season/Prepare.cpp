/*
 * Hooks the season into the game's other services. The payers for masks, scepters and season stars
 * are registered first, because building the schedule after them may bring rewards of those kinds.
 * Then come the running season for the board, the components that templates can hold, the home
 * button and the listener that opens the road when a stage is reached. The season's advertiser and
 * the level loader's backgrounds are fetched last, so the advertiser finds the schedule and the
 * templates already in place.
 */
#include "progression/season/Prepare.h"

#include <algorithm>

#include "hud/display/shaman/Shaman.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "progression/season/BattlePassBtninGameEndPanel.h"
#include "progression/season/BattlePassManager.h"
#include "progression/season/BattlePassSchedule.h"
#include "progression/season/LevelLoaderBackgroundManager.h"
#include "progression/season/PnlBattlePass.h"
#include "progression/season/SeasonLook.h"
#include "progression/season/SeasonPanels.h"
#include "progression/season/SeasonStrip.h"
#include "shell/home/HomePlaces.h"

namespace tumbro {
namespace {

using Record = Rewards::Record;

// For a mask the reward's amount is its index, not a count. An index that is already unlocked
// isn't added twice, but the mask is still put on.
Record GiveMask(const Reward& mask) {
  UserPref& player = Player();
  auto& open = player.shamanMaskIndexesUnlocked;
  if (std::find(open.begin(), open.end(), mask.amount) == open.end()) open.push_back(mask.amount);
  player.shamanMaskIndex = mask.amount;
  The<ShamanRanking>().WearMask();
  return Record::Player;
}

}  // namespace

void PrepareSeason() {
  Rewards& rewards = The<Rewards>();
  rewards.Know(RewardKind::Mask, GiveMask);
  rewards.Know(RewardKind::Scepter, [](const Reward&) {
    The<ShamanSkillManager>().ChooseScepter(ScepterType::golden);  // every game of a season begins with it anyway
    return Record::SavedByPayer;
  });
  rewards.Know(RewardKind::SeasonStar, [](const Reward& stars) {
    BattlePassManager& season = The<BattlePassManager>();
    // Stars are given one at a time, so that completion is checked before the next one. With 5
    // stars to give and the road complete after 2, the loop stops there and the other 3 lapse.
    for (int32_t star = 0; star < stars.amount && !season.IsBattlePassComplete(); star++) season.IncreaseCurrentStar();
    return Record::SavedByPayer;
  });
  The<BattlePassSchedule_>();  // its roads may bring all that somebody can give
  Services::Current().Provide<RunningSeason>(std::make_unique<SeasonForBoard>());
  The<Templates>()
      .Know<BattlePassBtninGameEndPanel, BattlePassItem, BattlePassLock, BattlePassPrize, BattlePassRewardItem,
            PnlBattlePass, SeasonAdvertiserPanel, SeasonLook, SeasonOverPanel, SeasonStrip>();
  The<HomePlaces>().Add(HomePlace::Left, 10, "progression/SeasonButton"_template);
  The<BattlePassManager>().stageReached.Add([](int32_t stage) { PnlBattlePass::ShowBattlePathPanel(stage); });
  The<SeasonAdvertiser>();
  The<LevelLoaderBackgroundManager>();
}

}  // namespace tumbro
