/*
 * A message bubble that starts hidden and is switched on and off by its owner; both references
 * must be set, since the methods use them unchecked.
 */
#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// A bubble in which a television speaks.
class VideoAd final : public Component {
 public:
  static Type Describe();

  Ref<Node> pnlVideoAdMessage;
  Ref<Label> txtVideoMessage;

  void ShowMessage(const std::string& text);
  void HideMessage();
  void btn_WatchVideoAdClicked();

  void Created() override { HideMessage(); }
};

}  // namespace tumbro
