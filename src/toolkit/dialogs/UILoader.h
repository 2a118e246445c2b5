// The scene's dialogs: a stack, the last one on top. The back key belongs to the top one.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

class UILoader final : public Component {
 public:
  static UILoader& Instance();  // the present scene's, made from its template on first use
  static Type Describe();

  // Null, and a line in the log, when there is no such template.
  Node* PushDialog(std::string_view path);
  template <class D>
  D* PushDialog(std::string_view path) {
    Node* pushed = PushDialog(path);
    return pushed ? pushed->Get<D>() : nullptr;
  }
  void Open(std::string path) { PushDialog(path); }  // for buttons and the driver
  static Node* LoadUIStatic(std::string_view path);  // a screen of its own, outside the stack

  void popDialog();
  bool HasDialogShowing() const;
  void WhenFree(float delay, std::function<void()> show);  // for what nobody asked for; not if the scene ends before
  void RemoveDialog(const Dialog&);
  void RemoveAllDialogs();

 private:
  std::vector<Ref<Dialog>> dialogStack;
};

}  // namespace tumbro
