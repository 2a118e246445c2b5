/*
 * Runs two introductions to the skins: a dialog where the player picks one and goes straight into
 * the game, and a picture that flies to the button behind which the skins are found. The dialog
 * logs its opening, then applies the choice, hides and starts the game. The picture waits, flies
 * while it shrinks, and removes its whole panel at the end.
 */
#include "shell/skins/SkinTutorials.h"

#include "analytics/DORevora.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/World.h"
#include "shell/skins/SkinSelect.h"
#include "shell/tutorial/TutorialManager.h"

namespace tumbro {

Type SkinSelectTutorial::Describe() {
  using T = SkinSelectTutorial;
  return Described<T>("SkinSelectTutorial", {},
                      {Operation("BtnSelectClassicSkin_Clicked", &T::BtnSelectClassicSkin_Clicked),
                       Operation("BtnSelectNekoSkin_Clicked", &T::BtnSelectNekoSkin_Clicked)},
                      TypeOf<Dialog>());
}

void SkinSelectTutorial::Created() {
  The<DORevora>().LogSkinButtonClicked(DORevora::SkinSelectionButton::TUTORIAL);
}

void SkinSelectTutorial::Choose(int skinIndex) {
  // A second tap while the dialog is hiding would choose again and start the game twice.
  if (IsHiding()) return;
  ChooseSkin(skinIndex);
  Hide();
  The<TutorialManager>().PlayGame();
}

Type PanelTutorialForSkinSelection::Describe() {
  using P = PanelTutorialForSkinSelection;
  return Described<P>("PanelTutorialForSkinSelection",
                      {Field("imgSkinIcon", &P::imgSkinIcon),
                       Field("PanelTutorialSkinSelectionOverlay", &P::PanelTutorialSkinSelectionOverlay),
                       Field("txtDescription", &P::txtDescription)});
}

void PanelTutorialForSkinSelection::Created() {
  constexpr double seen = 2;
  After(seen, [this] { Fly(); });
}

void PanelTutorialForSkinSelection::Fly() {
  constexpr float seconds = 1, small = .22f;
  PanelTutorialSkinSelectionOverlay->alpha = 0;
  txtDescription->SetActive(false);
  Node* goal = nullptr;
  for (const char* place : {"btnChangeSkin", "btnPause"}) {  // in a game they are behind the pause
    // The first name found wins, so the pause button counts only where there is no skin button.
    if (!goal) goal = node->world.Find(place);
  }
  Tweens& tweens = The<Tweens>();
  if (goal) tweens.MoveToWorld(*imgSkinIcon, goal->WorldPosition(), seconds).Eased(ease::OutSine);
  // Shrinking runs even without a goal and lasts as long as the flight, so its end can remove the
  // panel in both cases.
  tweens.ScaleTo(*imgSkinIcon, {small, small}, seconds).OnComplete([this] { node->world.Destroy(*node); });
  // Saved as the flight begins, so leaving during it still counts as watched.
  Player().inGameSkinTutorialWatched = true;
  SavePlayer();
}

}  // namespace tumbro
