/*
 * Makes the two link buttons of the policy dialog callable by name and opens the page that belongs
 * to each outside the game.
 */
#include "toolkit/dialogs/DialogPolicyUpdate.h"

#include "persistence/servers/DeploymentSettings.h"
#include "platform/base/Services.h"
#include "toolkit/services/Contact.h"

namespace tumbro {

Type DialogPolicyUpdate::Describe() {
  return Described<DialogPolicyUpdate>(
      "DialogPolicyUpdate", {},
      {Operation("btn_PrivacyPolicyClicked", &DialogPolicyUpdate::btn_PrivacyPolicyClicked),
       Operation("btn_TermsOfServiceClicked", &DialogPolicyUpdate::btn_TermsOfServiceClicked)},
      TypeOf<Dialog>());
}

void DialogPolicyUpdate::btn_PrivacyPolicyClicked() {
  // The address is read from the settings at the tap, so this dialog keeps no copy that could grow
  // old.
  OpenOutside(The<DeploymentSettings>().PrivacyPolicyUrl);
}
void DialogPolicyUpdate::btn_TermsOfServiceClicked() {
  OpenOutside(The<DeploymentSettings>().TermsOfServiceUrl);
}

}  // namespace tumbro
