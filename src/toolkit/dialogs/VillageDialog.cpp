#include "toolkit/dialogs/VillageDialog.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/TribeCameraScrollViewer.h"

namespace tumbro {

void VillageDialog::Show() {
  Dialog::Show();
  SetOnStartEndAction([] { The<TribeCameraScrollViewer>().ListenToEvents = false; });
  SetOnHideCompleteAction(FreeCamera);
}

void VillageDialog::Destroyed() {
  Dialog::Destroyed();
  isHiding = true;  // the scene may have ended around it
  FreeCamera();
}

// Another one may have opened meanwhile.
void VillageDialog::FreeCamera() {
  auto open = The<World>().FindComponents<VillageDialog>();
  bool none = std::all_of(open.begin(), open.end(), [](auto* dialog) { return dialog->IsHiding(); });
  The<TribeCameraScrollViewer>().ListenToEvents = none;
}

}  // namespace tumbro
