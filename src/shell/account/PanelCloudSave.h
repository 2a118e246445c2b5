// Shows the cloud's state beside this device's, and asks which one to go on with. Nobody has asked for it: it waits
// until no other dialog is open and no move under way.
#pragma once
#include <functional>
#include <optional>

#include "persistence/servers/CloudSaveChoice.h"
#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"

namespace tumbro {

struct UserPref;

class PanelCloudSave final : public Component {
 public:
  using Callback = std::function<void(std::optional<bool> useCloud)>;

  static Type Describe();

  Ref<Node> dialogStep1, dialogStep2;          // choose, confirm
  Ref<Node> dialogStep3succ, dialogStep3fail;  // results
  Ref<Label> txtCloudGems, txtCloudHighscoreClassic, txtCloudHighScoreWinter, txtCloudRank;
  Ref<Label> txtLocalGems, txtLocalHighscoreClassic, txtLocalHighScoreWinter, txtLocalRank;
  Ref<Label> txtConfirmGems, txtConfirmHighscoreClassic, txtConfirmHighScoreWinter, txtConfirmRank;

  void init(const UserPref& cloudData, Callback);
  void btnUseCloud() { Choose(true); }
  void btnUseLocal() { Choose(false); }
  void btnCancel() { Show(dialogStep1); }
  void btnConfirm();
  void btnClose();
  void initResult(bool success) { Show(success ? dialogStep3succ : dialogStep3fail); }

  void Started() override;
  void Update() override;
  void Destroyed() override;

 private:
  void Open();
  void Choose(bool fromCloud);
  void Show(const Ref<Node>& step);

  Callback callback;
  bool useCloud = false;
  bool waits_ = false;
};

class CloudSavePanels final : public CloudSaveChoice {
 public:
  void Ask(const UserPref& cloud, PanelCloudSave::Callback) override;
};

}  // namespace tumbro
