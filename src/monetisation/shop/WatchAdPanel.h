#pragma once
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"

namespace tumbro {

// The television that offers a film for gems. After one it sleeps for a while, and shows how long.
class WatchAdPanel final : public Component {
 public:
  static Type Describe();

  Ref<Node> pnlAdAvailable, pnlAdNotAvailable, pnlImgTvHolder;
  Ref<Label> amount, txtRemainingTime;

  void ShowWatchAdProposal();

  void Created() override;

 private:
  void updatePanel();
};

}  // namespace tumbro
