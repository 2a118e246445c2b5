/*
 * Makes dialogs from templates, keeps them in a stack and hands the back key to popDialog.
 * PushDialog loads under the canvas and stacks what has a Dialog; popDialog merely asks the top
 * one to go back, and RemoveDialog is what takes it off the stack. Screens from LoadUIStatic go
 * directly into the scene and are never stacked. Instance finds or makes the canvas that holds all
 * this.
 */
#include "toolkit/dialogs/UILoader.h"

#include <algorithm>
#include <utility>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {
namespace {

// A missing template and a broken one both end in a log line and null, so callers have one case to
// test.
Node* Load(std::string_view path, Node& parent, const std::string& complaint) {
  auto& templates = The<Templates>();
  if (!templates.Has(path)) {
    LogError(complaint + std::string(path));
    return nullptr;
  }
  try {
    Node& made = templates.Make(path, parent, [](Node& top) {
      // Scale, position and size from the template's top node are overwritten here, so changing
      // them in the template has no effect.
      top.place.scale = {1, 1};
      top.place.position = top.place.size = {};
    });
    made.SetActive(true);
    return &made;
  } catch (const BadTemplate& error) {
    LogError(error.what());
    return nullptr;
  }
}

Routine ShowWhenFree(float delay, std::function<void()> show) {
  co_await Seconds(delay);
  // The test follows the delay, so what counts is whether a panel may open then, not when the
  // request was made.
  co_await Until([] { return The<Attention>().PanelMayOpen(); });
  show();
}

}  // namespace

Type UILoader::Describe() {
  return Described<UILoader>("UILoader", {},
                             {Operation("Open", &UILoader::Open), Operation("popDialog", &UILoader::popDialog),
                              Operation("RemoveAllDialogs", &UILoader::RemoveAllDialogs)});
}

UILoader& UILoader::Instance() {
  if (auto* canvas = SingletonManager::Get<UILoader>()) return *canvas;
  Node& made = The<Templates>().Make(UIPrefabs::canvasDialogs, The<World>().Scene());
  // The template must have a UILoader below its top.
  return *made.GetBelow<UILoader>();
}

Node* UILoader::PushDialog(std::string_view path) {
  Node* made = Load(path, *node, "load ui failed , obj load null: ");
  // A node can be doomed already while it is being made. Such a node, or one without a Dialog, is
  // returned but neither stacked nor given the back key.
  auto* dialog = made && !made->Doomed() ? made->Get<Dialog>() : nullptr;
  if (!dialog) return made;
  dialogStack.push_back(dialog);
  // The action may outlive the canvas, so it holds a Ref and does nothing once the canvas is gone.
  BackButtonAction::SingleInstance().SetOverrideAction(*dialog, [canvas = Ref(*this)] {
    if (canvas) canvas->popDialog();
  });
  return made;
}

Node* UILoader::LoadUIStatic(std::string_view path) {
  return Load(path, The<World>().Scene(), "load ui static failed , obj load null: ");
}

void UILoader::popDialog() {
  if (dialogStack.empty()) return;
  Dialog* top = dialogStack.back().Get();
  // A dialog that is already hiding isn't asked twice. Back may also refuse: DialogPolicyUpdate
  // overrides it with nothing and stays open.
  if (top && !top->IsHiding()) top->Back();
}

bool UILoader::HasDialogShowing() const {
  // This asks who holds the touches, not the stack, so a holder outside the stack counts as well.
  return The<BoardLock>().Holders(BoardLock::Touches) > 0;
}

void UILoader::WhenFree(float delay, std::function<void()> show) {
  Run(ShowWhenFree(delay, std::move(show)));
}

void UILoader::RemoveDialog(const Dialog& dialog) {
  std::erase_if(dialogStack, [&](auto& other) { return other.Get() == &dialog; });
}

void UILoader::RemoveAllDialogs() {
  // A copy is walked, from the top down, so a dialog that calls RemoveDialog while it hides can't
  // upset the loop.
  auto all = dialogStack;
  for (auto dialog = all.rbegin(); dialog != all.rend(); ++dialog) {
    if (*dialog && !(*dialog)->IsHiding()) (*dialog)->Hide();
  }
}

}  // namespace tumbro
