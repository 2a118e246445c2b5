/*
 * Asks two questions, the second from within the first one's agreement, then deletes the account
 * in a routine and tells the result in a dialog.
 */
#include "shell/account/ButtonDeleteAccount.h"

#include "persistence/AccountDeletion.h"
#include "platform/application/Session.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "toolkit/dialogs/Ask.h"

namespace tumbro {

Type ButtonDeleteAccount::Describe() {
  return Described<ButtonDeleteAccount>(
      "ButtonDeleteAccount", {},
      {Operation("Btn_DeleteAccountClicked", &ButtonDeleteAccount::Btn_DeleteAccountClicked)});
}

void ButtonDeleteAccount::Btn_DeleteAccountClicked() {
  Ask(Texts::Get("txt_DeleteAccountTitle"), Texts::Get("txt_DeleteAccount"), Texts::Get("btn_Delete"), [this] {
    Ask(Texts::Get("txt_DeleteAccountSure"), Texts::Get("txt_DeleteAccountForGood"), Texts::Get("btn_DeleteAll"),
        [this] { Run(CompleteDeleteOperation()); });
  });
}

Routine ButtonDeleteAccount::CompleteDeleteOperation() {
  co_await EndOfFrame();  // the button is seen to answer
  bool deleted = DeleteAccount();
  Dialog* told = Tell(Texts::Get(deleted ? "txt_DeleteAccountDone" : "txt_DeleteAccountFailed"));
  // The session ends only once the dialog has finished hiding, so that the player can read the
  // message first. After a failure no action is attached and the game goes on.
  if (deleted && told) told->AddOnHideCompleteAction([] { The<Session>().End(); });
}

}  // namespace tumbro
