// Masks to choose and to buy: each on a card of its own.
#pragma once
#include <cstdint>
#include <vector>

#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "platform/widgets/ScrollView.h"
#include "toolkit/dialogs/Dialog.h"
#include "toolkit/screens/PageDots.h"

namespace tumbro {

class MaskSelectItem final : public Component {
 public:
  static Type Describe();

  Ref<Image> maskImage;
  Ref<Node> lockedMask;  // the padlock
  Ref<Node> gemImage;    // the price, with its gem
  Ref<Label> txtCost;
  Ref<Node> unlockedMask;  // owned: "tap to wear"
  Ref<Node> selectedIcon;  // worn
  Ref<Node> eventMask;     // earned in a season: this one or a later one

  void Init(int32_t mask);
  void UpdateStatus();
  void Clicked();

 private:
  int32_t index = 0;
};

// Fills a scroll view with the cards; the worn mask is in sight. Where the view turns pages, the others stand on both
// sides of it.
class MaskCards final : public Component {
 public:
  static Type Describe();
  Ref<Node> content;
  Ref<PageDots> dots;

  void Created() override;
  void Started() override;

 private:
  int PageOfWorn() const;
  void Follow(ScrollView&);
  void ShowDots(int page);

  std::vector<int32_t> masks_;
};

// All of them at once.
class MaskSelect final : public Dialog {
 public:
  static Type Describe();
  void Show() override;
};

class MaskSelectConfirmPopup final : public Dialog {
 public:
  static Type Describe();

  Ref<Image> imgMaskItem;
  Ref<Node> ButtonBuy;
  Ref<Label> ButtonBuyPrice;
  Ref<Node> PurchaseCompleteMessage;

  void Initialize(int32_t mask, int32_t price);
  void Buy();

 private:
  int32_t mask_ = 0;
};

}  // namespace tumbro
