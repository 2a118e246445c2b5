/*
 * Asks before the game is left: showing the dialog also blocks the board, and ExitGame, reachable
 * by name through Describe, ends the session.
 */
#include "toolkit/dialogs/DialogQuitGameConfirm.h"

#include "platform/application/Session.h"
#include "platform/scene/Services.h"

namespace tumbro {

Type DialogQuitGameConfirm::Describe() {
  return Described<DialogQuitGameConfirm>("DialogQuitGameConfirm", {},
                                          {Operation("ExitGame", &DialogQuitGameConfirm::ExitGame)}, TypeOf<Dialog>());
}

void DialogQuitGameConfirm::Show() {
  Dialog::Show();
  BlockBoard();
}

void DialogQuitGameConfirm::ExitGame() {
  The<Session>().End();
}

}  // namespace tumbro
