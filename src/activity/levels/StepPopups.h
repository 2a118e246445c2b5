/*
 * Declares the shared step offer and its two stages, which differ in their words, their counter
 * and what closing them leads to.
 */
#pragma once
#include "activity/levels/ActivityPopup.h"
#include "activity/levels/QuestUI.h"

namespace tumbro {

// No steps are left: some more for gems. Twice asked, at the same price.
class StepOffer : public ActivityPopup {
 public:
  static Type Describe();

  // May be unset, like TargetIconContainer; the other two are used without a check.
  Ref<Label> StepNumText;
  Ref<Label> DiamondNumText;
  Ref<Copies> TargetIconContainer;
  Ref<Label> message;

  // Goes on to the base class only once the steps are bought.
  void Confirm() override;

 protected:
  void OnDialogEnabled() override;
  virtual std::string Words(bool nearlyThere) const = 0;
  // Returned by reference, because Confirm increments it.
  virtual int32_t& Bought() const = 0;  // the reports' counter
};

class Plus5StepPopup final : public StepOffer {
 public:
  static Type Describe();

  Ref<Node> PlusStepIcon;

 protected:
  void OnDialogEnabled() override;
  void OnCloseAnimComplete() override;
  std::string Words(bool nearlyThere) const override;
  int32_t& Bought() const override;
};

class PersuadePopup final : public StepOffer {
 public:
  static Type Describe();

 protected:
  void OnCloseAnimComplete() override;
  std::string Words(bool nearlyThere) const override;
  int32_t& Bought() const override;
};

}  // namespace tumbro
