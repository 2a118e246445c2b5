#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"

namespace tumbro {

// Somebody else who plays: a name, and the photo from the social network once it is here.
class FriendEntry final : public Component {
 public:
  static Type Describe();

  Ref<Image> ProfileImage;
  Ref<Label> ProfileName;
  std::string userName, facebookId;

  void UpdateFriend();
  void Started() override {
    if (!shown_) UpdateFriend();
  }

 private:
  bool shown_ = false;  // somebody was quicker
};

}  // namespace tumbro
