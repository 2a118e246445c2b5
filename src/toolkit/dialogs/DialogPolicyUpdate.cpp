#include "toolkit/dialogs/DialogPolicyUpdate.h"

#include "persistence/servers/DeploymentSettings.h"
#include "platform/application/Browser.h"
#include "platform/base/Services.h"

namespace tumbro {

Type DialogPolicyUpdate::Describe() {
  return Described<DialogPolicyUpdate>(
      "DialogPolicyUpdate", {},
      {Operation("btn_PrivacyPolicyClicked", &DialogPolicyUpdate::btn_PrivacyPolicyClicked),
       Operation("btn_TermsOfServiceClicked", &DialogPolicyUpdate::btn_TermsOfServiceClicked)},
      TypeOf<Dialog>());
}

void DialogPolicyUpdate::btn_PrivacyPolicyClicked() {
  The<Browser>().Open(The<DeploymentSettings>().PrivacyPolicyUrl);
}
void DialogPolicyUpdate::btn_TermsOfServiceClicked() {
  The<Browser>().Open(The<DeploymentSettings>().TermsOfServiceUrl);
}

}  // namespace tumbro
