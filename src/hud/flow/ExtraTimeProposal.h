#pragma once
#include "platform/paint/Label.h"
#include "toolkit/dialogs/Dialog.h"
#include "videos/RewardedVideo.h"

namespace tumbro {

// More time for a timed game, for a film. The clock waits for the answer.
class ExtraTimeProposal final : public Dialog {
 public:
  static Type Describe();

  Ref<Label> txtTitleContinueMoreTime;
  Ref<Node> btnEndGame_MoreTime, btnWatchVideo_MoreTime, btnPlayAfterVideo_MoreTime;

  void ExtraTimeWithVideoAgreed();
  void ProceedToGamePlayExtraTime();
  void ProceedToGameEnd();

  void Back() override;

  void Created() override;

 private:
  enum class Step { Proposal, Earned, NoVideo };
  void OnDialogEnabled() override;
  void GoTo(Step);

  Ref<RewardedVideo> video_;
  bool earned_ = false;
};

}  // namespace tumbro
