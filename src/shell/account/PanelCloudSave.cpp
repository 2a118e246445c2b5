/*
 * Carries one question to the player and one answer back. Ask loads the canvas and hands the
 * callback to init, which fills in the cloud's figures and hides all steps; Update opens the first
 * step when The<Attention> allows it. Choose leads to the confirming step, and btnConfirm gives
 * the answer. The callback is taken out of its member wherever the panel calls it, so one question
 * gets one answer, even though closing also leads to Destroyed.
 */
#include "shell/account/PanelCloudSave.h"

#include <utility>

#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"

namespace tumbro {

Type PanelCloudSave::Describe() {
  using Panel = PanelCloudSave;
  return Described<Panel>(
      "PanelCloudSave",
      {Field("dialogStep1", &Panel::dialogStep1), Field("dialogStep2", &Panel::dialogStep2),
       Field("dialogStep3succ", &Panel::dialogStep3succ), Field("dialogStep3fail", &Panel::dialogStep3fail),
       Field("txtCloudGems", &Panel::txtCloudGems), Field("txtCloudHighscoreClassic", &Panel::txtCloudHighscoreClassic),
       Field("txtCloudHighScoreWinter", &Panel::txtCloudHighScoreWinter), Field("txtCloudRank", &Panel::txtCloudRank),
       Field("txtLocalGems", &Panel::txtLocalGems), Field("txtLocalHighscoreClassic", &Panel::txtLocalHighscoreClassic),
       Field("txtLocalHighScoreWinter", &Panel::txtLocalHighScoreWinter), Field("txtLocalRank", &Panel::txtLocalRank),
       Field("txtConfirmGems", &Panel::txtConfirmGems),
       Field("txtConfirmHighscoreClassic", &Panel::txtConfirmHighscoreClassic),
       Field("txtConfirmHighScoreWinter", &Panel::txtConfirmHighScoreWinter),
       Field("txtConfirmRank", &Panel::txtConfirmRank)},
      {Operation("btnUseCloud", &Panel::btnUseCloud), Operation("btnUseLocal", &Panel::btnUseLocal),
       Operation("btnCancel", &Panel::btnCancel), Operation("btnConfirm", &Panel::btnConfirm),
       Operation("btnClose", &Panel::btnClose)});
}

void PanelCloudSave::init(const UserPref& cloudData, Callback answered) {
  callback = std::move(answered);
  txtCloudGems->SetText(ShownNumber(cloudData.gems));
  txtCloudHighscoreClassic->SetText(ShownNumber(cloudData.userHighScore));
  txtCloudHighScoreWinter->SetText(ShownNumber(cloudData.userHighScore_Winter));
  txtCloudRank->SetText(ShownNumber(cloudData.shamanRank));
  waits_ = true;
  // An empty Ref equals none of the four steps, so all of them are hidden until Open.
  Show({});
}

void PanelCloudSave::Update() {
  // Asked on each update while the panel waits. Open clears waits_, so the panel opens once and
  // doesn't jump back to the first step later.
  if (waits_ && The<Attention>().PanelMayOpen()) Open();
}

void PanelCloudSave::Open() {
  waits_ = false;
  The<BoardLock>().Hold(*this);
  // In the confirming step the back button returns to the choice; in the others it closes the
  // panel, which counts as no choice if none was confirmed.
  BackButtonAction::SingleInstance().SetOverrideAction(*this,
                                                       [this] { dialogStep2->Active() ? btnCancel() : btnClose(); });
  // Read now and not in init, because the player may have gone on playing while the panel waited.
  // The cloud's figures stay those that init was given.
  const UserPref& localData = Player();
  txtLocalGems->SetText(ShownNumber(localData.gems));
  txtLocalHighscoreClassic->SetText(ShownNumber(localData.userHighScore));
  txtLocalHighScoreWinter->SetText(ShownNumber(localData.userHighScore_Winter));
  txtLocalRank->SetText(ShownNumber(localData.shamanRank));
  Show(dialogStep1);
}

void PanelCloudSave::Started() {
  node->MoveTo(node->world.Kept());
}

void PanelCloudSave::Choose(bool fromCloud) {
  useCloud = fromCloud;
  // Copies the shown texts, so the player confirms exactly what was compared. With 120 gems in the
  // cloud and 80 here, btnUseLocal puts the text for 80 into txtConfirmGems.
  txtConfirmGems->SetText((fromCloud ? txtCloudGems : txtLocalGems)->text);
  txtConfirmHighscoreClassic->SetText((fromCloud ? txtCloudHighscoreClassic : txtLocalHighscoreClassic)->text);
  txtConfirmHighScoreWinter->SetText((fromCloud ? txtCloudHighScoreWinter : txtLocalHighScoreWinter)->text);
  txtConfirmRank->SetText((fromCloud ? txtCloudRank : txtLocalRank)->text);
  Show(dialogStep2);
}

void PanelCloudSave::Show(const Ref<Node>& step) {
  for (auto& each : {dialogStep1, dialogStep2, dialogStep3succ, dialogStep3fail}) each->SetActive(each == step);
}

void PanelCloudSave::btnConfirm() {
  // The answer must go out before btnClose: the destruction would otherwise find the callback
  // still set and report that nothing was chosen.
  if (auto answer = std::exchange(callback, {})) answer(useCloud);
  btnClose();
}

void PanelCloudSave::btnClose() {
  node->world.Destroy(*node);
}

void PanelCloudSave::Destroyed() {
  // Reached with a callback only if nothing was confirmed, whatever destroyed the panel. The empty
  // answer keeps the asker from waiting forever.
  if (auto answer = std::exchange(callback, {})) answer({});  // no choice
}

void CloudSavePanels::Ask(const UserPref& cloud, PanelCloudSave::Callback answered) {
  Node* canvas = UILoader::LoadUIStatic(UIPrefabs::canvasCloudSave);
  auto* panel = canvas ? canvas->GetBelow<PanelCloudSave>(true) : nullptr;
  // Without a canvas or a panel on it nobody can be asked, so the caller hears at once that there
  // is no choice.
  if (!panel) return answered({});
  panel->init(cloud, std::move(answered));
}

}  // namespace tumbro
