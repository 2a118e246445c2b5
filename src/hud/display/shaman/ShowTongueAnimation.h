#pragma once
#include <string>

#include "platform/paint/Image.h"

namespace tumbro {

// A picture that changes into another as soon as it has been seen: a mouth, and then the tongue.
class ShowTongueAnimation final : public Component {
 public:
  static Type Describe() {
    return Described<ShowTongueAnimation>("ShowTongueAnimation", {Field("first", &ShowTongueAnimation::first),
                                                                  Field("second", &ShowTongueAnimation::second)});
  }

  std::string first, second;

  void BecameEnabled() override {
    constexpr double seen = .1;
    CancelAllCalls();
    Show(first);
    After(seen, [this] { Show(second); });
  }

 private:
  void Show(const std::string& picture) { node->Get<Image>()->sprite = picture; }
};

}  // namespace tumbro
