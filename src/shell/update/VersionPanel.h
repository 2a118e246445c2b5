// Tells the player of a newer version, once, in the next scene that has time for it.
#pragma once
#include <string>

#include "persistence/servers/VersionPanelManager.h"
#include "platform/base/DateTime.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

class VersionPanel final : public Dialog {
 public:
  static Type Describe();

  Ref<Label> txtTitle, txtBody;
  Ref<Node> btnQuit;

  void InitPanel(bool forced, const std::string& updateUrl);
  void btnAction();
  void Back() override;

 private:
  bool forced_ = false;
  std::string updateUrl_;
};

class VersionReminder final : public VersionPanelManager {
 public:
  VersionReminder();
  void Init(bool isForced, std::string_view upgradeUri, Moment now, bool presentPopup) override;

 private:
  void onSceneChanged();
  void DisplayPopup();

  bool presentPopup_ = false;
  bool isForced_ = false;
  std::string upgradeUri_;
  Moment now_;
};

}  // namespace tumbro
