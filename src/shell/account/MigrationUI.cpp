/*
 * Switches the screens of a move and reports its end to the MigrationManager. Showing the waiting
 * or the error screen first goes through DeactiveAllPanels, which clears whatever step was open.
 * MigrationScreens is the way in for other code: it loads the canvas when first needed and keeps
 * the MigrationUI found on it. An error may bring its own callback, which then takes the place of
 * Close.
 */
#include "shell/account/MigrationUI.h"

#include "persistence/servers/MigrationManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type panelDoubleCheck::Describe() {
  using Panel = panelDoubleCheck;
  return Described<Panel>("panelDoubleCheck", {Field("gem", &Panel::gem), Field("classic_best", &Panel::classic_best),
                                               Field("winter_best", &Panel::winter_best), Field("Rank", &Panel::rank),
                                               Field("tick", &Panel::tick)});
}

void panelDoubleCheck::SetValues(int highscore, int gems, int shamanRank, int highScoreWinter, bool hasError) {
  gem->SetText(ShownNumber(gems));
  rank->SetText(ShownNumber(shamanRank));
  classic_best->SetText(ShownNumber(highscore));
  winter_best->SetText(ShownNumber(highScoreWinter));
  // The tick stands for figures that arrived without an error; the figures themselves are written
  // in both cases.
  tick->SetActive(!hasError);
}

Type MigrationUI::Describe() {
  using UI = MigrationUI;
  return Described<UI>(
      "MigrationUI",
      {Field("panelMigrationInfo", &UI::panelMigrationInfo), Field("panelMigrationStart", &UI::panelMigrationStart),
       Field("panelMigrationInstruction", &UI::panelMigrationInstruction),
       Field("panelMigrationCancel", &UI::panelMigrationCancel),
       Field("panelMigrationConfirm", &UI::panelMigrationConfirm), Field("link", &UI::link),
       Field("WaitingPanel", &UI::WaitingPanel), Field("linkInChineseApp", &UI::linkInChineseApp),
       Field("MigrationLoadPanel", &UI::MigrationLoadPanel),
       Field("MigrationDoubleCheckPanel", &UI::MigrationDoubleCheckPanel),
       Field("panelMigrationPostConfirm", &UI::panelMigrationPostConfirm), Field("panelError", &UI::panelError),
       Field("errorText", &UI::errorText), Field("panelComplete", &UI::panelComplete),
       Field("btnMigInst_BeforeCopy", &UI::btnMigInst_BeforeCopy),
       Field("btnMigInst_AfterCopy", &UI::btnMigInst_AfterCopy), Field("btnTextCopy_Before", &UI::btnTextCopy_Before),
       Field("btnTextCopy_After", &UI::btnTextCopy_After)},
      {Operation("Close", &UI::Close), Operation("OnClickErrorBtn", &UI::OnClickErrorBtn)});
}

void MigrationUI::Started() {
  node->MoveTo(node->world.Kept());
}

void MigrationUI::DeactiveAllPanels() {
  // Close switches this whole node off, so it has to come on again before one of its screens can
  // be shown.
  node->SetActive(true);
  for (auto& panel :
       {panelMigrationInfo, panelMigrationInstruction, panelMigrationStart, panelMigrationCancel, panelMigrationConfirm,
        WaitingPanel, panelError, MigrationLoadPanel, panelMigrationPostConfirm, panelComplete}) {
    panel->SetActive(false);
  }
  // Kept out of the list above because it is a Ref to a component and not to a Node; its own
  // SetActive passes the call on to its node.
  MigrationDoubleCheckPanel->SetActive(false);
}

void MigrationUI::ShowWaitingPanel() {
  DeactiveAllPanels();
  WaitingPanel->SetActive(true);
}

void MigrationUI::Close() {
  node->SetActive(false);
  The<MigrationManager>().FinishTheProcess();
}

void MigrationUI::ShowErrorPanel(const std::string& errorDes, std::function<void()> onClose, bool isSilent) {
  errorText->SetText(errorDes);
  DeactiveAllPanels();
  // A silent error shows nothing and ends the process at once; onClose is not called. This comes
  // after DeactiveAllPanels, which has just switched the node on, so that Close has the last word
  // and the node ends up hidden.
  if (isSilent) return Close();
  onErrorClosed_ = std::move(onClose);
  panelError->SetActive(true);
}

void MigrationUI::OnClickErrorBtn() {
  The<SoundTrigger>().PlayButtonClick();
  // The callback is taken out before it runs. It can therefore call ShowErrorPanel and store a new
  // callback without losing it, and a later press doesn't run the old one again. When there is
  // one, Close is left to it.
  if (auto onClose = std::exchange(onErrorClosed_, {})) {
    onClose();
  } else {
    Close();
  }
}

Type MigrationSettingBtn::Describe() {
  return Described<MigrationSettingBtn>("MigrationSettingBtn", {});
}

void MigrationScreens::ShowWaiting(bool waiting) {
  // Loaded on the first call, whether that shows or hides. If loading fails, panels_ stays null
  // and the next call tries again.
  if (!panels_) {
    Node* canvas = UILoader::LoadUIStatic(UIPrefabs::panelMigration);
    panels_ = canvas ? canvas->Get<MigrationUI>() : nullptr;
  }
  if (!panels_) return LogError("The UI part of migration is not set ");
  if (waiting) {
    panels_->ShowWaitingPanel();
  } else {
    // Hides the waiting panel alone: the node stays active and the process isn't reported as
    // finished, so another screen can follow.
    panels_->CloseWaitingPanel();
  }
}

}  // namespace tumbro
