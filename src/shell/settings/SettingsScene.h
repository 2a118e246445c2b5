/*
 * Declares the settings screen: the labels and nodes that Started fills or hides, the handlers
 * that the buttons reach through Describe, and a static Open through which other scenes come here.
 */
#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"

namespace tumbro {

class SettingsScene final : public Component {
 public:
  static Type Describe();

  Ref<Label> txtApplicationVersion, txtTrelmGMUserID, txtPlayerId, txtPrivacyPolicy;
  Ref<Node> userId, btnDeleteAccount;

  static void Open(const std::string& from);  // the scene that the way back leads to

  void HowToPlay_Clicked();
  void WatchAnimationButtonClicked();
  void ContactUs_Clicked();
  void RateNow_Clicked();
  void PrivacyPolicyClicked();
  void TermsOfServiceClicked();
  void CopyUserIdToClipboard() { Copy(*txtTrelmGMUserID); }
  void CopyPlayerIdToClipboard() { Copy(*txtPlayerId); }
  void BackButton_Clicked();

  void Started() override;

 private:
  void WriteUserId();
  void MarkPrivacyPolicy();
  void Copy(const Label&);

  // Taken over from GameData in Started, and read only when the player goes back.
  std::string redirectedFrom;
  Ref<Node> feedbackObj;  // "Copied!", as long as it flies
};

}  // namespace tumbro
