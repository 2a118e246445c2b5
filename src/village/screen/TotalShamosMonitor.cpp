/*
 * Keeps a label at the player's amount of red shamo, rolling to it in half a second, both when the
 * amount changes and when the label is enabled again.
 */
#include "village/screen/TotalShamosMonitor.h"

#include "hud/display/Counting.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Services.h"
#include "platform/scene/Node.h"

namespace tumbro {

Type TotalShamosMonitor::Describe() {
  return Described<TotalShamosMonitor>("TotalShamosMonitor", {});
}

void TotalShamosMonitor::Created() {
  The<ShamoManager>().changed.Add(*this, [this] { SetValue(); });
}

void TotalShamosMonitor::SetValue() {
  constexpr float seconds = .5f;
  Count(*node->Get<Label>(), shown, The<ShamoManager>().GetShamoAmount(shamo_type::red), seconds);
}

}  // namespace tumbro
