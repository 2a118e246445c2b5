/*
 * Sets up the toolkit in one call: persistence first, then two services, the components that
 * templates may use, the pictures for mirroring, and haptic feedback. The lists here are the link
 * between a component's class and the templates that mention it. A new component of the toolkit
 * needs its header above and its type in one of the lists.
 */
#include "toolkit/Prepare.h"

#include "persistence/Prepare.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/paint/Mirroring.h"
#include "platform/scene/Templates.h"
#include "toolkit/animations/Arrival.h"
#include "toolkit/animations/Beckon.h"
#include "toolkit/animations/ClickAnimation.h"
#include "toolkit/animations/ComesWhole.h"
#include "toolkit/animations/FadeInFadeOut.h"
#include "toolkit/animations/FadeInOut.h"
#include "toolkit/animations/Gleam.h"
#include "toolkit/animations/HitAnimator.h"
#include "toolkit/animations/Movements.h"
#include "toolkit/animations/RewardHitReciever.h"
#include "toolkit/animations/StarSparkle.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/DialogInfo.h"
#include "toolkit/dialogs/DialogMessageWithImage.h"
#include "toolkit/dialogs/DialogPolicyUpdate.h"
#include "toolkit/dialogs/Guide.h"
#include "toolkit/dialogs/HeadInLight.h"
#include "toolkit/dialogs/UIGameMessage.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/screens/Copies.h"
#include "toolkit/screens/Countdown.h"
#include "toolkit/screens/FitScreen.h"
#include "toolkit/screens/FriendEntry.h"
#include "toolkit/screens/HelpPanel.h"
#include "toolkit/screens/IconAndWords.h"
#include "toolkit/screens/LightAnimation.h"
#include "toolkit/screens/Logo_Changer.h"
#include "toolkit/screens/MoreBeside.h"
#include "toolkit/screens/MultiplierMeter.h"
#include "toolkit/screens/PageDots.h"
#include "toolkit/screens/PriceButton.h"
#include "toolkit/screens/Scrollviewer.h"
#include "toolkit/screens/TBPan_Custom.h"
#include "toolkit/screens/TutorialHand.h"
#include "toolkit/screens/UISideMenu.h"
#include "toolkit/services/RewardCoordinator.h"
#include "toolkit/services/SaveAlarm.h"
#include "toolkit/sound/BackgroundMusic.h"
#include "toolkit/sound/SoundSwitch.h"
#include "toolkit/sound/SoundTriggerLite.h"
#include "toolkit/sound/iOSHapticFeedback.h"

namespace tumbro {

void PrepareToolkit() {
  // Stands before everything else, so the services and templates below are first asked for when
  // persistence has been prepared.
  PreparePersistence();
  // The results of these two calls aren't used; they are made only for what asking for the service
  // brings about.
  The<SaveAlarm>();
  The<Attention>();
  Templates& templates = The<Templates>();
  // These are types, not texts, so a misspelt one already fails in the build. The name for
  // templates comes from the type's Describe. Dialog stands beside the kinds derived from it, as
  // it can be used by itself. Dialogs of the shell, such as HotfixPanel, don't belong in this
  // list.
  templates.Know<Dialog, DialogInfo, DialogInfo_ShamoExplanation, DialogMessageWithImage, DialogPolicyUpdate, Guide,
                 HeadInLight, UILoader, UIGameMessage, UIDialogGameMessage>();
  // BaseAnimation is left out because ShowAnimation is pure there, so none can be made of it; the
  // kinds that fill it in can be listed. AlphaHolder is no component but a plain helper, and needs
  // no entry either.
  templates.Know<Arrival, Beckon, ComesWhole, Gleam, NoAnimation, ShakeAnimation, FloatingAnimation, CloudAnimation,
                 GoUpAndFadeOut, HappyRecieveAnimation, JumpUp, StarSparkle, SteadyRotation, FadeInOut, FadeInFadeOut,
                 DialogFadeOut, OnClicked_ScaleAnimation, Button_Click_3Level, HitAnimator, HitReciever,
                 PrefabTrailGoToMapIcon, RewardHitReciever, TWEEN>();
  templates.Know<BackgroundMusic, Copies, Countdown, FitScreen, FriendEntry, GamePlayHelp, HideMyPanel, IconAndWords,
                 LightAnimation, Logo_Changer, MoreBeside, MultiplierMeter, PageDots, PriceButton, Scrollviewer,
                 TutorialHand, UISideMenu, RewardCoordinator, SoundSwitch, SoundTriggerLite, TBPan_Custom>();
  // The assignment replaces the whole list, so pictures added elsewhere have to come after this
  // call. Each picture is named by itself: a switch needs both its on and its off picture here.
  The<Mirroring>().pictures = {"cards/arrow"_picture,         "icons/back"_picture,     "icons/hand"_picture,
                               "icons/next"_picture,          "ui/gem-counter"_picture, "ui/podium"_picture,
                               "ui/toggle-on"_picture,        "ui/toggle-off"_picture,  "village/cost"_picture,
                               "village/counter-red"_picture, "presents/panel"_picture, "village/guide-arrow"_picture};
  iOSHapticFeedback::Begin();
}

}  // namespace tumbro
