/*
 * Leads through the deletion by switching between four panels, with Show as the one place that
 * does so. The second confirmation starts a routine, which deletes the account and then shows
 * either the success or the failure panel.
 */
#include "shell/account/AccountDeleteConfirmPanel.h"

#include "persistence/AccountDeletion.h"
#include "platform/application/Session.h"
#include "platform/scene/Services.h"
#include "platform/scene/World.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type AccountDeleteConfirmPanel::Describe() {
  using Panel = AccountDeleteConfirmPanel;
  return Described<Panel>(
      "AccountDeleteConfirmPanel",
      {Field("confirmPanel1", &Panel::confirmPanel1), Field("confirmPanel2", &Panel::confirmPanel2),
       Field("confirmPanel3", &Panel::confirmPanel3), Field("failPanel", &Panel::failPanel)},
      {Operation("Btn_ConfirmPanel1", &Panel::Btn_ConfirmPanel1),
       Operation("Btn_ConfirmPanel2", &Panel::Btn_ConfirmPanel2), Operation("ClosePopup", &Panel::ClosePopup),
       Operation("Btn_AfterDeleteConfirm_Clicked", &Panel::Btn_AfterDeleteConfirm_Clicked)});
}

void AccountDeleteConfirmPanel::Show(const Ref<Node>& panel) {
  // Activates the wanted panel and switches off the other three in the same pass, so no two steps
  // are seen together.
  for (auto& each : {confirmPanel1, confirmPanel2, confirmPanel3, failPanel}) each->SetActive(each == panel);
}

void AccountDeleteConfirmPanel::Btn_ConfirmPanel2() {
  // The exchange sets the flag and returns its old value, so a second press during the routine
  // reads true and starts no second deletion.
  if (!std::exchange(deleting_, true)) Run(CompleteDeleteOperation());
}

Routine AccountDeleteConfirmPanel::CompleteDeleteOperation() {
  co_await EndOfFrame();  // the button is seen to answer
  bool deleted = DeleteAccount();
  // Cleared after either result, so that the player can try again after a failure.
  deleting_ = false;
  Show(deleted ? confirmPanel3 : failPanel);
}

void AccountDeleteConfirmPanel::ClosePopup() {
  The<SoundTrigger>().PlayButtonClick();
  node->SetActive(false);
}

void AccountDeleteConfirmPanel::Btn_AfterDeleteConfirm_Clicked() {
  The<Session>().End();
}

Type ButtonDeleteAccount::Describe() {
  return Described<ButtonDeleteAccount>(
      "ButtonDeleteAccount", {Field("pnlContainerDeleteAccount", &ButtonDeleteAccount::pnlContainerDeleteAccount)},
      {Operation("Btn_DeleteAccountClicked", &ButtonDeleteAccount::Btn_DeleteAccountClicked)});
}

void ButtonDeleteAccount::Btn_DeleteAccountClicked() {
  pnlContainerDeleteAccount->SetActive(true);
  // ClosePopup only hides the node and leaves the step as it was, so each opening goes back to the
  // first question.
  if (auto* panel = pnlContainerDeleteAccount->GetBelow<AccountDeleteConfirmPanel>(true)) panel->ResetPanels();
}

}  // namespace tumbro
