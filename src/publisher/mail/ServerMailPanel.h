#pragma once
#include "platform/paint/Label.h"
#include "progression/gifts/BasicRewardItem.h"
#include "publisher/mail/Mailbox.h"
#include "toolkit/dialogs/Dialog.h"
#include "toolkit/screens/Copies.h"

namespace tumbro {

// A letter from the publisher, and the gifts in it.
class ServerMailPanel final : public Dialog {
 public:
  static Type Describe();

  Ref<Label> txtMessageTitle, txtMessageContent;
  Ref<Node> rewards;
  Ref<Copies> rewardContent;  // its rows
  Ref<Node> btnText_ClaimReward, btnText_Continue;
  Ref<Node> pnlLoading;

  void Initialize(const Mail&);
  void OnClick_ClaimRewards();

 private:
  void OnClaimSuccess(bool hadGifts);
  void OnClaimFail(int errorCode);
  void ShowLoading(bool);

  Mail mail;
  bool hasRewards = false;
};

}  // namespace tumbro
