/*
 * Hands the component types of the results screens to the template store: the panel with its mode
 * buttons first, then dialogs, counter and fade, then small helpers.
 */
#include "hud/results/KnowResults.h"

#include "hud/results/DialogChestBox.h"
#include "hud/results/DialogCongratulations.h"
#include "hud/results/DialogXPRank.h"
#include "hud/results/ModesManager.h"
#include "hud/results/MultiplierInfo.h"
#include "hud/results/Nightfall.h"
#include "hud/results/PanelGameOver.h"
#include "hud/results/PanelShamoCounter.h"
#include "hud/results/ShamoFlight.h"
#include "platform/scene/Templates.h"

namespace tumbro {

void KnowResults(Templates& templates) {
  templates.Know<PanelGameOver, XPRankCircle, ModesManager, ModesButton, ButtonWinter_EndGame, SkinThemeHandler>();
  templates.Know<DialogXPRank, DialogChestBox, DialogCongratulations, PanelShamoCounter, Nightfall>();
  // Nothing is made here; only types are passed on. Those such as
  // GameOverPanelMultiplierDescriptionTutorial name their fields and operations in Describe().
  templates.Know<ShamoIconMover, MapButtonReceiveHit, HandInCanvasGameOverFTUE,
                 GameOverPanelMultiplierDescriptionTutorial>();
}

}  // namespace tumbro
