#include "toolkit/dialogs/BoardLock.h"

#include <algorithm>

#include "platform/scene/Services.h"
#include "toolkit/dialogs/BoardBehind.h"

namespace tumbro {

void BoardLock::Hold(Object& who) {
  holders_.push_back(who);
  Apply();
}

void BoardLock::Release(const Object& who) {
  if (std::erase_if(holders_, [&](auto& holder) { return holder.Get() == &who; })) Apply();
}

void BoardLock::ActivateBlockMovement(bool on) {
  blocked_ = on ? nullptr : The<BoardBehind>().TouchInputObject();
  Apply();
}

void BoardLock::Apply() {
  std::erase_if(holders_, [](auto& holder) { return !holder; });
  Node* input = The<BoardBehind>().TouchInputObject();
  if (input) input->SetActive(holders_.empty() && blocked_.Get() != input);
}

}  // namespace tumbro
