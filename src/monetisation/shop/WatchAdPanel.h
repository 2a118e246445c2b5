#pragma once
#include "monetisation/shop/VideoAd.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"

namespace tumbro {

// The television that offers a film for gems. After one it sleeps for a while, and shows how long.
class WatchAdPanel final : public Component {
 public:
  static Type Describe();

  Ref<Node> pnlAdAvailable, pnlAdNotAvailable, pnlImgTvHolder;
  Ref<Label> amount, txtRemainingTime;
  Ref<VideoAd> messageBox;  // where there is room for one

  void ShowWatchAdProposal();
  void OfferRewardedAd();                        // wonders aloud how many gems there might be
  static bool CheckRewardedSuggestConditions();  // the player could use some

  void Created() override;

 private:
  void updatePanel();
};

}  // namespace tumbro
