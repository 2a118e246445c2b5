/*
 * Makes this folder's dialogs known to the templates and provides the services behind canvas,
 * buttons and game log.
 */
#include "hud/flow/PrepareFlow.h"

#include "hud/flow/ButtonHandlers.h"
#include "hud/flow/GameCanvas.h"
#include "hud/flow/PauseMenu.h"
#include "hud/flow/PlayCounts.h"
#include "hud/flow/RevivalManager.h"
#include "hud/flow/StartBanner.h"
#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"

namespace tumbro {

void PrepareFlow(Templates& templates) {
  templates.Know<GameButtons, PauseMenu, RevivalManager, StartBanner>();
  Services& services = Services::Current();
  // Each is provided under its base type, so callers needn't know the class that answers them.
  services.Provide<CanvasManager>(std::make_unique<GameCanvas>());
  services.Provide<GUIEventListener>(std::make_unique<ButtonHandlers>());
  services.Provide<GameLog>(std::make_unique<PlayCounts>());
}

}  // namespace tumbro
