/*
 * Checks dialogs from their opening to their removal, together with the back key and the lock that
 * keeps the board still. UILoader makes each dialog from a template; while one is open it takes
 * the back key and holds BoardLock, and its hiding runs the added actions. The fixture begins a
 * resting board and a default action for the back key, so sceneHeard tells when no dialog took it.
 * Closing takes time, which is why most tests wait after Hide().
 */
#include <gtest/gtest.h>

#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/input/Fingers.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Templates.h"
#include "platform/sound/Sounds.h"
#include "toolkit/Prepare.h"
#include "toolkit/dialogs/ActivityGuide.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/DialogInfo.h"
#include "toolkit/dialogs/DialogMessageWithImage.h"
#include "toolkit/dialogs/DialogPolicyUpdate.h"
#include "toolkit/dialogs/GUIEventListener.h"
#include "toolkit/dialogs/UIGameMessage.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/CommonTools.h"

namespace tumbro {
namespace {

struct DialogsTest : Fingers {
  BoardLock& lock = The<BoardLock>();
  std::string sceneHeard;
  std::string log;
  // Errors alone are kept, joined without a separator, so a test can compare the whole text.
  LogListener listener{[this](LogLevel level, std::string_view text) {
    if (level == LogLevel::Error) log += text;
  }};

  DialogsTest() {
    PrepareToolkit();
    lock.Begin(scene.Add("board"));
    // With a board that has begun and rests, MayMove() depends on the holders alone.
    lock.boardRests = true;
    BackButtonAction::SingleInstance().SetDefaultAction(world.Scene(), [this] { sceneHeard += "scene "; });
    Frame();
  }
  // Two frames are added so that an animation of exactly this length has also ended.
  void Wait(float seconds) { Frame(int(seconds * 60) + 2); }
  void Back() { pointers.Back(), Frame(); }
  DialogInfo& Push() { return *UILoader::Instance().PushDialog<DialogInfo>(UIPrefabs::panelInfo); }
};

TEST_F(DialogsTest, TheBackKeyClosesTheTopOneOnly) {
  // Refs, because they become empty when the dialogs are destroyed.
  Ref<DialogInfo> lower = Push(), upper = Push();
  Wait(.5f);
  Back();
  EXPECT_TRUE(upper->IsHiding());
  // The upper dialog is still closing and swallows this key; neither the lower one nor the scene
  // may get it.
  Back();
  EXPECT_FALSE(lower->IsHiding()) << "it waits for the upper one";
  Wait(.5f);
  EXPECT_FALSE(upper);
  Back();
  Wait(.5f);
  EXPECT_FALSE(lower);
  EXPECT_FALSE(UILoader::Instance().HasDialogShowing());
  Back();
  EXPECT_EQ(sceneHeard, "scene ");
}

TEST_F(DialogsTest, BricksStandStillUntilTheLastDialogHasGone) {
  Push();
  EXPECT_FALSE(lock.MayMove());
  auto& upper = Push();
  Wait(.3f);
  upper.Hide();
  Wait(.3f);
  EXPECT_FALSE(lock.MayMove()) << "the lower one is still open";
  UILoader::Instance().RemoveAllDialogs();
  Wait(.3f);
  EXPECT_TRUE(lock.MayMove());
  auto& lost = Push();
  Wait(.3f);
  // The node is destroyed without Hide(), so no closing step gets a chance to release the board.
  world.Destroy(*lost.node);
  Frame();
  EXPECT_TRUE(lock.MayMove()) << "also when it goes without its hide";
}

TEST_F(DialogsTest, WhateverLiesOverTheBoardMayCloseInAnyOrder) {
  Object shop, offer;
  auto card = std::make_unique<Object>();
  lock.Hold(shop);
  // Holding twice does not count twice: the single Release() below is enough for the shop.
  lock.Hold(shop);
  lock.Hold(offer, BoardLock::Play);
  CommonTools::ActivateBlockMovement(false, *card);
  Ref<DialogInfo> dialog = Push();
  EXPECT_FALSE(lock.GameCanRun());
  lock.Release(shop);  // the lowest goes first
  dialog->Hide();
  Wait(.4f);
  EXPECT_FALSE(lock.GameCanRun());
  lock.Release(offer);
  // The game may run while bricks may not move: the offer held the play, the card holds just the
  // movement.
  EXPECT_TRUE(lock.GameCanRun());
  EXPECT_FALSE(lock.MayMove());
  card.reset();  // without a word
  EXPECT_TRUE(lock.MayMove());
  auto& lower = Push();
  // The upper dialog still exists but is switched off, so the lower one is the last real holder.
  Push().node->SetActive(false);
  EXPECT_FALSE(lock.MayMove());
  lower.Hide();
  Wait(.4f);
  EXPECT_TRUE(lock.MayMove()) << "what is switched off holds nothing";
}

TEST_F(DialogsTest, AQuestionActsOnceAndOnlyWhenItIsAccepted) {
  int done = 0;
  // Of the three ways out, cancel and the back key must leave done at 0.
  auto ask = [&] { return Ask("Leaving?", "The monster waits.", "Leave", [&] { ++done; }); };
  auto button = [](Dialog& dialog, const char* name) {
    return dialog.animationPart->Child(std::string("buttons/") + name)->Get<Button>();
  };
  button(*ask(), "btnCancelButton")->Click();
  Wait(.4f);
  ask();
  Wait(.4f);
  Back();
  Wait(.4f);
  EXPECT_EQ(done, 0);
  Button* yes = button(*ask(), "btnConfirmButton");
  yes->Click();
  // The dialog is still closing here, and a second click must not run the action again.
  yes->Click();
  EXPECT_EQ(done, 1);
  Wait(.4f);
  EXPECT_FALSE(UILoader::Instance().HasDialogShowing());
}

TEST_F(DialogsTest, HiddenWhileItShowsItNeverCountsAsShown) {
  std::string heard;
  auto& dialog = Push();
  dialog.SetOnStartEndAction([&] { heard += "shown "; });
  dialog.AddOnHideCompleteAction([&] { heard += "gone "; });
  // Eight frames, so the opening is still under way when Hide() comes. The action for the shown
  // dialog is then dropped and not made up for later.
  Wait(.1f);
  int closes = 0;
  The<Sounds>().onStart = [&](std::string_view clip) { closes += clip == "PopupClose"; };
  dialog.Hide();
  // The second call adds neither a sound nor another run of the action.
  dialog.Hide();
  Wait(.5f);
  EXPECT_EQ(heard, "gone ");
  EXPECT_EQ(closes, 1);
}

TEST_F(DialogsTest, WithoutAnimationItGoesAtOnce) {
  // The template has nothing but the dialog itself.
  The<Templates>().Put("plain", R"(<Node name="plain"><DialogInfo/></Node>)");
  auto* dialog = UILoader::Instance().PushDialog<DialogInfo>("plain");
  std::string heard;
  dialog->SetOnStartEndAction([&] { heard += "shown "; });
  Frame(2);
  EXPECT_EQ(heard, "shown ");
  dialog->AddOnHideCompleteAction([&] { heard += "gone "; });
  dialog->Hide();
  // No frame has passed since Hide(): without an animation the action runs and the dialog leaves
  // within the call.
  EXPECT_EQ(heard, "shown gone ");
  EXPECT_FALSE(UILoader::Instance().HasDialogShowing());
}

TEST_F(DialogsTest, AnActionThatFailsKeepsNothingOpen) {
  // The error thrown below lands here, so the world can go on with its frames.
  world.fault = [](const std::string&) {};
  std::string heard;
  Ref<DialogInfo> dialog = Push();
  dialog->SetOnHideCompleteAction([] { throw std::runtime_error("broken"); });
  // This action adds another while the list is being run. The late one must be heard too, and the
  // thrown error before it must not stop either.
  dialog->AddOnHideCompleteAction([&, dialog] { dialog->AddOnHideCompleteAction([&] { heard += "appended"; }); });
  dialog->Hide();
  Wait(.5f);
  EXPECT_FALSE(dialog);
  EXPECT_EQ(heard, "appended");
  EXPECT_FALSE(UILoader::Instance().HasDialogShowing());
}

TEST_F(DialogsTest, AMissingTemplateChangesNothing) {
  EXPECT_EQ(UILoader::Instance().PushDialog("UIPrefabs/none"), nullptr);
  EXPECT_EQ(log, "load ui failed , obj load null: UIPrefabs/none");
  // The failed push left nothing behind that could take the key.
  Back();
  EXPECT_EQ(sceneHeard, "scene ");
}

TEST_F(DialogsTest, NewTermsIgnoreTheBackKeyAlsoAfterAnotherDialog) {
  auto* policy = UILoader::Instance().PushDialog<DialogPolicyUpdate>(UIPrefabs::panelPolicyUpdate);
  Wait(.5f);
  Back();
  Push();
  Wait(.5f);
  Back();
  Wait(.5f);
  // The first of these keys was ignored by the terms, the second closed the other dialog. This one
  // meets the terms again and must not reach the scene either.
  Back();
  EXPECT_FALSE(policy->IsHiding());
  EXPECT_EQ(sceneHeard, "");
}

TEST_F(DialogsTest, ATipHoldsTheBoardUntilItsButtonIsTapped) {
  struct Buttons : GUIEventListener {
    std::string heard;
    void GameMessageImageContinue_Clicked(std::string_view type) override { heard = type; }
  };
  // Replaced before the tip exists, so its button finds this listener.
  auto& buttons = static_cast<Buttons&>(services.Replace<GUIEventListener>(std::make_unique<Buttons>()));
  auto* tip = UILoader::Instance().PushDialog<DialogMessageWithImage>(UIPrefabs::panelGameMessageWithImage);
  // The type given here is what the listener gets back when the button is tapped.
  tip->init("Smasher");
  EXPECT_FALSE(lock.MayMove());
  Wait(.4f);
  // A real touch at the button's place on the screen, so it also fails if something covers the
  // button.
  Tap(Camera::Main()->ToScreen(tip->btnGameMessageImageContinue->node->WorldPosition()));
  EXPECT_EQ(buttons.heard, "Smasher");
  Wait(.3f);
  EXPECT_TRUE(lock.MayMove());
}

TEST_F(DialogsTest, HintsStackAndVanishInTheirOrder) {
  auto hints = [&] { return UILoader::Instance().node->AllBelow<FadeGroup>(); };
  for (int i = 0; i < 3; ++i) {
    UIGameMessage::DisplayMessage("txt_CollectionUI_NotEnoughWildCards", {1, 2}, 1.25f);
    Frame();
  }
  Wait(.2f);
  ASSERT_EQ(hints().size(), 3u);
  float newest = hints()[2]->node->place.position.y;
  // The hints come oldest first. The place {1, 2} is in world units, so the newest stands at 2 *
  // 100 = 200, and each older one is pushed 20 higher.
  EXPECT_NEAR(newest, 200, .1f);
  EXPECT_NEAR(hints()[1]->node->place.position.y, newest + 20, .1f);
  EXPECT_NEAR(hints()[0]->node->place.position.y, newest + 40, .1f);
  // Three frames in the loop and 12 + 2 in the wait make 17, so this brings the oldest hint to its
  // 64th frame. The newest began two frames later and is not fading yet.
  Frame(64 - 17);
  EXPECT_LT(hints()[0]->alpha, 1) << "after 63 frames";
  EXPECT_EQ(hints()[2]->alpha, 1);
  Wait(1);
  EXPECT_EQ(hints().size(), 0u);
}

TEST_F(DialogsTest, TheActivityGuideComesThreeTimesADayApart) {
  auto& player = Player();
  auto& guide = The<ActivityGuide>();
  lock.End();
  player.shamanRank = 4;
  EXPECT_FALSE(guide.ShowWhenFree());
  player.shamanRank = 5;
  // Shown twice so far, one more is allowed, but not before a day has passed: 23 hours are too
  // few, 25 will do.
  player.activityGuideShownCount = 2;
  player.activityGuideLastShownTime = DateTime::Now().AddSeconds(-23 * 3600);
  EXPECT_FALSE(guide.ShowWhenFree());
  player.activityGuideLastShownTime = DateTime::Now().AddSeconds(-25 * 3600);
  The<Templates>().Put(ActivityGuide::panel, R"(<Node name="guide"><Dialog/></Node>)");
  auto& dialog = Push();
  // True means that the guide will come, not that it is there: it waits until the open dialog has
  // gone.
  EXPECT_TRUE(guide.ShowWhenFree());
  Wait(1);
  EXPECT_EQ(world.Find("guide"), nullptr) << "another dialog is open";
  dialog.Hide();
  Wait(.5f);
  EXPECT_NE(world.Find("guide"), nullptr);
  // Clearing the time takes the day's wait out of play, so the refusal must come from the three
  // showings.
  player.activityGuideLastShownTime = {};
  EXPECT_FALSE(guide.ShowWhenFree());
}

}  // namespace
}  // namespace tumbro
