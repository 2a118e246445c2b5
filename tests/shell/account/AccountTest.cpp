/*
 * Drives the choice between a cloud save and the local one, and the deletion of an account,
 * through their panels. One fixture starts the application on a scratch folder and loads the
 * player's records. Each test then presses buttons or the back key, lets some frames pass and
 * looks at what reached the callback, the player or the session.
 */
#include <gtest/gtest.h>

#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "platform/application/Application.h"
#include "platform/application/Session.h"
#include "platform/files/FullDisk.h"
#include "platform/files/ScratchFolder.h"
#include "platform/input/Pointers.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "platform/widgets/Button.h"
#include "shell/Prepare.h"
#include "shell/account/ButtonDeleteAccount.h"
#include "shell/account/PanelCloudSave.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/DialogInfo.h"

namespace tumbro {
namespace {

struct AccountTest : testing::Test {
  ScratchFolder scratch;
  Application application{Prepared()};

  AccountTest() {
    application.Start();
    The<IOManager>().LoadPlayerRecords();
  }
  Options Prepared() {
    Options options;
    options.data = scratch.path;
    options.prepare = PrepareShell;
    return options;
  }
  void Frames(int count) {
    while (count-- > 0) application.Frame(1 / 60.f);
  }
};

TEST_F(AccountTest, ACloudSaveIsChosenInTwoSteps) {
  std::string answers;
  auto ask = [&]() -> PanelCloudSave& {
    // The cloud has 12 gems and the local player 0, so the number in the second step tells which
    // save is about to be taken.
    UserPref cloud;
    cloud.gems = 12;
    // The answer has three values: empty when the panel is closed without a choice, true for the
    // cloud and false for the local save.
    The<CloudSaveChoice>().Ask(cloud, [&](std::optional<bool> useCloud) {
      answers += !useCloud ? "none " : *useCloud ? "cloud " : "local ";
    });
    Frames(2);
    return *The<World>().FindComponent<PanelCloudSave>();
  };
  PanelCloudSave& panel = ask();
  The<World>().ClearScene();  // it stays
  panel.btnUseCloud();
  EXPECT_TRUE(panel.dialogStep2->ActiveInTree());
  EXPECT_EQ(panel.txtConfirmGems->text, "12");
  Frames(25);
  // From the second step the back key leads to the first one and gives no answer.
  The<Pointers>().Back();  // still its own
  Frames(2);
  EXPECT_TRUE(panel.dialogStep1->ActiveInTree());
  panel.btnUseLocal();
  EXPECT_EQ(panel.txtConfirmGems->text, "0");
  // Both saves have been picked by now, yet nothing is told before btnConfirm.
  EXPECT_EQ(answers, "");
  panel.btnConfirm();
  Frames(1);
  EXPECT_EQ(answers, "local ");
  ask().btnClose();
  Frames(1);
  EXPECT_EQ(answers, "local none ");

  // With another dialog open the question is put but its first step stays hidden; it appears once
  // that dialog has gone.
  Dialog* other = Tell("First things first");
  PanelCloudSave& patient = ask();
  EXPECT_FALSE(patient.dialogStep1->ActiveInTree());
  other->Hide();
  Frames(60);
  EXPECT_TRUE(patient.dialogStep1->ActiveInTree());
  EXPECT_EQ(The<BoardLock>().Holders(BoardLock::Touches), 1) << "a timed game's clock waits";
  // In the first step the back key counts as closing, which adds the third "none".
  The<Pointers>().Back();
  Frames(2);
  EXPECT_EQ(answers, "local none none ");
}

TEST_F(AccountTest, AnAccountIsDeletedAfterTwoQuestions) {
  World& world = The<World>();
  auto& settings = world.Scene().Add("settings").Add<ButtonDeleteAccount>();
  auto tap = [&](const char* button) {
    world.Find(button)->Get<Button>()->Click();
    Frames(30);
  };
  UserPref& userPref = Player();
  userPref.gems = 9;

  settings.Btn_DeleteAccountClicked();
  tap("btnConfirmButton");
  EXPECT_EQ(userPref.gems, 9);
  {
    // The full disk lasts for the click and one frame, so this deletion fails; the 29 frames after
    // it complete the 30 that tap() would have waited.
    FullDisk full;
    world.Find("btnConfirmButton")->Get<Button>()->Click();
    Frames(1);
  }
  Frames(29);
  EXPECT_TRUE(world.FindComponent<DialogInfo>()) << "the player hears that something is still there";
  EXPECT_EQ(userPref.gems, 9);
  // Closing the notice of the failure leaves the session running, and both questions have to be
  // answered again.
  tap("btnOkay");
  EXPECT_FALSE(The<Session>().Over());

  settings.Btn_DeleteAccountClicked();
  tap("btnConfirmButton");
  tap("btnConfirmButton");
  // The gems are gone after the second confirmation, but the session ends with the last button.
  EXPECT_EQ(userPref.gems, 0);
  tap("btnOkay");
  EXPECT_TRUE(The<Session>().Over());
}

}  // namespace
}  // namespace tumbro
