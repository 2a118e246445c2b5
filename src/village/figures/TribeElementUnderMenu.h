#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

class TribeElements;

// A small menu under a building, while that was tapped last: what it is called, its level, and a button that upgrades
// it.
class TribeElementUnderMenu final : public Component {
 public:
  static Type Describe();

  Ref<FadeGroup> myCanvasGroup;
  Ref<Label> myName, myLevel, ButtonText;

  // True, and nothing changes, when it is there already.
  bool SetActive(const std::string& levelText, const std::string& nameText, const std::string& buttonText);
  void FadeOut(bool immediately);
  void Upgrade();

  void Created() override;

 private:
  void Follow();

  Ref<TribeElements> building_;
};

}  // namespace tumbro
