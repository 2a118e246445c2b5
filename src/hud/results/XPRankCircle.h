// The shaman's rank in a ring that fills with experience. After a game it leads from the rank dialog over the chest of
// a new rank to the shamo counter.
#pragma once
#include <cstdint>
#include <functional>

#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/widgets/Button.h"

namespace tumbro {

class XPRankCircle final : public Component {
 public:
  static Type Describe();

  Ref<Image> rankCircleMask;
  Ref<Label> txtCurrentRank;
  Ref<Label> txtXpEarned;
  Ref<Button> mapButton;

  std::function<void()> whenAllIsShown;  // the last dialog has gone

  void InitiateHome(int32_t fromXpValue, int32_t toXPValue, int32_t rank, bool animate);
  void Initiate(int32_t fromXpValue, int32_t toXPValue, int32_t rank, int32_t xpIncrement, bool animate, Button* map);

  void ShowRankAnim(int32_t oldRank, int32_t oldXP, int32_t newRank, int32_t newXP, int32_t increment);
  void ShowRankInformation();

 private:
  void GoOn(bool newRank);
  void OpenChest();
  void OpenShamoCounter(float pause = 0);
};

}  // namespace tumbro
