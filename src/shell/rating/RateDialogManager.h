// Asks the player for a rating, at most twice in all, and only right after a splendid move.
#pragma once
#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "platform/base/Describe.h"

namespace tumbro {

// The store's own sheet for ratings. Without one there are no tokens, and the store's page opens instead.
class ReviewService {
 public:
  virtual ~ReviewService() = default;
  virtual void RequestReview(std::function<void(std::optional<std::string> token)> answer) { answer({}); }
  virtual void LaunchReview(const std::string& /*token*/, std::function<void(bool shown)> answer) { answer(false); }
};

class RateDialogManager {
 public:
  enum class States : int32_t {
    Void = -1,  // not decided yet
    ReadyToFirstShow,
    Complete,      // the player has answered, or must not be asked
    NeverShow,     // has been asked twice
    postponeShow,  // has been asked once
  };
  enum class TypeStyle { popup_1, popup_2 };  // the first request, the second

  void LoadData();                     // when a game's screen opens
  void AfterMovement(int ComboCount);  // when all that the move set off is over

  void SetStateOnShowFirstDialog();
  void OnSeenDialog(int HeartCount);
  void Complete() { SetState(States::Complete); }
  void ShowInAppReview();
  TypeStyle Type_() const { return type; }

 private:
  States State() const;
  void SetState(States);
  void AskWhenFree(TypeStyle);
  void ShowFirstDialog(TypeStyle);
  void LaunchReview();

  TypeStyle type = TypeStyle::popup_1;
  std::optional<std::string> _playReviewInfo;
  bool requestReviewCompleteFlag = true;  // no request is under way
  bool reviewWanted_ = false;             // as soon as that is so
};
inline auto Names(RateDialogManager::States*) {
  using States = RateDialogManager::States;
  return EnumNames<States>{{"Void", States::Void},
                           {"ReadyToFirstShow", States::ReadyToFirstShow},
                           {"Complete", States::Complete},
                           {"NeverShow", States::NeverShow},
                           {"postponeShow", States::postponeShow}};
}
inline auto Names(RateDialogManager::TypeStyle*) {
  return std::array{"popup_1", "popup_2"};
}

}  // namespace tumbro
