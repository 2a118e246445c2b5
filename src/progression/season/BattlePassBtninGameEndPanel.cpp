/*
 * Keeps the season button in step with the BattlePassManager: ShowButton runs at creation and on
 * every `changed`. With a season the button is lit and can be touched. While the time is unknown
 * it stays active but untouchable, and with a known time and no season it is switched off.
 */
#include "progression/season/BattlePassBtninGameEndPanel.h"

#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Node.h"
#include "progression/season/BattlePassManager.h"
#include "progression/season/PnlBattlePass.h"

namespace tumbro {

Type BattlePassBtninGameEndPanel::Describe() {
  using Panel = BattlePassBtninGameEndPanel;
  return Described<Panel>("BattlePassBtninGameEndPanel",
                          {Field("myRemainingTime", &Panel::myRemainingTime), Field("emblem", &Panel::emblem)},
                          {Operation("OnClick", &Panel::OnClick)});
}

void BattlePassBtninGameEndPanel::Created() {
  The<BattlePassManager>().changed.Add(*this, [this] { ShowButton(); });
  ShowButton();
}

void BattlePassBtninGameEndPanel::ShowButton() {
  const BattlePassScheduleItem* season = The<BattlePassManager>().Season();
  bool mayCome = The<TimeManager_>().GetCurrentTime().IsMinimum();  // its place is kept, so that no button jumps
  node->SetActive(season || mayCome);
  auto* group = node->Get<FadeGroup>();
  group->touchable = season;
  if (!season) return;
  The<Tweens>().FadeTo(*node, 1, .2f);
  emblem->sprite = season->Picture("emblem");
  // At the end of the countdown the manager chooses the season anew. If that brings another one or
  // none, `changed` leads back to ShowButton.
  myRemainingTime->RunTo(season->endTimeDT, [] { The<BattlePassManager>().SetCurrentBattlePass(); });
}

void BattlePassBtninGameEndPanel::Focused(bool focus) {
  LogInfo(std::string("### OnApplicationFocus ") + (focus ? "True" : "False"));
}

void BattlePassBtninGameEndPanel::OnClick() {
  PnlBattlePass::ShowBattlePathPanel();
}

}  // namespace tumbro
