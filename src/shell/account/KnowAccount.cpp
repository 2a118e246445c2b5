/*
 * Registers the component types of the account and migration panels, and provides the two services
 * that open them.
 */
#include "shell/account/KnowAccount.h"

#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"
#include "shell/account/AccountDeleteConfirmPanel.h"
#include "shell/account/MigrationUI.h"
#include "shell/account/PanelCloudSave.h"

namespace tumbro {

void KnowAccount(Templates& templates) {
  templates.Know<PanelCloudSave, AccountDeleteConfirmPanel, ButtonDeleteAccount>();
  templates.Know<MigrationUI, panelDoubleCheck, MigrationSettingBtn>();
  // Both are provided under their interfaces, so callers can open the panels without knowing the
  // classes.
  Services::Current().Provide<CloudSaveChoice>(std::make_unique<CloudSavePanels>());
  Services::Current().Provide<MigrationPanels>(std::make_unique<MigrationScreens>());
}

}  // namespace tumbro
