#include "progression/season/BattlePassBtninGameEndPanel.h"

#include "platform/scene/Node.h"
#include "platform/scene/Services.h"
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
  node->SetActive(season);
  if (!season) return;
  emblem->sprite = season->Picture("emblem");
  myRemainingTime->RunTo(season->endTimeDT, [] { The<BattlePassManager>().SetCurrentBattlePass(); });
}

void BattlePassBtninGameEndPanel::OnClick() {
  PnlBattlePass::ShowBattlePathPanel();
}

}  // namespace tumbro
