// The screens of a move to another edition of the game. Which one follows which is the move's business.
#pragma once
#include <functional>
#include <string>

#include "persistence/servers/MigrationPanels.h"
#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/widgets/TextInput.h"

namespace tumbro {

// What the player has there, to be compared before the move.
class panelDoubleCheck final : public Component {
 public:
  static Type Describe();

  Ref<Label> gem, classic_best, winter_best, rank;
  Ref<Node> tick;

  void SetActive(bool b) { node->SetActive(b); }
  void SetValues(int highscore, int gems, int shamanRank, int highScoreWinter, bool hasError);
};

class MigrationUI final : public Component {
 public:
  static Type Describe();

  Ref<Node> panelMigrationInfo, panelMigrationStart, panelMigrationInstruction, panelMigrationCancel;
  Ref<Node> panelMigrationConfirm, WaitingPanel, MigrationLoadPanel, panelMigrationPostConfirm;
  Ref<Node> panelError, panelComplete;
  Ref<panelDoubleCheck> MigrationDoubleCheckPanel;
  Ref<TextInput> link, linkInChineseApp;  // the address that carries the move
  Ref<Label> errorText;
  Ref<Node> btnMigInst_BeforeCopy, btnMigInst_AfterCopy, btnTextCopy_Before, btnTextCopy_After;

  void DeactiveAllPanels();
  void ShowWaitingPanel();
  void CloseWaitingPanel() { WaitingPanel->SetActive(false); }
  void ShowErrorPanel(const std::string& errorDes, std::function<void()> onClose, bool isSilent);
  void OnClickErrorBtn();
  void Close();

  void Started() override;

 private:
  std::function<void()> onErrorClosed_;
};

// The settings' button that would start it: hidden, for this edition has none.
class MigrationSettingBtn final : public Component {
 public:
  static Type Describe();
  void ShowButton() { node->SetActive(true); }
  void HideButton() { node->SetActive(false); }
  void Started() override { HideButton(); }
};

class MigrationScreens final : public MigrationPanels {
 public:
  void ShowWaiting(bool) override;

 private:
  Ref<MigrationUI> panels_;
};

}  // namespace tumbro
