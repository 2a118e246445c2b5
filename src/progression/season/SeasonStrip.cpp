/*
 * Shows how far the current stage has been filled and which prize waits at its end. It draws
 * itself once when created and again whenever the season changes or a star is earned, reading the
 * values anew from the season manager. A tap operation leads to the road.
 */
#include "progression/season/SeasonStrip.h"

#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/scene/Node.h"
#include "progression/season/BattlePassManager.h"
#include "progression/season/BattlePassRewardItem.h"
#include "progression/season/PnlBattlePass.h"

namespace tumbro {

Type SeasonStrip::Describe() {
  using S = SeasonStrip;
  return Described<S>("SeasonStrip",
                      {Field("sign", &S::sign), Field("prize", &S::prize), Field("stage", &S::stage),
                       Field("count", &S::count), Field("stars", &S::stars)},
                      {Operation("Open", &S::Open)});
}

void SeasonStrip::Created() {
  BattlePassManager& season = The<BattlePassManager>();
  season.changed.Add(*this, [this] { Show(); });
  season.starEarned.Add(*this, [this](const StarEarned&) { Show(); });
  // The events tell of later changes, so the first picture has to be drawn here.
  Show();
}

void SeasonStrip::Show() {
  const BattlePassManager& season = The<BattlePassManager>();
  int32_t present = season.GetLevel();  // none when the whole road is walked
  // The strip hides itself without a current stage, and a later event can bring it back.
  node->SetActive(present >= 0);
  if (present < 0) return;
  int32_t have = season.GetCurrentStarForSlider(), needed = season.GetMaxStarForSlider();
  sign->sprite = season.Picture("symbol");
  // The last reward of the stage is the one shown, so a stage must have at least one.
  prize->sprite = BattlePassRewardItem::PictureOf(season.RewardsOf(present).back());
  // Stages are counted from 0 but shown from 1: level 0 reads as stage 1.
  stage->SetText(Texts::Format("txt_SeasonStage", present + 1));
  count->SetText(ShownNumber(have) + "/" + ShownNumber(needed));
  // The maximum changes from stage to stage, so it is set before the value that is measured
  // against it.
  stars->maximum = float(needed);
  stars->Set(float(have));
}

void SeasonStrip::Open() {
  PnlBattlePass::ShowBattlePathPanel();
}

}  // namespace tumbro
