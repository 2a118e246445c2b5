#pragma once
#include "engine/rules/RevivalObject.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/widgets/Button.h"
#include "toolkit/dialogs/Dialog.h"
#include "videos/FilmOffer.h"

namespace tumbro {

// The monster has eaten all bricks and offers to go on. However the dialog closes, the player has either paid and plays
// on, or has declined.
class RevivalManager final : public Dialog {
 public:
  static Type Describe();

  Ref<Node> pnlRevivalItemsExplanation_OnlyRevive;
  Ref<Node> pnlRevivalItemsExplanation_ReviveBundle;
  Ref<Image> go_imgBoosterIcon;
  Ref<Button> BtnRevivalItemUse;
  Ref<Node> txtUseFree;  // the button's three faces
  Ref<Node> PnlRevivalButtonWatchAd;
  Ref<Node> PnlRevivalButtonBuyRevival;
  Ref<Label> TxtRevivalButtonPrice;
  Ref<Button> btnCloseButton;
  Ref<Label> txtScore;
  Ref<Node> questPosition;
  int32_t reviveCost_1 = usualReviveCosts[0], reviveCost_2 = usualReviveCosts[1];
  int32_t reviveCost_3 = usualReviveCosts[2], reviveCost_4 = usualReviveCosts[3];

  void SetQuestPack(const std::string& picture);  // a template; before the next
  void SetupRevivalPopup();
  void CancelRevivalPopup();

  void Show() override {}  // comes out of the monster's mouth: no sound or movement of its own
  void Back() override;
  void Created() override;
  void BecameEnabled() override;

 private:
  void BtnFreeUse_Clicked();
  void BtnBuyRevivalWithGems_Clicked();
  void BtnWatchAdToRevive_Clicked();
  void DoReviveOperation();
  void Decline();

  void VideoEnded(RewardedVideo::Outcome);

  Ref<FilmOffer> film_;
  RevivalObject offer_;
  bool isActiveQuest_ = false;
  bool settled_ = false;  // revived or declined: nothing counts twice
};

}  // namespace tumbro
