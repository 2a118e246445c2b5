// How many hearts? And then: tell others, or tell us.
#pragma once
#include <string>
#include <vector>

#include "analytics/DORevora.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

void ReportRating(const std::string& step, int hearts, DORevora::RatePopupResult = DORevora::RatePopupResult::NONE,
                  DORevora::RatePopupCloseType = DORevora::RatePopupCloseType::NONE);

class RateAppFirstDialog final : public Dialog {
 public:
  static Type Describe();

  Ref<Node> HeartGroup;

  void Choose(int heart);  // the first one is 0

  void Created() override;
  void Back() override;

 private:
  int heartCount = 0;
};

class RateAppSecondDialog final : public Dialog {
 public:
  static Type Describe();

  Ref<Label> message;
  Ref<Node> HeartGroup, letter;  // the monster shows one of them
  Ref<Node> rate, support;       // the button for each

  void Initialize(bool Happy, int countOfHeart);
  void RateClicked();
  void SupportClicked();
  void RateNotNow();
  void Back() override { RateNotNow(); }

 private:
  void Close(DORevora::RatePopupResult);

  DORevora::RatePopupCloseType myType = DORevora::RatePopupCloseType::NONE;
  int countOfHeart = 0;
};

}  // namespace tumbro
