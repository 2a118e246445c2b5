#pragma once
#include <cstdint>

#include "persistence/records/GameBoosters.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// Three boosters of a kind, and their price in gems.
class BoosterOffer final : public Component {
 public:
  static Type Describe();
  static constexpr int32_t howMany = 3;

  BoosterName kind = BoosterName::CleanBoard;
  Ref<Image> picture;
  Ref<Label> price;
  Ref<Node> lock;  // until the shaman knows them

  static int32_t PriceOf(BoosterName);
  static bool Buy(BoosterName, Node& from);

  void Show(BoosterName);
  void Open();  // the dialog that sells them

  void Created() override { Show(kind); }

 private:
  bool IsUnlocked() const;
};

class DialogBuyBoosters final : public Dialog {
 public:
  static Type Describe();

  Ref<BoosterOffer> offer;
  Ref<Label> txtBuyBoosterTitle, txtBuyBoostersBoosterDefinition;

  void init(BoosterName);
  void BuyGameBooster_Clicked();

  static DialogBuyBoosters* Above(const Dialog&);  // if one is open there

  void Update() override;

 private:
  void Explain();

  bool refused_ = false;
};

}  // namespace tumbro
