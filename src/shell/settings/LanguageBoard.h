#pragma once
#include "platform/scene/Node.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// A button for each language that has all texts.
class LanguageBoard final : public Component {
 public:
  static Type Describe();
  Ref<Node> listener;  // has room while there are few
  void Created() override;

 private:
  void Choose(const std::string& language);
  void Mark();
};

}  // namespace tumbro
